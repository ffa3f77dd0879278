#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Scheduler.h"

// Schedules observables by the servers' clock. Work that is scheduled while no town is loaded never runs.
class TSScheduler final : public engine::Scheduler {
 public:
  engine::DateTime Now() const;
  engine::Subscription Schedule(double seconds, std::function<void()> work) override;
};
