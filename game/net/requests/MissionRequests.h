#pragma once

#include "engine/math/Vector.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

// The missions of the day and of the week.
namespace NetworkHelper {

// New missions for those whose time is over.
Context SendDailyMissionAdd();
// The player has done something for a mission that the server cannot see.
Context SendDailyMissionAction(Kivra::Blueprint::DailyMissionAction dailyMissionAction);
// The reward of a finished line, and of a step of points. It flies in from that place on the screen.
Context SendDailyMissionLineRewardCollect(std::int32_t dailyMissionLineRef, engine::Vector2 pos,
                                          std::string MissionType);
Context SendDailyMissionStepRewardCollect(std::int32_t dailyMissionStepRef, engine::Vector2 pos,
                                          std::string MissionType);

}  // namespace NetworkHelper
