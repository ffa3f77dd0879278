#pragma once

#include "game/interaction/UIStateBase.h"

// The player works on several things of one kind in a row: collects them with a finger, and then all get their turn.
// (The beginning of it.)
class WorkStateBase : public UIStateBase {
 public:
  using UIStateBase::UIStateBase;

  bool CanMultiTargetCandidate(engine::SceneObject* target);
  void AddToMultiTargetSelection(engine::SceneObject* target, bool harvestCrop);
  virtual void TryAllTargets() {}
};
