#pragma once

#include "engine/reactive/Subscription.h"

#include <exception>
#include <functional>
#include <memory>

namespace engine {

class CancellationState;

// Tells tasks to stop. A task that has a token among its parameters is cancelled together with it, wherever the task is
// waiting.
class CancellationToken {
 public:
  CancellationToken() = default;  // never cancelled
  // The token is cancelled when the component is destroyed.
  explicit CancellationToken(Component* owner);

  bool IsCancelled() const;
  // Calls `call` when the token is cancelled, or at once if it already is.
  Subscription WhenCancelled(std::function<void()> call) const;

 private:
  friend class CancellationSource;
  std::shared_ptr<CancellationState> state_;
};

// Creates a token. Cancel() stops the tasks that were given the token, and so does the end of this object.
class CancellationSource {
 public:
  CancellationSource();
  CancellationSource(CancellationSource&&) = default;
  CancellationSource& operator=(CancellationSource&& other) noexcept;
  ~CancellationSource() { Cancel(); }

  void Cancel();
  const CancellationToken& Token() const { return token_; }

 private:
  CancellationToken token_;
};

// Thrown by co_await in a task that was cancelled. It is not logged.
class TaskCancelled final : public std::exception {
 public:
  const char* what() const noexcept override { return "The task was cancelled."; }
};

}  // namespace engine
