#pragma once

#include "engine/platform/DateTime.h"
#include "game/core/ManagerBase.h"

// The client's connections. (The beginning of it: so far it only knows what time it is at the servers.)
class NetworkManager final : public ManagerBase<NetworkManager> {
 public:
  // The time at the servers, in the time zone of this device.
  engine::DateTime Now() const;

  // How far this device's clock is ahead of the servers'.
  engine::TimeSpan Diff;
};
