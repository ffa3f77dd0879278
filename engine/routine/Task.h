#pragma once

#include "engine/routine/ParametersByValue.h"
#include "engine/routine/TaskPromise.h"

#include <memory>
#include <type_traits>

namespace engine {

// Asynchronous work with a result, such as signing in, asking a server or asking the player. It needs no scene object.
//
//   engine::Task<bool> SignIn(std::string name, engine::CancellationToken token) {
//     engine::HttpRequest request{.Url = kAddress + name};
//     engine::HttpAnswer answer = co_await request;
//     if (!answer.Succeeded()) throw std::runtime_error(answer.Error);
//     co_await engine::WaitForSeconds(1);
//     co_return co_await AskPlayer(answer.Body, token);
//   }
//
// A task starts when it is called and runs on the main thread. It can co_await another task, the first value of an
// observable, an HTTP request, a routine, any Wait, or nullptr for the next frame. An exception in the task is thrown
// where the task is awaited, and logged if it is not awaited anywhere. A task that is a member function of a component
// is cancelled when the component is destroyed. Parameters are taken by value. Never write a task as a lambda with
// captures.
template <class T = void>
class [[nodiscard("co_await it, or let it run on its own with Forget()")]] Task {
 public:
  using promise_type = reactive::TaskPromise<T>;
  using Result = std::conditional_t<std::is_void_v<T>, Unit, T>;

  explicit Task(std::shared_ptr<reactive::TaskResult> result) : result_(std::move(result)) {}

  bool IsDone() const { return result_->IsOver(); }
  // Lets the task run without waiting for its result.
  void Forget() const {}
  // Returns an observable that gives the result and completes, also to later subscribers.
  Observable<Result> AsObservable() const { return Observable<Result>(result_); }
  // Returns a wait for the task's end, which a routine can yield.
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
