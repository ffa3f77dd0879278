#pragma once

#include "engine/pathfinding/GraphNode.h"

#include <memory>
#include <span>
#include <vector>

namespace engine {

// A node in a grid. The derived class handles the links to neighbours in the grid; this class has the links that lead
// elsewhere, each with its cost. Overrides also call the functions of this class.
class GridNodeBase : public GraphNode {
 public:
  std::int32_t gridIndex = 0;   // row × width + column
  std::uint16_t gridFlags = 0;  // for use by the derived class

  // Adds a link from this node to `to`, but none back. Replaces an earlier link to the same node.
  void AddConnection(GraphNode& to, std::uint32_t cost);
  void RemoveConnection(const GraphNode& to);

  void GetConnections(const std::function<void(GraphNode&)>& visit) override;
  void ClearConnections(bool alsoReverse) override;
  void FloodFill(std::vector<GraphNode*>& stack, std::uint32_t area) override;
  void Open(Path& path, SearchRecord& record, PathSearch& search) override;
  void UpdateRecursiveG(Path& path, SearchRecord& record, PathSearch& search) override;

 private:
  struct Connection {
    GraphNode* to;
    std::uint32_t cost;
  };
  std::span<const Connection> Connections() const {
    return connections_ ? *connections_ : std::span<const Connection>();
  }

  // nullptr for nearly all nodes. This saves memory, because a town has very many nodes.
  std::unique_ptr<std::vector<Connection>> connections_;
};

}  // namespace engine
