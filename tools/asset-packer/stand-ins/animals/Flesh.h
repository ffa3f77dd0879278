#pragma once

#include "tools/asset-packer/stand-ins/craft/Clay.h"

#include <string_view>
#include <vector>

namespace standins::animals {

// The left and the right side, as factors for x.
inline constexpr float kSides[] = {-1, 1};

// A round part of a body, such as a trunk or a head.
struct Egg {
  Vector3 Size, Middle;

  // Returns the point of the surface in this direction: `around` in degrees from the front to the right, and `up` in
  // degrees from there. `lift` is the distance from the middle, where 1 is the surface.
  Vector3 Skin(float around, float up, float lift = 1) const;
  // Returns the direction that points straight out of the surface at these angles.
  Vector3 Outwards(float around, float up) const;
};

// How fine the surface of a round part is.
enum class Grain { Coarse = 1, Plain = 2, Fine = 3 };

// Makes the shapes of living things from Clay. Round parts are placed by their middles, and limbs reach from one point
// to another.
class Flesh {
 public:
  Flesh& Blob(const Egg& egg, int color, Grain grain = Grain::Plain, const Vector3& angles = {});
  Flesh& Bead(const Egg& egg, int color, const Vector3& angles = {}) { return Blob(egg, color, Grain::Coarse, angles); }
  Flesh& Limb(const Vector3& from, const Vector3& to, float radius, float radiusAtEnd, int color, int sides = 7);
  // Adds a thin face that is seen from both sides. It is filled like a fan from its first corner.
  Flesh& Fin(std::vector<Vector3> corners, int color);
  // Adds an oval of another colour on the surface of a round part. `place` and `reach` are in degrees: around and up.
  Flesh& Patch(const Egg& on, Vector2 place, Vector2 reach, int color);

  // Above(), Stretched() and Follow() work as in Clay.
  Flesh& Above(int color);
  Flesh& Stretched(const Vector3& factors);
  Flesh& Follow(std::string_view bone);

  Clay Shape;
};

}  // namespace standins::animals
