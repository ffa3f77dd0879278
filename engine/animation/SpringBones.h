#pragma once

#include "engine/math/Quaternion.h"
#include "engine/scene/Component.h"

#include <vector>

namespace engine {

// A bone that no clip moves and whose tip lags behind and swings, as in a braid or a ribbon.
class SpringBone final : public Component {
 public:
  Vector3 tip{0, -0.2f, 0};  // in the bone's own space
  float stiffness = 120;     // how strongly the tip is pulled to its rest position
  float drag = 8;            // how quickly the tip stops swinging
  Vector3 gravity;
  float angleLimit = 60;  // the farthest swing, in degrees

 private:
  friend class SpringManager;
  void Swing(float seconds);
  void Rest();

  bool isSwinging_ = false;
  Quaternion restRotation_;
  Vector3 tipPosition_, tipVelocity_;  // in world space
};

// Swings the spring bones below its object after the clips have moved the bones' parents. The bones return to rest when
// this component is disabled.
class SpringManager final : public Component {
 public:
  void Start() override { FindBones(); }
  void LateUpdate() override;
  void OnDisable() override { Rest(); }

  // Call this if bones are added after Start().
  void FindBones();

  bool automaticUpdates = true;

 private:
  void Rest();

  std::vector<Ref<SpringBone>> bones_;  // parents before their children
};

}  // namespace engine
