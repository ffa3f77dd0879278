#pragma once

#include "engine/routine/ParametersByValue.h"
#include "engine/scene/Ref.h"

#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

namespace engine {

class Component;
class WaitForSeconds;
struct RunningRoutine;

// What a routine can wait for. Derive from it to define a wait; the engine asks once a frame whether it is over. A wait
// for a time says until when and is not asked before.
class Wait {
 public:
  virtual ~Wait() = default;
  virtual bool IsOver() { return true; }
  // Before it is yielded once more: a wait for a time takes all of it again.
  virtual void Restart() {}
  enum class Until { NextFrame, Time, EndOfFrame, FixedStep };
  virtual Until Kind() const { return Until::NextFrame; }
  virtual double Time() const { return 0; }  // for Until::Time: game time

  // What IsOver threw. Then the wait is over, and this comes out in the routine that waited.
  std::exception_ptr Failure;
};

// Work that takes time, written as one function with pauses:
//
//   engine::Routine FadeAway(engine::Ref<Marker> marker) {
//     co_yield engine::WaitForSeconds(2);
//     while (marker && marker->Fade()) co_yield nullptr;  // a frame each
//   }
//
// Calling the function does nothing until someone steps the routine: Component::StartRoutine, a job queue, or code. Its
// parameters are taken by value, and it is never a lambda that captures: the captures die first.
class Routine {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  Routine() = default;
  Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(handle_, other.handle_);
    return *this;
  }
  ~Routine() {
    if (handle_) handle_.destroy();
  }

  explicit operator bool() const { return static_cast<bool>(handle_); }
  // Runs up to the next pause, whatever it waits for. False when the routine has ended, and from then on. What it
  // throws ends it and comes out here.
  bool Step();
  bool IsDone() const { return !handle_ || handle_.done(); }

  // What it waits for at its last pause: a wait, another routine that must end first, or neither (the next frame).
  const std::shared_ptr<Wait>& CurrentWait() const;
  const std::shared_ptr<Routine>& CurrentRoutine() const;
  // What it threw, if it did.
  std::exception_ptr Failure() const;

 private:
  explicit Routine(Handle handle) : handle_(handle) {}
  Handle handle_;
};

// Yielded by a routine that steps another one itself, to pause in the way that the other one did:
//
//   while (job->Step()) co_yield engine::SamePause(*job);
//
// What the other one waits for may fail; that comes out in the other one when it is stepped again.
class SamePause {
 public:
  explicit SamePause(const Routine& routine) : wait(routine.CurrentWait()), routine(routine.CurrentRoutine()) {}
  std::shared_ptr<Wait> wait;
  std::shared_ptr<Routine> routine;
};

struct Routine::promise_type {
  std::shared_ptr<Wait> wait;
  std::shared_ptr<Routine> routine;
  std::exception_ptr failure;
  bool isRunning = false;
  bool hearsFailure = true;  // of the routine that it waits for

  // Ends a pause. When the routine that was waited for has failed, that comes out here.
  struct Resumption : std::suspend_always {
    explicit Resumption(promise_type* promise) : promise(promise) {}
    void await_resume() const { promise->Resume(); }
    promise_type* promise;
  };

  Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { failure = std::current_exception(); }

  Resumption yield_value(std::nullptr_t) { return Pause({}, {}); }
  Resumption yield_value(std::shared_ptr<Wait> other) { return Pause(std::move(other), {}); }
  template <std::derived_from<Wait> T>
  Resumption yield_value(T other) {
    return Pause(std::make_shared<T>(std::move(other)), {});
  }
  Resumption yield_value(WaitForSeconds other);
  // The other routine runs to its end first. What it throws comes out here.
  Resumption yield_value(Routine other) { return Pause({}, std::make_shared<Routine>(std::move(other))); }
  Resumption yield_value(std::shared_ptr<Routine> other) { return Pause({}, std::move(other)); }
  Resumption yield_value(SamePause other) {
    hearsFailure = false;
    return Pause(std::move(other.wait), std::move(other.routine));
  }
  // Routines pause with co_yield only.
  void await_transform() = delete;

 private:
  Resumption Pause(std::shared_ptr<Wait> newWait, std::shared_ptr<Routine> newRoutine) {
    wait = std::move(newWait);
    routine = std::move(newRoutine);
    return Resumption(this);
  }
  void Resume();

  // Its latest one. Most routines that wait for a time do so again and again, and take the same for it.
  std::shared_ptr<WaitForSeconds> forSeconds_;
};

// So many seconds of game time.
class WaitForSeconds final : public Wait {
 public:
  explicit WaitForSeconds(double seconds);
  Until Kind() const override { return Until::Time; }
  double Time() const override { return until_; }
  void Restart() override;

 private:
  double seconds_, until_;
};

// So many seconds of real time, whatever the game's time scale.
class WaitForRealSeconds final : public Wait {
 public:
  explicit WaitForRealSeconds(double seconds);
  void Restart() override;
  bool IsOver() override;

 private:
  double seconds_, until_;
};

// The end of this frame, after drawing.
class WaitForEndOfFrame final : public Wait {
 public:
  Until Kind() const override { return Until::EndOfFrame; }
};

// The next fixed step of physics.
class WaitForFixedStep final : public Wait {
 public:
  Until Kind() const override { return Until::FixedStep; }
};

// Until the condition holds; it is asked once a frame.
class WaitUntil final : public Wait {
 public:
  explicit WaitUntil(std::function<bool()> condition) : condition_(std::move(condition)) {}
  bool IsOver() override { return condition_(); }

 private:
  std::function<bool()> condition_;
};

// A routine that was started. Keeps nothing alive; can be yielded, to wait for its end.
class RoutineHandle final : public Wait {
 public:
  RoutineHandle() = default;
  explicit RoutineHandle(const std::shared_ptr<RunningRoutine>& running) : running_(running) {}
  // False from the start when it was refused.
  bool IsRunning() const;
  bool IsOver() override { return !IsRunning(); }
  void Stop();

 private:
  friend class RoutineScheduler;
  std::weak_ptr<RunningRoutine> running_;
};

}  // namespace engine

template <class... Parameters>
struct std::coroutine_traits<engine::Routine, Parameters...> : engine::ParametersByValue<Parameters...> {
  using promise_type = engine::Routine::promise_type;
};
