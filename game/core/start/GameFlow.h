#pragma once

#include "engine/reactive/Subscription.h"

#include <memory>

class AuthCtxStart;
class IAuthContext;

// Starts and owns the flows that run while the player waits: during the start-up, after the sign-in, and on the way to
// another town. A flow is a subscribed chain of steps (GameObservable.h).
namespace GameFlow {

// Ends all flows.
void Dispose();
// Dispose() ends the flows in this set. Add each flow: flow.EndWith(GameFlow::GetDisposable()).
engine::SubscriptionSet& GetDisposable();
// Sets the flow of the current visit, which DisposeVisitTown() can end. The previous flow continues.
void SetTownVisitDisposable(const std::shared_ptr<engine::Subscription>& flow);
void DisposeVisitTown();

// Loads the game's data, then the scene in which a new player makes an avatar.
void ContinueToMakeAvatar();
// Loads the game's data, then the town that `authCtx` describes.
void ContinueToLoadTown(std::shared_ptr<AuthCtxStart> authCtx);
// Connects to the entry point and then visits the town of `authCtx`. Called after the player has made an avatar, or has
// synchronised their tokens.
void VisitTownAfterRegister(std::shared_ptr<IAuthContext> authCtx);
// Visits another town during the game. If that fails, the player stays in the current town.
void VisitAnotherTown(std::shared_ptr<IAuthContext> authCtx);
// If there are new archives, tells the player and downloads them.
void CheckAssetUpdates();

}  // namespace GameFlow
