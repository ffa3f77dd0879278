#pragma once

#include "engine/pathfinding/PathModifier.h"

namespace engine {

// Straightens the path. Each step from node to node goes through a gap; the shortest line through all gaps turns only
// at the corners that are really in the way.
class FunnelModifier final : public PathModifier {
 public:
  void Apply(Path& path) override;

  // How far the path keeps from nodes that are not walkable, in nodes, because characters have a width and cut corners.
  // Must be below 0.5, or narrow passages would close.
  float clearance = 0.45f;
};

}  // namespace engine
