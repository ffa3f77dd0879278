#pragma once

#include "game/jobs/Changes.h"

// The player's catch, the book of fish, and the other things that a player does with water.
namespace Jobs {

// A removal takes all fish of its kind.
engine::Routine ApplyKeepnetChange(Changes<Kivra::FishKeepnetChangeBase> changes);
engine::Routine ApplyFishGuideBookChange(Changes<Kivra::FishBookChangeBase> changes);
// The casts that are left for the pond.
engine::Routine ApplyPondFishingChanges(Changes<Kivra::PondFishingChangeBase> changes);
// The player's grade as an angler.
engine::Routine ApplyFishingChanges(Changes<Kivra::AvatarFishingChangeBase> changes);
engine::Routine ApplyFarmWaterChange(std::shared_ptr<Kivra::FarmWaterBucketInfo> bucket);

}  // namespace Jobs
