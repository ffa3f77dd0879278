#pragma once

#include "engine/pathfinding/PathModifier.h"

// Straightens a character's way, but only as far as leaves room for its body. A string pulled tight would touch the
// corners of houses, and a walker who bumps into something gives up.
class ElbowRoomModifier final : public engine::PathModifier {
 public:
  void Apply(engine::Path& path) override;
};
