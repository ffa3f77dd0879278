/*
 * TryLock() and Unlock() assign Lock only when its state really changes.
 */
#include "game/foundation/LockableBase.h"

bool LockableBase::TryLock() {
  if (IsLocked()) return false;
  Lock = true;
  return true;
}

bool LockableBase::Unlock() {
  if (!IsLocked()) return false;
  Lock = false;
  return true;
}
