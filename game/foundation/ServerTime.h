#pragma once

#include "engine/platform/time/DateTime.h"

// Returns the present time in the servers' time zone. PackingManager::GetServerUTC returns it in UTC.
engine::DateTime ServerNow();
// This device's time in UTC minus ServerNow(). The NetworkManager sets this when the servers tell their time.
engine::TimeSpan& AheadOfServers();
