/*
 * Runs a coroutine from pause to pause and carries failures to whoever waits for it. Step resumes
 * the body, a co_yield stores what to wait for in the promise, and the next Step first passes
 * through Resume, which clears that wait and may throw its failure.
 */
#include "engine/routine/Routine.h"

#include "engine/platform/time/Clock.h"
#include "engine/routine/RoutineScheduler.h"

#include <stdexcept>

namespace engine {

bool Routine::Step() {
  if (IsDone()) return false;
  promise_type& promise = handle_.promise();
  if (promise.isRunning) throw std::logic_error("A routine cannot step itself.");
  promise.isRunning = true;
  handle_.resume();
  promise.isRunning = false;
  // The body's exception does not leave resume() but is kept in the promise. The routine is done
  // by then, so a further Step returns false and does not throw again.
  if (promise.failure) std::rethrow_exception(promise.failure);
  return !handle_.done();
}

const std::shared_ptr<Wait>& Routine::CurrentWait() const {
  static const std::shared_ptr<Wait> none;
  return handle_ ? handle_.promise().wait : none;
}

const std::shared_ptr<Routine>& Routine::CurrentRoutine() const {
  static const std::shared_ptr<Routine> none;
  return handle_ ? handle_.promise().routine : none;
}

std::exception_ptr Routine::Failure() const { return handle_ ? handle_.promise().failure : nullptr; }

Routine::promise_type::Resumption Routine::promise_type::yield_value(WaitForSeconds other) {
  // Reuses the object only if nobody else holds it, because a SamePause may share it and its end
  // must not move.
  if (forSeconds_.use_count() == 1) {
    *forSeconds_ = other;
  } else {
    forSeconds_ = std::make_shared<WaitForSeconds>(other);
  }
  return Pause(forSeconds_, {});
}

void Routine::promise_type::Resume() {
  std::shared_ptr<Wait> over = std::exchange(wait, {});
  std::shared_ptr<Routine> ended = std::exchange(routine, {});
  // During a SamePause the failure belongs to the routine being stepped, which throws it at its
  // own next step. The flag is set back for the next pause.
  if (!std::exchange(hearsFailure, true)) return;
  if (over && over->Failure) std::rethrow_exception(over->Failure);
  if (ended && ended->Failure()) std::rethrow_exception(ended->Failure());
}

WaitForSeconds::WaitForSeconds(double seconds) : seconds_(seconds), until_(Clock::Time() + seconds) {}
void WaitForSeconds::Restart() { until_ = Clock::Time() + seconds_; }

WaitForRealSeconds::WaitForRealSeconds(double seconds) : seconds_(seconds), until_(Clock::RealTime() + seconds) {}
void WaitForRealSeconds::Restart() { until_ = Clock::RealTime() + seconds_; }
bool WaitForRealSeconds::IsOver() {
  if (Clock::RealTime() >= until_) return true;
  RoutineScheduler::NotOverBefore(*this, until_);
  return false;
}

bool RoutineHandle::IsRunning() const {
  auto running = running_.lock();
  return running && !running->Ended;
}

void RoutineHandle::Stop() {
  if (auto running = running_.lock()) RoutineScheduler::Stop(*running);
}

}  // namespace engine
