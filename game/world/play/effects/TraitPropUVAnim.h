#pragma once

#include "engine/scene/Component.h"

// Tells a factory which way the textures of its belts run while it works. Without it they run both ways.
class TraitPropUVAnim final : public engine::Component {
 public:
  enum class Direction { None, X, Y, XY };

  Direction uvDirection = Direction::None;
  float xSpeed = 0, ySpeed = 0;
};
