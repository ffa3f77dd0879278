#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace engine {
class Renderer;
}

// The yard of the player's house is drawn early, so that whatever stands on it covers it.
class HouseYard final : public engine::Component {
 public:
  void Start() override;
  void ElevateRenderQueue();

  engine::Ref<engine::SceneObject> target;

 private:
  std::vector<engine::Ref<engine::Renderer>> renderers;
};
