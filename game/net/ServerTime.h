#pragma once

#include "engine/platform/DateTime.h"

// The time at the servers, in the time zone of this device.
engine::DateTime ServerNow();
