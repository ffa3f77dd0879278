#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/EnumTable.h"

// Turns a flag or a vane with the wind.
class TraitWindBlowable final : public engine::Component {
 public:
  enum class Direction { Forward = 0, Backward = 1, Right = 2, Left = 3 };

  void Update() override;

  Direction alignDirection = Direction::Forward;  // the side of the object that points to where the wind blows
};
ENUM_NAMES(TraitWindBlowable::Direction, Forward, Backward, Right, Left)
