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
  // The sun adds to the light of the surroundings, but makes nothing brighter than the thing's own colour.
  float intensity = kDayIntensity;
  float range = 10;  // how far a lamp shines
  bool castsShadows = true;

  // Returns the sun for a camera's picture: a sun below the camera's own root object if there is one, else the first
  // sun of the scene, else nullptr. A preview that hangs far above the town brings its own sun in this way.
  static Light* SunFor(const Camera& camera);
  // Returns all enabled lamps that shine, in no particular order.
  static std::vector<Light*> Lamps();

  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine
