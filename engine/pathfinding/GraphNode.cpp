/*
 * Ties the life of a node to an index lent by the active PathFinder, and supplies the default
 * behaviour that derived nodes can override or extend.
 */
#include "engine/pathfinding/GraphNode.h"

#include "engine/pathfinding/GraphData.h"
#include "engine/pathfinding/PathFinder.h"

namespace engine {

// The destructor returns the index, so a PathFinder must be active at both moments.
GraphNode::GraphNode() : nodeIndex_(PathFinder::Active().TakeNodeIndex()) {}

GraphNode::~GraphNode() { PathFinder::Active().GiveBackNodeIndex(nodeIndex_); }

void GraphNode::FloodFill(std::vector<GraphNode*>& stack, std::uint32_t area) {
  GetConnections([&](GraphNode& next) {
    if (next.Area() == area) return;
    // Numbered before it is pushed, so no node is stacked twice in one fill.
    next.SetArea(area);
    stack.push_back(&next);
  });
}

bool GraphNode::GetPortal(const GraphNode&, std::vector<Vector3>&, std::vector<Vector3>&, bool) const { return false; }

void GraphNode::Write(GraphData& data) const {
  data.WriteUInt32(penalty);
  data.WriteUInt32(flags);
}

void GraphNode::Read(GraphData& data) {
  penalty = data.ReadUInt32();
  flags = data.ReadUInt32();
}

}  // namespace engine
