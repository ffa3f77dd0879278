#pragma once

#include "engine/scene/Component.h"

// Keeps its object and all objects below it when the scene changes.
class RunnerRoot final : public engine::Component {
 public:
  void Awake() override;
};
