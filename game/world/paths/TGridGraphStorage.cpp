/*
 * Saves and loads a grid graph as settings followed by nodes, then rebuilds the rest in
 * AfterLoading(). Neither side names the values it passes, so reading must follow writing step by
 * step. AfterLoading() needs both parts: the settings for the matrix and the neighbour offsets,
 * and the nodes to give each one its index and its graph.
 */
#include "engine/pathfinding/GraphData.h"
#include "engine/platform/log/Log.h"
#include "game/world/paths/TGridGraph.h"

#include <stdexcept>

namespace {

// Writing and reading use the same list of settings, WalkSettings().
struct SettingsWriter {
  void operator()(float value) { data.WriteFloat(value); }
  void operator()(int value) { data.WriteInt32(value); }
  void operator()(bool value) { data.WriteBool(value); }
  void operator()(const engine::Vector3& value) { data.WriteVector3(value); }
  void operator()(engine::Vector2 value) { data.WriteVector3(engine::Vector3(value)); }
  void operator()(TGridGraph::NumNeighbours value) { data.WriteInt32(static_cast<int>(value)); }
  void operator()(const engine::GraphProbe& value) { value.Write(data); }
  engine::GraphData& data;
};

struct SettingsReader {
  void operator()(float& value) { value = data.ReadFloat(); }
  void operator()(int& value) { value = data.ReadInt32(); }
  void operator()(bool& value) { value = data.ReadBool(); }
  void operator()(engine::Vector3& value) { value = data.ReadVector3(); }
  void operator()(engine::Vector2& value) { value = data.ReadVector3().XY(); }
  void operator()(TGridGraph::NumNeighbours& value) { value = TGridGraph::NumNeighbours{data.ReadInt32()}; }
  void operator()(engine::GraphProbe& value) { value.Read(data); }
  engine::GraphData& data;
};

// The order of this list is the order in the data. The comma fold visits it from left to right,
// and the type of each field selects the overload, so moving, inserting or retyping a setting
// changes the format.
void WalkSettings(TGridGraph& g, auto visit) {
  [&](auto&... settings) { (visit(settings), ...); }(
      g.aspectRatio, g.rotation, g.center, g.unclampedSize, g.nodeSize, g.collision, g.maxClimb, g.maxClimbAxis,
      g.maxSlope, g.erodeIterations, g.erosionUseTags, g.erosionFirstTag, g.autoLinkGrids, g.neighbours, g.cutCorners,
      g.penaltyPosition, g.penaltyPositionFactor, g.penaltyAngle, g.penaltyAngleFactor, g.penaltyAnglePower,
      g.isometricAngle, g.uniformEdgeCosts, g.useJumpPointSearch);
}

}  // namespace

void TGridGraph::WriteSettings(engine::GraphData& data) {
  PathGraph::WriteSettings(data);
  WalkSettings(*this, SettingsWriter{data});
}

void TGridGraph::ReadSettings(engine::GraphData& data) {
  PathGraph::ReadSettings(data);
  WalkSettings(*this, SettingsReader{data});
}

void TGridGraph::WriteNodes(engine::GraphData& data) {
  data.WriteInt32(nodes.empty() ? -1 : CountNodes());
  for (const TGridNode& node : nodes) node.Write(data);
}

void TGridGraph::ReadNodes(engine::GraphData& data) {
  // TGridNode::Write() itself adds 14 of these bytes, three coordinates of 4 and flags of 2. Keep
  // the number in step with it.
  constexpr std::size_t kBytesPerNode = 22;
  nodes.clear();
  std::int32_t count = data.ReadInt32();
  if (count == -1) return;
  // Checked before the allocation, so that a damaged count cannot ask for a huge vector. With 2199
  // bytes left, 2199 / 22 is 99, and a count of 100 throws. Dividing also avoids the overflow that
  // a multiplication could cause.
  if (count < 0 || static_cast<std::size_t>(count) > data.Left() / kBytesPerNode) {
    throw std::out_of_range("The data of a path graph has fewer nodes than it says");
  }
  nodes = std::vector<TGridNode>(count);
  for (TGridNode& node : nodes) node.Read(data);
}

void TGridGraph::AfterLoading() {
  GenerateMatrix();
  SetUpOffsetsAndCosts();
  if (nodes.empty()) return;
  if (!IsScanned()) {
    engine::LogError(
        "Node data did not match with bounds data. Probably a change to the bounds/width/depth data was made after "
        "scanning the graph just prior to saving it. Nodes will be discarded");
    nodes.clear();
    return;
  }
  // Nodes reach their graph through this table, so it has to be filled before a node's coordinates
  // or links are used.
  TGridNode::SetGridGraph(GraphIndex(), this);
  ForEachNode(WholeGrid(), [&](TGridNode& node, int x, int z) {
    node.SetGraphIndex(GraphIndex());
    // With a width of 10, the node at x = 3, z = 2 gets 23.
    node.gridIndex = z * width + x;
    // Removes links that lead off the grid. A damaged file may have some, and links are followed without a check of the
    // bounds.
    for (int direction = 0; direction < 8; ++direction) {
      if (!Contains(x + neighbourXOffsets[direction], z + neighbourZOffsets[direction])) {
        node.SetConnectionInternal(direction, false);
      }
    }
  });
  ForgetAreas();
}
