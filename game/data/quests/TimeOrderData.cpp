/*
 * Ties an NPC's order from the servers to its design entry and judges from its state whether it is
 * shown and whether the NPC mentions it.
 */
#include "game/data/quests/TimeOrderData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "schema/design/Order.h"
#include "schema/wire/TimeOrder.h"

using Kivra::TimeOrderState;

// timeOrder must not be null. The lookup reads the member, because the parameter has been moved
// from by then, so TimeOrder must stay declared before TimeOrderRef.
TimeOrderData::TimeOrderData(std::shared_ptr<Kivra::TimeOrder> timeOrder)
    : TimeOrder(std::move(timeOrder)), TimeOrderRef(Designs().TimeOrder->Item(TimeOrder->TimeOrderRef())) {}

bool TimeOrderData::IsShowQuest() const {
  return TimeOrder->TimeOrderState() == TimeOrderState::Added ||
         TimeOrder->TimeOrderState() == TimeOrderState::Accepted;
}

bool TimeOrderData::HasTalk(std::int32_t npcRefID) const {
  // An accepted order is still shown but no longer talked about. At the exact time of ExpireAt the
  // talk is over too.
  return TimeOrder->ExpireAt() > ServerNow() && TimeOrder->TimeOrderState() == TimeOrderState::Added && TimeOrderRef &&
         TimeOrderRef->NpcID() == npcRefID;
}
