/*
 * Creates the scene object when On() first needs it and destroys it at once in Off().
 */
#include "game/foundation/states/StateRefTracker.h"

#include "engine/scene/SceneObject.h"

engine::SceneObject* StateRefTracker::On() {
  if (!refTarget_) refTarget_ = engine::SceneObject::New("StateRefTracker");
  return refTarget_.Get();
}

void StateRefTracker::Off() {
  if (refTarget_) refTarget_->DestroyNow();
}
