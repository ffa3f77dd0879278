#pragma once

#include "engine/math/Vector.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

// Requests about the missions of the day and of the week.
namespace NetworkHelper {

// Asks for new missions in place of those whose time is over.
Context SendDailyMissionAdd();
// Tells the server of something that the player has done for a mission and that the server cannot see.
Context SendDailyMissionAction(Kivra::Blueprint::DailyMissionAction dailyMissionAction);
// These collect the reward for a finished mission, and for reaching a number of points. It flies in from `pos` on the
// screen.
Context SendDailyMissionLineRewardCollect(std::int32_t dailyMissionLineRef, engine::Vector2 pos,
                                          std::string MissionType);
Context SendDailyMissionStepRewardCollect(std::int32_t dailyMissionStepRef, engine::Vector2 pos,
                                          std::string MissionType);

}  // namespace NetworkHelper
