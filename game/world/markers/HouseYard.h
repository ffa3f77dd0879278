#pragma once

#include "engine/scene/Component.h"

#include <vector>

class VFXGlow;
class VFXLight;
namespace engine {
class Renderer;
}

// The yard of the player's house is drawn early, so that whatever stands on it covers it.
class HouseYard final : public engine::Component {
 public:
  void Start() override;
  void ElevateRenderQueue();

  engine::Ref<engine::SceneObject> target;
  // Of the target, from the start on.
  std::vector<engine::Ref<VFXLight>> lights;
  std::vector<engine::Ref<VFXGlow>> glows;
  std::vector<engine::Ref<engine::Renderer>> renderers;
};
