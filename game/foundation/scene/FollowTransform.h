#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/SceneObject.h"

// Keeps its object at a fixed offset from `target`, without turning with it.
class FollowTransform final : public engine::Component {
 public:
  void Update() override;

  engine::Ref<engine::SceneObject> target;
  engine::Vector3 worldOffset;
};
