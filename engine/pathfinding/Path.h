#pragma once

#include "engine/pathfinding/GraphNode.h"

#include <array>
#include <cstdint>
#include <string>
#include <vector>

namespace engine {

// A way from one place to another: first the request, then its answer.
class Path {
 public:
  // The request. Graphs and tags have a bit each.
  Vector3 start, end;
  int graphs = -1;
  int traversableTags = -1;
  std::array<std::uint32_t, 32> tagPenalties{};  // what it costs to enter a node with that tag

  // The answer: the points to walk through, from where the start to where the end lies on the graph; or why there are
  // none. The nodes on the way are those of this moment and not to be kept.
  std::vector<Vector3> points;
  std::vector<GraphNode*> nodes;
  std::string error;
  bool Failed() const { return !error.empty(); }

  bool CanTraverse(const GraphNode& node) const { return node.Walkable() && (traversableTags >> node.Tag() & 1); }
  std::uint64_t TraversalCost(const GraphNode& node) const {
    return std::uint64_t{node.penalty} + tagPenalties[node.Tag()];
  }
  // What the way from there to the goal costs at least: straight and diagonal steps on free ground.
  std::uint32_t Estimate(const GraphNode& node) const {
    std::int64_t x = std::abs(std::int64_t{node.position.x} - goal.x),
                 z = std::abs(std::int64_t{node.position.z} - goal.z);
    std::int64_t diagonal = std::min(x, z), straight = std::max(x, z) - diagonal;
    return static_cast<std::uint32_t>(straight + diagonal * 1414 / 1000);
  }

  GraphPoint goal;  // the position of the node at the end
};

}  // namespace engine
