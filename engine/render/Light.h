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

  Kind kind = Kind::Sun;
  Color color;
  float intensity = 0.6f;  // together with the light from everywhere a bright day
  float range = 10;        // of a lamp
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
