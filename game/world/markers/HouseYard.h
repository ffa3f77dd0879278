#pragma once

#include "engine/scene/Component.h"

#include <vector>

class VFXGlow;
class VFXLight;
namespace engine {
class Renderer;
}

// Draws the yard of the player's house early, so that the things on it cover it.
class HouseYard final : public engine::Component {
 public:
  void Start() override;
  void ElevateRenderQueue();

  engine::Ref<engine::SceneObject> target;
  // Parts of `target`, found in Start().
  std::vector<engine::Ref<VFXLight>> lights;
  std::vector<engine::Ref<VFXGlow>> glows;
  std::vector<engine::Ref<engine::Renderer>> renderers;
};
