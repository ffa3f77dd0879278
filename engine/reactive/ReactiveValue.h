#pragma once

#include "engine/reactive/Observable.h"

namespace engine {

namespace reactive {

template <class T>
class ValueHub final : public Hub {
 public:
  explicit ValueHub(T initial) : value(std::move(initial)) {}
  void Connect(const SinkPtr& sink) override {
    T current = value;
    Hub::Connect(sink);
    sink->Next(&current);
  }
  T value;
};

}  // namespace reactive

// A value that notifies subscribers of its changes: a new subscriber receives the current value at once, then every
// change. Setting an equal value notifies nobody.
//
//   town->Name.Subscribe([this](const std::string& name) { label->SetText(name); }).EndWith(this);
//
// It cannot be copied, only replaced by a new one. The part that serves subscribers is created for the first one,
// because most values never have any.
template <class T>
class ReactiveValue : public OwnedObservable<T, reactive::ValueHub<T>> {
 public:
  ReactiveValue() : ReactiveValue(T()) {}
  explicit ReactiveValue(T value)
      : OwnedObservable<T, reactive::ValueHub<T>>(&ReactiveValue::MakeHub), value_(std::move(value)) {}

  const T& Value() const { return value_; }
  void SetValue(T value) {
    if (!reactive::AreEqual(Value(), value)) SetAndTell(std::move(value));
  }
  ReactiveValue& operator=(T value) {
    SetValue(std::move(value));
    return *this;
  }
  // Notifies the subscribers even if the value is equal.
  void SetAndTell(T value) {
    value_ = value;
    auto hub = this->GetHub();  // a subscriber may replace or destroy this
    if (!hub) return;
    hub->value = value;
    hub->Next(&value, reactive::kValueType<T>);
  }

 private:
  static reactive::SourcePtr MakeHub(const Observable<T>& owner) {
    return std::make_shared<reactive::ValueHub<T>>(static_cast<const ReactiveValue&>(owner).value_);
  }

  T value_;
};

}  // namespace engine
