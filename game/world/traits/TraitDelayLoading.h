#pragma once

#include "game/core/assets/DelayLoaderManager.h"
#include "game/world/traits/PoolableComponent.h"

// Lets an object wait for its model until the delay loader chooses it. Meanwhile a simple proxy is shown. When the
// model is to be loaded, the object gets the message "OnLoadResource".
class TraitDelayLoading final : public PoolableComponent, public IResourceLoadable {
 public:
  // Loads the model when its turn comes, or at once if `proxy` is nullptr or switched off. Then destroys the proxy,
  // unless it is the object itself. `loadingDone` tells that the model is loaded already.
  void Begin(engine::SceneObject* proxy, bool loadingDone = false);
  // Loads the model now if the object is still waiting for it.
  void LoadImmediately();

  void OnLoadScheduledResource(const std::any& userData) override;
  void OnFreePool() override;

 private:
  engine::Ref<engine::SceneObject> proxy_;
  bool scheduled_ = false;
};
