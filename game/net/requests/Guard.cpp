/*
 * Copies of a guard share one Held, so the first release empties the action for all of them, and
 * Held's destructor runs what is still left.
 */
#include "game/net/requests/Guard.h"

#include "engine/platform/log/Log.h"
#include "game/core/jobs/JobHelper.h"
#include "game/foundation/LockableBase.h"

#include <utility>

namespace NetworkHelper {

struct Guard::Held {
  ~Held() {
    // An exception that left a destructor would end the program.
    try {
      if (release) release();
    } catch (...) {
      engine::LogException("the release of a request's guard");
    }
  }

  Core::Action<> release;
};

Guard::Guard(Core::Action<> release) : held_(std::make_shared<Held>()) { held_->release = std::move(release); }

Guard::Guard(std::shared_ptr<LockableBase> lockable)
    : Guard([lockable = std::move(lockable)] {
        if (lockable) lockable->Unlock();
      }) {}

void Guard::Release() const {
  if (!held_) return;
  // Emptied before the call, so that a nested Release() finds nothing to run.
  if (auto release = std::exchange(held_->release, {})) release();
}

void Guard::QueueRelease() const {
  if (held_) JobHelper::Push([guard = *this] { guard.Release(); });
}

}  // namespace NetworkHelper
