#pragma once

#include "tools/asset-packer/stand-ins/craft/Clay.h"

#include <string_view>
#include <vector>

namespace standins::animals {

// Left and right, along x.
inline constexpr float kSides[] = {-1, 1};

// A round part of a body: a trunk, a head.
struct Egg {
  Vector3 Size, Middle;

  // The place on its skin in a direction: degrees from its front to its right, and from there upwards.
  Vector3 Skin(float around, float up, float lift = 1) const;
  // What looks straight out of the skin there.
  Vector3 Outwards(float around, float up) const;
};

// How many faces a round part gets.
enum class Grain { Coarse = 1, Plain = 2, Fine = 3 };

// Clay for what lives: round things are placed by their middles, and limbs reach from one point to another.
class Flesh {
 public:
  Flesh& Blob(const Egg& egg, int color, Grain grain = Grain::Plain, const Vector3& angles = {});
  Flesh& Bead(const Egg& egg, int color, const Vector3& angles = {}) { return Blob(egg, color, Grain::Coarse, angles); }
  Flesh& Limb(const Vector3& from, const Vector3& to, float radius, float radiusAtEnd, int color, int sides = 7);
  // Thin, and seen from both sides. It fans out from its first corner.
  Flesh& Fin(std::vector<Vector3> corners, int color);
  // An oval of another colour on the skin. Its place and how far it reaches are degrees: around and up.
  Flesh& Patch(const Egg& on, Vector2 place, Vector2 reach, int color);

  // As those of clay.
  Flesh& Above(int color);
  Flesh& Stretched(const Vector3& factors);
  Flesh& Follow(std::string_view bone);

  Clay Shape;
};

}  // namespace standins::animals
