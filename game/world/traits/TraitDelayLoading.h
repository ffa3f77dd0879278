#pragma once

#include "game/core/assets/DelayLoaderManager.h"
#include "game/world/traits/PoolableComponent.h"

// Lets an object wait for its model until the delay loader picks it, with a cheap proxy in the model's place. Then the
// object gets the message "OnLoadResource".
class TraitDelayLoading final : public PoolableComponent, public IResourceLoadable {
 public:
  // Without a proxy that is switched on there is no waiting. The proxy may be the object itself, and then it stays.
  void Begin(engine::SceneObject* proxy, bool loadingDone = false);
  // If it waits.
  void LoadImmediately();

  void OnLoadScheduledResource(const std::any& userData) override;
  void OnFreePool() override;

 private:
  engine::Ref<engine::SceneObject> proxy_;
  bool scheduled_ = false;
};
