#pragma once

#include "engine/routine/Routine.h"

#include <cstdint>
#include <memory>

class AuthCtxStart;
class IAuthContext;

// Jobs for the way from one place to another.
namespace Jobs {

// Leads from the title screen into the town that `authCtx` loads.
engine::Routine PrepareTownScene(std::shared_ptr<AuthCtxStart> authCtx);
// Leaves the shown town and asks the server to let the player into another one. Until the server answers, the game's
// jobs are paused and no new ones are accepted.
engine::Routine VisitTown(std::int64_t avatarID, std::int64_t townID, std::shared_ptr<IAuthContext> authCtx);
// Called when the servers still have the player's last session. Signs in again, each time after a longer wait.
engine::Routine WaitAndReconnect(std::int32_t retryCount, std::shared_ptr<IAuthContext> authCtx);
// Waits until the old place is hidden, so that the jobs after this one can change it.
engine::Routine WaitFadeOutCompletion();
// Takes the player to that town as soon as they are outdoors and free.
engine::Routine TakeTrain(std::int64_t townID);
// Sets the version of the tutorials that the player has seen.
engine::Routine SetVersion(std::int32_t version);
// Unloads unused assets now, and again at regular intervals until the town is left.
engine::Routine UnloadUnusedAssets();

}  // namespace Jobs
