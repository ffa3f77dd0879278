#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace engine {
class Renderer;
}

// The glow of windows and lamps, which becomes stronger as night falls.
class VFXGlow final : public engine::Component {
 public:
  void UpdateRatio(float newRatio);
  void UpdateGlowEffect();
  void TurnOn() { Switch(true); }
  void TurnOff() { Switch(false); }

  void Start() override;

  engine::Ref<engine::Renderer> glow;
  std::vector<engine::Ref<engine::Renderer>> glows;
  float ratio = 0;
  bool attachToGround = false;  // takes the ratio from the ground, because no owner calls UpdateRatio()

 private:
  template <class Action>
  void ForEachGlow(Action action);
  void Switch(bool on);

  float currentRatio_ = -1;
};
