#pragma once

#include "engine/routine/Routine.h"
#include "game/data/player/MyAvatarData.h"

#include <cstdint>
#include <vector>

// Jobs that are queued until the interface is free (JobHelper::PushUI).
namespace UIJobs {

using Acquired = std::vector<MyAvatarData::AssetAcquisition>;

// Celebrates a new level and its rewards, and then opens what the player may do from this level on.
engine::Routine LevelUp(std::int32_t level, std::int32_t coin, std::int32_t crystal, std::int32_t heart,
                        Acquired acquiredItems, Acquired acquiredArtifacts, Acquired acquiredTickets);

}  // namespace UIJobs
