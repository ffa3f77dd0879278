#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

// Jobs for the puzzle that the members of a guild solve together.
namespace Jobs {

engine::Routine SetGuildPuzzle(std::shared_ptr<Kivra::GuildPuzzle> guildPuzzle);
// If `isNoti` is true, blocks and members that this player has added are ignored: they have already been applied with
// the answer.
engine::Routine ApplyGuildPuzzleChangeList(Changes<Kivra::GuildPuzzleChangeBase> changes, bool isNoti);
engine::Routine ApplyAvatarGuildPuzzle(Changes<Kivra::AvatarGuildPuzzleChangeBase> changes, bool /*isPopupAddToken*/);

}  // namespace Jobs
