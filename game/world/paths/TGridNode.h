#pragma once

#include "engine/pathfinding/GridNodeBase.h"

class TGridGraph;

// A square of a TGridGraph. Eight bits tell which of the squares around it are linked to it:
//
//   z + 1    6 2 5
//            3 . 1
//   z - 1    7 0 4
class TGridNode final : public engine::GridNodeBase {
 public:
  static constexpr int GridFlagsConnectionOffset = 0;
  static constexpr int GridFlagsConnectionBit0 = 1 << GridFlagsConnectionOffset;
  static constexpr int GridFlagsConnectionMask = 0xFF << GridFlagsConnectionOffset;
  static constexpr int GridFlagsEdgeNodeOffset = 10;
  static constexpr int GridFlagsEdgeNodeMask = 1 << GridFlagsEdgeNodeOffset;

  // Get and set the graph with this index; nullptr if there is none. Nodes look up their graph here, so that they need
  // not store a pointer each.
  static TGridGraph* GetGridGraph(std::uint32_t graphIndex);
  static void SetGridGraph(std::uint32_t graphIndex, TGridGraph* graph);

  std::uint16_t InternalGridFlags() const { return gridFlags; }
  void SetInternalGridFlags(std::uint16_t value) { gridFlags = value; }
  bool GetConnectionInternal(int direction) const { return gridFlags & GridFlagsConnectionBit0 << direction; }
  void SetConnectionInternal(int direction, bool value) { SetFlag(GridFlagsConnectionBit0 << direction, value); }
  void SetAllConnectionInternal(int bits);
  void ResetConnectionsInternal() { SetAllConnectionInternal(0); }
  // If true, the grid's bounds are checked before a neighbour of this node is looked up.
  bool EdgeNode() const { return gridFlags & GridFlagsEdgeNodeMask; }
  void SetEdgeNode(bool value) { SetFlag(GridFlagsEdgeNodeMask, value); }
  // Whether the node was walkable before erosion.
  bool WalkableErosion() const { return gridFlags & kWalkableErosion; }
  void SetWalkableErosion(bool value) { SetFlag(kWalkableErosion, value); }
  // Stores Walkable() while the area beside this node is eroded again.
  bool TmpWalkable() const { return gridFlags & kTmpWalkable; }
  void SetTmpWalkable(bool value) { SetFlag(kTmpWalkable, value); }

  int XCoordinateInGrid() const;
  int ZCoordinateInGrid() const;
  engine::Vector3 ClosestPointOnNode(const engine::Vector3& point) const;

  void GetConnections(const std::function<void(GraphNode&)>& visit) override;
  void ClearConnections(bool alsoReverse) override;
  void FloodFill(std::vector<GraphNode*>& stack, std::uint32_t area) override;
  void Open(engine::Path& path, engine::SearchRecord& record, engine::PathSearch& search) override;
  void UpdateRecursiveG(engine::Path& path, engine::SearchRecord& record, engine::PathSearch& search) override;
  bool GetPortal(const GraphNode& other, std::vector<engine::Vector3>& left, std::vector<engine::Vector3>& right,
                 bool backwards) const override;
  void Write(engine::GraphData& data) const override;
  void Read(engine::GraphData& data) override;

 private:
  static constexpr int kWalkableErosion = 1 << 8, kTmpWalkable = 1 << 9;

  void SetFlag(int mask, bool value) {
    gridFlags = static_cast<std::uint16_t>(value ? gridFlags | mask : gridFlags & ~mask);
  }
  TGridGraph& Graph() const { return *GetGridGraph(GraphIndex()); }
};
