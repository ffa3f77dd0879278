#pragma once

#include <algorithm>
#include <atomic>
#include <functional>
#include <memory>
#include <vector>

namespace engine {

class Component;
class SubscriptionSet;

namespace reactive {

// Something that can be ended, once. Dead after its end; kept by what it waits for, not by its subscription.
class Link {
 public:
  Link();
  virtual ~Link();
  void End();
  bool HasEnded() const { return ended_; }

 protected:
  virtual void Release() = 0;  // lets go of everything it holds

 private:
  std::atomic<bool> ended_ = false;  // other threads ask for it
};

// Before a list grows it drops what is over, so that it never holds much more than what is alive.
template <class T, class Test>
void MakeRoom(std::vector<T>& list, Test isOver) {
  if (list.size() < list.capacity()) return;
  std::erase_if(list, isOver);
  list.reserve(std::max<std::size_t>(4, list.size() * 2));
}

}  // namespace reactive

// A subscription, a timer, or anything else that somebody has to end. It ends when it is destroyed, or is handed, in so
// many words, to somebody who ends it:
//
//   data->ChangedAt.Subscribe([this] { UpdateView(); }).EndWith(this);
//
// Ending twice, or what has run out by itself, does nothing.
class [[nodiscard(
    "Nobody owns this subscription: hand it on with EndWith, EndWhenDisabled or ForTheProcess.")]] Subscription {
 public:
  Subscription() = default;
  // Calls the operation when it ends.
  explicit Subscription(std::function<void()> whenEnded);
  explicit Subscription(std::weak_ptr<reactive::Link> link) : link_(std::move(link)) {}
  Subscription(Subscription&&) = default;
  Subscription& operator=(Subscription&& other) noexcept;
  ~Subscription() { End(); }

  void End();
  // False once it has ended or run out.
  explicit operator bool() const;

  void EndWith(Component* owner);          // until the component is destroyed
  void EndWhenDisabled(Component* owner);  // until it is next disabled, or destroyed
  void EndWith(SubscriptionSet& owner);
  void ForTheProcess();

 private:
  std::weak_ptr<reactive::Link> link_;
};

// Subscriptions that end together, with the set at the latest.
class SubscriptionSet {
 public:
  SubscriptionSet() = default;
  SubscriptionSet(SubscriptionSet&&) = default;
  SubscriptionSet& operator=(SubscriptionSet&& other) noexcept;
  ~SubscriptionSet() { End(); }

  void Add(Subscription subscription);
  // Ends all it holds; what is added later is held again.
  void Clear();
  // Ends all it holds, and at once whatever is added later.
  void End();
  bool HasEnded() const { return ended_; }

 private:
  std::vector<Subscription> held_;
  bool ended_ = false;
};

}  // namespace engine
