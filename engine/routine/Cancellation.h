#pragma once

#include "engine/reactive/Subscription.h"

#include <exception>
#include <functional>
#include <memory>

namespace engine {

class CancellationState;

// Tells tasks that nobody wants them any more. A task that has one among its parameters is cancelled by it at once,
// wherever it waits.
class CancellationToken {
 public:
  CancellationToken() = default;  // never cancelled
  // Cancelled when the component is destroyed.
  explicit CancellationToken(Component* owner);

  bool IsCancelled() const;
  // Calls the operation when it is cancelled; at once when it is already.
  Subscription WhenCancelled(std::function<void()> call) const;

 private:
  friend class CancellationSource;
  std::shared_ptr<CancellationState> state_;
};

// Whoever has one decides over the tasks that are given its token. They are cancelled with it at the latest.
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

// Comes out of co_await in a task that was cancelled. Nobody logs it.
class TaskCancelled final : public std::exception {
 public:
  const char* what() const noexcept override { return "The task was cancelled."; }
};

}  // namespace engine
