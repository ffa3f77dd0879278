/*
 * Builds small props from simple shapes and returns them as Clay. The clam is a fan of long eggs,
 * while the nest, the pail and the basket are mostly stacked cones and cylinders. The nest stands
 * at the origin, but the pail and the basket share their parts' offset `kAt` towards x and z.
 */
#include "tools/asset-packer/stand-ins/animals/Finds.h"

#include "tools/asset-packer/stand-ins/animals/Body.h"

namespace standins::animals {
namespace {

// Returns half a shell. Its ribs fan out from a hinge at 0/0/0 along z.
Clay Valve(int color, int other) {
  Flesh flesh;
  for (int rib = -3; rib <= 3; rib++) {
    // Outer ribs are shorter and flatter: rib 3 is turned by 48 degrees and is 0.5 - 9 * 0.011 =
    // 0.401 long.
    float yaw = static_cast<float>(rib) * 16, length = 0.5f - static_cast<float>(rib * rib) * 0.011f;
    // Wave with a lead of a quarter swing is a cosine, so the middle lies in the direction of the
    // rib's yaw.
    Vector3 middle = Vector3(Wave(yaw / 360), 0, Wave(yaw / 360, 1, -0.25f)) * length * 0.55f;
    flesh.Blob({{0.15f, 0.16f - static_cast<float>(rib * rib) * 0.006f, length}, middle}, rib % 2 ? other : color,
               Grain::Plain, {0, yaw, 0});
  }
  return flesh.Shape.Box({0.26f, 0.07f, 0.1f}, {0, -0.035f, 0.03f}, other, 0);
}

}  // namespace

Clay Clam() { return Clay().AddTurned(Valve(Mix(kPink, kOrange, 0.35f), kCream), {0, 0.09f, -0.25f}, {6, 0, 0}); }

Clay NestWithEgg() {
  return Clay()
      .Cone(0.24f, 0.33f, 0.11f, {}, Mix(kStraw, kWood, 0.5f), 9)
      .Above(kStraw)
      .Cone(0.1f, 0.15f, 0.08f, {0.2f, 0, 0.28f}, kStraw, 7)
      .Ball({0.18f, 0.24f, 0.18f}, {0.2f, 0.04f, 0.28f}, Mix(kSkin, kWood, 0.2f))
      .Above(kSkin);
}

Clay MilkPail() {
  constexpr Vector3 kAt(0.42f, 0, 0.42f);
  return Clay()
      .Cone(0.13f, 0.18f, 0.3f, kAt, Mix(kMetal, kBlue, 0.5f), 10)
      .Cylinder(0.195f, 0.04f, kAt + Vector3(0, 0.27f, 0), kBlue, 10)
      .Cylinder(0.16f, 0.02f, kAt + Vector3(0, 0.3f, 0), 0xFFFFFF, 10);
}

Clay TruffleBasket() {
  constexpr Vector3 kAt(0.4f, 0, 0.42f);
  Flesh flesh;
  flesh.Shape.Cone(0.14f, 0.2f, 0.17f, kAt, kWood, 8)
      .Above(kStraw)
      .Cylinder(0.17f, 0.01f, kAt + Vector3(0, 0.17f, 0), kLeaf, 8);
  for (Vector3 place : {Vector3(-0.07f, 0.21f, 0.06f), {0.08f, 0.21f, 0.05f}, {0, 0.21f, -0.08f}})
    flesh.Bead({{0.15f, 0.14f, 0.15f}, kAt + place}, kDarkWood).Above(kRope);
  // Two straight pieces on each side meet at one point over the basket's middle and form its
  // handle.
  for (float side : kSides) {
    Vector3 bend = kAt + Vector3(side * 0.13f, 0.36f, 0);
    flesh.Limb(kAt + Vector3(side * 0.19f, 0.15f, 0), bend, 0.02f, 0.02f, kStraw, 3)
        .Limb(bend, kAt + Vector3(0, 0.41f, 0), 0.02f, 0.02f, kStraw, 3);
  }
  return flesh.Shape;
}

}  // namespace standins::animals
