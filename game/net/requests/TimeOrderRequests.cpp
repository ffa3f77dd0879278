/*
 * Sends the requests about time orders and willow orders: getting, accepting, supplying,
 * extending, closing and dropping them. The two kinds have separate messages but follow the same
 * steps, so a change to one usually has a counterpart in the other. Most requests go through
 * AskAboutOrder, which marks the quest list for a new layout after the answer, while
 * SendTimeOrderAdd and SendWillowOrderBuy call Ask directly. Handlers apply assets, then
 * non-assets, then any achievement or goal lists, and log last, because the entry is made from the
 * results of the first two.
 */
#include "game/net/requests/TimeOrderRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "game/services/quests/QuestManager.h"
#include "schema/wire/TimeOrder.h"
#include "schema/wire/WillowOrder.h"

namespace NetworkHelper {

// Sends a request about an order. After every answer, the list of quests is laid out again.
template <class Ack, class Work>
static Context AskAboutOrder(std::shared_ptr<Kivra::ReqBase> request, Work onSuccess) {
  // This only raises a flag and does no layout itself. It is attached with Then, so a refused
  // request raises it too, and the list doesn't keep showing an order in a state that the server
  // has rejected. Ack must be named by the caller, while Work is deduced from the handler.
  return Ask<Ack>(std::move(request), onSuccess)->Then([] { QuestManager::Instance().isUpdated = true; });
}

Context SendTimeOrderAdd(Core::Action<> beforeAddLogHandler) {
  return Ask<Kivra::TimeOrderAddAck>(New<Kivra::TimeOrderAddReq>(), [=](auto& ack) {
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    // The order matters: the caller's handler runs when the new order has been applied, but before
    // the log entry is written. Calling it after Log would break what its name promises.
    Follow(beforeAddLogHandler);
    Log(&EventLogManager::OnTimeOrderAdd, {{}, nonAssets});
  });
}

Context SendTimeOrderSwitchReward(std::int32_t timeOrderRef) {
  auto request = New<Kivra::TimeOrderSwitchReq>();
  request->SetTimeOrderRef(timeOrderRef);
  return AskAboutOrder<Kivra::TimeOrderSwitchAck>(request, [=](auto& ack) {
    // The orders' handlers that use Acquire pass the same empty position and true, so keep them
    // alike when adding another.
    auto assets = Acquire(AssetsOf(ack), {}, true);
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnTimeOrderSwitch, timeOrderRef, {assets, nonAssets});
  });
}

Context SendTimeOrderAccept(std::int32_t timeOrderRef) {
  auto request = New<Kivra::TimeOrderAcceptReq>();
  request->SetTimeOrderRef(timeOrderRef);
  // Accepting brings no assets and isn't logged, so the result is dropped.
  return AskAboutOrder<Kivra::TimeOrderAcceptAck>(request, [](auto& ack) { ApplyNonAssets(NonAssetsOf(ack)); });
}

Context SendTimeOrderSupply(std::int32_t timeOrderRef, std::int16_t boxNo) {
  auto request = New<Kivra::TimeOrderSupplyReq>();
  request->SetTimeOrderRef(timeOrderRef);
  // Each request supplies a single box, so an order with three boxes takes three requests. The box
  // number isn't part of the log entry.
  request->SetBoxNo(boxNo);
  return AskAboutOrder<Kivra::TimeOrderSupplyAck>(request, [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), {}, true);
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnTimeOrderSupply, timeOrderRef, {assets, nonAssets});
  });
}

Context SendTimeOrderExtend(std::int32_t timeOrderRef) {
  auto request = New<Kivra::TimeOrderExtendReq>();
  request->SetTimeOrderRef(timeOrderRef);
  return AskAboutOrder<Kivra::TimeOrderExtendAck>(request, [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), {}, true);
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    // Extending can cost money, which may count towards achievements, so their list is applied
    // here but not in SendTimeOrderSupply.
    Apply(ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnTimeOrderExtend, timeOrderRef, {assets, nonAssets});
  });
}

