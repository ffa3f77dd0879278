#pragma once

#include "engine/scene/Component.h"

// Tells a factory in which direction the textures of its belts move while it works. Without this component they move
// along both axes.
class TraitPropUVAnim final : public engine::Component {
 public:
  enum class Direction { None, X, Y, XY };

  Direction uvDirection = Direction::None;
  float xSpeed = 0, ySpeed = 0;
};
