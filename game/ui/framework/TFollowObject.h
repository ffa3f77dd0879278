#pragma once

#include "engine/scene/Component.h"

// Keeps a marker or a tooltip on the screen where something in the world is. (The beginning of it.)
class TFollowObject final : public engine::Component {
 public:
  void SetTarget(engine::SceneObject* target);
};
