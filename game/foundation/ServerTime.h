#pragma once

#include "engine/platform/time/DateTime.h"

// The time at the servers, in the time zone of this device.
engine::DateTime ServerNow();
// By how much this device's clock is ahead of theirs. The servers tell it, by way of the NetworkManager.
engine::TimeSpan& AheadOfServers();
