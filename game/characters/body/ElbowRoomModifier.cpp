/*
 * Straightens a found path by dropping the points that a walker with some width does not need.
 * Apply first splits slanting steps at corners and then keeps a point only where the direct line
 * past it is too narrow. Whether there is room is sampled on the walkable grid, outdoors or
 * indoors depending on the walker.
 */
#include "game/characters/body/ElbowRoomModifier.h"

#include "engine/pathfinding/Path.h"
#include "engine/scene/Declare.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/objects/PhysicalObject.h"

static const engine::Declares<ElbowRoomModifier> declaredElbowRoomModifier("ElbowRoomModifier");

namespace {

// Half the side of the square that a walker needs; a little less than a cell's, which it has to fit through.
constexpr float kElbowRoom = 0.49f;

struct WalkableGround {
  bool isOutdoor;

  bool IsFree(float x, float z) const {
    GridPos cell(engine::Vector2{x, z});
    engine::Vector2 centre = MathFunctions::GetLogicPosByGridPos(cell);
    // The grid takes the cell and the offset from its centre: x 3.7 in a cell centred on 3.5 is
    // passed as 0.2.
    return GridSystem::Instance().IsWalkable(isOutdoor, cell.gridX, cell.gridY, x - centre.x, z - centre.y);
  }

  bool HasRoomAt(const engine::Vector3& point) const {
    // Samples the square's corners, the middles of its sides and its centre.
    for (float x : {-kElbowRoom, 0.f, kElbowRoom}) {
      for (float z : {-kElbowRoom, 0.f, kElbowRoom}) {
        if (!IsFree(point.x + x, point.z + z)) return false;
      }
    }
    return true;
  }

  // The ends themselves may be close to a wall.
  bool HasRoomBetween(const engine::Vector3& from, const engine::Vector3& to) const {
    constexpr float kStride = 0.4f;
    float length = engine::Distance(from, to);
    // A length of 1.1 is tested at 0.4 and 0.8. Up to 0.6 nothing is tested and the line counts as
    // free.
    for (float walked = kStride; walked < length - kStride / 2; walked += kStride) {
      if (!HasRoomAt(engine::MoveTowards(from, to, walked))) return false;
    }
    return true;
  }

  // A slanting step past a corner becomes two straight ones.
  std::vector<engine::Vector3> RoundCorners(const std::vector<engine::Vector3>& points) const {
    std::vector<engine::Vector3> way{points.front()};
    for (std::size_t i = 1; i < points.size(); ++i) {
      const engine::Vector3 &from = points[i - 1], &to = points[i];
      bool alongX = IsFree(to.x, from.z), alongZ = IsFree(from.x, to.z);
      // From (0,0) to (1,1) with (1,0) free and (0,1) blocked, (1,0) is inserted. If both or
      // neither are free, the step stays slanting.
      if (alongX != alongZ) way.emplace_back(alongX ? to.x : from.x, to.y, alongX ? from.z : to.z);
      way.push_back(to);
    }
    return way;
  }
};

}  // namespace

void ElbowRoomModifier::Apply(engine::Path& path) {
  auto* walker = GetComponent<PhysicalObject>();
  if (!walker || path.points.size() < 2) return;
  WalkableGround ground{walker->isOutdoor};
  std::vector<engine::Vector3> way = ground.RoundCorners(path.points);
  path.points = {way.front()};
  for (std::size_t i = 1; i + 1 < way.size(); ++i) {
    // For A, B, C, D with room from A to C but not from A to D, B is dropped and C is kept.
    if (!ground.HasRoomBetween(path.points.back(), way[i + 1])) path.points.push_back(way[i]);
  }
  path.points.push_back(way.back());
}
