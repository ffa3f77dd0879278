#pragma once

#include "engine/pathfinding/GraphNode.h"

#include <cstdint>

namespace engine {

// Decides which nodes are accepted when the nearest one is searched.
class NodeFilter {
 public:
  virtual ~NodeFilter() = default;

  int graphs = -1;  // one bit for each graph
  bool onlyWalkable = true;
  int tags = -1;           // one bit for each tag
  std::uint32_t area = 0;  // only nodes of this area are accepted; 0 for any area
  bool limitsDistance = true;

  virtual bool Accepts(const GraphNode& node) const {
    // A node that was not walkable when the areas were numbered has no area. Only the path search can tell whether that
    // node can be reached.
    return (graphs >> node.GraphIndex() & 1) && (!onlyWalkable || node.Walkable()) && (tags >> node.Tag() & 1) &&
           (!area || !node.Area() || node.Area() == area);
  }
};

// The node nearest to a place, and the point of that node which is nearest to the place. `node` is nullptr if none was
// found.
struct NearestNode {
  GraphNode* node = nullptr;
  Vector3 clampedPosition;
};

}  // namespace engine
