#pragma once

#include "engine/pathfinding/GraphNode.h"

#include <array>
#include <cstdint>
#include <string>
#include <vector>

namespace engine {

// A path from one place to another. Holds the request, and later also the answer.
class Path {
 public:
  // The request. `graphs` and `traversableTags` have one bit for each graph or tag.
  Vector3 start, end;
  int graphs = -1;
  int traversableTags = -1;
  std::array<std::uint32_t, 32> tagPenalties{};  // cost of entering a node with that tag

  // The answer: the points to walk through, from the place nearest to `start` on the graph to the one nearest to `end`,
  // or in `error` the reason why there is no path. Do not keep `nodes`: they may be destroyed later.
  std::vector<Vector3> points;
  std::vector<GraphNode*> nodes;
  std::string error;
  bool Failed() const { return !error.empty(); }

  bool CanTraverse(const GraphNode& node) const { return node.Walkable() && (traversableTags >> node.Tag() & 1); }
  std::uint64_t TraversalCost(const GraphNode& node) const {
    return std::uint64_t{node.penalty} + tagPenalties[node.Tag()];
  }
  // Returns what the way from `node` to the goal costs on free ground, in straight and diagonal steps.
  std::uint32_t Estimate(const GraphNode& node) const {
    std::int64_t x = std::abs(std::int64_t{node.position.x} - goal.x),
                 z = std::abs(std::int64_t{node.position.z} - goal.z);
    std::int64_t diagonal = std::min(x, z), straight = std::max(x, z) - diagonal;
    return static_cast<std::uint32_t>(straight + diagonal * 1414 / 1000);
  }

  GraphPoint goal;  // position of the last node
};

}  // namespace engine
