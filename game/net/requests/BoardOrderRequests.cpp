/*
 * Sends what the player does with the orders on the board and applies the answers. An order is
 * named to the server by its slot number alone. Supplying is the one request that changes local
 * data before the answer: it marks the order as being delivered, and either a guard tied to the
 * request or the board in the town ends that state. Work on the town's board is pushed as a job,
 * which copes with a board that is not found.
 */
#include "game/net/requests/BoardOrderRequests.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/props/OrderBoard.h"
#include "schema/wire/OrderBoard.h"

namespace NetworkHelper {

Context SendBoardOrderOpen() {
  return Ask<Kivra::BoardOrderOpenAck>(New<Kivra::BoardOrderOpenReq>(),
                                       [](auto& ack) { Apply(ack.BoardOrderChangeList()); });
}

Context SendBoardOrderRefuse(const BoardOrderItemData& order) {
  auto request = New<Kivra::BoardOrderItemRefuseReq>();
  request->SetSlotNo(order.SlotNo);
  return Ask<Kivra::BoardOrderItemRefuseAck>(request, [](auto& ack) { Apply(ack.BoardOrderChangeList()); });
}

Context SendBoardOrderSupply(std::shared_ptr<BoardOrderItemData> order) {
  auto board = Me().BoardOrder;
  // Set before sending, so that the delivery is visible while the answer is pending.
  board->DeliveringOrder = order;
  // Ends the delivery when the request ends, unless the board in the town shows the delivery and ends it later.
  auto isShown = std::make_shared<bool>(false);
  Guard delivering([=] {
    // Another order may have taken the place by then. Comparing the pointers keeps this request
    // from clearing a delivery that it did not start.
    if (*isShown || board->DeliveringOrder != order) return;
    board->DeliveringOrder = nullptr;
    board->UpdatedAt.Touch();
  });

  auto request = New<Kivra::BoardOrderItemSupplyReq>();
  request->SetSlotNo(order->SlotNo);
  auto onSuccess = [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.BoardOrderChangeList(), ack.AchievementChangeList(), ack.GoalItemEventChangeList(),
          ack.GoalAchieveEventChangeList());
    JobHelper::Push([isShown] {
      // Without a board in the town, isShown stays false, which leaves it to the guard to clear
      // the delivery.
      if (OrderBoard* prop = OrderBoard::Find()) {
        *isShown = true;
        prop->SetOrderSupplied();
      }
      // Closes only the board's screen, because the player may be doing something else by now.
      if (WidgetManager::Instance().IsActive("Board Order Widget")) UIManager::Instance().ChangeToBasicState();
    });
    Log(&EventLogManager::OnBoardOrderItemSupply, order->SlotNo, {assets, nonAssets});
  };
  return Ask<Kivra::BoardOrderItemSupplyAck>(request, onSuccess)->Releasing(delivering);
}

Context SendBoardOrderRewardCollect(const BoardOrderItemData& order, engine::Vector3 position,
                                    std::int32_t advertInterstitialRef) {
  auto request = New<Kivra::BoardOrderItemCollectReq>();
  request->SetSlotNo(order.SlotNo);
  request->SetAdvertInterstitialRef(advertInterstitialRef);
  // The order is only a reference and may be gone when the answer comes, so its slot number is
  // copied into the callback.
  return Ask<Kivra::BoardOrderItemCollectAck>(request, [position, slotNo = order.SlotNo](auto& ack) {
    Apply(ack.BoardOrderChangeList(), ack.AdvertInterstitialChangeList());
    auto assets = AcquireInField(AssetsOf(ack), position, 1);
    JobHelper::Push([] {
      if (OrderBoard* prop = OrderBoard::Find()) prop->SetOrderDelivered();
    });
    Log(&EventLogManager::OnBoardOrderItemCollect, slotNo, assets);
  });
}

Context SendBoardOrderSkipCoolTime(const BoardOrderItemData& order) {
  auto request = New<Kivra::BoardOrderItemSkipCoolTimeReq>();
  request->SetSlotNo(order.SlotNo);
  return Ask<Kivra::BoardOrderItemSkipCoolTimeAck>(request, [slotNo = order.SlotNo](auto& ack) {
    Apply(ack.MoneyChangeList(), ack.BoardOrderChangeList(), ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnBoardOrderItemSkipCoolTime, slotNo, ack.MoneyChangeList());
  });
}

}  // namespace NetworkHelper
