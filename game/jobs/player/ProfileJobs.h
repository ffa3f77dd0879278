#pragma once

#include "game/jobs/Changes.h"

class CharacterAppearenceData;

// How the player looks, what they may still do today, and what they are told.
namespace Jobs {

// Of any avatar.
void ChangeOutfit(CharacterAppearenceData& look, const Changes<Kivra::OutfitChangeBase>& changes);
// The town's owner at home looks as the player does, and so does the profile that is kept for visits elsewhere.
void ShareAppearance();
engine::Routine ApplyAvatarOutfit(Changes<Kivra::OutfitChangeBase> changes);
engine::Routine ApplyAvatarNicknameChange(Changes<Kivra::AvatarNicknameChangeBase> changes);
// The player's character takes off what it has tried on, and looks as the avatar's data says.
void DressPlayerAsStored();
engine::Routine ApplyBeautyBougthChange(std::vector<std::int32_t> newBoughtList);
// Only of the kinds that the player has.
engine::Routine ApplyAvatarTokenChange(Changes<Kivra::AvatarTokenChangeBase> changes);
// Unless the player cannot read it.
engine::Routine ApplyNewAvatarAnnInfo(std::shared_ptr<Kivra::AnnInfo> info);

}  // namespace Jobs
