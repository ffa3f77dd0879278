/*
 * Starts the effects in which rewards fly across the screen. A spawn function gets an effect from
 * FlyIns or from a template, and Launch() gives it a position, a delay and a signal to send when
 * it lands. Sparkle() and NewFX() can then be wrapped around the result. These three helpers
 * accept null and pass it on or turn it into 0, so calls can be nested even when no effect could
 * be made.
 */
#include "game/jobs/player/FlyInJobs.h"

#include "game/data/DataManager.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/flyins/FlyIns.h"
#include "schema/design/Ticket.h"

namespace Jobs {
namespace {

// Returns the effect with its own type and not as a base class, so that callers can go on to set
// members such as rewardEffect. The delay is only stored in the effect; nothing waits here.
template <class T>
T* Launch(T* effect, const engine::Vector3& position, float delay, Landing landing = Landing::Nowhere) {
  if (!effect) return nullptr;
  effect->object->SetLocalPosition(position);
  effect->startDelayInSec = delay;
  // The lambda keeps its own copy of the landing, because it may run long after this function has
  // returned. With Landing::Nowhere no handler is set, so no signal is sent.
  if (landing != Landing::Nowhere) effect->finalizeHandler = [landing] { Landings.Send(landing); };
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
  auto* effect = Launch(FlyIns::Stuff(refID, count, isRare), {x, y, z}, delay, Landing::Storage);
  if (effect) effect->PlaySound(refID);
  return NewFX(effect);
}

void SpawnEquipmentFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count, bool isRare) {
  Sparkle(Launch(FlyIns::Equipment(refID, count), {x, y, z}, delay, Landing::ClothBag), isRare);
}

std::int64_t SpawnEquipmentLongFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count,
                                  bool isRare) {
  auto* effect = Launch(FlyIns::Equipment(refID, count, true), {x, y, z}, delay, Landing::ClothBag);
  if (!effect) return 0;
  effect->rewardEffect = isRare;
  // This changes where the effect flies, but not its signal, which is still Landing::ClothBag as
  // in SpawnEquipmentFX().
  effect->GoToStorage();
  return effect->fxID;
}

// Uses the same effect as SpawnEquipmentFX(), but signals the storage and not the cloth bag.
void SpawnCabinetFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count, bool isRare) {
  Sparkle(Launch(FlyIns::Equipment(refID, count), {x, y, z}, delay, Landing::Storage), isRare);
}

void SpawnFurnitureFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count, bool isRare) {
  DataManager& data = DataManager::Instance();
  // Inside the player's own house, no landing is signalled to the storage.
  Landing landing = MagnetFurniture::IsInMyHouse() ? Landing::Nowhere : Landing::Storage;
  // Outdoors in the player's own town, furniture gets the reward effect even if it is not rare.
  Sparkle(Launch(FlyIns::Furniture(refID, count), {x, y, z}, delay, landing),
          isRare || (data.IsInMyTown() && data.IsOutdoor()));
}

std::int64_t SpawnTicketFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count) {
  auto ticket = Designs().Ticket->Item(refID);
  // A ticket without a design also takes this ordinary path, so the test for null has to come
  // before Type(). Only emerald tickets go on to the effect below, which signals its landing.
  if (!ticket || ticket->Type() != Kivra::Blueprint::TicketType::Emerald) {
    return NewFX(Launch(FlyIns::Ticket(refID, count), {x, y, z}, delay));
  }
  auto* effect = FlyInEffect::Spawn<MagnetEmerald>("Magnet Emerald");
  // This effect is spawned directly from its template, so its text has to be filled in here.
  if (effect) effect->value = ToNumberString(count);
  return NewFX(Launch(effect, {x, y, z}, delay, Landing::Emerald));
}

void SpawnArtifactFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count, bool isRare) {
  Sparkle(Launch(FlyIns::Artifact(refID, count), {x, y, z}, delay), isRare);
}

std::int64_t SpawnSpecialtyFX(float x, float y, float z, float delay, std::int32_t refID, std::int32_t count,
                              bool isRare) {
  // Read from the inside out: the effect is made, launched, given its sparkle and turned into an
  // id. If FlyIns makes none, null passes through each step and the result is 0.
  return NewFX(Sparkle(Launch(FlyIns::Specialty(refID, count), {x, y, z}, delay), isRare));
}

void SpawnFameFX(float x, float y, float z, float delay, std::int32_t delta) {
  SpawnAmountFX("Magnet Fame", {x, y, z}, delay, delta, Landing::Fame);
}

void SpawnFavorFX(float x, float y, float z, float delay, std::int32_t delta) {
  SpawnAmountFX("Magnet Favor", {x, y, z}, delay, delta, Landing::Nowhere);
}

std::int64_t SpawnAmountFX(std::string_view templateName, const engine::Vector3& position, float delay,
                           std::int64_t amount, Landing landing) {
  return NewFX(Launch(FlyIns::Amount(templateName, amount), position, delay, landing));
}

// Shifts the point by 50 on both axes and sets z to 0, so (100, 200) becomes (150, 250, 0).
engine::Vector3 GetPosEquipt(engine::Vector2 position) { return {position.x + 50, position.y + 50, 0}; }

}  // namespace Jobs
