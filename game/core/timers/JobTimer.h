/*
 * Holds one function and its due time; a single flag covers having run and having been cancelled,
 * so either rules out a later run.
 */
#pragma once

#include "game/core/timers/ITimer.h"
#include "game/foundation/Action.h"

#include <utility>

// Calls a function once, at a given time of the servers' clock.
class JobTimer final : public ITimer {
 public:
  JobTimer(engine::DateTime dueTime, Core::Action<> handler) : dueTime_(dueTime), handler_(std::move(handler)) {}

  bool IsDisposed() const override { return isDisposed_; }
  engine::DateTime DueTime() const override { return dueTime_; }
  void Run() override {
    // The flag is set before the call, so a handler that reaches its own timer again cannot start
    // a second run.
    if (!std::exchange(isDisposed_, true) && handler_) handler_();
  }
  void Dispose() override { isDisposed_ = true; }

 private:
  const engine::DateTime dueTime_;
  bool isDisposed_ = false;
  Core::Action<> handler_;
};
