#pragma once

#include "engine/routine/ParametersByValue.h"
#include "engine/routine/TaskPromise.h"

#include <memory>
#include <type_traits>

namespace engine {

// Asynchronous work that has a result, for what is no scene object's own: signing in, asking a server, asking the
// player.
//
//   engine::Task<bool> SignIn(std::string name, engine::CancellationToken token) {
//     engine::HttpRequest request{.Url = kAddress + name};
//     engine::HttpAnswer answer = co_await request;
//     if (!answer.Succeeded()) throw std::runtime_error(answer.Error);
//     co_await engine::WaitForSeconds(1);
//     co_return co_await AskPlayer(answer.Body, token);
//   }
//
// It starts when it is called, runs on the main thread, and goes on as soon as what it waits for is there: another
// task, an observable's first value, an HTTP answer, a routine, whatever a routine can wait for, or nullptr, the next
// frame. What it throws comes out where it is awaited, or is logged when nobody does. A task that is an operation of a
// component is cancelled when the component is destroyed. Parameters are taken by value, and a task is never a lambda
// that captures.
template <class T = void>
class [[nodiscard("co_await it, or let it run on its own with Forget()")]] Task {
 public:
  using promise_type = reactive::TaskPromise<T>;
  using Result = std::conditional_t<std::is_void_v<T>, Unit, T>;

  explicit Task(std::shared_ptr<reactive::TaskResult> result) : result_(std::move(result)) {}

  bool IsDone() const { return result_->IsOver(); }
  // Lets it run on its own.
  void Forget() const {}
  // Tells the result and completes, also when it is subscribed to later.
  Observable<Result> AsObservable() const { return Observable<Result>(result_); }
  // For a routine that waits for it.
  std::shared_ptr<ObservableWait<Result>> ToWait() const { return AsObservable().ToWait(); }

 private:
  std::shared_ptr<reactive::TaskResult> result_;
};

inline Task<void> reactive::TaskPromise<void>::get_return_object(std::source_location place) {
  result->place = place;
  return Task<void>(result);
}

}  // namespace engine

template <class T, class... Parameters>
struct std::coroutine_traits<engine::Task<T>, Parameters...> : engine::ParametersByValue<Parameters...> {
  using promise_type = engine::reactive::TaskPromise<T>;
};
