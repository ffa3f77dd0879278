#pragma once

#include "game/jobs/Changes.h"

// The puzzle that the members of a guild lay together. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyGuildPuzzleChangeList(Changes<Kivra::GuildPuzzleChangeBase> changes, bool isNoti);
engine::Routine ApplyAvatarGuildPuzzle(Changes<Kivra::AvatarGuildPuzzleChangeBase> changes, bool isPopupAddToken);

}  // namespace Jobs
