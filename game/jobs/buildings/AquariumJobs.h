#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>

// Jobs for the aquarium of the town.
namespace Jobs {

void SetAquariumData(const std::shared_ptr<Kivra::Aquarium>& aquarium);
void ApplyAquarium();
engine::Routine ApplyAquariumChange(Changes<Kivra::AquariumChangeBase> changes);
// The first sets how many coins the fish have earned. The second sets how often the player may still feed the fish of
// friends.
engine::Routine ApplyAquariumChangeFishReward(std::shared_ptr<Kivra::AquariumFishRewardInfo> till);
engine::Routine ApplyAquariumFishFeedChange(std::shared_ptr<Kivra::AquariumFishFeedInfo> feed);

}  // namespace Jobs
