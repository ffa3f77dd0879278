#include "engine/routine/Cancellation.h"

#include "engine/reactive/Core.h"

#include <utility>

namespace engine {

// The state that all copies of a token share. Cancelling the token completes the hub, which calls the subscribers.
class CancellationState final : public reactive::Link {
 public:
  const std::shared_ptr<reactive::Hub> Hub = std::make_shared<reactive::Hub>();

 private:
  void Release() override { Hub->Complete(); }
};

CancellationToken::CancellationToken(Component* owner) : state_(std::make_shared<CancellationState>()) {
  Subscription(state_).EndWith(owner);
}

bool CancellationToken::IsCancelled() const { return state_ && state_->HasEnded(); }

Subscription CancellationToken::WhenCancelled(std::function<void()> call) const {
  if (!state_) return {};
  return reactive::Subscribe(state_->Hub, {.completed = std::move(call)}, std::source_location::current());
}

CancellationSource::CancellationSource() { token_.state_ = std::make_shared<CancellationState>(); }

CancellationSource& CancellationSource::operator=(CancellationSource&& other) noexcept {
  auto before = std::exchange(token_, std::move(other.token_));
  if (before.state_) before.state_->End();
  return *this;
}

void CancellationSource::Cancel() {
  if (auto state = token_.state_) state->End();  // a copy, because a cancelled task may destroy this object
}

}  // namespace engine
