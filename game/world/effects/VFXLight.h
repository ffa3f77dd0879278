#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace engine {
class Light;
}

// The lamps of a model, which become brighter as night falls.
class VFXLight final : public engine::Component {
 public:
  struct VFXLightSetting {
    engine::Ref<engine::Light> light;
    float intensity = 0;  // at full brightness
  };

  void UpdateRatio(float newRatio);
  void UpdateLight();
  void TurnOn() { Switch(true); }
  void TurnOff() { Switch(false); }

  void Start() override;

  engine::Ref<engine::Light> light;
  float intensity = 0;
  std::vector<VFXLightSetting> lights;
  float ratio = 0;
  bool attachToGround = false;  // takes the ratio from the ground, because no owner calls UpdateRatio()

 private:
  template <class Action>
  void ForEachLight(Action action);
  void Switch(bool on);

  float currentRatio_ = -1;
};
