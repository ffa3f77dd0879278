#pragma once

#include "engine/pathfinding/GraphPoint.h"

#include <cstdint>
#include <functional>
#include <vector>

namespace engine {

class GraphData;
class Path;
class PathSearch;
struct SearchRecord;

// A place in a graph. Characters can stand on it if it is walkable. Derived classes define to which other nodes it
// leads and at what cost.
class GraphNode {
 public:
  static constexpr std::uint32_t kMostAreas = (1 << 17) - 1;

  GraphNode();
  virtual ~GraphNode();
  GraphNode(const GraphNode&) = delete;
  GraphNode& operator=(const GraphNode&) = delete;

  // Index of the node's record in PathSearch.
  int NodeIndex() const { return nodeIndex_; }

  bool Walkable() const { return flags & 1; }
  void SetWalkable(bool walkable) { SetBits(0, 1, walkable); }
  // Number of the node's area. Nodes that can be reached from each other have the same number. Set by
  // PathFinder::UpdateAreas(), to 0 if the node is not walkable.
  std::uint32_t Area() const { return flags >> 1 & kMostAreas; }
  void SetArea(std::uint32_t area) { SetBits(1, kMostAreas, area); }
  // 0 to 31.
  std::uint32_t Tag() const { return flags >> 19 & 31; }
  void SetTag(std::uint32_t tag) { SetBits(19, 31, tag); }
  // Index of the graph to which the node belongs, up to 255.
  std::uint32_t GraphIndex() const { return flags >> 24; }
  void SetGraphIndex(std::uint32_t index) { SetBits(24, 255, index); }

  std::uint32_t flags = 0;
  std::uint32_t penalty = 0;  // cost of entering the node, in addition to the way there; a world unit costs 1000
  GraphPoint position;

  virtual void GetConnections(const std::function<void(GraphNode&)>& visit) = 0;
  virtual void ClearConnections(bool alsoReverse) = 0;
  // Gives the number `area` to each neighbour that has another number, and adds that neighbour to the stack.
  virtual void FloodFill(std::vector<GraphNode*>& stack, std::uint32_t area);
  // Called when the search goes on from this node. Offers each neighbour to the search.
  virtual void Open(Path& path, SearchRecord& record, PathSearch& search) = 0;
  // Called when the way to this node has become cheaper. Updates the costs of all nodes that were reached through it.
  virtual void UpdateRecursiveG(Path& path, SearchRecord& record, PathSearch& search) = 0;
  // Adds the left and the right end of the gap between this node and `other`. Returns false if they are not known.
  virtual bool GetPortal(const GraphNode& other, std::vector<Vector3>& left, std::vector<Vector3>& right,
                         bool backwards) const;
  virtual void Write(GraphData& data) const;
  virtual void Read(GraphData& data);

 private:
  void SetBits(int offset, std::uint32_t mask, std::uint32_t value) {
    flags = (flags & ~(mask << offset)) | (value & mask) << offset;
  }

  int nodeIndex_;
};

}  // namespace engine
