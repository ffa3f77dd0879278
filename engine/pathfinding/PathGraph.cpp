/*
 * Gives graphs their shared behaviour, building whatever concerns the nodes on the GetNodes() of
 * the derived class.
 */
#include "engine/pathfinding/PathGraph.h"

#include "engine/pathfinding/GraphData.h"

namespace engine {

void PathGraph::SetMatrix(const Matrix& graphToWorld) {
  toWorld_ = graphToWorld;
  fromWorld_ = graphToWorld.Inverse();
}

void PathGraph::RelocateNodes(const Matrix& oldToWorld, const Matrix& newToWorld) {
  // Takes a world position back into the old graph space and out through the new matrix, so
  // oldToWorld must be invertible.
  Matrix way = newToWorld * oldToWorld.Inverse();
  GetNodes([&](GraphNode& node) {
    node.position = GraphPoint(way.Point(node.position.ToWorld()));
    return true;
  });
}

int PathGraph::CountNodes() {
  int count = 0;
  GetNodes([&](GraphNode&) {
    count++;
    return true;
  });
  return count;
}

bool PathGraph::Linecast(const Vector3&, const Vector3&, GraphNode*, LineHit*, std::vector<GraphNode*>*) {
  return false;
}

void PathGraph::WriteSettings(GraphData& data) {
  data.WriteUInt32(initialPenalty);
  data.WriteBool(drawsDebugLines);
}

void PathGraph::ReadSettings(GraphData& data) {
  // Must read in the order in which WriteSettings() writes.
  initialPenalty = data.ReadUInt32();
  drawsDebugLines = data.ReadBool();
}

Color PathGraph::DebugColor(const GraphNode& node) {
  // The multiplication gives neighbouring area numbers different colours, and 64 keeps each
  // channel from being too dark. Area 1 gives 222, 119, 121.
  std::uint32_t mixed = node.Area() * 2654435761u;
  auto part = [&](int offset) { return static_cast<int>((mixed >> offset & 255) | 64); };
  return Color::FromBytes(part(24), part(16), part(8));
}

}  // namespace engine
