#pragma once

#include "game/jobs/Changes.h"

// Jobs for the player's catch, the book of fish, and the bucket with which fields are watered.
namespace Jobs {

// In ApplyKeepnetChange(), a removal takes out all fish of its kind.
engine::Routine ApplyKeepnetChange(Changes<Kivra::FishKeepnetChangeBase> changes);
engine::Routine ApplyFishGuideBookChange(Changes<Kivra::FishBookChangeBase> changes);
// Sets how many casts the player has left at the pond.
engine::Routine ApplyPondFishingChanges(Changes<Kivra::PondFishingChangeBase> changes);
// ApplyFishingChanges() sets the player's grade as an angler.
engine::Routine ApplyFishingChanges(Changes<Kivra::AvatarFishingChangeBase> changes);
engine::Routine ApplyFarmWaterChange(std::shared_ptr<Kivra::FarmWaterBucketInfo> bucket);

}  // namespace Jobs
