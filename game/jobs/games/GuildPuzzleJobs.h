#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

// The puzzle that the members of a guild lay together.
namespace Jobs {

engine::Routine SetGuildPuzzle(std::shared_ptr<Kivra::GuildPuzzle> guildPuzzle);
// What the player did comes twice: with the answer, where it counts, and as a notification.
engine::Routine ApplyGuildPuzzleChangeList(Changes<Kivra::GuildPuzzleChangeBase> changes, bool isNoti);
engine::Routine ApplyAvatarGuildPuzzle(Changes<Kivra::AvatarGuildPuzzleChangeBase> changes, bool /*isPopupAddToken*/);

}  // namespace Jobs
