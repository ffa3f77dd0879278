#pragma once

#include "engine/math/Bounds.h"
#include "engine/pathfinding/GraphNode.h"

#include <memory>
#include <vector>

namespace engine {

// An outline on the ground, with corners all around and no dent. It reaches from the lowest to the highest corner, and
// at least so high.
class GraphShape {
 public:
  GraphShape(std::vector<Vector3> corners, float minimumHeight);
  const Bounds& GetBounds() const { return bounds_; }
  bool Contains(const Vector3& point) const;

 private:
  std::vector<Vector3> corners_;
  Bounds bounds_;
};

// Tells a graph that something has changed in a part of the world.
class GraphUpdate {
 public:
  explicit GraphUpdate(const Bounds& bounds = {}) : bounds(bounds) {}
  virtual ~GraphUpdate() = default;

  Bounds bounds;
  std::shared_ptr<GraphShape> shape;  // narrows the box when there is one

  bool refresh = true;         // read the nodes anew from what the graph is made of
  bool resetPenalties = true;  // and their penalties too
  bool updateErosion = true;
  std::int32_t addPenalty = 0;
  bool modifyWalkability = false, setWalkability = false;
  bool modifyTag = false;
  std::uint32_t setTag = 0;

  // Called for each node that may change, before it does.
  virtual void WillUpdateNode(GraphNode&) {}
  // Changes a node that lies in the box.
  virtual void Apply(GraphNode& node);
};

}  // namespace engine
