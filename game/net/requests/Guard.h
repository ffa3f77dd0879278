#pragma once

#include "game/foundation/Action.h"

#include <memory>

class LockableBase;

namespace NetworkHelper {

// Undoes what a screen has locked, greyed out or covered for a request, exactly once. That happens when Release() is
// called, or else when the last copy of the guard is destroyed: with a request that is never answered, or with a job
// that is dropped.
class Guard {
 public:
  Guard() = default;
  explicit Guard(Core::Action<> release);
  // `lockable` has to be locked already.
  explicit Guard(std::shared_ptr<LockableBase> lockable);

  void Release() const;
  // Releases the guard in a job, after those that are already queued.
  void QueueRelease() const;

 private:
  struct Held;
  std::shared_ptr<Held> held_;
};

}  // namespace NetworkHelper
