#pragma once

#include "game/net/requests/Context.h"

// The missions of the day and of the week. (The beginning of it.)
namespace NetworkHelper {

// New missions for those whose time is over.
Context SendDailyMissionAdd();

}  // namespace NetworkHelper
