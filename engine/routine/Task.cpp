/*
 * Connects coroutine tasks to observables. When a task awaits something, TaskPause subscribes to a
 * source, and GoOn() stores the first value, failure or cancellation and resumes the coroutine,
 * which collects it through Result(). TaskResult holds a task's outcome and passes it to its
 * sinks. The From functions turn waits, routines and requests into sources that a pause can
 * subscribe to.
 */
#include "engine/routine/Task.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/net/Http.h"
#include "engine/reactive/Scheduler.h"

namespace engine::reactive {

TaskResult::~TaskResult() {
  // Rethrowing is how the failure's type is found out: a TaskCancelled that nobody heard is
  // dropped silently, anything else is logged with the place of the task.
  if (!failure || isHeard_) return;
  try {
    std::rethrow_exception(failure);
  } catch (const TaskCancelled&) {
  } catch (...) {
    LogException(fmt::format("a task at {}:{}", place.file_name(), place.line()));
  }
}

void TaskResult::Connect(const SinkPtr& sink) {
  if (isOver_) return Tell(sink);
  if (!isAbandoned_) sinks_.push_back(sink);
}

void TaskResult::Finish() {
  isOver_ = true;
  // The list is emptied before the loop, and isOver_ is already set, so a sink that connects
  // meanwhile is told at once and does not change the list being walked.
  for (const SinkPtr& sink : std::exchange(sinks_, {})) Tell(sink);
}

void TaskResult::Abandon() {
  isAbandoned_ = true;
  std::exchange(sinks_, {});
}

void TaskResult::Tell(const SinkPtr& sink) {
  // An ended sink does not count as a listener, so a failure that only such sinks would have got
  // is still logged.
  if (sink->HasEnded()) return;
  isHeard_ = true;
  if (failure) return sink->Fail(failure);
  sink->Next(value.get());
  sink->Complete();
}

// Owns the suspended coroutine: if the last handler goes away before GoOn() took the handle, the
// coroutine is destroyed with it.
struct TaskPause::Paused {
  std::coroutine_handle<> task;

  ~Paused() {
    if (task) std::exchange(task, {}).destroy();
  }
};

bool TaskPause::await_suspend(std::coroutine_handle<> task) {
  auto paused = std::make_shared<Paused>();
  // The handlers keep the paused task alive, and with it this object.
  Handlers handlers;
  // The value is copied because the pointer may lead to something short-lived, such as the answer
  // in FromRequest().
  handlers.next = [this, paused](const void* value) { GoOn(paused, type_.copy(value), nullptr); };
  handlers.failed = [this, paused](std::exception_ptr failure) { GoOn(paused, nullptr, failure); };
  handlers.completed = [this, paused] {
    GoOn(paused, nullptr, std::make_exception_ptr(std::logic_error("An observable completed without a value.")));
  };
  // Holds `paused` only weakly, so that a long-lived token does not keep a task alive whose source
  // is gone.
  auto cancel = [this, weak = std::weak_ptr(paused)] {
    if (auto paused = weak.lock()) GoOn(paused, nullptr, std::make_exception_ptr(TaskCancelled()));
  };
  ownersEnd_ = cancellers_.owner.WhenCancelled(cancel);
  cancellation_ = cancellers_.token.WhenCancelled(cancel);
  if (!isOver_) subscription_ = Subscribe(source_, std::move(handlers), {});
  // The outcome came during this call, before the handle was stored, so GoOn() had nothing to
  // resume. Returning false lets the coroutine continue directly.
  if (isOver_) return false;
  paused->task = task;
  // Without a subscription nothing will continue the task, so it is destroyed. That must not happen inside this call,
  // so `paused` is kept until a later frame.
  if (!subscription_) When(nullptr, [paused] {}).ForTheProcess();
  return true;
}

void TaskPause::GoOn(const std::shared_ptr<Paused>& paused, Copy value, std::exception_ptr failure) {
  // Only the first outcome counts; a later value, completion or cancellation is ignored.
  if (isOver_) return;
  isOver_ = true;
  value_ = std::move(value);
  failure_ = std::move(failure);
  // The handle is taken out first, so that ~Paused() cannot destroy a coroutine that is running.
  // Resuming may destroy this object, so no member may be used afterwards.
  if (auto task = std::exchange(paused->task, {})) task.resume();
}

const void* TaskPause::Result() {
  subscription_.End();
  ownersEnd_.End();
  cancellation_.End();
  if (failure_) std::rethrow_exception(failure_);
  return value_.get();
}

SourcePtr FromWait(std::shared_ptr<Wait> wait) {
  return Create([wait = std::move(wait)](const SinkPtr& sink) {
    static constexpr Unit unit;
    // A null wait cannot fail and gives the unit value.
    auto tell = [sink, wait] { wait && wait->Failure ? sink->Fail(wait->Failure) : sink->Next(&unit); };
    sink->Owned().Add(When(wait, tell));
  });
}

SourcePtr FromRoutine(std::shared_ptr<Routine> routine) {
  return Create([routine = std::move(routine)](const SinkPtr& sink) {
    static constexpr Unit unit;
    // Moves the routine out, so the source is good for one subscription only.
    Run(std::move(*routine), [sink](std::exception_ptr failure) { failure ? sink->Fail(failure) : sink->Next(&unit); });
  });
}

SourcePtr FromRequest(HttpRequest request) {
  return Create([request = std::move(request)](const SinkPtr& sink) {
    Transfer transfer = Http::Send(request, [sink](HttpAnswer answer) { sink->Next(&answer); });
    sink->Owned().Add(Subscription([transfer]() mutable { transfer.Cancel(); }));
  });
}

}  // namespace engine::reactive
