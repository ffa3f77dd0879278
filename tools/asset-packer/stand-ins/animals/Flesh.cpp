/*
 * Turns angles on a round part into points and directions, and uses them to place balls, cones and
 * faces in a Clay. Angles go through Direction() and OnEgg(), so skin points and patches agree on
 * what a place means. The building methods add to the same Shape and return the Flesh for
 * chaining, so calls like Above() and Follow() belong right after the parts they are meant for.
 */
#include "tools/asset-packer/stand-ins/animals/Flesh.h"

#include "engine/math/Quaternion.h"

#include <algorithm>
#include <cmath>

namespace standins::animals {
namespace {

using engine::kDegrees;
using engine::Quaternion;

Vector3 Direction(float around, float up) { return Quaternion::FromAngles({-up, around, 0}) * Vector3::Forward(); }

Vector3 OnEgg(const Egg& egg, const Vector3& direction) {
  return egg.Middle + Vector3(direction.x * egg.Size.x, direction.y * egg.Size.y, direction.z * egg.Size.z) / 2;
}

}  // namespace

Vector3 Egg::Skin(float around, float up, float lift) const { return OnEgg(*this, Direction(around, up) * lift); }

Vector3 Egg::Outwards(float around, float up) const {
  Vector3 direction = Direction(around, up);
  // Dividing by the size gives the true normal of a stretched ball, which leans towards its
  // flatter sides. No size may be 0.
  return Vector3(direction.x / Size.x, direction.y / Size.y, direction.z / Size.z).Normalized();
}

Flesh& Flesh::Blob(const Egg& egg, int color, Grain grain, const Vector3& angles) {
  // Ball() places a ball by its foot, so the foot is found half a height below the middle, along
  // the turned axis.
  Vector3 foot = egg.Middle - Quaternion::FromAngles(angles) * Vector3(0, egg.Size.y / 2, 0);
  Shape.Ball(egg.Size, foot, color, static_cast<int>(grain)).Turned(angles);
  return *this;
}

Flesh& Flesh::Limb(const Vector3& from, const Vector3& to, float radius, float radiusAtEnd, int color, int sides) {
  // The cone is tipped forwards and then sideways, so that its own x axis stays across the body.
  Vector3 way = to - from;
  // A limb that points down is tipped over forwards, not sideways: for a way of 0/-1/0 `sideways`
  // is 0 and `forwards` is 180 degrees.
  float sideways = std::atan2(way.x, std::fabs(way.y)) * (way.y < 0 ? 1 : -1);
  float forwards = std::atan2(way.z, std::copysign(std::hypot(way.x, way.y), way.y));
  Quaternion turn = Quaternion::FromAxis(Vector3::Forward(), sideways * kDegrees) *
                    Quaternion::FromAxis(Vector3::Right(), forwards * kDegrees);
  Shape.Cone(radius, radiusAtEnd, way.Length(), from, color, sides).Turned(turn.Angles());
  return *this;
}

Flesh& Flesh::Fin(std::vector<Vector3> corners, int color) {
  // The two sides lie a little apart. Otherwise they would flicker where the backs of faces are drawn.
  Vector3 apart = Cross(corners[1] - corners[0], corners[2] - corners[0]).Normalized() * 0.002f;
  Shape.Add(Clay().Face(corners, color), apart);
  // The first corner stays, so the back is split into the same triangles, only wound the other
  // way.
  std::reverse(corners.begin() + 1, corners.end());
  Shape.Add(Clay().Face(corners, color), -apart);
  return *this;
}

Flesh& Flesh::Patch(const Egg& on, Vector2 place, Vector2 reach, int color) {
  // The patch has flat faces, which must not sink into the round surface. So a wide patch is made of several rings.
  constexpr int kCorners = 8;
  constexpr float kLift = 1.035f, kRingWidth = 22;
  // A reach of 44 degrees gives 44 / 22 = 2 rings, and a small spot of 6 gets one.
  int rings = static_cast<int>(std::ceil(std::max(reach.x, reach.y) / kRingWidth));
  Quaternion turn = Quaternion::FromAngles({-place.y, place.x, 0});
  auto corner = [&](int ring, int i) {
    float angle = 2 * engine::kPi * static_cast<float>(i) / kCorners;
    float part = static_cast<float>(ring) / static_cast<float>(rings);
    // The oval is laid out around the front and then turned to its place, so it keeps its width
    // near the top, where degrees around lie closer together.
    return OnEgg(on, turn * Direction(reach.x * part * std::cos(angle), reach.y * part * std::sin(angle)) * kLift);
  };
  for (int i = 0; i < kCorners; i++) {
    // Ring 0 is a single point, so the innermost ring is made of triangles and the others of
    // quads.
    Shape.Face({corner(0, 0), corner(1, i), corner(1, i + 1)}, color);
    for (int ring = 1; ring < rings; ring++)
      Shape.Face({corner(ring, i), corner(ring + 1, i), corner(ring + 1, i + 1), corner(ring, i + 1)}, color);
  }
  return *this;
}

Flesh& Flesh::Above(int color) {
  Shape.Above(color);
  return *this;
}

Flesh& Flesh::Stretched(const Vector3& factors) {
  Shape.Stretched(factors);
  return *this;
}

Flesh& Flesh::Follow(std::string_view bone) {
  Shape.Follow(bone);
  return *this;
}

}  // namespace standins::animals
