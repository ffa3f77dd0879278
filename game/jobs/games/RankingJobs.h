/*
 * Declares jobs that bring rankings and guild competitions up to date; UpdateActivity has to run
 * before the two rank jobs, which ignore an activity that is not stored yet.
 */
#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

// Jobs for rankings, and for the activities in which guilds compete.
namespace Jobs {

engine::Routine ApplyRankingChanges(Changes<Kivra::RankingChangeBase> changes);
engine::Routine UpdateActivity(std::vector<std::shared_ptr<Kivra::Activity>> activities);
engine::Routine SetActivityRank(std::int64_t activityId,
                                std::vector<std::shared_ptr<Kivra::AllianceActivityRank>> ranks,
                                engine::DateTime hiddenTime, engine::DateTime redisplayTime);
// Replaces the past ranks only; current ranks and their times stay.
engine::Routine SetHistoryActivityRank(std::int64_t activityId,
                                       std::vector<std::shared_ptr<Kivra::HistoryAllianceActivityRank>> ranks);

}  // namespace Jobs
