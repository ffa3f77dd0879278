/*
 * Joins the steps of GameObservable into chains, subscribes an observer to each chain and keeps
 * the subscriptions so that they can be ended. Visits go through VisitTown(), which stores the
 * owning pointer in `visits`, while the asset check is held by flowDisposable. Dispose() ends both
 * groups, and DisposeVisitTown() ends just the flow that was set last.
 */
#include "game/core/start/GameFlow.h"

#include "engine/platform/log/Log.h"
#include "game/core/SceneTransitions.h"
#include "game/core/start/GameObservable.h"
#include "game/core/start/GameObserver.h"
#include "game/net/signin/AuthCtxStart.h"
#include "game/ui/framework/components/transition/UISceneTransition.h"

#include <utility>
#include <vector>

using GameObservable::Step;
using GameObservable::StepObserver;

namespace GameFlow {
namespace {

engine::SubscriptionSet flowDisposable;
// Weak, so it does not keep a flow alive. Whoever calls SetTownVisitDisposable() has to hold the
// flow.
std::weak_ptr<engine::Subscription> visitTownDisposable;
std::vector<std::shared_ptr<engine::Subscription>> visits;  // the flows that VisitTown() has started

void VisitTown(const Step& way, const StepObserver& observer) {
  auto flow = std::make_shared<engine::Subscription>(way.Subscribe(observer));
  SetTownVisitDisposable(flow);
  // Drops the flows that are over, so that the list does not grow with each visit.
  std::erase_if(visits, [](const auto& earlier) { return !*earlier; });
  visits.push_back(flow);
}

}  // namespace

void Dispose() {
  // The list is emptied before the first End(), so a visit started as a result of it cannot change
  // the vector under the loop.
  for (const auto& visit : std::exchange(visits, {})) visit->End();
  flowDisposable.Clear();
}

engine::SubscriptionSet& GetDisposable() { return flowDisposable; }
void SetTownVisitDisposable(const std::shared_ptr<engine::Subscription>& flow) { visitTownDisposable = flow; }

void DisposeVisitTown() {
  if (auto flow = visitTownDisposable.lock()) flow->End();
  visitTownDisposable.reset();
}

void ContinueToMakeAvatar() {
  // If LoadGameData stops because archives have to be downloaded, it does not complete, and the
  // avatar scene is not loaded.
  VisitTown(GameObservable::GetObservable_LoadGameData().Concat(GameObservable::GetObservable_LoadAvatarScene()),
            GameObserver::GetGameObserver("ContinueToMakeAvatar"));
}

void ContinueToLoadTown(std::shared_ptr<AuthCtxStart> authCtx) {
  VisitTown(GameObservable::GetObservable_LoadGameData().Concat(GameObservable::GetObservable_LoadTown(authCtx)),
            GameObserver::GetGameObserver("ContinueToLoadTown"));
}

// Only builds the chain. The town's ID is read here, but nothing is requested until VisitTown()
// subscribes.
static Step VisitFromEntryPoint(const std::shared_ptr<IAuthContext>& authCtx) {
  return GameObservable::GetObservable_ConnectEntryServer(authCtx->TownID())
      .Concat(GameObservable::GetObservable_VisitTownInTown(authCtx));
}

void VisitTownAfterRegister(std::shared_ptr<IAuthContext> authCtx) {
  VisitTown(VisitFromEntryPoint(authCtx), GameObserver::GetGameObserver("VisitTownAfterRegister"));
}

void VisitAnotherTown(std::shared_ptr<IAuthContext> authCtx) {
  engine::Log("VisitTown => {}", authCtx->TownID());
  if (!UISceneTransition::IsVisible) SceneHelper::GetSceneTransition()->FadeOut(SceneTransitionMode::None);
  VisitTown(VisitFromEntryPoint(authCtx), GameObserver::GetGameObserverInTown("VisitAnotherTown"));
}

void CheckAssetUpdates() {
  GameObservable::GetObservable_PrepareAssetBundleMeta()
      .Concat(GameObservable::GetObservable_NotifyDownloadingNewAssets())
      .Subscribe(GameObserver::GetGameObserver("CheckAssetUpdates"))
      .EndWith(flowDisposable);
}

}  // namespace GameFlow
