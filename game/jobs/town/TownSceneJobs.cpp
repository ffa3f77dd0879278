/*
 * Runs the steps for leaving one place and reaching another, along with some waiting and upkeep
 * jobs. Both jobs that leave a scene tell the listeners first, while the old scene is still
 * current, then lock and clear the job queue, wait a frame and pause it before the new place is
 * requested. The waiting jobs check their condition again after each yield.
 */
#include "game/jobs/town/TownSceneJobs.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/config/GameConfig.h"
#include "game/core/events/EventBase.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/chat/PrivateTalk.h"
#include "game/data/town/WorldSceneData.h"
#include "game/net/NetworkManager.h"
#include "game/net/requests/SessionRequests.h"
#include "game/net/signin/AuthCtxStart.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"

using SceneFXState = WidgetManager::SceneFXState;

static void TellOfDeparture(std::string_view log) {
  // The listeners get a copy, which keeps describing the old scene after the current one has
  // changed.
  auto scene = std::make_shared<WorldSceneData>(DataManager::Instance().GetWorldScene());
  GameManager::OnSceneEvent(E_WORLD_EVENT::SCENE_BEFORE_CHANGING, log, scene);
}

engine::Routine Jobs::PrepareTownScene(std::shared_ptr<AuthCtxStart> authCtx) {
  SceneHelper::SwitchToSceneTransition();
  TellOfDeparture("SCENE_BEFORE_CHANGING (@PrepareTownScene)");
  // Locking comes before clearing, so that no new job can enter the emptied queue before the level
  // is loaded.
  JobHelper::Lock();
  JobHelper::Clear();
  co_yield nullptr;
  // The new scene resumes the jobs when it is loaded.
  JobHelper::Pause();
  GameManager::LoadLevel("TownScene");
  // The lock must be off before the push, or LoadTown() would not be accepted. The queue is still
  // paused, so it waits for the new scene.
  JobHelper::Unlock();
  JobHelper::Push(authCtx->LoadTown());
}

engine::Routine Jobs::VisitTown(std::int64_t avatarID, std::int64_t townID, std::shared_ptr<IAuthContext> authCtx) {
  GameManager::SetCurrentTownScenePhase(TownScenePhase::Unactivating);
  // A Play state left over from an earlier transition would keep WaitFadeOutCompletion() waiting.
  WidgetManager::Instance().sceneFXState = SceneFXState::Idle;
  // The servers end a private chat now, but only tell the other player. Its screen may still wait until the player is
  // free.
  PrivateTalk::Instance().End();
  TellOfDeparture("SCENE_BEFORE_CHANGING (@VisitTownJob)");
  JobHelper::Lock();
  JobHelper::Clear();
  GameManager::UnloadTown(false);
  co_yield nullptr;
  JobHelper::Pause();
  // The town number is only sent without an alliance: with townID 42, an AllianceID of 0 sends 42
  // and an AllianceID of 7 sends 0.
  NetworkHelper::SendAvatarTownLoginVisit(avatarID, authCtx->AllianceID() != 0 ? 0 : townID, authCtx);
}

// LeaveBuildingJob pushes this right after it may have queued a fade-in, so the interface need not
// be in its Normal state yet.
engine::Routine Jobs::TakeTrain(std::int64_t townID) {
  while (UIManager::Instance().GetCurrentState() != UIState::Normal) co_yield nullptr;
  SceneHelper::LeaveTown(townID, false);
}

engine::Routine Jobs::WaitAndReconnect(std::int32_t retryCount, std::shared_ptr<IAuthContext> authCtx) {
  // The wait grows in proportion to the count: if the delay were 5 seconds, a retryCount of 3
  // would wait 15 seconds and 0 would not wait at all.
  double end = engine::Clock::RealTime() + retryCount * GameConfig::Network::ReAuthDelayInSec;
  while (engine::Clock::RealTime() < end) co_yield nullptr;
  NetworkManager::Instance().BeginDSAuthSession(authCtx);
}

engine::Routine Jobs::WaitFadeOutCompletion() {
  while (WidgetManager::Instance().sceneFXState == SceneFXState::Play) co_yield nullptr;
  WidgetManager::Instance().sceneFXState = SceneFXState::Idle;
}

engine::Routine Jobs::SetVersion(std::int32_t version) {
  DataManager::Instance().tutorialVersion = version;
  // Makes the function a coroutine; without it there would be no Routine to return.
  co_return;
}

engine::Routine Jobs::UnloadUnusedAssets() {
  GameManager::UnloadUnusedAssets(false, false);
  auto seconds = static_cast<double>(GameConfig::AssetBundle::GCIntervalInSecOnPurgeUnusedAssets);
  // Each run ends and lets the timer push a new job, so the queue is not held up during the
  // interval.
  TimerManager::Instance().RunAfter(seconds, [] { JobHelper::Push(UnloadUnusedAssets()); });
  co_return;
}
