#pragma once

#include "game/foundation/IManager.h"

#include <mutex>

// A manager that other threads may hand work to; the lock guards what they hand over. Like every manager it is made
// when it is first asked for and never destroyed.
template <class T, class Base = IManager>
class LockableManagerBase : public Base {
 public:
  static T& Instance() {
    static T* const instance = new T;
    return *instance;
  }

 protected:
  using Base::Base;
};
