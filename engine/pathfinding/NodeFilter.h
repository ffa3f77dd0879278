#pragma once

#include "engine/pathfinding/GraphNode.h"

#include <cstdint>

namespace engine {

// Which nodes count when the nearest one is wanted.
class NodeFilter {
 public:
  virtual ~NodeFilter() = default;

  int graphs = -1;  // a bit for each
  bool onlyWalkable = true;
  int tags = -1;           // a bit for each
  std::uint32_t area = 0;  // what can be reached from there; 0 for anywhere
  bool limitsDistance = true;

  virtual bool Accepts(const GraphNode& node) const {
    // What was built up at the last scan has no area: whether one can go there only the search knows.
    return (graphs >> node.GraphIndex() & 1) && (!onlyWalkable || node.Walkable()) && (tags >> node.Tag() & 1) &&
           (!area || !node.Area() || node.Area() == area);
  }
};

// The node nearest to a place, and the point of that node which is nearest. No node when there is none.
struct NearestNode {
  GraphNode* node = nullptr;
  Vector3 clampedPosition;
};

}  // namespace engine
