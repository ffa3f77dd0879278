#pragma once

#include "game/foundation/IManager.h"

// A manager of which there is one, made when it is first asked for and never destroyed.
template <class T>
class ManagerBase : public IManager {
 public:
  static T& Instance() {
    static T* const instance = new T;
    return *instance;
  }
};
