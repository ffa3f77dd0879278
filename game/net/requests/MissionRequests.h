#pragma once

#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

// The missions of the day and of the week. (The beginning of it.)
namespace NetworkHelper {

// New missions for those whose time is over.
Context SendDailyMissionAdd();
// The player has done something for a mission that the server cannot see.
Context SendDailyMissionAction(Kivra::Blueprint::DailyMissionAction dailyMissionAction);

}  // namespace NetworkHelper
