#pragma once

#include "engine/reactive/Subscription.h"

#include <exception>
#include <functional>
#include <memory>
#include <source_location>
#include <vector>

// The untyped core of reactive values, streams and observables. Values are passed as untyped pointers, so that this
// code is compiled only once. Other code uses ReactiveValue, Stream and Observable.
namespace engine::reactive {

// Functions that copy and compare the values of one type.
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

// Called with each value, with a failure, and at the completion.
struct Handlers {
  std::function<void(const void* value)> next;
  std::function<void(std::exception_ptr failure)> failed;
  std::function<void()> completed;
};

class Sink;
using SinkPtr = std::shared_ptr<Sink>;

// Listens to a source until the source fails or completes, or until the sink itself is ended. The source keeps the sink
// alive.
class Sink final : public Link {
 public:
  // Creates a subscriber. Exceptions from its handlers, and failures for which it has no handler, are logged with
  // `place`.
  Sink(Handlers handlers, std::source_location place) : handlers_(std::move(handlers)), place_(place) {}
  // Creates a step of a chain; `down` is the next step. Exceptions from the handlers fail the chain, and events without
  // a handler are passed on to `down`.
  Sink(Handlers handlers, SinkPtr down) : handlers_(std::move(handlers)), down_(std::move(down)) {}

  void Next(const void* value);
  void Fail(std::exception_ptr failure);
  void Complete();
  // Subscriptions that end together with this sink.
  SubscriptionSet& Owned() { return owned_; }

 private:
  template <class Call>
  void Run(Call call);
  void Release() override;

  Handlers handlers_;
  SinkPtr down_;
  std::source_location place_;
  SubscriptionSet owned_;
  int running_ = 0;  // calls that are running: the handlers must exist until they return
};

// Anything that can be subscribed to.
class Source {
 public:
  virtual ~Source() = default;
  virtual void Connect(const SinkPtr& sink) = 0;
};
using SourcePtr = std::shared_ptr<Source>;

// Passes events to all its listeners, in the order in which they subscribed. Events that are sent from inside a handler
// are queued, so that all listeners receive all events in the same order.
class Hub : public Source, public std::enable_shared_from_this<Hub> {
 public:
  void Connect(const SinkPtr& sink) override;
  void Next(const void* value, const ValueType& type);
  void Fail(std::exception_ptr failure);
  void Complete();
  bool HasListeners() const;
  // Called when the stream or reactive value that owns this hub is destroyed or replaced. The listeners receive no more
  // events.
  void Abandon();

 private:
  struct Message {
    const void* value = nullptr;
    std::exception_ptr failure;
    std::size_t listeners = 0;  // number of listeners when the message was sent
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
