#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

class WindController;

// Swings a hanging part of a model. With applyWindForce, the wind decides how far.
class Pendulum final : public engine::Component {
 public:
  void Start() override;
  void Update() override;

  float l = 0.5f;       // length in metres
  float maxAngle = 50;  // degrees to either side
  bool applyWindForce = false;
  engine::Vector2 angleRange;  // maxAngle without wind and in strong wind

 private:
  void FollowWind();

  float angleInc_ = 0;
  float timePhase_ = 0;
  engine::Ref<WindController> windController_;
};
