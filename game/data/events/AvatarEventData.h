#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "engine/reactive/Subscription.h"
#include "game/data/events/EventData.h"

#include <memory>
#include <vector>

// The offers and rewards that the player can take part in now.
class AvatarEventData {
 public:
  AvatarEventData();
  ~AvatarEventData();

  // Lists anew what runs now.
  void ResetEventData();
  // Whether the offer for the first payment runs and the player has not paid yet.
  bool IsFirstTopUp() const;

  std::vector<std::shared_ptr<EventData>> EventList;
  // The offers or the player's part in them.
  engine::Stamp ChangedAt;
  engine::DateTime EventResetTime;       // when the first of them is over
  engine::Subscription EventResetTimer;  // looks at them again then
  // The midnight that is to open the next day of the calendars, and what does so.
  engine::DateTime NextDayAt = engine::DateTime::MaxValue();
  engine::Subscription MidnightTimer;
};
