#pragma once

#include "engine/platform/net/Http.h"
#include "engine/reactive/Observable.h"
#include "engine/routine/Cancellation.h"

#include <concepts>
#include <coroutine>
#include <exception>
#include <memory>

// The parts that Task is made of. Other code uses Task only.
namespace engine {

template <class T>
class Task;

namespace reactive {

// The result of a task. Subscribers get it when the task ends, or at once if it has ended.
class TaskResult final : public Source {
 public:
  ~TaskResult() override;  // logs a failure that no subscriber was told
  void Connect(const SinkPtr& sink) override;
  void Finish();
  // Called when the task is destroyed before its end. Tasks that only wait for its result are then destroyed, too.
  void Abandon();
  bool IsOver() const { return isOver_; }

  Copy value;
  std::exception_ptr failure;
  std::source_location place;

 private:
  void Tell(const SinkPtr& sink);

  std::vector<SinkPtr> sinks_;
  bool isOver_ = false, isAbandoned_ = false, isHeard_ = false;
};

// Pauses a task until a source gives its first value. The source keeps the paused task alive: if the source is
// destroyed without having given a value, the task is destroyed, too.
class TaskPause {
 public:
  struct Cancellers {
    CancellationToken owner, token;
  };

  TaskPause(SourcePtr source, const ValueType& type, const Cancellers& cancellers)
      : source_(std::move(source)), type_(type), cancellers_(cancellers) {}
  bool await_ready() const noexcept { return false; }
  bool await_suspend(std::coroutine_handle<> task);

 protected:
  const void* Result();

 private:
  struct Paused;
  void GoOn(const std::shared_ptr<Paused>& paused, Copy value, std::exception_ptr failure);

  SourcePtr source_;
  const ValueType& type_;
  const Cancellers& cancellers_;
  Subscription subscription_, ownersEnd_, cancellation_;
  Copy value_;
  std::exception_ptr failure_;
  bool isOver_ = false;
};

template <class T>
class TaskPauseFor final : public TaskPause {
 public:
  using TaskPause::TaskPause;
  T await_resume() { return As<T>(Result()); }
};

SourcePtr FromWait(std::shared_ptr<Wait> wait);
SourcePtr FromRoutine(std::shared_ptr<Routine> routine);
SourcePtr FromRequest(HttpRequest request);

class TaskPromiseBase {
 public:
  template <class... Parameters>
  explicit TaskPromiseBase(const Parameters&... parameters) {
    (Take(std::addressof(parameters)), ...);
  }
  ~TaskPromiseBase() {
    if (result) result->Abandon();
  }

  struct Final {
    bool await_ready() noexcept { return false; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> task) noexcept {
      auto result = std::move(task.promise().result);
      task.destroy();  // first, so that the task's variables are destroyed before others continue
      result->Finish();
    }
    void await_resume() noexcept {}
  };
  std::suspend_never initial_suspend() noexcept { return {}; }
  Final final_suspend() noexcept { return {}; }
  void unhandled_exception() { result->failure = std::current_exception(); }

  // The things that a task can co_await.
  template <class T>
  TaskPauseFor<T> await_transform(const Observable<T>& observable) {
    return {observable.Source(), kValueType<T>, cancellers_};
  }
  template <class T>
  auto await_transform(const Task<T>& task) {
    return await_transform(task.AsObservable());
  }
  template <std::derived_from<Wait> T>
  TaskPauseFor<Unit> await_transform(T wait) {
    return await_transform(std::make_shared<T>(std::move(wait)));
  }
  template <std::derived_from<Wait> T>
  TaskPauseFor<Unit> await_transform(std::shared_ptr<T> wait) {
    return {FromWait(std::move(wait)), kValueType<Unit>, cancellers_};
  }
  TaskPauseFor<Unit> await_transform(std::nullptr_t) { return {FromWait(nullptr), kValueType<Unit>, cancellers_}; }
  TaskPauseFor<Unit> await_transform(Routine routine) {
    return {FromRoutine(std::make_shared<Routine>(std::move(routine))), kValueType<Unit>, cancellers_};
  }
  // Takes a request only from a variable, as the example at Task shows, not a temporary one.
  template <std::same_as<HttpRequest> T>
  TaskPauseFor<HttpAnswer> await_transform(T& request) {
    return {FromRequest(request), kValueType<HttpAnswer>, cancellers_};
  }

  std::shared_ptr<TaskResult> result = std::make_shared<TaskResult>();

 private:
  // Find out what cancels the task: the component that it is a member function of, and a token among its parameters.
  void Take(const Component* owner) { cancellers_.owner = CancellationToken(const_cast<Component*>(owner)); }
  void Take(const CancellationToken* token) { cancellers_.token = *token; }
  void Take(const void*) {}

  TaskPause::Cancellers cancellers_;
};

template <class T>
class TaskPromise : public TaskPromiseBase {
 public:
  using TaskPromiseBase::TaskPromiseBase;
  Task<T> get_return_object(std::source_location place = std::source_location::current()) {
    result->place = place;
    return Task<T>(result);
  }
  void return_value(T value) { result->value = std::make_shared<const T>(std::move(value)); }
};

template <>
class TaskPromise<void> : public TaskPromiseBase {
 public:
  using TaskPromiseBase::TaskPromiseBase;
  Task<void> get_return_object(std::source_location place = std::source_location::current());
  void return_void() { result->value = std::make_shared<const Unit>(); }
};

}  // namespace reactive
}  // namespace engine
