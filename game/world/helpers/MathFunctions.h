#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/GridRect.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <vector>

class PhysicalObject;
namespace engine {
class Collider;
class SceneObject;
}  // namespace engine

// The geometry of the town and its rooms, which share one space. There are three kinds of places:
//   physic: a point of the scene, y up;
//   logic:  a point of the ground, whose x and y are the scene's x and z;
//   grid:   a cell; cell (i, j) is centred on logic (i, j).
// Angles are in degrees about the vertical: 0 faces logic +y, 90 faces +x.
//
// Curves.h has the rest of this namespace: easing, waypoints and splines.
namespace MathFunctions {

using Kivra::Blueprint::Direction;

// Between the kinds of places.
constexpr engine::Vector3 GetWorldPhysicPosByLogicPos(engine::Vector2 logicPos, float height) {
  return {logicPos.x, height, logicPos.y};
}
constexpr engine::Vector2 GetLogicPosByPhysicPos(const engine::Vector3& pos) { return {pos.x, pos.z}; }
constexpr engine::Vector2 GetLogicPosByGridPos(GridPos pos) {
  return {static_cast<float>(pos.gridX), static_cast<float>(pos.gridY)};
}
constexpr engine::Vector3 GetWorldPhysicPosByGridPos(GridPos pos, float height) {
  return GetWorldPhysicPosByLogicPos(GetLogicPosByGridPos(pos), height);
}
inline GridPos GetGridPosByLogicPos(engine::Vector2 pos) { return GridPos(pos); }
inline GridPos GetGridPosByPhysicPos(const engine::Vector3& pos) { return GridPos(GetLogicPosByPhysicPos(pos)); }
constexpr float GetWorldHeightByPhysicPos(const engine::Vector3& pos) { return pos.y; }
// The number of the square of 64 by 64 cells, four to a row from -128 on.
int GetSectionNumByLogicPos(engine::Vector2 pos);
int GetSectionNumByPhysicPos(const engine::Vector3& pos);

// The eight facings. A direction that is none of them counts as Undefined: angle 0, no offset.
float GetAngleFromDirection(Direction direction);
Direction GetDirectionFromAngle(float angle);
// The neighbouring cell that it faces.
GridPos GetGridOffsetFromDirection(Direction direction);
// A quarter turn on: South, West, North, East. Undefined for the diagonals.
Direction GetNextDirection(Direction direction);

// The angle at which something faces.
float GetAngle(const engine::Vector3& direction);
float GetTargetAngle(engine::Vector2 currentLogicPos, engine::Vector2 targetLogicPos);
float GetTargetAngle(const PhysicalObject& actor, engine::Vector2 targetLogicPos);
float GetWorldAngleByLogicPos(engine::Vector2 pos, engine::Vector2 front);
float GetWorldAngleByPhysicPos(const engine::Vector3& pos, const engine::Vector3& front);
// Measured from an axis of the caller's, up or down.
float GetTargetAngle2D(engine::Vector2 from, engine::Vector2 to, engine::Vector2 baseCoord);
// Of length 1 and level; nothing when the target is straight above or below.
engine::Vector3 GetFrontDirByPhysicPos(const engine::Vector3& current, const engine::Vector3& target);

// What belongs to a thing turns with it.
engine::Vector2 RotateOffset(Direction direction, engine::Vector2 offset);
engine::Vector3 RotateOffset(Direction direction, const engine::Vector3& offset);
engine::Vector2 GetPivotPos(engine::Vector2 logicPos, Direction direction, engine::Vector2 pivotOffset);
GridPos CalcChildPosByDirection(GridPos child, Direction parentDirection);
GridPos ReverdeChildPosByDirection(GridPos child, Direction parentDirection);
// The cells that a thing covers when its anchor stands on this one.
GridRect GetGridRectBySize(GridPos pos, Direction direction, const Kivra::GrSize& size, engine::Vector2 pivotOffset);
GridRect GetGridRectBySize(GridPos pos, Direction direction, const Kivra::GrSize& size,
                           const Kivra::Vector2f& pivotOffset);
// The cell of a thing that is dragged: the finger has to go a little beyond the border before it jumps.
GridPos GetDragGridPos(GridPos current, const engine::Vector3& point);

// The point of the endless line through start and end that is nearest.
engine::Vector2 GetNearestPoint(engine::Vector2 start, engine::Vector2 end, engine::Vector2 pos);
engine::Vector3 GetNearestPoint(const engine::Vector3& start, const engine::Vector3& end, const engine::Vector3& pos);
// The same as a part of the way: 0 at the start, 1 at the end.
float GetNearestPointFactor(engine::Vector2 start, engine::Vector2 end, engine::Vector2 pos);
float GetNearestPointFactor(const engine::Vector3& start, const engine::Vector3& end, const engine::Vector3& pos);

// Probes look straight down on the layers of the mask.
inline constexpr float characterSize = 1.6f;
inline constexpr float InvalidHeight = -30;  // nothing is below

// Where the ground is; the zero vector when there is none.
engine::Vector3 GetRayCastPhysicPosByPhysicPos(const engine::Vector3& pos, std::uint32_t layerMask);
engine::Vector3 GetRayCastPhysicPosByLogicPos(engine::Vector2 pos, std::uint32_t layerMask);
engine::Vector3 GetRayCastPhysicPosByGridPos(GridPos pos, std::uint32_t layerMask);

// How high the ground is. With an object to except, the highest ground that is no part of it or of its children.
float GetRaycastHeightByPhysicPos(const engine::Vector3& pos, std::uint32_t layerMask,
                                  const engine::SceneObject* exceptObject = nullptr);
float GetRaycastHeightByLogicPos(engine::Vector2 pos, std::uint32_t layerMask,
                                 const engine::SceneObject* exceptObject = nullptr);
float GetRaycastHeightByGridPos(GridPos pos, std::uint32_t layerMask);
// Only when the nearest ground is on one of the expected layers.
float GetRaycastHeightByLogicPos(engine::Vector2 pos, std::uint32_t layerMask, std::uint32_t expectedLayerMask);
float GetRaycastHeightByGridPos(GridPos pos, std::uint32_t layerMask, std::uint32_t expectedLayerMask);

// How high a character of that size stands whose feet are at this height.
float GetCharacterHeightByPhysicPos(const engine::Vector3& pos, float characterSize, std::uint32_t layerMask,
                                    const engine::SceneObject* exceptObject = nullptr);
float GetCharacterHeightByLogicPos(engine::Vector2 pos, float height, float characterSize, std::uint32_t layerMask,
                                   const engine::SceneObject* exceptObject = nullptr);
// What it stands on, or nothing.
engine::SceneObject* GetCharacterHitByPhysicPos(const engine::Vector3& pos, std::uint32_t layerMask);
engine::SceneObject* GetCharacterHitByLogicPos(engine::Vector2 pos, float height, std::uint32_t layerMask);

bool IsInclude(const std::vector<engine::Collider*>& excepts, const engine::Collider* hit);

// The number of the bit that is set.
int LogBase2(std::uint32_t v);

}  // namespace MathFunctions
