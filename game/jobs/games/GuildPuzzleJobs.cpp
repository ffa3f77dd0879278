#include "game/jobs/games/GuildPuzzleJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyGuildPuzzleChangeList(Changes<Kivra::GuildPuzzleChangeBase>, bool) {
  engine::Pending("Jobs.ApplyGuildPuzzleChangeList");
  co_return;
}

engine::Routine Jobs::ApplyAvatarGuildPuzzle(Changes<Kivra::AvatarGuildPuzzleChangeBase>, bool) {
  engine::Pending("Jobs.ApplyAvatarGuildPuzzle");
  co_return;
}
