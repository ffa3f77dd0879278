#pragma once

#include "engine/reactive/Subscription.h"

#include <exception>
#include <functional>
#include <memory>

namespace engine {

class Routine;
class Wait;

// Decides when Delay, Throttle and Timer send their values. The game can replace the engine's scheduler, which follows
// game time.
class Scheduler {
 public:
  virtual ~Scheduler() = default;
  // Runs `work` after `seconds`; with 0, at the next opportunity, but never inside this call.
  virtual Subscription Schedule(double seconds, std::function<void()> work) = 0;

  static Scheduler& MainThread();
  static Scheduler& Default();
  // nullptr restores the engine's scheduler.
  static void SetDefault(std::shared_ptr<Scheduler> scheduler);
};

namespace reactive {

// Runs `work` when `wait` is over or has failed; in the next frame if `wait` is nullptr.
Subscription When(std::shared_ptr<Wait> wait, std::function<void()> work);
// Runs a routine that belongs to no component: its first step at once, the rest frame by frame. Then calls `atEnd` with
// the exception that the routine threw, or nullptr. Without `atEnd`, the exception is logged.
void Run(Routine routine, std::function<void(std::exception_ptr)> atEnd = {});

}  // namespace reactive
}  // namespace engine
