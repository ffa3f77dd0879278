#pragma once

#include "engine/pathfinding/GraphNode.h"

#include <memory>
#include <span>
#include <vector>

namespace engine {

// A node in a grid. The links to its neighbours in the grid are its own graph's matter; this keeps the links that lead
// elsewhere, each with its cost. Who derives from it handles the grid first and then calls this.
class GridNodeBase : public GraphNode {
 public:
  std::int32_t gridIndex = 0;   // row × width + column
  std::uint16_t gridFlags = 0;  // the graph's own

  // Links lead one way. A second link to the same node replaces the first.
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

  // Hardly any node has some, and a town has very many nodes.
  std::unique_ptr<std::vector<Connection>> connections_;
};

}  // namespace engine
