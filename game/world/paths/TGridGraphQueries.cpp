/*
 * Answers questions about a scanned grid: which node is nearest, whether a straight line is free,
 * and which nodes lie in an area. World points are brought into graph space, where a node is one
 * unit wide, so that columns and rows follow from rounding. The line test clips its segment to the
 * grid, finds the end nodes with GetNearest() and then follows the stored links from square to
 * square. Apart from the debug drawing, which has the path finder update its areas, nothing here
 * changes the graph.
 */
#include "engine/pathfinding/GraphUpdate.h"
#include "engine/pathfinding/PathFinder.h"
#include "game/world/paths/TGridGraph.h"

#include <algorithm>
#include <limits>

namespace {

// Returns the column or row whose middle is nearest. Coordinates far outside any grid are limited, so that they fit
// into an int.
int NearestLine(float graphCoordinate) {
  constexpr float kFar = 1e6f;
  if (std::isnan(graphCoordinate)) return 0;
  // Column 3 has its middle at 3.5, so 3.7 gives 3. A point exactly on a border goes to the even
  // neighbour: 3.0 gives 2 and 4.0 gives 4.
  return static_cast<int>(std::nearbyint(engine::Clamp(graphCoordinate - 0.5f, -kFar, kFar)));
}

engine::Vector2 SeenFromAbove(const engine::Vector3& point) { return {point.x, point.z}; }

// Visits the squares at `distance` around the square (x, z): first the two rows, then the rest of the two columns.
void ForEachInRing(int x, int z, int distance, const auto& visit) {
  // The rows include the corners and the columns leave them out, so no square comes twice: 3 + 3 +
  // 1 + 1 = 8 at distance 1. The distance must be at least 1, or the middle would be visited
  // twice.
  for (int row : {z + distance, z - distance}) {
    for (int column = x - distance; column <= x + distance; ++column) visit(column, row);
  }
  for (int column : {x - distance, x + distance}) {
    for (int row = z - distance + 1; row < z + distance; ++row) visit(column, row);
  }
}

}  // namespace

// Ignores the filter and the hint, so the node may be unwalkable. A point outside the grid gets a
// node on the border. The node is null only before a scan.
engine::NearestNode TGridGraph::GetNearest(const engine::Vector3& point, const engine::NodeFilter&,
                                           engine::GraphNode*) {
  if (!IsScanned()) return {};
  engine::Vector3 onGraph = WorldToGraph().Point(point);
  TGridNode& node =
      NodeAt(std::clamp(NearestLine(onGraph.x), 0, width - 1), std::clamp(NearestLine(onGraph.z), 0, depth - 1));
  return {&node, node.ClosestPointOnNode(point)};
}

// Searches outwards in square rings around the nearest node until an accepted one turns up.
// Distances run from the point to the middles of the nodes and include height.
engine::NearestNode TGridGraph::GetNearestForce(const engine::Vector3& point, const engine::NodeFilter& filter) {
  constexpr float kEndless = std::numeric_limits<float>::infinity();
  auto* own = static_cast<TGridNode*>(GetNearest(point).node);
  if (!own) return {};
  const float limit = filter.limitsDistance ? engine::PathFinder::Active().maxNearestNodeDistance : kEndless;
  auto squareDistance = [&](const TGridNode& node) { return (node.position.ToWorld() - point).SquareLength(); };

  TGridNode* best = filter.Accepts(*own) ? own : nullptr;
  float least = best ? squareDistance(*best) : kEndless;
  // A first find in ring 3 may be a corner, 4.2 nodes away, while ring 4 has a node only 4 away,
  // so the search goes on for two rings. If the own node is accepted, the count starts one lower,
  // because no ring has used up a round yet.
  int furtherRings = getNearestForceOverlap - (best ? 1 : 0);
  for (int ring = 1; nodeSize * static_cast<float>(ring) <= limit; ++ring) {
    bool touchesGrid = false;
    ForEachInRing(own->XCoordinateInGrid(), own->ZCoordinateInGrid(), ring, [&](int x, int z) {
      if (!Contains(x, z)) return;
      touchesGrid = true;
      TGridNode& node = NodeAt(x, z);
      if (!filter.Accepts(node) || squareDistance(node) >= std::min(least, limit * limit)) return;
      best = &node;
      least = squareDistance(node);
    });
    // The rings start from a node inside the grid, so once a ring misses it, all larger ones do
    // too. This ends a search without a distance limit.
    if (!touchesGrid || (best && furtherRings == 0)) break;
    if (best) furtherRings--;
  }
  return best ? engine::NearestNode{best, best->ClosestPointOnNode(point)} : engine::NearestNode{};
}

