/*
 * Takes the player to another town and reconnects after a delay. VisitTown() unloads the shown
 * town and lets a frame pass before it requests the next one. WaitAndReconnect() yields frame by
 * frame until its delay is over and then begins a new session.
 */
#include "game/jobs/TownSceneJobs.h"

#include "engine/platform/Clock.h"
#include "engine/platform/Log.h"
#include "game/core/GameConfig.h"
#include "game/core/GameManager.h"
#include "game/core/JobHelper.h"
#include "game/net/IAuthContext.h"
#include "game/net/NetworkManager.h"
#include "game/net/requests/SessionRequests.h"

engine::Routine Jobs::VisitTown(std::int64_t avatarID, std::int64_t townID, std::shared_ptr<IAuthContext> authCtx) {
  GameManager::SetCurrentTownScenePhase(TownScenePhase::Unactivating);
  engine::Pending("GameManager.OnSceneEvent");
  JobHelper::Lock();
  JobHelper::Clear();
  GameManager::UnloadTown(false);
  co_yield nullptr;
  JobHelper::Pause();
  // With an alliance ID in the context, 0 is sent in place of townID.
  NetworkHelper::SendAvatarTownLoginVisit(avatarID, authCtx->AllianceID() != 0 ? 0 : townID, authCtx);
}

engine::Routine Jobs::WaitAndReconnect(std::int32_t retryCount, std::shared_ptr<IAuthContext> authCtx) {
  engine::DateTime begin = engine::Clock::LocalNow();
  // The delay grows evenly: a retryCount of 3 waits three times ReAuthDelayInSec, and 0 does not
  // wait at all.
  double seconds = retryCount * GameConfig::Network::ReAuthDelayInSec;
  while ((engine::Clock::LocalNow() - begin).TotalSeconds() < seconds) co_yield nullptr;
  NetworkManager::Instance().BeginDSAuthSession(authCtx);
}

engine::Routine Jobs::SetVersion(std::int32_t /*version*/) {
  engine::Pending("Jobs.SetVersion");
  co_return;
}

engine::Routine Jobs::UnloadUnusedAssets() {
  engine::Pending("Jobs.UnloadUnusedAssets");
  co_return;
}
