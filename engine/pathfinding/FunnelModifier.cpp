#include "engine/pathfinding/FunnelModifier.h"

#include "engine/pathfinding/Path.h"
#include "engine/pathfinding/PathFinder.h"
#include "engine/scene/Declare.h"

#include <algorithm>

namespace engine {

static const Declares<FunnelModifier> declaredFunnelModifier("FunnelModifier", [](auto& type) {
  type.Field("clearance", &FunnelModifier::clearance);
});

namespace {

// Returns a number above 0 if `point` lies to the left of the line from `from` to `to`, seen from above.
std::int64_t Side(const GraphPoint& from, const GraphPoint& to, const GraphPoint& point) {
  return (std::int64_t{to.x} - from.x) * (std::int64_t{point.z} - from.z) -
         (std::int64_t{to.z} - from.z) * (std::int64_t{point.x} - from.x);
}

constexpr Vector3 kDiagonals[] = {{1, 0, 1}, {1, 0, -1}, {-1, 0, 1}, {-1, 0, -1}};

// Finds obstacles beside a path. Distances are in nodes of the path's graph.
class PathSides {
 public:
  explicit PathSides(const Path& path, const GraphNode& node)
      : path_(path), graph_(*PathFinder::Active().Graphs().at(node.GraphIndex())) {}

  // Returns the corner, moved away from those of the four nodes around it that are obstacles.
  Vector3 KeptClear(const Vector3& corner, float clearance) const {
    Vector3 away;
    for (const Vector3& side : kDiagonals) {
      if (IsBlocked(corner, side / 2)) away -= side;
    }
    return corner + graph_.GraphToWorld().Direction({Clamp(away.x, -1, 1), 0, Clamp(away.z, -1, 1)}) * clearance;
  }
  bool IsBlockedAcrossACorner(const GraphNode& node) const {
    return std::ranges::any_of(kDiagonals,
                               [&](const Vector3& side) { return IsBlocked(node.position.ToWorld(), side); });
  }

 private:
  bool IsBlocked(const Vector3& point, const Vector3& nodesAway) const {
    const GraphNode* node = graph_.GetNearest(point + graph_.GraphToWorld().Direction(nodesAway), {}).node;
    return node && !path_.CanTraverse(*node);
  }

  const Path& path_;
  PathGraph& graph_;
};

bool IsDiagonal(const GraphNode& from, const GraphNode& to) {
  return from.position.x != to.position.x && from.position.z != to.position.z;
}

// The left and right ends of the gaps between a path's nodes. The goal counts as a gap without width.
struct Gaps {
  std::vector<GraphPoint> left, right;

  Gaps(const Path& path, float clearance) {
    std::vector<Vector3> lefts, rights;
    for (std::size_t i = 0; i + 1 < path.nodes.size(); i++) {
      const GraphNode &node = *path.nodes[i], &next = *path.nodes[i + 1];
      PathSides around(path, node);
      // A diagonal gap reaches past corners that are not its ends. If such a corner is blocked, the path goes through
      // the middle of the node.
      bool isSlanted = i > 0 && (IsDiagonal(*path.nodes[i - 1], node) || IsDiagonal(node, next));
      if (clearance > 0 && isSlanted && around.IsBlockedAcrossACorner(node)) {
        lefts.push_back(node.position.ToWorld());
        rights.push_back(node.position.ToWorld());
      }
      if (node.GetPortal(next, lefts, rights, false)) {
        for (Vector3* end : {&lefts.back(), &rights.back()}) *end = around.KeptClear(*end, clearance);
        continue;
      }
      // A link that leads out of the grid has no gap: the path goes through the middle of both nodes.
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
  Gaps gaps(path, clearance);
  std::vector<GraphPoint> corners{GraphPoint(path.points.front())};
  GraphPoint tip = corners.back(), left = tip, right = tip;
  std::size_t leftGap = 0, rightGap = 0;
  // Adds a corner to the path and goes on from there.
  auto turn = [&](const GraphPoint& corner, std::size_t gap) {
    if (corner != corners.back()) corners.push_back(corner);
    tip = left = right = corner;
    leftGap = rightGap = gap;
    return gap;
  };
  for (std::size_t i = 0; i < gaps.left.size(); i++) {
    const GraphPoint &nextLeft = gaps.left[i], &nextRight = gaps.right[i];
    if (Side(tip, right, nextRight) >= 0) {  // the next gap is narrower on its right side
      if (tip == right || Side(tip, left, nextRight) < 0) {
        right = nextRight;
        rightGap = i;
      } else {  // the right side has crossed the left one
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
