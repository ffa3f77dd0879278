#pragma once

#include "game/jobs/Changes.h"

// The other players in the town. (The beginning of it.)
namespace Jobs {

engine::Routine TownRoomJoin(std::int64_t avatarId);
engine::Routine TownRoomLeave(std::int64_t avatarId);
engine::Routine SyncOutfitChange(std::int64_t avatarId, Changes<Kivra::OutfitChangeBase> changes);

}  // namespace Jobs
