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

// Conversions between the kinds of places.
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
// Return the number of the section in which the position lies. A section has 64 by 64 cells. There are four sections to
// a row, which begins at -128.
int GetSectionNumByLogicPos(engine::Vector2 pos);
int GetSectionNumByPhysicPos(const engine::Vector3& pos);

// Convert a direction to its angle and back. A value that is none of the eight directions has angle 0.
float GetAngleFromDirection(Direction direction);
Direction GetDirectionFromAngle(float angle);
// Returns the offset to the neighbouring cell in this direction.
GridPos GetGridOffsetFromDirection(Direction direction);
// Returns the direction a quarter turn further: South, West, North, East. Undefined for the diagonals.
Direction GetNextDirection(Direction direction);

// Return the angle of a direction, or of the way from one place to another.
float GetAngle(const engine::Vector3& direction);
float GetTargetAngle(engine::Vector2 currentLogicPos, engine::Vector2 targetLogicPos);
float GetTargetAngle(const PhysicalObject& actor, engine::Vector2 targetLogicPos);
float GetWorldAngleByLogicPos(engine::Vector2 pos, engine::Vector2 front);
float GetWorldAngleByPhysicPos(const engine::Vector3& pos, const engine::Vector3& front);
// Returns the angle between the axis baseCoord, which points up or down, and the way from `from` to `to`.
float GetTargetAngle2D(engine::Vector2 from, engine::Vector2 to, engine::Vector2 baseCoord);
// Returns the level direction to the target, of length 1; the zero vector if the target is straight above or below.
engine::Vector3 GetFrontDirByPhysicPos(const engine::Vector3& current, const engine::Vector3& target);

// RotateOffset() and CalcChildPosByDirection() turn an offset or a child's cell together with the thing that it belongs
// to.
engine::Vector2 RotateOffset(Direction direction, engine::Vector2 offset);
engine::Vector3 RotateOffset(Direction direction, const engine::Vector3& offset);
engine::Vector2 GetPivotPos(engine::Vector2 logicPos, Direction direction, engine::Vector2 pivotOffset);
GridPos CalcChildPosByDirection(GridPos child, Direction parentDirection);
GridPos ReverdeChildPosByDirection(GridPos child, Direction parentDirection);
// Returns the cells that a thing covers when its anchor is on the cell `pos`.
GridRect GetGridRectBySize(GridPos pos, Direction direction, const Kivra::GrSize& size, engine::Vector2 pivotOffset);
GridRect GetGridRectBySize(GridPos pos, Direction direction, const Kivra::GrSize& size,
                           const Kivra::Vector2f& pivotOffset);
// Returns the cell of a thing that is dragged to `point`. The cell only changes when the point is a little beyond the
// border of the current cell.
GridPos GetDragGridPos(GridPos current, const engine::Vector3& point);

// Return the point nearest to `pos` on the endless line through `start` and `end`.
engine::Vector2 GetNearestPoint(engine::Vector2 start, engine::Vector2 end, engine::Vector2 pos);
engine::Vector3 GetNearestPoint(const engine::Vector3& start, const engine::Vector3& end, const engine::Vector3& pos);
// Return where on the line the point nearest to `pos` lies: 0 at `start`, 1 at `end`.
float GetNearestPointFactor(engine::Vector2 start, engine::Vector2 end, engine::Vector2 pos);
float GetNearestPointFactor(const engine::Vector3& start, const engine::Vector3& end, const engine::Vector3& pos);

// Functions that search the ground straight below a position, on the layers of the mask.
inline constexpr float characterSize = 1.6f;
inline constexpr float InvalidHeight = -30;  // returned if there is nothing below

// Return the point on the ground, or the zero vector if there is no ground.
engine::Vector3 GetRayCastPhysicPosByPhysicPos(const engine::Vector3& pos, std::uint32_t layerMask);
engine::Vector3 GetRayCastPhysicPosByLogicPos(engine::Vector2 pos, std::uint32_t layerMask);
engine::Vector3 GetRayCastPhysicPosByGridPos(GridPos pos, std::uint32_t layerMask);

// Return the height of the ground. With exceptObject, the object and its children do not count as ground.
float GetRaycastHeightByPhysicPos(const engine::Vector3& pos, std::uint32_t layerMask,
                                  const engine::SceneObject* exceptObject = nullptr);
float GetRaycastHeightByLogicPos(engine::Vector2 pos, std::uint32_t layerMask,
                                 const engine::SceneObject* exceptObject = nullptr);
float GetRaycastHeightByGridPos(GridPos pos, std::uint32_t layerMask);
// Return InvalidHeight unless the nearest ground is on one of the expected layers.
float GetRaycastHeightByLogicPos(engine::Vector2 pos, std::uint32_t layerMask, std::uint32_t expectedLayerMask);
float GetRaycastHeightByGridPos(GridPos pos, std::uint32_t layerMask, std::uint32_t expectedLayerMask);

// Return the height of the ground below a character of this size whose feet are at this height.
float GetCharacterHeightByPhysicPos(const engine::Vector3& pos, float characterSize, std::uint32_t layerMask,
                                    const engine::SceneObject* exceptObject = nullptr);
float GetCharacterHeightByLogicPos(engine::Vector2 pos, float height, float characterSize, std::uint32_t layerMask,
                                   const engine::SceneObject* exceptObject = nullptr);
// Return the object that the character stands on, or nullptr.
engine::SceneObject* GetCharacterHitByPhysicPos(const engine::Vector3& pos, std::uint32_t layerMask);
engine::SceneObject* GetCharacterHitByLogicPos(engine::Vector2 pos, float height, std::uint32_t layerMask);

bool IsInclude(const std::vector<engine::Collider*>& excepts, const engine::Collider* hit);

// Returns the position of the bit that is set.
int LogBase2(std::uint32_t v);

}  // namespace MathFunctions
