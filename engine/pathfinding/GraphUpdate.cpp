/*
 * Tests whether a node lies inside a convex outline and applies the requested changes to its
 * penalty, walkability and tag.
 */
#include "engine/pathfinding/GraphUpdate.h"

namespace engine {

GraphShape::GraphShape(std::vector<Vector3> corners, float minimumHeight) : corners_(std::move(corners)) {
  if (corners_.empty()) return;
  bounds_.center = corners_.front();
  for (const Vector3& corner : corners_) bounds_.Encapsulate(corner);
  bounds_.extents.y = std::max(bounds_.extents.y, minimumHeight / 2);
}

bool GraphShape::Contains(const Vector3& point) const {
  if (corners_.size() < 3 || !bounds_.Contains(point)) return false;
  // Inside, the point is on the same side of every edge, whichever way round the corners run; on
  // an edge `side` is 0 and rules out nothing. For corners (0, 0), (2, 0), (0, 2) in x and z,
  // point (1.5, 1.5) gives 3, then -2: outside.
  bool left = false, right = false;
  for (std::size_t i = 0; i < corners_.size(); i++) {
    const Vector3 &from = corners_[i], &to = corners_[(i + 1) % corners_.size()];
    float side = (to.x - from.x) * (point.z - from.z) - (to.z - from.z) * (point.x - from.x);
    left |= side > 0;
    right |= side < 0;
  }
  return !(left && right);
}

void GraphUpdate::Apply(GraphNode& node) {
  if (shape && !shape->Contains(node.position.ToWorld())) return;
  // Calculated in 64 bits, so that penalty 5 with `addPenalty` -8 ends at 0 instead of wrapping
  // round.
  std::int64_t penalty = std::int64_t{node.penalty} + addPenalty;
  node.penalty = static_cast<std::uint32_t>(std::clamp<std::int64_t>(penalty, 0, UINT32_MAX));
  if (modifyWalkability) node.SetWalkable(setWalkability);
  if (modifyTag) node.SetTag(setTag);
}

}  // namespace engine
