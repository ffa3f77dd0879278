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

// A time order or a willow order, for all that treats the two alike: a few boxes to fill before the time is up. It
// reads the order anew whenever it is asked.
class TimedOrder {
 public:
  struct Box {
    std::int16_t BoxNo = 0;
    std::int32_t ItemRef = 0, ItemCount = 0;
    bool isClosed = false;

    // In the barn or in the silo, wherever that stuff is kept.
    std::int64_t Held() const;
    bool IsHeld() const { return Held() >= ItemCount; }
  };
  struct Design {
    std::int32_t NpcID = 0, Fame = 0;
    std::shared_ptr<Kivra::RewardItem> EquipmentReward, FurnitureReward;
    std::string Title;
    std::string Open;  // how the NPC tells of it
  };

  TimedOrder() = default;
  TimedOrder(std::shared_ptr<TimeOrderData> order) : Time(std::move(order)) {}
  TimedOrder(std::shared_ptr<WillowOrderData> order) : Willow(std::move(order)) {}

  explicit operator bool() const { return Time || Willow; }

  // All else is for an order that is there.
  std::int32_t Ref() const;
  bool IsAdded() const;
  bool IsAccepted() const;
  // Filled or given up.
  bool IsOver() const;
  engine::DateTime ExpireAt() const;
  bool IsExpired() const;
  std::int32_t RemainExtendCount() const;
  std::vector<Box> Boxes() const;
  bool HasOpenBox() const;
  // An empty one for an order that nobody has designed.
  Design GetDesign() const;
  std::shared_ptr<LockableBase> Lock() const;
  bool IsLocked() const;
  bool& IsAction() const;

  // One of the two.
  std::shared_ptr<TimeOrderData> Time;
  std::shared_ptr<WillowOrderData> Willow;
};
