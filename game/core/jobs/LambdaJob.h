#pragma once

#include "game/core/jobs/IJob.h"
#include "game/foundation/Action.h"

#include <utility>

// A job that calls a function and takes no frame.
class LambdaJob final : public IJob {
 public:
  explicit LambdaJob(Core::Action<> jobHandler) : jobHandler_(std::move(jobHandler)) {}
  engine::Routine Do() override {
    jobHandler_();
    co_return;
  }

 private:
  Core::Action<> jobHandler_;
};
