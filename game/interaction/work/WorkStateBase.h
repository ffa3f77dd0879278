#pragma once

#include "game/data/player/AssetBasketData.h"
#include "game/interaction/UIStateBase.h"

// The player works on several things of one kind in a row: collects them with a finger, and then all get their turn.
// (The beginning of it.)
class WorkStateBase : public UIStateBase {
 public:
  using UIStateBase::UIStateBase;

  bool CanMultiTargetCandidate(engine::SceneObject* target);
  void AddToMultiTargetSelection(engine::SceneObject* target, bool harvestCrop);
  virtual void TryAllTargets() {}
  // What the work costs and brings, as far as the server has not confirmed it yet.
  const std::shared_ptr<AssetBasketData>& GetAssetBasket() const { return assetBasket; }

 private:
  std::shared_ptr<AssetBasketData> assetBasket = std::make_shared<AssetBasketData>();
};
