#pragma once

#include "engine/reactive/Observable.h"

namespace engine {

// Tells what is sent through it to whoever has subscribed by then. After its failure or completion it tells nothing
// more, and later subscribers only that.
template <class T = Unit>
class Stream : public OwnedObservable<T> {
 public:
  Stream() : OwnedObservable<T>(std::make_shared<reactive::Hub>()) {}

  void Send(const T& value = {}) { this->GetHub()->Next(&value, reactive::kValueType<T>); }
  void Fail(std::exception_ptr failure) { this->GetHub()->Fail(std::move(failure)); }
  void Complete() { this->GetHub()->Complete(); }
};

}  // namespace engine
