#pragma once

#include "game/foundation/IManager.h"

// A manager with a single instance, which is created at its first use and never destroyed.
template <class T>
class ManagerBase : public IManager {
 public:
  static T& Instance() {
    static T* const instance = new T;
    return *instance;
  }
};
