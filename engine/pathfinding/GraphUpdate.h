#pragma once

#include "engine/math/Bounds.h"
#include "engine/pathfinding/GraphNode.h"

#include <memory>
#include <vector>

namespace engine {

// A convex outline on the ground. Its height reaches from the lowest to the highest corner, and is at least
// `minimumHeight`.
class GraphShape {
 public:
  GraphShape(std::vector<Vector3> corners, float minimumHeight);
  const Bounds& GetBounds() const { return bounds_; }
  bool Contains(const Vector3& point) const;

 private:
  std::vector<Vector3> corners_;
  Bounds bounds_;
};

// Tells a graph that something has changed in a part of the world, and how to change the nodes there.
class GraphUpdate {
 public:
  explicit GraphUpdate(const Bounds& bounds = {}) : bounds(bounds) {}
  virtual ~GraphUpdate() = default;

  Bounds bounds;
  std::shared_ptr<GraphShape> shape;  // if set, only nodes inside this outline are changed

  bool refresh = true;         // find out again which nodes are walkable, unless modifyWalkability is set
  bool resetPenalties = true;  // if so, also reset their penalties
  bool updateErosion = true;
  std::int32_t addPenalty = 0;
  bool modifyWalkability = false, setWalkability = false;
  bool modifyTag = false;
  std::uint32_t setTag = 0;

  // Called for each node that may change, before it changes.
  virtual void WillUpdateNode(GraphNode&) {}
  // Called for each node in `bounds`. Makes the changes that are set above, unless the node lies outside of `shape`.
  virtual void Apply(GraphNode& node);
};

}  // namespace engine
