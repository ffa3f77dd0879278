#include "game/jobs/player/FlyInJobs.h"

#include "game/data/DataManager.h"
#include "game/design/BlueprintStorage.h"
#include "game/services/rewards/FlyIns.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDMoney.h"
#include "game/ui/screens/hud/parts/MainHUDSubMenu.h"
#include "game/ui/screens/hud/parts/MainHUDTopMenu.h"
#include "schema/design/Ticket.h"

namespace Jobs {
namespace {

void PulseStorage(MainHUDWidget& hud) { hud.GetSubMenu()->PlayStorageFX(); }
void PulseClothBag(MainHUDWidget& hud) { hud.GetSubMenu()->PlayEquipmentFX(); }

template <class T>
T* Launch(T* effect, const engine::Vector3& position, float delay, Landing landing = nullptr) {
  if (!effect) return nullptr;
  effect->object->SetLocalPosition(position);
  effect->startDelayInSec = delay;
  if (!landing) return effect;
  effect->finalizeHandler = [landing] {
    if (MainHUDWidget* hud = MainHUDWidget::Find()) landing(*hud);
  };
  return effect;
}

GoodsMagnet* Sparkle(GoodsMagnet* effect, bool isReward) {
  if (effect) effect->rewardEffect = isReward;
  return effect;
}

std::int64_t NewFX(FlyInEffect* effect) { return effect ? effect->HoldFX() : 0; }

}  // namespace

std::int64_t SpawnStorageFX(float x, float y, float z, float delay, std::int32_t refID, std::int64_t count,
                            bool isRare) {
  auto* effect = Launch(FlyIns::Stuff(refID, count, isRare), {x, y, z}, delay, PulseStorage);
  if (effect) effect->PlaySound(refID);
  return NewFX(effect);
}

void SpawnEquipmentFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count, bool isRare) {
  Sparkle(Launch(FlyIns::Equipment(refID, count), {x, y, z}, delay, PulseClothBag), isRare);
}

std::int64_t SpawnEquipmentLongFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count,
                                  bool isRare) {
  auto* effect = Launch(FlyIns::Equipment(refID, count, true), {x, y, z}, delay, PulseClothBag);
  if (!effect) return 0;
  effect->rewardEffect = isRare;
  effect->TarEquip = FlyIns::StorageSlot();
  return effect->fxID;
}

void SpawnCabinetFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count, bool isRare) {
  Sparkle(Launch(FlyIns::Equipment(refID, count), {x, y, z}, delay, PulseStorage), isRare);
}

void SpawnFurnitureFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count, bool isRare) {
  DataManager& data = DataManager::Instance();
  Landing landing = MagnetFurniture::IsInMyHouse() ? nullptr : PulseStorage;
  Sparkle(Launch(FlyIns::Furniture(refID, count), {x, y, z}, delay, landing),
          isRare || (data.IsInMyTown() && data.IsOutdoor()));
}

std::int64_t SpawnTicketFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count) {
  auto ticket = BlueprintStorage::Instance().Tables.Ticket->Item(refID);
  if (!ticket || ticket->Type() != Kivra::Blueprint::TicketType::Emerald) {
    return NewFX(Launch(FlyIns::Ticket(refID, count), {x, y, z}, delay));
  }
  auto* effect = FlyInEffect::Spawn<MagnetEmerald>("Magnet Emerald");
  if (effect) effect->value = ToNumberString(count);
  return NewFX(Launch(effect, {x, y, z}, delay, [](MainHUDWidget& hud) { hud.GetMoney()->PlayEmeraldFX(); }));
}

void SpawnArtifactFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count, bool isRare) {
  Sparkle(Launch(FlyIns::Artifact(refID, count), {x, y, z}, delay), isRare);
}

std::int64_t SpawnSpecialtyFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count,
                              bool isRare) {
  return NewFX(Sparkle(Launch(FlyIns::Specialty(refID, count), {x, y, z}, delay), isRare));
}

void SpawnFameFX(float x, float y, float z, float delay, std::int32_t delta) {
  SpawnAmountFX("Magnet Fame", {x, y, z}, delay, delta, [](MainHUDWidget& hud) {
    hud.GetTopMenu()->PlayFameFX();
    hud.UpdateFameIcon();
  });
}

void SpawnFavorFX(float x, float y, float z, float delay, std::int32_t delta) {
  SpawnAmountFX("Magnet Favor", {x, y, z}, delay, delta, nullptr);
}

std::int64_t SpawnAmountFX(std::string_view templateName, const engine::Vector3& position, float delay,
                           std::int64_t amount, Landing landing) {
  return NewFX(Launch(FlyIns::Amount(templateName, amount), position, delay, landing));
}

engine::Vector3 GetPosEquipt(engine::Vector2 position) { return {position.x + 50, position.y + 50, 0}; }

}  // namespace Jobs
