#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class LockableBase;
class TimeOrderData;
class WillowOrderData;

// An order with a time limit, which is either a TimeOrderData or a WillowOrderData: a few boxes to fill before the time
// is up. Each call reads the order's current data.
class TimedOrder {
 public:
  struct Box {
    std::int16_t BoxNo = 0;
    std::int32_t ItemRef = 0, ItemCount = 0;
    bool isClosed = false;

    // Returns how many of this item the player has.
    std::int64_t Held() const;
    bool IsHeld() const { return Held() >= ItemCount; }
  };
  struct Design {
    std::int32_t NpcID = 0, Fame = 0;
    std::shared_ptr<Kivra::RewardItem> EquipmentReward, FurnitureReward;
    std::string Title;
    std::string Open;  // what the NPC says about the order
  };

  TimedOrder() = default;
  TimedOrder(std::shared_ptr<TimeOrderData> order) : Time(std::move(order)) {}
  TimedOrder(std::shared_ptr<WillowOrderData> order) : Willow(std::move(order)) {}

  explicit operator bool() const { return Time || Willow; }

  // The following functions may only be called if there is an order.
  std::int32_t Ref() const;
  bool IsAdded() const;
  bool IsAccepted() const;
  // Whether the order was filled or given up.
  bool IsOver() const;
  engine::DateTime ExpireAt() const;
  bool IsExpired() const;
  std::int32_t RemainExtendCount() const;
  std::vector<Box> Boxes() const;
  bool HasOpenBox() const;
  // Returns an empty Design if the order is not in the design tables.
  Design GetDesign() const;
  std::shared_ptr<LockableBase> Lock() const;
  bool IsLocked() const;
  bool& IsAction() const;

  // At most one of the two is set.
  std::shared_ptr<TimeOrderData> Time;
  std::shared_ptr<WillowOrderData> Willow;
};
