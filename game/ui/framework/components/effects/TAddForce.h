#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

// Gives its object a push when it is told to.
class TAddForce final : public engine::Component {
 public:
  engine::Vector2 force;
  bool impluseNow = false;  // at the next physical step

  void FixedUpdate() override;
};
