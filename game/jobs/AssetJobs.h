#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "game/data/NonAssetArgs.h"
#include "game/data/player/AssetArgs.h"

// What the player gains and loses. (The beginning of it.)
namespace Jobs {

// Applies it, and lets what was gained fly in from a place on the screen or in the world.
engine::Routine AcquireAssets(engine::Vector2 targetPosition, AssetArgs assetArgs, bool isRareEffect);
engine::Routine AcquireAssetsInField(engine::Vector3 targetPosition, float targetHeight, AssetArgs assetArgs,
                                     bool isRareEffect);
engine::Routine ApplyAssets(AssetArgs assetArgs);
engine::Routine ApplyNonAssets(NonAssetArgs nassetArgs);
engine::Routine ApplyAvatarMoneyChange(std::vector<std::shared_ptr<Kivra::AvatarMoneyChangeBase>> changes);
// The whole barn as it is now.
engine::Routine ApplyBarnItemSync(std::shared_ptr<Kivra::BarnInfo> barn);

}  // namespace Jobs
