#pragma once

#include "engine/reactive/ReactiveValue.h"

// Prevents a second request of the same kind while the first one waits for its answer. The sender takes the lock and
// passes it to the request's context, which releases it after the answer has been handled. Screens watch the lock to
// grey out their buttons.
class LockableBase {
 public:
  bool IsLocked() const { return Lock.Value(); }
  // Takes the lock. Returns false if it was taken already.
  bool TryLock();
  // Releases the lock. Returns false if it was free already.
  bool Unlock();

  engine::ReactiveValue<bool> Lock;
};

using ILockable = LockableBase;
