#pragma once

#include "engine/math/Vector.h"
#include "engine/platform/Log.h"
#include "engine/scene/Component.h"

// A passage in a room; the one on floor 0 leads out. (The beginning of it.)
class Warp final : public engine::Component {
 public:
  // Where one stands who comes through it.
  engine::Vector3 GetPhysicPos() const;
  // The player has stepped into it.
  void OnWarp() { engine::Pending("Warp.OnWarp"); }

  int floor = 0;
};
