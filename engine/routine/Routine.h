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

// A condition that a routine can wait for. Derive from this class to define a new one. By default, the engine calls
// IsOver() every frame.
class Wait {
 public:
  virtual ~Wait() = default;
  virtual bool IsOver() { return true; }
  // Starts the wait over: a wait for a time takes its full length again.
  virtual void Restart() {}
  enum class Until { NextFrame, Time, EndOfFrame, FixedStep };
  virtual Until Kind() const { return Until::NextFrame; }
  virtual double Time() const { return 0; }  // for Until::Time: the end of the wait in game time

  // The exception that IsOver() threw. It ends the wait and is thrown again in the routine that waited.
  std::exception_ptr Failure;
};

// Work that takes several frames, written as one function with pauses:
//
//   engine::Routine FadeAway(engine::Ref<Marker> marker) {
//     co_yield engine::WaitForSeconds(2);
//     while (marker && marker->Fade()) co_yield nullptr;  // a frame each
//   }
//
// Calling the function does not run it yet: Component::StartRoutine, a job queue or a call of Step() does. Parameters
// are taken by value. Never write a routine as a lambda with captures: they are destroyed before the routine ends.
class [[nodiscard]] Routine {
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
  // Runs the routine up to its next pause, without checking whether its last wait is over. Returns false if the routine
  // has ended. An exception in the routine ends it and is thrown here.
  bool Step();
  bool IsDone() const { return !handle_ || handle_.done(); }

  // Return what the routine waits for since its last pause: a wait, or another routine that must end first. If both are
  // nullptr, it waits for the next frame.
  const std::shared_ptr<Wait>& CurrentWait() const;
  const std::shared_ptr<Routine>& CurrentRoutine() const;
  // Returns the exception that ended the routine, or nullptr.
  std::exception_ptr Failure() const;

 private:
  explicit Routine(Handle handle) : handle_(handle) {}
  Handle handle_;
};

// Yield this in a routine that steps another one itself, to pause for the same wait as the other routine:
//
//   while (job->Step()) co_yield engine::SamePause(*job);
//
// If that wait fails, the exception is thrown in the other routine at its next step.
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
  bool hearsFailure = true;  // whether a failed wait throws in this routine; false during a SamePause

  // Ends a pause. Throws in this routine if the wait or the routine that it waited for has failed.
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
  // A routine that is yielded runs to its end first. An exception in it is thrown here.
  Resumption yield_value(Routine other) { return Pause({}, std::make_shared<Routine>(std::move(other))); }
  Resumption yield_value(std::shared_ptr<Routine> other) { return Pause({}, std::move(other)); }
  Resumption yield_value(SamePause other) {
    hearsFailure = false;
    return Pause(std::move(other.wait), std::move(other.routine));
  }
  // Deleted, because routines pause with co_yield and not with co_await.
  void await_transform() = delete;

 private:
  Resumption Pause(std::shared_ptr<Wait> newWait, std::shared_ptr<Routine> newRoutine) {
    wait = std::move(newWait);
    routine = std::move(newRoutine);
    return Resumption(this);
  }
  void Resume();

  // The latest wait for seconds. Its memory is reused, because most routines wait for a time again and again.
  std::shared_ptr<WaitForSeconds> forSeconds_;
};

// Waits for this many seconds of game time.
class WaitForSeconds final : public Wait {
 public:
  explicit WaitForSeconds(double seconds);
  Until Kind() const override { return Until::Time; }
  double Time() const override { return until_; }
  void Restart() override;

 private:
  double seconds_, until_;
};

// Waits for this many seconds of real time, whatever the game's time scale.
class WaitForRealSeconds final : public Wait {
 public:
  explicit WaitForRealSeconds(double seconds);
  void Restart() override;
  bool IsOver() override;

 private:
  double seconds_, until_;
};

// Waits for the end of this frame, after drawing.
class WaitForEndOfFrame final : public Wait {
 public:
  Until Kind() const override { return Until::EndOfFrame; }
};

// Waits for the next fixed step of physics.
class WaitForFixedStep final : public Wait {
 public:
  Until Kind() const override { return Until::FixedStep; }
};

// Waits until `condition` returns true. It is called every frame.
class WaitUntil final : public Wait {
 public:
  explicit WaitUntil(std::function<bool()> condition) : condition_(std::move(condition)) {}
  bool IsOver() override { return condition_(); }

 private:
  std::function<bool()> condition_;
};

// Refers to a routine that was started, without keeping it alive. Yield the handle to wait for the routine's end.
class RoutineHandle final : public Wait {
 public:
  RoutineHandle() = default;
  explicit RoutineHandle(const std::shared_ptr<RunningRoutine>& running) : running_(running) {}
  // Returns false if the routine has ended or could not be started.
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
