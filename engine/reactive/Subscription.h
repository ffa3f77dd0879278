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

// Something that can be ended once, such as a subscription or a timer. It is kept alive by the source or queue that it
// waits for, not by its Subscription.
class Link {
 public:
  Link();
  virtual ~Link();
  void End();
  bool HasEnded() const { return ended_; }

 protected:
  virtual void Release() = 0;  // releases everything that the link holds

 private:
  std::atomic<bool> ended_ = false;  // atomic, because other threads read it
};

// Removes finished entries before the list grows, so that it never holds many more entries than are in use.
template <class T, class Test>
void MakeRoom(std::vector<T>& list, Test isOver) {
  if (list.size() < list.capacity()) return;
  std::erase_if(list, isOver);
  list.reserve(std::max<std::size_t>(4, list.size() * 2));
}

}  // namespace reactive

// A subscription, a timer, or anything else that somebody must end. It ends when it is destroyed, unless it is handed
// to an owner who ends it:
//
//   data->ChangedAt.Subscribe([this] { UpdateView(); }).EndWith(this);
//
// Calling End again, or after the subscription has run out by itself, does nothing.
class [[nodiscard(
    "Nobody owns this subscription: hand it on with EndWith, EndWhenDisabled or ForTheProcess.")]] Subscription {
 public:
  Subscription() = default;
  // Calls `whenEnded` when the subscription ends.
  explicit Subscription(std::function<void()> whenEnded);
  explicit Subscription(std::weak_ptr<reactive::Link> link) : link_(std::move(link)) {}
  Subscription(Subscription&&) = default;
  Subscription& operator=(Subscription&& other) noexcept;
  ~Subscription() { End(); }

  void End();
  // Returns false after the subscription has ended or run out.
  explicit operator bool() const;

  void EndWith(Component* owner);          // until the component is destroyed
  void EndWhenDisabled(Component* owner);  // until it is next disabled, or destroyed
  void EndWith(SubscriptionSet& owner);
  void ForTheProcess();

 private:
  std::weak_ptr<reactive::Link> link_;
};

// Subscriptions that end together, at the latest when the set is destroyed.
class SubscriptionSet {
 public:
  SubscriptionSet() = default;
  SubscriptionSet(SubscriptionSet&&) = default;
  SubscriptionSet& operator=(SubscriptionSet&& other) noexcept;
  ~SubscriptionSet() { End(); }

  void Add(Subscription subscription);
  // Ends all subscriptions in the set. Others can be added afterwards.
  void Clear();
  // Ends all subscriptions in the set. Those that are added afterwards end at once.
  void End();
  bool HasEnded() const { return ended_; }

 private:
  std::vector<Subscription> held_;
  bool ended_ = false;
};

}  // namespace engine
