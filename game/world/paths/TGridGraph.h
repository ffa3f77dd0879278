#pragma once

#include "engine/math/Bounds.h"
#include "engine/pathfinding/GraphProbe.h"
#include "engine/pathfinding/PathGraph.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/GridRect.h"
#include "game/world/grid/CellWalk.h"
#include "game/world/paths/TGridNode.h"

#include <array>
#include <memory>
#include <optional>
#include <span>
#include <utility>
#include <vector>

namespace engine {
class GraphShape;
class Texture;
}  // namespace engine

// The squares on which characters find their way: one for each cell of the town, four for each cell of a room. The
// town's graph is the path finder's first (mask 1), the room's graph its second (mask 2). Both get their walkable
// squares from the cells; a graph can also probe the scene for them, or read them from a picture.
//
// In graph space a node is one unit wide, and node (x, z) reaches from (x, z) to (x + 1, z + 1).
class TGridGraph final : public engine::PathGraph {
 public:
  enum class NumNeighbours { Four, Eight, Six };

  // Reads penalties, heights or walkability from the red, green and blue of a picture, with one pixel for each node.
  struct TextureData {
    enum class ChannelUse { None, Penalty, Position, WalkablePenalty };

    void Initialize();
    void Apply(const TGridGraph& graph, TGridNode& node, int x, int z) const;

    bool enabled = false;
    std::shared_ptr<engine::Texture> source;
    std::array<float, 3> factors{};
    std::array<ChannelUse, 3> channels{};
    std::vector<std::array<std::uint8_t, 3>> data;
  };

  static constexpr int kLongestSide = 1024;
  static constexpr std::array<int, 6> hexagonNeighbourIndices{0, 1, 2, 3, 5, 7};
  static constexpr std::array<int, 8> neighbourXOffsets{0, 1, 0, -1, 1, 1, -1, -1};
  static constexpr std::array<int, 8> neighbourZOffsets{-1, 0, 1, 0, -1, 1, 1, -1};
  static constexpr int getNearestForceOverlap = 2;  // rings that are still searched after the first node is found
  static constexpr bool uniformWidthDepthGrid = true;

  ~TGridGraph() override { RemoveGridGraphFromStatic(); }
  void RemoveGridGraphFromStatic();

  // Size and position, defined in TGridGraph.cpp.
  void UpdateSizeFromWidthDepth();
  void GenerateMatrix();
  void RelocateNodes(const engine::Vector3& center, const engine::Quaternion& rotation, float nodeSize,
                     float aspectRatio = 1, float isometricAngle = 0);
  engine::GraphPoint GraphPointToWorld(int x, int z, float height) const;

  // Nodes and links, defined in TGridGraph.cpp.
  void Scan() override;
  void OnPostScan();
  void SetUpOffsetsAndCosts();
  void UpdateNodePositionCollision(TGridNode& node, int x, int z, bool resetPenalty);
  void CalculateConnections(int x, int z, TGridNode& node);
  void CalculateConnections(TGridNode& node);
  bool IsValidConnection(const TGridNode& a, const TGridNode& b) const;
  bool useRaycastNormal() const { return maxSlope != 90; }
  int CountNodes() override { return static_cast<int>(nodes.size()); }
  void GetNodes(const std::function<bool(engine::GraphNode&)>& visit) override;

  // Returns nullptr if there is no link. The bounds need no check, because links never lead off the grid.
  TGridNode* GetNeighbourAlongDirection(const TGridNode& node, int direction) {
    return node.GetConnectionInternal(direction) ? &nodes[node.gridIndex + neighbourOffsets[direction]] : nullptr;
  }
  TGridNode* GetNodeConnection(const TGridNode& node, int direction);
  TGridNode* GetNodeConnection(int index, int x, int z, int direction);
  bool HasNodeConnection(const TGridNode& node, int direction) { return GetNodeConnection(node, direction); }
  bool HasNodeConnection(int index, int x, int z, int direction) { return GetNodeConnection(index, x, z, direction); }
  void SetNodeConnection(TGridNode& node, int direction, bool value) { node.SetConnectionInternal(direction, value); }
  void SetNodeConnection(int index, int x, int z, int direction, bool value);
  std::uint32_t GetConnectionCost(int direction) const { return neighbourCosts[direction]; }
  // Returns whether a step in this direction is possible. With four neighbours, a diagonal step is possible if both
  // ways around the corner are open.
  bool CheckConnection(const TGridNode& node, int direction);
  // Returns whether `firstStep` leads to a walkable node that has a link in the direction `secondStep`.
  bool LeadsRound(const TGridNode& node, int firstStep, int secondStep);

  // Changes, defined in TGridGraphUpdates.cpp.
  void UpdateArea(engine::GraphUpdate& update) override;
  // Makes the nodes beside obstacles unwalkable, or only tags them if erosionUseTags is set. The rectangle excludes
  // `xmax` and `zmax`.
  void ErodeWalkableArea() { ErodeWalkableArea(0, 0, width, depth); }
  void ErodeWalkableArea(int xmin, int zmin, int xmax, int zmax);
  bool ErosionAnyFalseConnections(const TGridNode& node);

