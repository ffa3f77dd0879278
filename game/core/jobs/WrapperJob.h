#pragma once

#include "game/core/jobs/IJob.h"

#include <utility>

// A job that runs a routine.
class WrapperJob final : public IJob {
 public:
  explicit WrapperJob(engine::Routine routine) : routine_(std::move(routine)) {}
  engine::Routine Do() override { return std::move(routine_); }

 private:
  engine::Routine routine_;
};
