#pragma once

#include "game/jobs/Changes.h"

class CharacterAppearenceData;

// Jobs for the player's looks, name and tokens, and for announcements.
namespace Jobs {

// Applies changes to the looks of any avatar.
void ChangeOutfit(CharacterAppearenceData& look, const Changes<Kivra::OutfitChangeBase>& changes);
// ShareAppearance() copies the player's looks to their stored profile and, if they own the shown town, to the data of
// its owner.
void ShareAppearance();
engine::Routine ApplyAvatarOutfit(Changes<Kivra::OutfitChangeBase> changes);
engine::Routine ApplyAvatarNicknameChange(Changes<Kivra::AvatarNicknameChangeBase> changes);
// DressPlayerAsStored() takes off what the player's character has tried on, and dresses it as the avatar's data says.
void DressPlayerAsStored();
engine::Routine ApplyBeautyBougthChange(std::vector<std::int32_t> newBoughtList);
// Ignores kinds of tokens that the player does not have.
engine::Routine ApplyAvatarTokenChange(Changes<Kivra::AvatarTokenChangeBase> changes);
// Adds the announcement, unless it is in a language that the player cannot read.
engine::Routine ApplyNewAvatarAnnInfo(std::shared_ptr<Kivra::AnnInfo> info);

}  // namespace Jobs
