#include "engine/pathfinding/FunnelModifier.h"

#include "engine/pathfinding/Path.h"
#include "engine/scene/Declare.h"

namespace engine {

static const Declares<FunnelModifier> declaredFunnelModifier("FunnelModifier", [](auto&) {});

namespace {

// More than 0 when `point` lies to the left of the way from `from` to `to`, seen from above.
std::int64_t Side(const GraphPoint& from, const GraphPoint& to, const GraphPoint& point) {
  return (std::int64_t{to.x} - from.x) * (std::int64_t{point.z} - from.z) -
         (std::int64_t{to.z} - from.z) * (std::int64_t{point.x} - from.x);
}

// The two ends of each gap; the goal is a gap without width.
struct Gaps {
  std::vector<GraphPoint> left, right;

  explicit Gaps(const Path& path) {
    std::vector<Vector3> lefts, rights;
    for (std::size_t i = 0; i + 1 < path.nodes.size(); i++) {
      const GraphNode &node = *path.nodes[i], &next = *path.nodes[i + 1];
      if (node.GetPortal(next, lefts, rights, false)) continue;
      // A link that leads elsewhere: one has to go right through both nodes.
      for (const GraphNode* end : {&node, &next}) {
        lefts.push_back(end->position.ToWorld());
        rights.push_back(end->position.ToWorld());
      }
    }
    for (const Vector3& end : lefts) left.emplace_back(end);
    for (const Vector3& end : rights) right.emplace_back(end);
    left.emplace_back(path.points.back());
    right.emplace_back(path.points.back());
  }
};

}  // namespace

void FunnelModifier::Apply(Path& path) {
  if (path.nodes.size() < 2) return;
  Gaps gaps(path);
  std::vector<GraphPoint> corners{GraphPoint(path.points.front())};
  GraphPoint tip = corners.back(), left = tip, right = tip;
  std::size_t leftGap = 0, rightGap = 0;
  // Turns around a corner and looks again from there.
  auto turn = [&](const GraphPoint& corner, std::size_t gap) {
    if (corner != corners.back()) corners.push_back(corner);
    tip = left = right = corner;
    leftGap = rightGap = gap;
    return gap;
  };
  for (std::size_t i = 0; i < gaps.left.size(); i++) {
    const GraphPoint &nextLeft = gaps.left[i], &nextRight = gaps.right[i];
    if (Side(tip, right, nextRight) >= 0) {  // the right side closes in
      if (tip == right || Side(tip, left, nextRight) < 0) {
        right = nextRight;
        rightGap = i;
      } else {  // and crosses over the left one
        i = turn(left, leftGap);
        continue;
      }
    }
    if (Side(tip, left, nextLeft) <= 0) {
      if (tip == left || Side(tip, right, nextLeft) > 0) {
        left = nextLeft;
        leftGap = i;
      } else {
        i = turn(right, rightGap);
        continue;
      }
    }
  }
  GraphPoint goal = gaps.left.back();
  if (corners.back() != goal || corners.size() == 1) corners.push_back(goal);
  path.points.clear();
  for (const GraphPoint& corner : corners) path.points.push_back(corner.ToWorld());
}

}  // namespace engine
