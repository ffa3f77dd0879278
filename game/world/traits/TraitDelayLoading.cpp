/*
 * Swaps a proxy for the real model, either at once or when the scheduler calls
 * OnLoadScheduledResource().
 */
#include "game/world/traits/TraitDelayLoading.h"

#include "engine/scene/Declare.h"
#include "game/world/traits/TraitVisibility.h"

static const engine::Declares<TraitDelayLoading> declaredTraitDelayLoading("TraitDelayLoading");

void TraitDelayLoading::Begin(engine::SceneObject* proxy, bool loadingDone) {
  if (loadingDone && proxy && proxy != object) return proxy->Destroy();

  proxy_ = proxy;
  if (!proxy || !proxy->IsActiveSelf()) return OnLoadScheduledResource({});

  auto* visibility = proxy->GetComponent<TraitVisibility>();
  if (!visibility) visibility = proxy->GetComponentInChildren<TraitVisibility>();
  // Set before the call, so that a load from within AddToScheduler() could still clear it.
  scheduled_ = true;
  DelayLoaderManager::Instance().AddToScheduler(*this, object, visibility);
}

void TraitDelayLoading::LoadImmediately() {
  if (scheduled_) DelayLoaderManager::Instance().LoadImmediately(*this);
}

void TraitDelayLoading::OnLoadScheduledResource(const std::any&) {
  scheduled_ = false;
  if (proxy_ && proxy_ != object) proxy_->Destroy();
  object->SendMessage("OnLoadResource");
}

void TraitDelayLoading::OnFreePool() {
  // The object may go back to the pool before its turn, and must not be loaded after that.
  if (std::exchange(scheduled_, false)) DelayLoaderManager::Instance().RemoveFromScheduler(*this);
}
