#pragma once

#include "engine/reactive/Observable.h"

namespace engine {

// Sends values to its current subscribers. After Fail or Complete it sends no more values, and later subscribers
// receive only that failure or completion.
template <class T = Unit>
class Stream : public OwnedObservable<T> {
 public:
  Stream() : OwnedObservable<T>(std::make_shared<reactive::Hub>()) {}

  void Send(const T& value = {}) { this->GetHub()->Next(&value, reactive::kValueType<T>); }
  void Fail(std::exception_ptr failure) { this->GetHub()->Fail(std::move(failure)); }
  void Complete() { this->GetHub()->Complete(); }
};

}  // namespace engine
