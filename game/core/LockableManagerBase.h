#pragma once

#include "game/core/IManager.h"

#include <mutex>

// A manager that other threads may hand work to, under its lock.
template <class T>
class LockableManagerBase : public IManager {
 public:
  static T& Instance() {
    static T* const instance = new T;
    return *instance;
  }

 protected:
  static std::mutex& Lock() {
    static std::mutex* const lock = new std::mutex;
    return *lock;
  }
};
