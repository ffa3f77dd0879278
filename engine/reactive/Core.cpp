/*
 * Delivers values, failures and completions from sources to listeners. A hub sends each event to
 * its sinks, and a sink hands it to its own handler or to the next step of the chain, where
 * exceptions also go. Handlers may subscribe, send or end things while they run, so both classes
 * track running calls and put off clean-up until these return.
 */
#include "engine/reactive/Core.h"

#include "engine/platform/log/Log.h"

#include <fmt/format.h>

#include <utility>

namespace engine::reactive {

template <class Call>
void Sink::Run(Call call) {
  ++running_;
  try {
    call();
  } catch (...) {
    if (down_) {
      // Ending first stops further values from this step. down_ is still there afterwards, because
      // running_ is above zero and Release keeps it.
      End();
      down_->Fail(std::current_exception());
    } else {
      LogException(fmt::format("a subscriber at {}:{}", place_.file_name(), place_.line()));
    }
  }
  --running_;
  // During a call, Release only ends the owned subscriptions. The outermost Run calls it again
  // with running_ at 0, and then the handlers go.
  if (HasEnded()) Release();
}

void Sink::Next(const void* value) {
  if (HasEnded()) return;
  Run([&] { handlers_.next ? handlers_.next(value) : down_->Next(value); });
}

void Sink::Fail(std::exception_ptr failure) {
  if (HasEnded()) return;
  Run([&] {
    End();
    if (handlers_.failed) return handlers_.failed(failure);
    if (down_) return down_->Fail(failure);
    // With no handler and no next step, this lands in the catch block of Run, which logs it.
    std::rethrow_exception(failure);
  });
}

void Sink::Complete() {
  if (HasEnded()) return;
  Run([&] {
    End();
    if (handlers_.completed) return handlers_.completed();
    if (down_) down_->Complete();
  });
}

void Sink::Release() {
  owned_.End();
  if (running_) return;
  // Moved to locals, so that destructors of captured objects run when the members are already
  // empty.
  auto handlers = std::move(handlers_);
  auto down = std::move(down_);
  handlers_ = {};
}

void Hub::Connect(const SinkPtr& sink) {
  if (abandoned_) return;
  if (over_) return failure_ ? sink->Fail(failure_) : sink->Complete();
  // Not during a delivery: Deliver walks the list by index and messages hold its length, so
  // entries must keep their places.
  if (!telling_) MakeRoom(sinks_, [](const SinkPtr& one) { return one->HasEnded(); });
  sinks_.push_back(sink);
}

bool Hub::HasListeners() const {
  return std::any_of(sinks_.begin(), sinks_.end(), [](const SinkPtr& one) { return !one->HasEnded(); });
}

void Hub::Next(const void* value, const ValueType& type) {
  if (over_ || sinks_.empty()) return;
  Message message{.value = value, .listeners = sinks_.size()};
  if (telling_) {
    // A queued message is delivered after this call has returned, when the sender's value may be
    // gone.
    message.copy = type.copy(value);
    message.value = message.copy.get();
  }
  Send(std::move(message));
}

void Hub::Fail(std::exception_ptr failure) {
  if (over_) return;
  over_ = true;
  failure_ = failure;
  Send({.failure = failure, .listeners = sinks_.size()});
}

void Hub::Complete() {
  if (over_) return;
  over_ = true;
  Send({.listeners = sinks_.size()});
}

void Hub::Send(Message message) {
  if (telling_) {
    waiting_.push_back(std::move(message));
    return;
  }
  auto keep = shared_from_this();  // a listener may destroy the owner of this hub
  telling_ = true;
  Deliver(message);
  // Uses an index and a copy of the message, because a handler may append to waiting_ and move its
  // elements.
  for (std::size_t i = 0; i < waiting_.size(); ++i) Deliver(Message(waiting_[i]));
  waiting_.clear();
  telling_ = false;
  if (over_ || abandoned_) std::exchange(sinks_, {});
}

void Hub::Abandon() {
  abandoned_ = true;
  if (!telling_) std::exchange(sinks_, {});
}

void Hub::Deliver(const Message& message) {
  // A sink added during the delivery lies beyond this count: with 2 listeners at sending, a third
  // gets only later messages.
  for (std::size_t i = 0; i < message.listeners; ++i) {
    SinkPtr sink = sinks_[i];  // the list may grow meanwhile
    if (message.value) {
      sink->Next(message.value);
    } else if (message.failure) {
      sink->Fail(message.failure);
    } else {
      sink->Complete();
    }
  }
}

Subscription Subscribe(const SourcePtr& source, Handlers handlers, std::source_location place) {
  return Subscribe(source, std::make_shared<Sink>(std::move(handlers), place));
}

Subscription Subscribe(const SourcePtr& source, const SinkPtr& sink) {
  Subscription subscription(sink);
  try {
    source->Connect(sink);
  } catch (...) {
    // An exception while connecting reaches the subscriber as a failure, not the caller.
    sink->Fail(std::current_exception());
  }
  return subscription;
}

}  // namespace engine::reactive
