#pragma once

#include "game/foundation/Action.h"

#include <memory>

class LockableBase;

namespace NetworkHelper {

// Takes back what a request has locked, greyed out or covered, once and whatever becomes of the request: when it is
// told to, or else when the last copy goes, with a request that is never answered or a job that is dropped.
class Guard {
 public:
  Guard() = default;
  explicit Guard(Core::Action<> release);
  // One that has been locked.
  explicit Guard(std::shared_ptr<LockableBase> lockable);

  void Release() const;
  // As a job, behind those that are queued.
  void QueueRelease() const;

 private:
  struct Held;
  std::shared_ptr<Held> held_;
};

}  // namespace NetworkHelper
