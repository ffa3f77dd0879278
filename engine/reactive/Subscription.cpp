#include "engine/reactive/Subscription.h"

#include "engine/platform/log/Census.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/Component.h"

namespace engine {
namespace {

// A subscription that calls a function when it ends. Nothing else refers to it, so it keeps itself alive until then.
class Operation final : public reactive::Link {
 public:
  static std::weak_ptr<Link> New(std::function<void()> call) {
    auto link = std::make_shared<Operation>();
    link->call_ = std::move(call);
    link->self_ = link;
    return link;
  }

 private:
  void Release() override {
    auto self = std::move(self_);
    auto call = std::move(call_);
    try {
      call();
    } catch (...) {
      LogException("the end of a subscription");
    }
  }

  std::function<void()> call_;
  std::shared_ptr<Operation> self_;
};

using Owners = std::unordered_map<Component*, SubscriptionSet>;

// Hands the subscription to a component, which ends it when destroyed or, with `untilDisabled`, when next disabled. The
// subscriptions are kept here, so that components without subscriptions need no field for them.
void HandTo(Component* owner, bool untilDisabled, Subscription subscription) {
  static auto* owners = new Owners[2];
  if (!owner) throw std::invalid_argument("A subscription was handed to a component that is not there.");
  Owners& table = owners[untilDisabled];
  if (table.try_emplace(owner).second) {
    auto end = [&table, owner] {
      auto set = table.extract(owner);  // taken out first, because ending the subscriptions may add new ones
    };
    untilDisabled ? owner->AtDisable(end) : owner->AtDestroy(end);
  }
  // If the component is already destroyed, its subscriptions have been ended by now, and this one ends here.
  auto place = table.find(owner);
  if (place != table.end()) place->second.Add(std::move(subscription));
}

}  // namespace

reactive::Link::Link() { Census::Add(Census::Kind::Subscriptions, 1); }

reactive::Link::~Link() {
  if (!ended_) Census::Add(Census::Kind::Subscriptions, -1);
}

void reactive::Link::End() {
  if (ended_.exchange(true)) return;
  Census::Add(Census::Kind::Subscriptions, -1);
  Release();
}

Subscription::Subscription(std::function<void()> whenEnded) : link_(Operation::New(std::move(whenEnded))) {}

Subscription& Subscription::operator=(Subscription&& other) noexcept {
  auto before = std::move(link_);
  link_ = std::move(other.link_);
  if (auto link = before.lock()) link->End();
  return *this;
}

void Subscription::End() {
  auto link = link_.lock();
  link_.reset();
  if (link) link->End();
}

Subscription::operator bool() const {
  auto link = link_.lock();
  return link && !link->HasEnded();
}

void Subscription::EndWith(Component* owner) { HandTo(owner, false, std::move(*this)); }

void Subscription::EndWhenDisabled(Component* owner) { HandTo(owner, true, std::move(*this)); }

void Subscription::EndWith(SubscriptionSet& owner) { owner.Add(std::move(*this)); }

void Subscription::ForTheProcess() {
  // Never destroyed, so that no subscription ends while the process does.
  static auto* held = new SubscriptionSet;
  held->Add(std::move(*this));
}

SubscriptionSet& SubscriptionSet::operator=(SubscriptionSet&& other) noexcept {
  auto before = std::move(held_);
  held_ = std::move(other.held_);
  ended_ = other.ended_;
  return *this;
}

void SubscriptionSet::Add(Subscription subscription) {
  if (ended_) return;
  reactive::MakeRoom(held_, [](const Subscription& one) { return !one; });
  held_.push_back(std::move(subscription));
}

void SubscriptionSet::Clear() {
  auto before = std::move(held_);
  held_.clear();
}

void SubscriptionSet::End() {
  ended_ = true;
  Clear();
}

}  // namespace engine
