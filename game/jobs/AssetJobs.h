#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "game/data/NonAssetArgs.h"
#include "game/data/player/AssetArgs.h"
#include "game/jobs/Changes.h"

// Jobs that apply what the player gains and loses.
namespace Jobs {

// Both apply the assets and let the gains fly to the HUD, from a place on the screen or in the world.
engine::Routine AcquireAssets(engine::Vector2 targetPosition, AssetArgs assetArgs, bool isRareEffect);
engine::Routine AcquireAssetsInField(engine::Vector3 targetPosition, float targetHeight, AssetArgs assetArgs,
                                     bool isRareEffect);
// ApplyAssets() starts no fly-ins. The HUD's counters wait for the effects whose ids are in `assetArgs`.
engine::Routine ApplyAssets(AssetArgs assetArgs);
engine::Routine ApplyNonAssets(NonAssetArgs nassetArgs);

// ApplyAvatarLevelChange() also requests the rewards for new levels if the player is in their own town.
void ApplyAvatarLevelChange(const Changes<Kivra::AvatarLevelChangeBase>& changes, std::int64_t expFxID);
engine::Routine ApplyAvatarMoneyChange(Changes<Kivra::AvatarMoneyChangeBase> changes);
void ApplyAvatarMoneyChange(const Changes<Kivra::AvatarMoneyChangeBase>& changes, std::int64_t coinFxID,
                            std::int64_t crystalFxID, std::int64_t heartFxID);
void ApplyStorageChange(const Changes<Kivra::SiloChangeBase>& silo, const Changes<Kivra::BarnChangeBase>& barn,
                        std::int64_t storageFxID);
void ApplyFameChange(const Changes<Kivra::FameChangeBase>& changes);
// Only shows the guild's gains and changes no data.
void ApplyGuildChange(const Changes<Kivra::GuildChangeBase>& guild, const Changes<Kivra::GuildRaceChangeBase>& race,
                      std::int64_t guildFxID, std::int64_t raceFxID);

// Tells the player if the silo is full, or else if the barn is.
engine::Routine TryApplyStorgeFullTips();
// Both replace the data of the whole barn. ApplyBarnItemSync() also makes the storage screen redraw itself.
void RenewBarn(const std::shared_ptr<Kivra::BarnInfo>& barn);
engine::Routine ApplyBarnItemSync(std::shared_ptr<Kivra::BarnInfo> barn);
// Shows in the item's tooltip, if it is open, how many pieces go bad and when.
engine::Routine ApplyBarnItemDetailGetSync(std::int32_t barnItemRef,
                                           std::vector<std::shared_ptr<Kivra::BarnDetailItem>> details);

}  // namespace Jobs
