#pragma once

#include "engine/reactive/Subscription.h"

#include <memory>

class AuthCtxStart;
class IAuthContext;

// Owns what goes on while the player waits, and goes on itself where a server's answer decides how: after the sign-in,
// and on the way to another town.
namespace GameFlow {

// Ends all flows.
void Dispose();
// What every flow is handed to: flow.EndWith(GameFlow::GetDisposable()).
engine::SubscriptionSet& GetDisposable();
// The flow that visits a town, which can be ended by itself; the one before it goes on.
void SetTownVisitDisposable(const std::shared_ptr<engine::Subscription>& flow);
void DisposeVisitTown();

// Loads the game's data, and then the scene in which a new player makes an avatar.
void ContinueToMakeAvatar();
// Loads the game's data, and then the town that the context brings.
void ContinueToLoadTown(std::shared_ptr<AuthCtxStart> authCtx);
// From the entry point on, with a new avatar or to another town.
void VisitTownAfterRegister(std::shared_ptr<IAuthContext> authCtx);
// The same from inside the game. When it fails, the player stays.
void VisitAnotherTown(std::shared_ptr<IAuthContext> authCtx);
// Tells the player when there are new archives, and gets them.
void CheckAssetUpdates();

}  // namespace GameFlow
