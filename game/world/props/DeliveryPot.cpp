/*
 * Switches the pot between its broken and whole models and passes changes on to the whole one.
 * Changes arrive as reason bits through AddReason and are collected in dirtyReason_.
 * CleanDirtyState uses them up outdoors: it first settles the lock, which decides the active
 * model, and then hands the bits to DeliveryPotUnbroken. The tip icon is worked out separately,
 * from the boats alone.
 */
#include "game/world/props/DeliveryPot.h"

#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/BoatData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/BoatRequests.h"
#include "game/services/TipIconManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "game/world/props/DeliveryPotUnbroken.h"
#include "schema/design/Boat.h"
#include "schema/design/Level.h"
#include "schema/wire/Boat.h"

#include <algorithm>

static const engine::Declares<DeliveryPot> declaredDeliveryPot("DeliveryPot", [](auto& type) {
  type.Field("broken", &DeliveryPot::broken);
  type.Field("unbroken", &DeliveryPot::unbroken);
});

static bool BoatWaitsForPlayer(const BoatData& boat) {
  const DataManager& data = DataManager::Instance();
  bool isAtHome = data.IsInMyTown();
  // At home, a loaded boat matters only once its reward is due; its boxes are not looked at.
  if (isAtHome && boat.BoatState.Value() == Kivra::BoatState::SupplyDone) return boat.RewardAt <= ServerNow();
  // One suitable box is enough, and each is compared with the stock by itself. In another town,
  // the box must ask for help and have no helper yet.
  return std::ranges::any_of(boat.BoxList, [&](const auto& box) {
    if (box->BoxState() != Kivra::BoatBoxState::Opened) return false;
    if (isAtHome) return Me().GetStuffCount(box->ItemRef()) >= box->ItemCount();
    return box->HelpState() == Kivra::BoatBoxHelpState::NeedHelp && box->HelperId() == 0;
  });
}

DeliveryPot* DeliveryPot::Find() {
  Ground* ground = GameManager::Scene->GetGround();
  return ground ? ground->deliveryPot.Get() : nullptr;
}

DeliveryPot::DeliveryPot() : FixedProp({IdentifierType::DeliveryPot, LevelLock{Permit::BoatOrder, {0, 5.5f, 0}}}) {}

void DeliveryPot::OnStart() {
  GameManager::TownScenePhase
      .Subscribe([this](TownScenePhase phase) {
        // Reasons left over from a town that is being left must not be applied to the next one.
        if (phase == TownScenePhase::Unactivated) dirtyReason_ = DeliveryPotDirtyReason::None;
      })
      .EndWith(this);
}

void DeliveryPot::OnTownLoaded() {
  AddReason(DeliveryPotDirtyReason::SceneChanged);
  WatchStorages();
  Watch(DataManager::Instance().BoatUpdatedAt);
}

void DeliveryPot::AddReason(int reason) {
  // Reasons add up until they are used: LevelUp and DragonAdd together give 2 | 4 = 6.
  dirtyReason_ |= reason;
  CleanDirtyState();
}

void DeliveryPot::CleanDirtyState() {
  if (dirtyReason_ == DeliveryPotDirtyReason::None || !DataManager::Instance().IsOutdoor()) return;
  // Cleared before the work, so that a reason added during the calls below is not wiped out
  // afterwards.
  int reasons = std::exchange(dirtyReason_, DeliveryPotDirtyReason::None);
  // Has to come before the check of IsActive, because a level-up may make the whole pot active
  // here, and its dragons then appear in the same pass.
  UpdateLevelLock();
  auto* whole = unbroken->GetComponent<DeliveryPotUnbroken>();
  if (whole && unbroken->IsActive()) whole->UpdateState(reasons);
}

bool DeliveryPot::IsOnHomePage() {
  return !IsInNpcTown() && DataManager::Instance().Town->TownRefID == GameConfig::Contents::TownRefID_Default;
}

// Only the default land can be locked; on other lands and in NPC towns the pot is whole at any
// level.
bool DeliveryPot::IsLocked() const { return IsOnHomePage() && IsResidentBelow(Permit::BoatOrder); }

void DeliveryPot::UpdateLevelLock() {
  FixedProp::UpdateLevelLock();
  UpdateState(IsLocked());
  if (IsOnHomePage() && IsInMyTown() && !IsLocked()) TryToAddFirstBoat();
}

void DeliveryPot::UpdateState(bool isBroken) {
  broken->SetActive(isBroken);
  unbroken->SetActive(!isBroken);
}

void DeliveryPot::TryToAddFirstBoat() {
  const DataManager& data = DataManager::Instance();
  // Asks only while the town has no boat at all, so repeated lock updates do no harm once one has
  // been added.
  if (!GameManager::IsTownActive() || !data.Resident || !data.Boats.empty()) return;
  for (const auto& [id, design] : Designs().Boat->Records()) {
    if (design->Lv() > data.Resident->Level) continue;
    // The lock keeps a second request from going out while the first is under way. The loop ends
    // after the first design that fits the level, whether or not the lock was free.
    if (LockStorage::Boat->TryLock()) NetworkHelper::SendBoatAdd(design->ID())->Unlock(LockStorage::Boat);
    return;
  }
}

void DeliveryPot::CheckActionMark() {
  const auto& boats = DataManager::Instance().Boats;
  UpdateTipIcon(TipIconType::BoatOrder,
                std::ranges::any_of(boats, [](const auto& boat) { return BoatWaitsForPlayer(*boat.second); }));
}