bool TGridGraph::ClipLineSegmentToBounds(engine::Vector3 a, engine::Vector3 b, engine::Vector3& outA,
                                         engine::Vector3& outB) const {
  outA = outB = {};
  const auto right = static_cast<float>(width), top = static_cast<float>(depth);
  const struct {
    float engine::Vector3::* axis;
    float at, outwards;
  } sides[] = {{&engine::Vector3::x, 0, -1},
               {&engine::Vector3::z, top, 1},
               {&engine::Vector3::x, right, 1},
               {&engine::Vector3::z, 0, -1}};
  for (auto& side : sides) {
    // Positive means outside this side, zero or less means inside or on the border.
    float aBeyond = (a.*side.axis - side.at) * side.outwards, bBeyond = (b.*side.axis - side.at) * side.outwards;
    if (aBeyond <= 0 && bBeyond <= 0) continue;
    if (aBeyond > 0 && bBeyond > 0) return false;
    // The signs differ here, so the divisor is not zero. From x = -2 to x = 6 against the side at
    // 0, the values are 2 and -6, and the crossing lies at 2 / 8 of the way.
    engine::Vector3 crossing = a + (b - a) * (aBeyond / (aBeyond - bBeyond));
    // Sets the coordinate exactly, so that rounding cannot leave the point just outside.
    crossing.*side.axis = side.at;
    (aBeyond > 0 ? a : b) = crossing;
  }
  outA = a;
  outB = b;
  return true;
}

bool TGridGraph::Linecast(const engine::Vector3& from, const engine::Vector3& to, engine::GraphNode*, LineHit* hit,
                          std::vector<engine::GraphNode*>* trace) {
  LineHit unwanted;
  LineHit& result = hit ? *hit : unwanted;
  result = {};
  result.origin = from;
  engine::Vector3 a, b;
  // A line that misses the grid counts as free.
  if (!ClipLineSegmentToBounds(WorldToGraph().Point(from), WorldToGraph().Point(to), a, b)) return false;
  auto* node = static_cast<TGridNode*>(GetNearest(GraphToWorld().Point(a)).node);
  auto* last = static_cast<TGridNode*>(GetNearest(GraphToWorld().Point(b)).node);
  // Without scanned nodes there is nothing to follow, and the line counts as blocked at its
  // origin.
  if (!node || !last) {
    result.point = from;
    return true;
  }
  if (!node->Walkable()) {
    result.node = node;
    result.point = result.tangentOrigin = GraphToWorld().Point(a);
    return true;
  }

  const engine::Vector2 start = SeenFromAbove(a), way = SeenFromAbove(b - a);
  // Half of the cross product with the diagonal ahead. Added to the one for a square's middle, it
  // gives the value for the corner ahead, whose sign tells on which side of the line that corner
  // lies.
  const float bias = CrossMagnitude(way, {way.x >= 0 ? 1.f : -1.f, way.y >= 0 ? 1.f : -1.f}) * 0.5f;
  // Picks the first of the two directions the line can take; the other is the next one, with 3
  // followed by 0. A line towards larger x and z uses 1 and 2.
  const int quadrant = way.y >= 0 ? (way.x >= 0 ? 1 : 2) : (way.x < 0 ? 3 : 0);
  // Each round crosses one side. From square (2, 3) to (5, 4) that makes three steps along x and
  // one along z, in the order in which the line meets the sides.
  while (true) {
    // The trace includes the first node and the one where the line is stopped, but stays empty if
    // the first node is unwalkable.
    if (trace) trace->push_back(node);
    if (node == last) return false;
    int x = node->XCoordinateInGrid(), z = node->ZCoordinateInGrid();
    engine::Vector2 middle{static_cast<float>(x) + 0.5f, static_cast<float>(z) + 0.5f};
    // The line leaves the square through one of the two sides that meet at the corner ahead.
    int direction = bias + CrossMagnitude(way, middle - start) < 0 ? (quadrant + 1) % 4 : quadrant;
    // A line that runs along a border, or ends on one, must not go past the column or row of the last node.
    bool isAlongX = neighbourXOffsets[direction] != 0;
    if (isAlongX ? x == last->XCoordinateInGrid() : z == last->ZCoordinateInGrid()) {
      direction = direction == quadrant ? (quadrant + 1) % 4 : quadrant;
    }
    if (TGridNode* next = GetNeighbourAlongDirection(*node, direction)) {
      node = next;
      continue;
    }
    engine::Vector2 step{static_cast<float>(neighbourXOffsets[direction]),
                         static_cast<float>(neighbourZOffsets[direction])};
    engine::Vector2 side = middle + step * 0.5f, along{std::abs(step.y), std::abs(step.x)};
    float slant = CrossMagnitude(way, along);
    // For a start at (0.5, 0.5), a way of (2, 1) and a blocked right side at x = 1, the share is
    // 0.5 / 2 = 0.25 and the crossing (1, 0.75). A line parallel to the side has no single
    // crossing, so the middle of the side is used.
    engine::Vector2 crossing = slant == 0 ? side : start + way * (CrossMagnitude(side - start, along) / slant);
    // The walk ignores height, so the hit takes it from the node.
    float height = WorldToGraph().Point(node->position.ToWorld()).y;
    result.node = node;
    result.point = GraphToWorld().Point({crossing.x, height, crossing.y});
    result.tangentOrigin = GraphToWorld().Point({side.x, height, side.y});
    result.tangent = GraphToWorld().Direction({along.x, 0, along.y});
    return true;
  }
}