Context SendTimeOrderClose(std::int32_t timeOrderRefID) {
  auto request = New<Kivra::TimeOrderCloseReq>();
  request->SetTimeOrderRef(timeOrderRefID);
  return AskAboutOrder<Kivra::TimeOrderCloseAck>(request, [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), {}, true);
    // Closing can also bring mail, so the mail changes are added to the non-assets before these
    // are applied. Left out, they would be missing from both the game data and the log.
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack).Set({}, ack.MailChangeList()));
    // Goals come after the rewards, and only closing applies them. Supplying a box doesn't.
    Apply(ack.GoalItemEventChangeList(), ack.GoalAchieveEventChangeList());
    Log(&EventLogManager::OnTimeOrderClose, timeOrderRefID, {assets, nonAssets});
  });
}

Context SendTimeOrderDrop(std::int32_t timeOrderRef) {
  auto request = New<Kivra::TimeOrderDropReq>();
  request->SetTimeOrderRef(timeOrderRef);
  return AskAboutOrder<Kivra::TimeOrderDropAck>(request, [=](auto& ack) {
    // ApplyNonAssets inside the argument list is what removes the order locally, so it must stay
    // even if the log line goes. The empty braces mean that no assets change.
    Log(&EventLogManager::OnTimeOrderDrop, timeOrderRef, {{}, ApplyNonAssets(NonAssetsOf(ack))});
  });
}

Context SendWillowOrderBuy(std::int32_t willowOrderRef) {
  auto request = New<Kivra::WillowOrderBuyReq>();
  request->SetWillowOrderRef(willowOrderRef);
  // Uses Ask directly, so buying doesn't mark the quest list for a new layout as the other willow
  // order requests do. The log entry gets the results but not willowOrderRef.
  return Ask<Kivra::WillowOrderBuyAck>(request, [](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnWillowOrderBuy, {assets, nonAssets});
  });
}

Context SendWillowOrderSupply(std::int32_t willowOrderRef, std::int16_t boxNo) {
  auto request = New<Kivra::WillowOrderSupplyReq>();
  request->SetWillowOrderRef(willowOrderRef);
  request->SetBoxNo(boxNo);
  // Mirrors SendTimeOrderSupply, with one box for each request.
  return AskAboutOrder<Kivra::WillowOrderSupplyAck>(request, [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), {}, true);
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnWillowOrderSupply, willowOrderRef, {assets, nonAssets});
  });
}

Context SendWillowOrderExtend(std::int32_t willowOrderRef) {
  auto request = New<Kivra::WillowOrderExtendReq>();
  request->SetWillowOrderRef(willowOrderRef);
  return AskAboutOrder<Kivra::WillowOrderExtendAck>(request, [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), {}, true);
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnWillowOrderExtend, willowOrderRef, {assets, nonAssets});
  });
}

Context SendWillowOrderClose(const Kivra::WillowOrder& willowOrder) {
  // The reference is copied out before sending, and the handler captures this number alone. The
  // caller's order may therefore be changed or destroyed before the answer arrives, for instance
  // when the closed order is taken off the list.
  std::int32_t willowOrderRef = willowOrder.WillowOrderRef();
  auto request = New<Kivra::WillowOrderCloseReq>();
  request->SetWillowOrderRef(willowOrderRef);
  return AskAboutOrder<Kivra::WillowOrderCloseAck>(request, [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), {}, true);
    // Mail is added here for the same reason as in SendTimeOrderClose.
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack).Set({}, ack.MailChangeList()));
    Apply(ack.GoalItemEventChangeList(), ack.GoalAchieveEventChangeList());
    Log(&EventLogManager::OnWillowOrderClose, willowOrderRef, {assets, nonAssets});
  });
}

Context SendWillowOrderDrop(std::int32_t willowOrderRef) {
  auto request = New<Kivra::WillowOrderDropReq>();
  request->SetWillowOrderRef(willowOrderRef);
  return AskAboutOrder<Kivra::WillowOrderDropAck>(request, [=](auto& ack) {
    // As in SendTimeOrderDrop, the change is applied within the log call.
    Log(&EventLogManager::OnWillowOrderDrop, willowOrderRef, {{}, ApplyNonAssets(NonAssetsOf(ack))});
  });
}

}  // namespace NetworkHelper
