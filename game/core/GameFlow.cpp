/*
 * Each start-up step here only passes its own name to engine::Pending; the contexts handed in are
 * not used.
 */
#include "game/core/GameFlow.h"

#include "engine/platform/Log.h"

void GameFlow::ContinueToMakeAvatar() { engine::Pending("GameFlow.ContinueToMakeAvatar"); }
void GameFlow::ContinueToLoadTown(std::shared_ptr<AuthCtxStart>) { engine::Pending("GameFlow.ContinueToLoadTown"); }
void GameFlow::VisitTownAfterRegister(std::shared_ptr<IAuthContext>) {
  engine::Pending("GameFlow.VisitTownAfterRegister");
}
