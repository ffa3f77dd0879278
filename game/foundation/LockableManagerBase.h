#pragma once

#include "game/foundation/IManager.h"

#include <mutex>

// A manager to which other threads may hand work. Like every manager, it is created at its first use and never
// destroyed.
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
