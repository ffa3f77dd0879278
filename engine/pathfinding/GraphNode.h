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

// A place that one can stand on, as path-finding sees it. Who derives a node tells which others it leads to and at what
// cost; the search knows nothing else of it.
class GraphNode {
 public:
  static constexpr std::uint32_t kMostAreas = (1 << 17) - 1;

  GraphNode();
  virtual ~GraphNode();
  GraphNode(const GraphNode&) = delete;
  GraphNode& operator=(const GraphNode&) = delete;

  // The number under which the path finder keeps its search record.
  int NodeIndex() const { return nodeIndex_; }

  bool Walkable() const { return flags & 1; }
  void SetWalkable(bool walkable) { SetBits(0, 1, walkable); }
  // All that can be reached from each other has one number, as of the last numbering; 0 when it was not walkable then.
  std::uint32_t Area() const { return flags >> 1 & kMostAreas; }
  void SetArea(std::uint32_t area) { SetBits(1, kMostAreas, area); }
  // 0 to 31.
  std::uint32_t Tag() const { return flags >> 19 & 31; }
  void SetTag(std::uint32_t tag) { SetBits(19, 31, tag); }
  // Of the graph that it belongs to, up to 255.
  std::uint32_t GraphIndex() const { return flags >> 24; }
  void SetGraphIndex(std::uint32_t index) { SetBits(24, 255, index); }

  std::uint32_t flags = 0;
  std::uint32_t penalty = 0;  // what it costs to enter it, beyond the way there; a world unit costs 1000
  GraphPoint position;

  virtual void GetConnections(const std::function<void(GraphNode&)>& visit) = 0;
  virtual void ClearConnections(bool alsoReverse) = 0;
  // Gives the area's number to each neighbour that has another, and adds that neighbour to the stack.
  virtual void FloodFill(std::vector<GraphNode*>& stack, std::uint32_t area);
  // One step of the search: offers it each neighbour that the path may go to.
  virtual void Open(Path& path, SearchRecord& record, PathSearch& search) = 0;
  // The way to this node has become cheaper, and so the way to all that were reached through it.
  virtual void UpdateRecursiveG(Path& path, SearchRecord& record, PathSearch& search) = 0;
  // The gap through which one goes from this node to the next one: adds its left and its right end. False when it does
  // not know.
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
