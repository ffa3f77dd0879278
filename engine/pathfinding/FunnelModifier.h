#pragma once

#include "engine/pathfinding/PathModifier.h"

namespace engine {

// Pulls the way straight: from node to node one goes through a gap, and a string pulled tight through all the gaps
// touches only the corners that are really in the way.
class FunnelModifier final : public PathModifier {
 public:
  void Apply(Path& path) override;

  // How far the way keeps from what is not walkable, in nodes; below a half, or narrow passages would close. Whoever
  // follows it has a body, and cuts its corners besides.
  float clearance = 0.45f;
};

}  // namespace engine
