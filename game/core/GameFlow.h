#pragma once

#include <memory>

class AuthCtxStart;
class IAuthContext;

// What goes on while the player waits: the steps of the start-up that follow the sign-in. (The beginning of it.)
namespace GameFlow {

// Loads the game's data, and then the scene in which a new player makes an avatar.
void ContinueToMakeAvatar();
// Loads the game's data, and then the town that the context brings.
void ContinueToLoadTown(std::shared_ptr<AuthCtxStart> authCtx);
// From the entry point on, with a new avatar or to another town.
void VisitTownAfterRegister(std::shared_ptr<IAuthContext> authCtx);

}  // namespace GameFlow
