#pragma once

#include "engine/math/Quaternion.h"
#include "engine/scene/Component.h"

#include <vector>

namespace engine {

// A bone that no clip moves, and whose tip lags behind and swings: of a braid, of a ribbon.
class SpringBone final : public Component {
 public:
  Vector3 tip{0, -0.2f, 0};  // in the bone's own space
  float stiffness = 120;     // how hard the tip is pulled to where it belongs
  float drag = 8;            // how soon it comes to rest
  Vector3 gravity;
  float angleLimit = 60;  // degrees

 private:
  friend class SpringManager;
  void Swing(float seconds);
  void Rest();

  bool isSwinging_ = false;
  Quaternion restRotation_;
  Vector3 tipPosition_, tipVelocity_;  // in the world
};

// Moves the spring bones below it, after the clips have moved what they hang on. Disabled, it leaves them at rest.
class SpringManager final : public Component {
 public:
  void Start() override { FindBones(); }
  void LateUpdate() override;
  void OnDisable() override { Rest(); }

  // When bones have come since it started.
  void FindBones();

  bool automaticUpdates = true;

 private:
  void Rest();

  std::vector<Ref<SpringBone>> bones_;  // each before those that hang on it
};

}  // namespace engine
