#pragma once

#include "engine/scene/Ref.h"

namespace engine {
class SceneObject;
}

// The roots of the town's scene, under which each kind of thing has its place. (The beginning of it.)
class CachedSceneObjects {
 public:
  engine::Ref<engine::SceneObject> World, FXGroup, BuildingGroup, FieldSlot, MainCamera;
};