  // Queries, defined in TGridGraphQueries.cpp.
  engine::NearestNode GetNearest(const engine::Vector3& point, const engine::NodeFilter& filter = {},
                                 engine::GraphNode* hint = nullptr) override;
  engine::NearestNode GetNearestForce(const engine::Vector3& point, const engine::NodeFilter& filter) override;
  // Returns true if something blocks the line. The line is followed along the links between squares that share a side,
  // and is blocked where such a link is missing.
  bool Linecast(const engine::Vector3& from, const engine::Vector3& to, engine::GraphNode* hint = nullptr,
                LineHit* hit = nullptr, std::vector<engine::GraphNode*>* trace = nullptr) override;
  // Like Linecast(), but between the nodes that are nearest to `a` and `b`.
  bool SnappedLinecast(const engine::Vector3& a, const engine::Vector3& b, engine::GraphNode* hint, LineHit& hit);
  // Cuts off the parts of the segment that lie outside the grid. All points are in graph space. Returns false if the
  // whole segment lies outside.
  bool ClipLineSegmentToBounds(engine::Vector3 a, engine::Vector3 b, engine::Vector3& outA,
                               engine::Vector3& outB) const;
  static float CrossMagnitude(engine::Vector2 a, engine::Vector2 b) { return a.x * b.y - a.y * b.x; }
  // Returns the nodes whose middles lie in the box and in the shape, column by column.
  std::vector<TGridNode*> GetNodesInArea(const engine::Bounds& box, const engine::GraphShape* shape = nullptr);
  std::vector<TGridNode*> GetNodesInArea(const engine::GraphShape& shape);
  static void GetBoundsMinMax(const engine::Bounds& box, const engine::Matrix& matrix, engine::Vector3& min,
                              engine::Vector3& max);
  void DrawDebug(const DrawLine& drawLine, bool withNodes) override;

  // Storing and loading, defined in TGridGraphStorage.cpp.
  void WriteNodes(engine::GraphData& data) override;
  void ReadNodes(engine::GraphData& data) override;
  void WriteSettings(engine::GraphData& data) override;
  void ReadSettings(engine::GraphData& data) override;
  void AfterLoading() override;

  int width = 0, depth = 0;
  bool isOutdoor = false;
  bool useBuiltInGridSource = false;  // walkability comes from the cells, not from probes of the scene

  engine::Vector3 center, rotation;
  engine::Vector2 unclampedSize{10, 10};
  float nodeSize = 1;
  float aspectRatio = 1;     // stretches the nodes along x
  float isometricAngle = 0;  // squeezes the grid along its diagonal
  engine::Vector2 size;      // GenerateMatrix() computes `size` and `boundsMatrix`
  engine::Matrix boundsMatrix;

  NumNeighbours neighbours = NumNeighbours::Eight;
  bool cutCorners = true;  // a diagonal link needs one open way around the corner, not both
  bool uniformEdgeCosts = false;
  float maxClimb = 0.4f;  // largest difference in height between linked nodes; 0 for any
  int maxClimbAxis = 1;
  float maxSlope = 90;
  engine::GraphProbe collision;
  TextureData textureData;

  int erodeIterations = 0;
  bool erosionUseTags = false;
  int erosionFirstTag = 1;

  bool penaltyPosition = false;  // adds a penalty for height
  float penaltyPositionOffset = 0, penaltyPositionFactor = 1;
  bool penaltyAngle = false;  // adds a penalty for slope
  float penaltyAngleFactor = 100, penaltyAnglePower = 1;

  // Not supported. Stored graphs may ask for these, which is reported as an error.
  bool autoLinkGrids = false;
  float autoLinkDistLimit = 10;
  bool useJumpPointSearch = false;

  std::array<int, 8> neighbourOffsets{};
  std::array<std::uint32_t, 8> neighbourCosts{};
  std::vector<TGridNode> nodes;  // row by row

 private:
  bool IsScanned() const { return !nodes.empty() && std::ssize(nodes) == std::int64_t{width} * depth; }
  bool Contains(int x, int z) const { return x >= 0 && x < width && z >= 0 && z < depth; }
  TGridNode& NodeAt(int x, int z) { return nodes[z * width + x]; }
  GridRect WholeGrid() const { return {0, width - 1, 0, depth - 1}; }
  // Returns the rectangle of nodes below a box in world space, widened by `margin` nodes on each side. It may reach
  // beyond the grid.
  GridRect NodesUnder(const engine::Bounds& box, float margin = 0) const;
  GridRect Clipped(const GridRect& rect) const;
  // Calls visit(node, x, z) for each node of the rectangle that lies in the grid, row by row.
  void ForEachNode(const GridRect& rect, const auto& visit) {
    ForEachCell(Clipped(rect), [&](int x, int z) { visit(NodeAt(x, z), x, z); });
  }
  void Relink(const GridRect& rect);

  // A column or a row of nodes, given by the position and the cell of its first node.
  struct Line {
    engine::GraphPoint place;
    GridPos cell;
  };
  // Returns the columns and the rows of a town's nodes, which is quicker than to compute the position and the cell of
  // each node. Both lists are empty if the graph is turned, probes heights, or is not made of the town's cells.
  std::pair<std::vector<Line>, std::vector<Line>> LinesOfCells() const;
  bool IsCellWalkable(const engine::Vector3& point) const;
  bool ProbeScene(TGridNode& node, bool resetPenalty);
  void ResetPenalty(TGridNode& node) const;
  static void AddPenalty(TGridNode& node, float amount);

  std::span<const int> ErosionDirections() const;
  void ErodeWithTags(const GridRect& rect);
  void ErodeAnew(const GridRect& changed, int erosion);

  int afterScan_ = 0;  // id under which the path finder keeps OnPostScan()
};
