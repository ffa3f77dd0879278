/*
 * Copies the server's orders into the board's own items, sorts them by slot and picks from them by
 * state. Only an order in the Normal state can be delivered; one in WaitForCollectReward has been
 * delivered already.
 */
#include "game/data/town/BoardOrderData.h"

#include "engine/platform/time/Clock.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/containers/FindBy.h"
#include "schema/wire/OrderBoard.h"

#include <algorithm>

using Kivra::BoardOrderItemState;

BoardOrderItemData::BoardOrderItemData(const Kivra::BoardOrderItem& order)
    : SlotNo(order.SlotNo()),
      State(order.State()),
      CoolEndAt(order.CoolEndAt()),
      MaterialList(order.MaterialList()),
      SpecialOrder(order.SpecialOrder()) {}

BoardOrderData::BoardOrderData(std::shared_ptr<Kivra::AvatarSpecialBoardOrder> specialOrderInfo,
                               const std::vector<std::shared_ptr<Kivra::BoardOrderItem>>& orders)
    : SpecialOrderInfo(std::move(specialOrderInfo)), UpdatedAt(engine::Clock::LocalNow()) {
  // Each entry is dereferenced, so the list must not contain nullptr.
  for (const auto& order : orders) Orders.push_back(std::make_shared<BoardOrderItemData>(*order));
  SortOrders();
}

void BoardOrderData::SortOrders() {
  // Orders with the same slot keep their sequence: slots 3, 1, 3 become 1, 3, 3 with the former
  // first 3 still ahead.
  std::ranges::stable_sort(Orders, {}, [](const auto& order) { return order->SlotNo; });
}

std::shared_ptr<BoardOrderItemData> BoardOrderData::GetDeliveredOrder() const {
  return FindBy(Orders, &BoardOrderItemData::State, BoardOrderItemState::WaitForCollectReward);
}

std::shared_ptr<BoardOrderItemData> BoardOrderData::GetDeliverableOrder(const MyAvatarData& avatar) const {
  return FirstWhere(Orders, [&](const auto& order) {
    // The state is checked first, so materials are compared only for Normal orders. The avatar's
    // Seed and Stuff must be set by then.
    return order.State == BoardOrderItemState::Normal &&
           DataHelper::IsEnoughOrder(*avatar.Seed, *avatar.Stuff, order.MaterialList);
  });
}
