/*
 * Converts between the directions, angles, offsets and cells of the town. The table kFacings ties
 * each of the eight directions to its angle and neighbouring cell, and the direction functions
 * read it through Find() or by sector. Angles between places all come from Heading(), which needs
 * an axis in the same plane as the direction. Footprints are laid out for South first and then
 * turned. Nothing here keeps state between calls.
 */
#include "game/world/helpers/MathFunctions.h"

#include "game/world/objects/PhysicalObject.h"
#include "schema/design/Building.h"
#include "schema/wire/Common.h"

using engine::Vector2;
using engine::Vector3;

namespace MathFunctions {
namespace {

// Builds the diagonals in kFacings by joining the bits of two sides.
constexpr Direction operator|(Direction a, Direction b) {
  return static_cast<Direction>(static_cast<int>(a) | static_cast<int>(b));
}

struct Facing {
  Direction direction;
  float angle;
  GridPos offset;
  Direction next;
};
// Clockwise, in steps of 45 degrees.
constexpr Facing kFacings[] = {
    {Direction::South, 0, {0, 1}, Direction::West},
    {Direction::South | Direction::West, 45, {1, 1}, Direction::Undefined},
    {Direction::West, 90, {1, 0}, Direction::North},
    {Direction::North | Direction::West, 135, {1, -1}, Direction::Undefined},
    {Direction::North, 180, {0, -1}, Direction::East},
    {Direction::North | Direction::East, 225, {-1, -1}, Direction::Undefined},
    {Direction::East, 270, {-1, 0}, Direction::South},
    {Direction::South | Direction::East, 315, {-1, 1}, Direction::Undefined},
};

// Anything without a row, such as Undefined, gets angle 0 and offset (0, 0). The angle alone
// therefore does not tell it from South.
const Facing& Find(Direction direction) {
  static constexpr Facing none{Direction::Undefined, 0, {0, 0}, Direction::Undefined};
  for (auto& facing : kFacings) {
    if (facing.direction == direction) return facing;
  }
  return none;
}

// Adding 128 makes the numbers count from the town's lower edge. Position (10, 70) gives 138 / 64
// = 2 and 198 / 64 = 3, hence section 2 + 4 * 3 = 14. Positions from -128 to below 128 give 0 to
// 15.
int Section(float x, float y) { return (static_cast<int>(x) + 128) / 64 + 4 * ((static_cast<int>(y) + 128) / 64); }

// Returns the angle from the axis to the direction, from 0 to 360. A direction with a negative x is beyond 180. Returns
// `straight` if the direction's x is 0.
float Heading(const Vector3& direction, const Vector3& axis, float straight) {
  if (direction.x == 0) return straight;
  float angle = Angle(direction, axis);
  // Angle() does not tell the two sides of the axis apart, so the sign of x does: 45 degrees
  // towards negative x becomes 315.
  return direction.x > 0 ? angle : 360 - angle;
}
// A logic vector made into a Vector3 keeps its second coordinate in y, not z. Its axis is
// therefore this one and not Vector3::Forward().
constexpr Vector3 kLogicUp{0, 1};

// Turns the offset by a quarter for East, a half for North and three quarters for West.
template <class T>
void Turn(Direction direction, T& x, T& y) {
  // Both old values are needed because x is overwritten before y is computed. East turns (0, 1)
  // into (-1, 0); South and the diagonals change nothing.
  T oldX = x, oldY = y;
  if (direction == Direction::East) x = -oldY, y = oldX;
  if (direction == Direction::North) x = -oldX, y = -oldY;
  if (direction == Direction::West) x = oldY, y = -oldX;
}

template <class V>
V NearestPoint(const V& start, const V& end, const V& pos) {
  // Projects pos onto the line without stopping at its ends: from (0, 0) to (10, 0), the position
  // (12, 3) gives (12, 0).
  V along = (end - start).Normalized();
  return start + along * Dot(pos - start, along);
}

}  // namespace

int GetSectionNumByLogicPos(Vector2 pos) { return Section(pos.x, pos.y); }
int GetSectionNumByPhysicPos(const Vector3& pos) { return Section(pos.x, pos.z); }

float GetAngleFromDirection(Direction direction) { return Find(direction).angle; }
GridPos GetGridOffsetFromDirection(Direction direction) { return Find(direction).offset; }
Direction GetNextDirection(Direction direction) { return Find(direction).next; }

Direction GetDirectionFromAngle(float angle) {
  // NaN fails every comparison below and would otherwise come out as South.
  if (std::isnan(angle)) return Direction::Undefined;
  for (auto& facing : kFacings) {
    // Each direction owns the 45 degrees around its angle, with the upper border included: 22.5 is
    // still South, 23 is South and West.
    if (angle > facing.angle - 22.5f && angle <= facing.angle + 22.5f) return facing.direction;
  }
  // South's row is centred on 0, so the rest of its sector, above 337.5, ends here. So does any
  // angle outside the circle; callers must bring 450 down to 90 to get West.
  return Direction::South;
}

float GetAngle(const Vector3& direction) { return Heading(direction, Vector3::Forward(), direction.z > 0 ? 0 : 180); }

float GetTargetAngle(Vector2 current, Vector2 target) {
  return Heading(Vector3(target - current), kLogicUp, target.y < current.y ? 180 : 0);
}

float GetTargetAngle(const PhysicalObject& actor, Vector2 target) {
  return GetTargetAngle(actor.currentPosition, target);
}

// `front` is a direction seen from pos, not a second place.
float GetWorldAngleByLogicPos(Vector2 pos, Vector2 front) {
  Vector2 target = pos + front;
  return Heading(Vector3(target - pos), kLogicUp, target.y > pos.y ? 0 : 180);
}

float GetWorldAngleByPhysicPos(const Vector3& pos, const Vector3& front) {
  return GetWorldAngleByLogicPos(GetLogicPosByPhysicPos(pos), GetLogicPosByPhysicPos(front));
}

float GetTargetAngle2D(Vector2 from, Vector2 to, Vector2 baseCoord) {
  // For a way straight along the axis, the sign of the axis decides: with baseCoord (0, -1), a
  // target above `from` is at 180, one below it at 0.
  bool opposite = baseCoord.y < 0 ? to.y > from.y : to.y < from.y;
  return Heading(Vector3(to - from), Vector3(baseCoord), opposite ? 180 : 0);
}

Vector3 GetFrontDirByPhysicPos(const Vector3& current, const Vector3& target) {
  return Vector3(target.x - current.x, 0, target.z - current.z).Normalized();
}

Vector2 RotateOffset(Direction direction, Vector2 offset) {
  Turn(direction, offset.x, offset.y);
  return offset;
}

Vector3 RotateOffset(Direction direction, const Vector3& offset) {
  Vector2 turned = RotateOffset(direction, Vector2{offset.x, offset.z});
  return {turned.x, offset.y, turned.y};
}

Vector2 GetPivotPos(Vector2 logicPos, Direction direction, Vector2 pivotOffset) {
  return logicPos - RotateOffset(direction, pivotOffset);
}

// Cell (2, 1) becomes (1, -2) for East, (-2, -1) for North and (-1, 2) for West.
GridPos CalcChildPosByDirection(GridPos child, Direction parent) {
  // The cells of children turn in the opposite direction to offsets (see Turn()).
  if (parent == Direction::East) return {child.gridY, -child.gridX};
  if (parent == Direction::North) return {-child.gridX, -child.gridY};
  if (parent == Direction::West) return {-child.gridY, child.gridX};
  return child;
}

// Applied to a result of CalcChildPosByDirection() with the same direction, this gives the
// original cell negated: for East, (2, 1) becomes (1, -2) there and (-2, -1) here.
GridPos ReverdeChildPosByDirection(GridPos child, Direction parent) {
  if (parent == Direction::East) return {child.gridY, -child.gridX};
  if (parent == Direction::North) return child;
  if (parent == Direction::West) return {-child.gridY, child.gridX};
  return {-child.gridX, -child.gridY};
}

GridRect GetGridRectBySize(GridPos pos, Direction direction, const Kivra::GrSize& size, Vector2 pivotOffset) {
  auto width = static_cast<float>(size.Width()), height = static_cast<float>(size.Height());
  // These are the corner cells relative to the anchor, facing South. A size of 3 by 1 without
  // pivot offset covers (-1, 0) to (1, 0).
  GridPos low(Vector2{0.5f - width * 0.5f - pivotOffset.x, 0.5f - height * 0.5f - pivotOffset.y});
  GridPos high(low.gridX + size.Width() - 1, low.gridY + size.Height() - 1);
  if (direction != Direction::Undefined && direction != Direction::South) {
    float angle = -GetAngleFromDirection(direction) / engine::kDegrees;
    GridPos corners[] = {low, {high.gridX, low.gridY}, high, {low.gridX, high.gridY}};
    for (auto& corner : corners) corner.Rotate(angle);
    // After a turn, another corner may be the lowest, so the rectangle is measured again from all
    // four. The 3 by 1 thing facing East at (10, 5) covers (10, 4) to (10, 6).
    low = high = corners[0];
    for (auto& corner : corners) {
      low = {std::min(low.gridX, corner.gridX), std::min(low.gridY, corner.gridY)};
      high = {std::max(high.gridX, corner.gridX), std::max(high.gridY, corner.gridY)};
    }
  }
  return {pos.gridX + low.gridX, pos.gridX + high.gridX, pos.gridY + low.gridY, pos.gridY + high.gridY};
}

GridRect GetGridRectBySize(GridPos pos, Direction direction, const Kivra::GrSize& size,
                           const Kivra::Vector2f& pivotOffset) {
  return GetGridRectBySize(pos, direction, size, Vector2{pivotOffset.X(), pivotOffset.Y()});
}

GridPos GetDragGridPos(GridPos current, const Vector3& point) {
  // Half a cell plus a margin of 0.02, so that a point trembling on a border does not make the
  // thing jump to and fro. From cell 3, x = 3.51 stays and 3.53 moves on.
  constexpr float reach = 0.52f;
  auto isNear = [](float place, float center) { return center - reach <= place && place <= center + reach; };
  Vector2 center = GetLogicPosByGridPos(current);
  return isNear(point.x, center.x) && isNear(point.z, center.y) ? current : GetGridPosByPhysicPos(point);
}

Vector2 GetNearestPoint(Vector2 start, Vector2 end, Vector2 pos) { return NearestPoint(start, end, pos); }
Vector3 GetNearestPoint(const Vector3& start, const Vector3& end, const Vector3& pos) {
  return NearestPoint(start, end, pos);
}
// start and end must differ, because their squared distance is the divisor. From (0, 0) to (10,
// 0), the position (5, 3) gives 50 / 100 = 0.5.
float GetNearestPointFactor(Vector2 start, Vector2 end, Vector2 pos) {
  return Dot(pos - start, end - start) / (end - start).SquareLength();
}
float GetNearestPointFactor(const Vector3& start, const Vector3& end, const Vector3& pos) {
  return Dot(pos - start, end - start) / (end - start).SquareLength();
}

int LogBase2(std::uint32_t v) {
  // Mask i holds the bit positions whose own number has bit i set. For v = 32, bit 5, masks 0 and
  // 2 match and give 1 + 4 = 5. The value 0 gives 0, just as 1 does, and several set bits mix
  // their numbers.
  constexpr std::uint32_t b[] = {0xAAAAAAAA, 0xCCCCCCCC, 0xF0F0F0F0, 0xFF00FF00, 0xFFFF0000};
  int number = 0;
  for (int i = 0; i < 5; ++i) number |= ((v & b[i]) != 0) << i;
  return number;
}

}  // namespace MathFunctions
