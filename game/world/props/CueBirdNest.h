#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/Component.h"

// Where a bird sits that tells of news at a building or a prop. (The beginning of it.)
class CueBirdNest final : public engine::Component {
 public:
  void DisappearBird() { engine::Pending("CueBirdNest.DisappearBird"); }
};
