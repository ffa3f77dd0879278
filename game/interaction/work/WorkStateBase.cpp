#include "game/interaction/work/WorkStateBase.h"

#include "engine/platform/Log.h"

bool WorkStateBase::CanMultiTargetCandidate(engine::SceneObject*) {
  engine::Pending("WorkStateBase.CanMultiTargetCandidate");
  return false;
}

void WorkStateBase::AddToMultiTargetSelection(engine::SceneObject*, bool) {
  engine::Pending("WorkStateBase.AddToMultiTargetSelection");
}
