#pragma once

#include "engine/routine/Routine.h"

#include <cstdint>
#include <memory>

class AuthCtxStart;
class IAuthContext;

// On the way from one place to another.
namespace Jobs {

// From the title into the town that the context brings.
engine::Routine PrepareTownScene(std::shared_ptr<AuthCtxStart> authCtx);
// Leaves the town that is shown and asks the server for the other one. Until it has answered, the game's jobs stand
// still and no new ones are taken.
engine::Routine VisitTown(std::int64_t avatarID, std::int64_t townID, std::shared_ptr<IAuthContext> authCtx);
// The last session is still there: a new sign-in, a little later each time.
engine::Routine WaitAndReconnect(std::int32_t retryCount, std::shared_ptr<IAuthContext> authCtx);
// The jobs that come after this find the last place hidden.
engine::Routine WaitFadeOutCompletion();
// To that town, as soon as the player is outdoors and free.
engine::Routine TakeTrain(std::int64_t townID);
// Of the tutorials that the player has seen.
engine::Routine SetVersion(std::int32_t version);
// Now, and every few seconds while the town lasts.
engine::Routine UnloadUnusedAssets();

}  // namespace Jobs
