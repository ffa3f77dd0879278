#pragma once

#include "engine/scene/Ref.h"

namespace engine {
class SceneObject;
}

class Ground;

// The roots of the town's scene, under which each kind of thing has its place. (The beginning of it.)
class CachedSceneObjects {
 public:
  // Gives the object that a manager's routines run on a place that outlives the scenes.
  void AttachRunner(engine::SceneObject* runner);

  engine::Ref<::Ground> Ground;
  engine::Ref<engine::SceneObject> World, FXGroup, BuildingGroup, FieldSlot, MainCamera;

 private:
  engine::Ref<engine::SceneObject> runnerRoot_;
};
