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

// An order: what the townsfolk want, in a slot of the board.
class BoardOrderItemData {
 public:
  explicit BoardOrderItemData(const Kivra::BoardOrderItem& order);

  std::int32_t SlotNo = 0;
  Kivra::BoardOrderItemState State{};
  engine::ReactiveValue<engine::DateTime> CoolEndAt;  // then the next order comes
  std::vector<std::shared_ptr<Kivra::MaterialItem>> MaterialList;
  bool SpecialOrder = false;
};

// The order board. An order that is delivered waits there until its reward is collected.
class BoardOrderData final : public LockableBase {
 public:
  BoardOrderData(std::shared_ptr<Kivra::AvatarSpecialBoardOrder> specialOrderInfo,
                 const std::vector<std::shared_ptr<Kivra::BoardOrderItem>>& orders);

  // To be called when orders have been added.
  void SortOrders();
  bool IsIdle() const { return !DeliveringOrder; }
  std::shared_ptr<BoardOrderItemData> GetDeliveredOrder() const;
  // One for which the player has everything.
  std::shared_ptr<BoardOrderItemData> GetDeliverableOrder(const MyAvatarData& avatar) const;

  std::shared_ptr<Kivra::AvatarSpecialBoardOrder> SpecialOrderInfo;
  std::vector<std::shared_ptr<BoardOrderItemData>> Orders;  // by slot
  std::shared_ptr<BoardOrderItemData> DeliveringOrder;      // on its way
  engine::Stamp UpdatedAt;
};
