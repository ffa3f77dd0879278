#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

// The town's camera, which the player moves about. (The beginning of it.)
class PlayerCamera final : public engine::Component {
 public:
  // A finger drags the town, from one point of the screen to another.
  void TouchMoveDelta(const engine::Vector3& from, const engine::Vector3& to);
};
