#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Scheduler.h"

// Lets timed observables go by the servers' clock, and by the town: without one their time never comes.
class TSScheduler final : public engine::Scheduler {
 public:
  engine::DateTime Now() const;
  engine::Subscription Schedule(double seconds, std::function<void()> work) override;
};
