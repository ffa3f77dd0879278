/*
 * Lets the path search walk over a grid whose links are bits in each node instead of stored
 * pointers. A node finds its graph in a shared table by graph index, and the graph turns a
 * direction into the neighbour. SetGridGraph() must therefore have run before any method that
 * needs coordinates or neighbours. The overrides handle the eight grid links themselves and leave
 * the rest to GridNodeBase.
 */
#include "game/world/paths/TGridNode.h"

#include "engine/pathfinding/GraphData.h"
#include "engine/pathfinding/PathFinder.h"
#include "game/world/paths/TGridGraph.h"

namespace {

// Never destroyed, because some graphs are destroyed after the program's static objects.
std::vector<TGridGraph*>& gridGraphs = *new std::vector<TGridGraph*>;

// Turns by two within the same group of four: 1 becomes 3, and the diagonal 6 becomes 4. Bit 2
// keeps diagonals diagonal.
constexpr int ReverseDirection(int direction) { return (direction & 4) | ((direction + 2) & 3); }

void ForEachLinked(TGridGraph& graph, const TGridNode& node, const auto& visit) {
  for (int direction = 0; direction < 8; ++direction) {
    if (TGridNode* next = graph.GetNeighbourAlongDirection(node, direction)) visit(*next, direction);
  }
}

}  // namespace

TGridGraph* TGridNode::GetGridGraph(std::uint32_t graphIndex) {
  return graphIndex < gridGraphs.size() ? gridGraphs[graphIndex] : nullptr;
}

void TGridNode::SetGridGraph(std::uint32_t graphIndex, TGridGraph* graph) {
  // Slots skipped by the resize hold nullptr, which GetGridGraph() returns for them.
  if (gridGraphs.size() <= graphIndex) gridGraphs.resize(graphIndex + 1);
  gridGraphs[graphIndex] = graph;
}

void TGridNode::SetAllConnectionInternal(int bits) {
  // The bits above the mask, such as the edge and erosion flags, keep their values.
  gridFlags = static_cast<std::uint16_t>((gridFlags & ~GridFlagsConnectionMask) | (bits & GridFlagsConnectionMask));
}

int TGridNode::XCoordinateInGrid() const { return gridIndex % Graph().width; }
int TGridNode::ZCoordinateInGrid() const { return gridIndex / Graph().width; }

engine::Vector3 TGridNode::ClosestPointOnNode(const engine::Vector3& point) const {
  const TGridGraph& graph = Graph();
  engine::Vector3 onGraph = graph.WorldToGraph().Point(point);
  auto x = static_cast<float>(XCoordinateInGrid()), z = static_cast<float>(ZCoordinateInGrid());
  // In graph space a node covers one unit from its coordinate. For a node at x = 3, a point at 4.6
  // is clamped to 4. The height is the node's own, not that of the point.
  return graph.GraphToWorld().Point({engine::Clamp(onGraph.x, x, x + 1),
                                     graph.WorldToGraph().Point(position.ToWorld()).y,
                                     engine::Clamp(onGraph.z, z, z + 1)});
}

void TGridNode::GetConnections(const std::function<void(GraphNode&)>& visit) {
  ForEachLinked(Graph(), *this, [&](TGridNode& next, int) { visit(next); });
  GridNodeBase::GetConnections(visit);
}

void TGridNode::ClearConnections(bool alsoReverse) {
  // Must run before the reset below, because the neighbours are found through this node's own
  // links.
  for (int direction = 0; alsoReverse && direction < 8; ++direction) {
    if (TGridNode* next = Graph().GetNodeConnection(*this, direction)) {
      next->SetConnectionInternal(ReverseDirection(direction), false);
    }
  }
  ResetConnectionsInternal();
  GridNodeBase::ClearConnections(alsoReverse);
}

void TGridNode::FloodFill(std::vector<GraphNode*>& stack, std::uint32_t area) {
  ForEachLinked(Graph(), *this, [&](TGridNode& next, int) {
    if (next.Area() == area) return;
    // Marked before it is pushed, so that no other neighbour pushes it a second time.
    next.SetArea(area);
    stack.push_back(&next);
  });
  GridNodeBase::FloodFill(stack, area);
}

void TGridNode::Open(engine::Path& path, engine::SearchRecord& record, engine::PathSearch& search) {
  TGridGraph& graph = Graph();
  ForEachLinked(graph, *this, [&](TGridNode& next, int direction) {
    search.Offer(path, record, next, graph.GetConnectionCost(direction));
  });
  GridNodeBase::Open(path, record, search);
}

void TGridNode::UpdateRecursiveG(engine::Path& path, engine::SearchRecord& record, engine::PathSearch& search) {
  // Called first, because it updates this node's own cost, on which the costs of the next nodes depend.
  GridNodeBase::UpdateRecursiveG(path, record, search);
  ForEachLinked(Graph(), *this, [&](TGridNode& next, int) {
    engine::SearchRecord& known = search.Record(next);
    // Follows only nodes whose best way leads through this one. The id rules out records left over
    // from another search.
    if (known.parent == &record && known.searchId == search.Id()) next.UpdateRecursiveG(path, known, search);
  });
}

bool TGridNode::GetPortal(const GraphNode& other, std::vector<engine::Vector3>& left,
                          std::vector<engine::Vector3>& right, bool backwards) const {
  if (backwards) return true;
  TGridGraph& graph = Graph();
  int direction = 0;
  while (direction < 8 && graph.GetNeighbourAlongDirection(*this, direction) != &other) ++direction;
  if (direction == 8) return false;

  engine::Vector3 from = position.ToWorld(), to = other.position.ToWorld(), middle = (from + to) * 0.5f;
  // Level and at right angles to the step, one node long. For a step towards +z with y up, it
  // points to +x, so a straight step opens half a node to either side.
  engine::Vector3 across = Cross(graph.collision.up, to - from).Normalized() * graph.nodeSize;
  if (direction < 4) {
    left.push_back(middle - across * 0.5f);
    right.push_back(middle + across * 0.5f);
    return true;
  }
  // The opening of a diagonal step reaches to each side on which the corner can also be walked around.
  int first = direction - 4, second = (first + 1) % 4;
  // For direction 5, first is 1 and second is 2; going by 1 passes the corner on the right. From
  // the middle, 1.4142 node sizes reach the far corner of the square beside the step. If neither
  // way round is open, left and right are the same point.
  left.push_back(graph.LeadsRound(*this, second, first) ? middle - across * 1.4142f : middle);
  right.push_back(graph.LeadsRound(*this, first, second) ? middle + across * 1.4142f : middle);
  return true;
}

void TGridNode::Write(engine::GraphData& data) const {
  GridNodeBase::Write(data);
  for (std::int32_t coordinate : {position.x, position.y, position.z}) data.WriteInt32(coordinate);
  data.WriteUInt16(gridFlags);
}

void TGridNode::Read(engine::GraphData& data) {
  GridNodeBase::Read(data);
  for (std::int32_t* coordinate : {&position.x, &position.y, &position.z}) *coordinate = data.ReadInt32();
  gridFlags = data.ReadUInt16();
}
