#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

// Pushes its object once when impluseNow is set.
class TAddForce final : public engine::Component {
 public:
  engine::Vector2 force;
  bool impluseNow = false;  // pushes at the next physics step

  void FixedUpdate() override;
};
