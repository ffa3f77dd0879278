/*
 * Holds the record of one gift that lies in a town. The position is set apart from the other
 * values, so a new gift needs both Set() and SetPos() before it is complete.
 */
#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/wire/Forward.h"

#include <cstdint>

// A gift from a friend that lies in a town's field.
class FriendGiftData {
 public:
  void Set(std::int64_t friendGiftNo, std::int32_t townRefID, Kivra::FriendGiftState state, std::int64_t senderId,
           engine::DateTime removeAt);
  void SetPos(const Kivra::GrPos& pos);
  // The answer is the same for every gift and does not depend on its position.
  bool IsOutdoor() const { return true; }

  std::int64_t FriendGiftNo = 0;
  std::int32_t TownRefID = 0;
  ::GridPos GridPos;
  Kivra::FriendGiftState State{};
  std::int64_t SenderId = 0;
  engine::DateTime WillRemoveAt;
};
