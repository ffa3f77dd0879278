#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

#include <vector>

namespace engine {

class Camera;

// The sun, which shines everywhere along its object's forward axis, or a lamp, which shines around its object.
class Light final : public Component {
 public:
  enum class Kind { Sun, Lamp };
  static constexpr Color kDaylight{1, 0.93f, 0.8f, 1};
  static constexpr float kDayIntensity = 0.33f;

  Kind kind = Kind::Sun;
  Color color = kDaylight;
  // A sun adds to the light from everywhere, but makes nothing brighter than its own colour.
  float intensity = kDayIntensity;
  float range = 10;  // of a lamp
  bool castsShadows = true;

  // The sun for what a camera sees: one that belongs to the camera's own root object, else the first of the scene. A
  // preview that hangs far above the town brings a light of its own.
  static Light* SunFor(const Camera& camera);
  // All that shine, in no order.
  static std::vector<Light*> Lamps();

  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine
