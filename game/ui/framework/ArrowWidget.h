#pragma once

#include "engine/scene/Component.h"

// The arrow that points at what a tutorial wants touched. (The beginning of it.)
class ArrowWidget final : public engine::Component {
 public:
  ArrowWidget* SetTarget(engine::SceneObject* target);
  ArrowWidget* SetTarget(engine::SceneObject* target, float offsetY);
};
