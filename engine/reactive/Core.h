#pragma once

#include "engine/reactive/Subscription.h"

#include <exception>
#include <functional>
#include <memory>
#include <source_location>
#include <vector>

// What reactive values, streams and observables are made of. Values travel as untyped pointers, so that everything here
// is compiled once. Others use ReactiveValue, Stream and Observable.
namespace engine::reactive {

// How values of a type are copied and compared.
struct ValueType {
  std::shared_ptr<const void> (*copy)(const void* value);
  bool (*equal)(const void* a, const void* b);
};

template <class T>
bool AreEqual(const T& a, const T& b) {
  if constexpr (requires { a == b; }) {
    return a == b;
  } else {
    return false;
  }
}

template <class T>
inline constexpr ValueType kValueType{
    [](const void* value) -> std::shared_ptr<const void> {
      return std::make_shared<const T>(*static_cast<const T*>(value));
    },
    [](const void* a, const void* b) { return AreEqual(*static_cast<const T*>(a), *static_cast<const T*>(b)); }};

// What is done with values, with a failure, and at the completion.
struct Handlers {
  std::function<void(const void* value)> next;
  std::function<void(std::exception_ptr failure)> failed;
  std::function<void()> completed;
};

class Sink;
using SinkPtr = std::shared_ptr<Sink>;

// Listens to a source until that fails or completes, or until it is ended itself. The source keeps it alive.
class Sink final : public Link {
 public:
  // A subscriber: what its handlers throw is logged with the place, and so is a failure that it does not handle.
  Sink(Handlers handlers, std::source_location place) : handlers_(std::move(handlers)), place_(place) {}
  // A step of a chain, which ends with the next one: what its handlers throw fails the chain, and what it has no
  // handler for is passed on.
  Sink(Handlers handlers, SinkPtr down) : handlers_(std::move(handlers)), down_(std::move(down)) {}

  void Next(const void* value);
  void Fail(std::exception_ptr failure);
  void Complete();
  // What ends with it.
  SubscriptionSet& Owned() { return owned_; }

 private:
  template <class Call>
  void Run(Call call);
  void Release() override;

  Handlers handlers_;
  SinkPtr down_;
  std::source_location place_;
  SubscriptionSet owned_;
  int running_ = 0;  // calls that are under way: until they return, their handlers must stay
};

// What can be subscribed to.
class Source {
 public:
  virtual ~Source() = default;
  virtual void Connect(const SinkPtr& sink) = 0;
};
using SourcePtr = std::shared_ptr<Source>;

// Tells all who listen, in the order in which they came. What is told from inside a handler waits its turn, so that
// everybody hears everything in the same order.
class Hub : public Source, public std::enable_shared_from_this<Hub> {
 public:
  void Connect(const SinkPtr& sink) override;
  void Next(const void* value, const ValueType& type);
  void Fail(std::exception_ptr failure);
  void Complete();
  bool HasListeners() const;
  // Its owner is gone. Who listens hears nothing more, and who waited for it alone is let go.
  void Abandon();

 private:
  struct Message {
    const void* value = nullptr;
    std::exception_ptr failure;
    std::size_t listeners = 0;  // how many there were when it was sent
    std::shared_ptr<const void> copy;
  };
  void Send(Message message);
  void Deliver(const Message& message);

  std::vector<SinkPtr> sinks_;
  std::vector<Message> waiting_;
  std::exception_ptr failure_;
  bool telling_ = false, over_ = false, abandoned_ = false;
};

Subscription Subscribe(const SourcePtr& source, const SinkPtr& sink);
Subscription Subscribe(const SourcePtr& source, Handlers handlers, std::source_location place);

}  // namespace engine::reactive
