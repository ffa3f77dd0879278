/*
 * Chooses the owl's animation from the states of all boats in the town. CheckActionMark leads to
 * UpdateAnim, which works out one state from the boats, and ChangeState plays its clip only if the
 * state is new.
 */
#include "game/world/props/DeliveryOwlState.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/BoatData.h"
#include "game/foundation/ServerTime.h"
#include "schema/wire/Boat.h"

#include <map>

static const engine::Declares<DeliveryOwlState> declaredDeliveryOwlState("DeliveryOwlState");

// Indexed by OwlState, so the order has to match the enum: Ready plays "walk" and Arrive plays
// "run".
static constexpr const char* kOwlClips[] = {"idle", "walk", "run"};

void DeliveryOwlState::Awake() { anim_ = GetComponent<engine::Animation>(); }

void DeliveryOwlState::OnEnable() {
  if (anim_) anim_->Play(kOwlClips[0]);
  FixedProp::OnEnable();
}

void DeliveryOwlState::OnDisable() {
  FixedProp::OnDisable();
  // OnEnable starts the idle clip without going through ChangeState, so State has to be Idle by
  // then.
  ChangeState(OwlState::Idle);
}

void DeliveryOwlState::OnTownLoaded() {
  WatchStorages();
  Watch(DataManager::Instance().BoatUpdatedAt);
}

bool DeliveryOwlState::CanBeFilled(const BoatData& boat) {
  std::map<std::int32_t, std::int64_t> needed;
  for (const auto& box : boat.BoxList) {
    if (box->BoxState() != Kivra::BoatBoxState::Opened) continue;
    // Adds up boxes with the same item: with 5 in stock, boxes of 3 and 4 fail at the second,
    // which needs 7.
    needed[box->ItemRef()] += box->ItemCount();
    if (Me().GetStuffCount(box->ItemRef()) < needed[box->ItemRef()]) return false;
  }
  return true;
}

void DeliveryOwlState::UpdateAnim() {
  bool isReady = false;
  for (const auto& [id, boat] : DataManager::Instance().Boats) {
    Kivra::BoatState state = boat->BoatState.Value();
    // A boat that is back outranks all others, so the search ends here.
    if (state == Kivra::BoatState::SupplyDone && boat->RewardAt < ServerNow()) return ChangeState(OwlState::Arrive);
    // CanBeFilled is true for an empty list, hence the check for boxes. In another town, the
    // player's stock does not matter.
    if (state == Kivra::BoatState::Supplying && !boat->BoxList.empty()) isReady |= !IsInMyTown() || CanBeFilled(*boat);
  }
  ChangeState(isReady ? OwlState::Ready : OwlState::Idle);
}

void DeliveryOwlState::ChangeState(OwlState state) {
  if (state == State) return;
  State = state;
  if (anim_) anim_->Play(kOwlClips[static_cast<int>(state)]);
}
