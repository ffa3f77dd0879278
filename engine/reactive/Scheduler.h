#pragma once

#include "engine/reactive/Subscription.h"

#include <exception>
#include <functional>
#include <memory>

namespace engine {

class Routine;
class Wait;

// Decides when timed operators tell. The game may put its own in place of the engine's, which goes by game time.
class Scheduler {
 public:
  virtual ~Scheduler() = default;
  // Runs the work so many seconds from now, at the next opportunity for 0, never inside this call.
  virtual Subscription Schedule(double seconds, std::function<void()> work) = 0;

  static Scheduler& MainThread();
  static Scheduler& Default();
  // Nothing brings the engine's back.
  static void SetDefault(std::shared_ptr<Scheduler> scheduler);
};

namespace reactive {

// Runs the work when the wait is over, or has failed; without a wait in the next frame.
Subscription When(std::shared_ptr<Wait> wait, std::function<void()> work);
// Runs a routine that belongs to no component: its first step at once, the rest frame by frame. Afterwards the function
// is told what it threw, or nothing; without a function that is logged.
void Run(Routine routine, std::function<void(std::exception_ptr)> atEnd = {});

}  // namespace reactive
}  // namespace engine