// Snapping disregards walkability: if the node nearest to `a` is blocked, the line is blocked at
// once.
bool TGridGraph::SnappedLinecast(const engine::Vector3& a, const engine::Vector3& b, engine::GraphNode* hint,
                                 LineHit& hit) {
  auto snapped = [&](const engine::Vector3& point) {
    engine::GraphNode* node = GetNearest(point).node;
    return node ? node->position.ToWorld() : point;
  };
  return Linecast(snapped(a), snapped(b), hint, &hit);
}

void TGridGraph::GetBoundsMinMax(const engine::Bounds& box, const engine::Matrix& matrix, engine::Vector3& min,
                                 engine::Vector3& max) {
  // Starts from one corner and adds the other seven, because under a turned matrix any of them can
  // be the outermost. The bits of `corner` choose the signs: 5 means +x, -y, +z.
  min = max = matrix.Point(box.Min());
  for (int corner = 1; corner < 8; ++corner) {
    engine::Vector3 signs{corner & 1 ? 1.f : -1.f, corner & 2 ? 1.f : -1.f, corner & 4 ? 1.f : -1.f};
    engine::Vector3 point = matrix.Point(box.center + box.extents * signs);
    min = {std::min(min.x, point.x), std::min(min.y, point.y), std::min(min.z, point.z)};
    max = {std::max(max.x, point.x), std::max(max.y, point.y), std::max(max.z, point.z)};
  }
}

GridRect TGridGraph::NodesUnder(const engine::Bounds& box, float margin) const {
  engine::Vector3 min, max;
  GetBoundsMinMax(box, WorldToGraph(), min, max);
  // The margin is in nodes because the box is already in graph space. From 2.2 to 4.9 the columns
  // are 2 to 4; with a margin of 1 they are 1 to 5.
  return {NearestLine(min.x - margin), NearestLine(max.x + margin), NearestLine(min.z - margin),
          NearestLine(max.z + margin)};
}

std::vector<TGridNode*> TGridGraph::GetNodesInArea(const engine::Bounds& box, const engine::GraphShape* shape) {
  if (!IsScanned()) return {};
  std::vector<TGridNode*> inside;
  GridRect rect = Clipped(NodesUnder(box));
  for (int x = rect.xMin; x <= rect.xMax; ++x) {
    for (int z = rect.yMin; z <= rect.yMax; ++z) {
      engine::Vector3 point = NodeAt(x, z).position.ToWorld();
      // The rectangle is only a first choice. The box is tested again with the height, so nodes
      // above or below it drop out.
      if (box.Contains(point) && (!shape || shape->Contains(point))) inside.push_back(&NodeAt(x, z));
    }
  }
  return inside;
}

std::vector<TGridNode*> TGridGraph::GetNodesInArea(const engine::GraphShape& shape) {
  return GetNodesInArea(shape.GetBounds(), &shape);
}

void TGridGraph::DrawDebug(const DrawLine& drawLine, bool withNodes) {
  engine::Vector3 corner{size.x / 2, 0, size.y / 2};
  for (int side = 0; side < 4; ++side) {
    // Flips x and z by turns, which leads around the rectangle and back to the first corner.
    engine::Vector3 next = corner * (side % 2 ? engine::Vector3{1, 1, -1} : engine::Vector3{-1, 1, 1});
    drawLine(boundsMatrix.Point(corner), boundsMatrix.Point(next), engine::Color::White());
    corner = next;
  }
  if (!withNodes || !IsScanned()) return;
  auto& finder = engine::PathFinder::Active();
  finder.UpdateAreas();
  for (TGridNode& node : nodes) {
    if (!node.Walkable()) continue;
    auto lineTo = [&](engine::GraphNode& other) {
      drawLine(node.position.ToWorld(), other.position.ToWorld(), DebugColor(node));
    };
    if (!finder.showSearchTree) {
      node.GetConnections(lineTo);
    } else if (auto* record = finder.FindInSearchTree(node); record && record->parent) {
      lineTo(*record->parent->node);
    }
  }
}
