#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "game/data/NonAssetArgs.h"
#include "game/data/player/AssetArgs.h"
#include "game/jobs/Changes.h"

// What the player gains and loses.
namespace Jobs {

// Applies it, and lets what was gained fly in from a place on the screen or in the world.
engine::Routine AcquireAssets(engine::Vector2 targetPosition, AssetArgs assetArgs, bool isRareEffect);
engine::Routine AcquireAssetsInField(engine::Vector3 targetPosition, float targetHeight, AssetArgs assetArgs,
                                     bool isRareEffect);
// Nothing flies. The counters wait for the effects that the set names.
engine::Routine ApplyAssets(AssetArgs assetArgs);
engine::Routine ApplyNonAssets(NonAssetArgs nassetArgs);

// At home the rewards for new levels are asked for.
void ApplyAvatarLevelChange(const Changes<Kivra::AvatarLevelChangeBase>& changes, std::int64_t expFxID);
engine::Routine ApplyAvatarMoneyChange(Changes<Kivra::AvatarMoneyChangeBase> changes);
void ApplyAvatarMoneyChange(const Changes<Kivra::AvatarMoneyChangeBase>& changes, std::int64_t coinFxID,
                            std::int64_t crystalFxID, std::int64_t heartFxID);
void ApplyStorageChange(const Changes<Kivra::SiloChangeBase>& silo, const Changes<Kivra::BarnChangeBase>& barn,
                        std::int64_t storageFxID);
void ApplyFameChange(const Changes<Kivra::FameChangeBase>& changes);
// Only what is shown.
void ApplyGuildChange(const Changes<Kivra::GuildChangeBase>& guild, const Changes<Kivra::GuildRaceChangeBase>& race,
                      std::int64_t guildFxID, std::int64_t raceFxID);

// Tells the player that the silo is full, or else the barn, if one is.
engine::Routine TryApplyStorgeFullTips();
// The whole barn as it is now. The job also redraws the storage screen.
void RenewBarn(const std::shared_ptr<Kivra::BarnInfo>& barn);
engine::Routine ApplyBarnItemSync(std::shared_ptr<Kivra::BarnInfo> barn);
// When how many pieces of an item go bad, for its tooltip.
engine::Routine ApplyBarnItemDetailGetSync(std::int32_t barnItemRef,
                                           std::vector<std::shared_ptr<Kivra::BarnDetailItem>> details);

}  // namespace Jobs
