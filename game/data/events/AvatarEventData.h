#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "engine/reactive/Subscription.h"
#include "game/data/events/EventData.h"

#include <memory>
#include <vector>

// The offers and events in which the player can take part now.
class AvatarEventData {
 public:
  AvatarEventData();
  ~AvatarEventData();

  // Fills EventList with the events that run now.
  void ResetEventData();
  // Whether the offer for the first payment runs and the player has not paid yet.
  bool IsFirstTopUp() const;

  std::vector<std::shared_ptr<EventData>> EventList;
  // Changes with the events and with the player's progress in them.
  engine::Stamp ChangedAt;
  engine::DateTime EventResetTime;       // when the next event ends
  engine::Subscription EventResetTimer;  // updates the events at EventResetTime
  // The next midnight by the servers' clock, at which the attendance calendars open their next day, and the timer for
  // it.
  engine::DateTime NextDayAt = engine::DateTime::MaxValue();
  engine::Subscription MidnightTimer;
};
