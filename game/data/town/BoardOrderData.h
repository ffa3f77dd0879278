#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "game/foundation/LockableBase.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

class MyAvatarData;

// An order of the townsfolk, in a slot of the order board.
class BoardOrderItemData {
 public:
  explicit BoardOrderItemData(const Kivra::BoardOrderItem& order);

  std::int32_t SlotNo = 0;
  Kivra::BoardOrderItemState State{};
  engine::ReactiveValue<engine::DateTime> CoolEndAt;  // when the next order comes
  std::vector<std::shared_ptr<Kivra::MaterialItem>> MaterialList;
  bool SpecialOrder = false;
};

// The order board. A delivered order stays on it until the player has collected the reward.
class BoardOrderData final : public LockableBase {
 public:
  BoardOrderData(std::shared_ptr<Kivra::AvatarSpecialBoardOrder> specialOrderInfo,
                 const std::vector<std::shared_ptr<Kivra::BoardOrderItem>>& orders);

  // Call this after adding orders.
  void SortOrders();
  bool IsIdle() const { return !DeliveringOrder; }
  std::shared_ptr<BoardOrderItemData> GetDeliveredOrder() const;
  // Returns an order for which the player has all materials, or nullptr.
  std::shared_ptr<BoardOrderItemData> GetDeliverableOrder(const MyAvatarData& avatar) const;

  std::shared_ptr<Kivra::AvatarSpecialBoardOrder> SpecialOrderInfo;
  std::vector<std::shared_ptr<BoardOrderItemData>> Orders;  // sorted by slot
  std::shared_ptr<BoardOrderItemData> DeliveringOrder;  // the order that is being delivered; nullptr if there is none
  engine::Stamp UpdatedAt;
};
