#pragma once

#include "engine/reactive/ReactiveValue.h"

// Keeps a second request of a kind from being sent while the first one waits for its answer. Whoever sends takes the
// lock, and hands it to the request's context, which gives it back once the answer has been dealt with. Screens watch
// it to grey out their buttons.
class LockableBase {
 public:
  bool IsLocked() const { return Lock.Value(); }
  // Whether it was free; if so, it is taken now.
  bool TryLock();
  // Whether it was taken.
  bool Unlock();

  engine::ReactiveValue<bool> Lock;
};

using ILockable = LockableBase;
