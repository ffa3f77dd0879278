/*
 * Builds the bodies of the birds and of the elves, which share the birds' skeleton. A constant
 * BirdsFrame places both the bones and the flesh, and each group of parts ends with a Follow call
 * that names its bone. AddLegs, AddWings and AddTail close their own groups. Both elves come from
 * one builder, which takes a started Flesh holding the crown and adds the rest of the body to it.
 */
#include "tools/asset-packer/stand-ins/animals/Birds.h"

#include <utility>

namespace standins::animals {
namespace {

// The measures of a bird. For paired parts, the place is that of the right one.
struct BirdsFrame {
  Egg trunk, head;
  // The hips have their own place here, as a bird stands on two legs below its trunk.
  Vector3 neck, shoulder, hip, tail;

  Vector3 Shoulder(float side) const { return {side * shoulder.x, shoulder.y, shoulder.z}; }
  Vector3 Hip(float side) const { return {side * hip.x, hip.y, hip.z}; }
};

Skeleton BirdsSkeletonOf(const BirdsFrame& frame) {
  // The legs hang from the hips and all else from the spine, which turns at the trunk's middle. A
  // bird can thus bend down to peck while its legs stay upright.
  std::vector<Skeleton::Bone> bones = {{kHips, "", frame.Hip(0)},
                                       {kSpine, kHips, frame.trunk.Middle},
                                       {kNeck, kSpine, frame.neck},
                                       {kHead, kNeck, frame.head.Middle},
                                       {kTail, kSpine, frame.tail}};
  for (float side : kSides) {
    bones.push_back({Paired(side, kWing), kSpine, frame.Shoulder(side)});
    bones.push_back({Paired(side, kLeg), kHips, frame.Hip(side), true});
  }
  return Skeleton(std::move(bones));
}

void AddLegs(Flesh& flesh, const BirdsFrame& frame, float radius, float toes, int color) {
  for (float side : kSides) {
    // The heel is one radius above the ground, so that the leg's lower end rests on it instead of
    // sinking in.
    Vector3 hip = frame.Hip(side), heel(hip.x, radius, hip.z);
    flesh.Limb(heel, hip, radius, radius * 1.2f, color, 5);
    // Three toes point forward, the outer ones turned by about 31 degrees. Normalizing makes them
    // equally long.
    for (float spread : {-0.6f, 0.0f, 0.6f})
      flesh.Limb(heel, heel + Vector3(spread, 0, 1).Normalized() * toes, radius * 1.1f, radius * 0.5f, color, 4);
    flesh.Follow(Paired(side, kLeg));
  }
}

// Adds folded wings, which hang from the shoulders and slant towards the tail.
void AddWings(Flesh& flesh, const BirdsFrame& frame, const Vector3& size, int color, int tip) {
  for (float side : kSides) {
    // The shift down and back follows the wing's slant of 58 degrees and is about 0.4 of its
    // length. The shoulder is therefore near the wing's upper end, about which it turns.
    Vector3 middle = frame.Shoulder(side) + Vector3(side * size.x * 0.3f, -0.22f * size.y, -0.34f * size.y);
    flesh.Blob({size, middle}, tip, Grain::Plain, {58, 0, side * 6}).Above(color).Follow(Paired(side, kWing));
  }
}

// Adds a tail of three feathers, spread like a fan.
void AddTail(Flesh& flesh, const BirdsFrame& frame, const Vector3& feather, float slant, int color, int tip) {
  for (float spread : {-1.0f, 0.0f, 1.0f}) {
    // `slant` is in degrees from upright: 0 points up, 90 straight back, and the heron's 105
    // slightly down. Each feather's middle is moved out by 0.36 of its length in that direction,
    // so its root stays at the tail joint. The 0.42 sideways matches the outer feathers' tilt of
    // 25 degrees.
    Vector3 out = Vector3(spread * 0.42f, Wave(slant / 360, 1, -0.25f), -Wave(slant / 360)) * feather.y * 0.36f;
    flesh.Bead({feather, frame.tail + out}, color, {-slant, 0, spread * -25}).Above(tip);
  }
  flesh.Follow(kTail);
}

// The trunk and the head are passed on beside the shape, as Squat works out the height of the
// belly from the trunk.
Body BirdsFinish(const BirdsFrame& frame, const Flesh& flesh, float eyesAround, float eyesUp, float eyeSize) {
  return {BirdsSkeletonOf(frame), flesh.Shape, {frame.head, eyesAround, eyesUp, eyeSize}, frame.trunk};
}

// The elves share these measures, and their crowns are placed to fit them. The head's top is at
// 0.52 + 0.195 = 0.715, so a crown must start below that to look attached.
constexpr BirdsFrame kElf{.trunk = {{0.28f, 0.3f, 0.26f}, {0, 0.22f, 0}},
                          .head = {{0.46f, 0.39f, 0.4f}, {0, 0.52f, 0.01f}},
                          .neck = {0, 0.35f, 0},
                          .shoulder = {0.1f, 0.31f, 0},
                          .hip = {0.07f, 0.12f, 0},
                          .tail = {0, 0.16f, -0.1f}};

// Returns an elf. `crown` is what grows on its head, which shows the elf's element.
Body Elf(Flesh crown, int color, int deep) {
  // `crown` is this function's own copy, and the rest of the body is added to it. Its parts must
  // not have been closed with Follow yet: they join the head's group, which ends below with
  // Follow(kHead), and so move with the head.
  Flesh& flesh = crown.Blob(kElf.head, kCream, Grain::Fine).Above(color);
  for (float side : kSides) {
    flesh.Limb({side * 0.19f, 0.52f, 0}, {side * 0.38f, 0.61f, -0.03f}, 0.07f, 0, color)
        .Above(deep)
        .Patch(kElf.head, {side * 46, -18}, {10, 8}, kPink);
  }
  flesh.Patch(kElf.head, {0, -20}, {6, 4}, kRed).Follow(kHead);
  flesh.Blob(kElf.trunk, deep).Above(color).Patch(kElf.trunk, {0, -5}, {32, 34}, kCream).Follow(kSpine);
  flesh.Limb(kElf.tail, {0, 0.3f, -0.3f}, 0.06f, 0, deep).Above(color).Follow(kTail);
  // The arms use the wing bones and the feet the leg bones, so the birds' poses work for elves
  // too. The tilt of 30 degrees brings each arm's upper end to the shoulder joint.
  for (float side : kSides) {
    flesh.Bead({{0.085f, 0.19f, 0.085f}, {side * 0.155f, 0.24f, 0.01f}}, color, {0, 0, side * 30})
        .Follow(Paired(side, kWing));
    flesh.Bead({{0.11f, 0.14f, 0.15f}, {side * 0.07f, 0.06f, 0.02f}}, deep).Follow(Paired(side, kLeg));
  }
  return BirdsFinish(kElf, flesh, 27, 0, 0.095f);
}

}  // namespace

Body Hen() {
  constexpr BirdsFrame frame{.trunk = {{0.44f, 0.4f, 0.52f}, {0, 0.3f, -0.02f}},
                             .head = {{0.28f, 0.3f, 0.28f}, {0, 0.54f, 0.13f}},
                             .neck = {0, 0.38f, 0.09f},
                             .shoulder = {0.18f, 0.39f, 0.08f},
                             .hip = {0.08f, 0.15f, 0},
                             .tail = {0, 0.37f, -0.2f}};
  const int comb = Mix(kRed, 0xF04030, 0.5f), buff = Mix(kStraw, kCream, 0.4f);
  Flesh flesh;
  flesh.Blob(frame.trunk, kCream, Grain::Fine).Above(kWhite).Follow(kSpine);
  flesh.Limb(frame.neck, frame.head.Middle, 0.15f, 0.125f, kWhite, 8).Follow(kNeck);
  flesh.Blob(frame.head, kWhite)
      .Limb({0, 0.53f, 0.24f}, {0, 0.515f, 0.36f}, 0.052f, 0, kOrange, 5)
      .Bead({{0.06f, 0.11f, 0.06f}, {0, 0.45f, 0.26f}}, comb);
  // The comb's beads sit just outside the skin along the midline, from front to back. Tilting each
  // by 90 - `up`, which gives 35, 5 and -25 degrees, makes it stand out from the head like a ray.
  for (float up : {55.0f, 85.0f, 115.0f})
    flesh.Bead({{0.065f, 0.15f, 0.1f}, frame.head.Skin(0, up, 1.15f)}, comb, {90 - up, 0, 0});
  flesh.Follow(kHead);
  AddWings(flesh, frame, {0.1f, 0.32f, 0.22f}, kWhite, buff);
  AddTail(flesh, frame, {0.11f, 0.3f, 0.13f}, 35, kWhite, buff);
  AddLegs(flesh, frame, 0.018f, 0.1f, kOrange);
  return BirdsFinish(frame, flesh, 42, 12, 0.055f);
}

Body Heron() {
  constexpr BirdsFrame frame{.trunk = {{0.34f, 0.34f, 0.58f}, {0, 0.66f, -0.03f}},
                             .head = {{0.2f, 0.19f, 0.24f}, {0, 1.2f, 0.23f}},
                             .neck = {0, 0.72f, 0.16f},
                             .shoulder = {0.13f, 0.76f, 0.13f},
                             .hip = {0.07f, 0.55f, -0.02f},
                             .tail = {0, 0.65f, -0.26f}};
  const int feathers = Mix(kBlue, kMetal, 0.55f), slate = Mix(Mix(kBlue, kGray, 0.5f), kInk, 0.45f);
  Flesh flesh;
  flesh.Blob(frame.trunk, kWhite).Above(feathers).Follow(kSpine);
  // The neck bends twice in an S. A bead slightly wider than the limbs covers each bend, and all
  // pieces follow the one neck bone, so the S keeps its shape when the neck turns.
  flesh.Limb(frame.neck, {0, 0.88f, 0.26f}, 0.095f, 0.06f, kWhite)
      .Bead({{0.135f, 0.135f, 0.135f}, {0, 0.88f, 0.26f}}, kWhite)
      .Limb({0, 0.88f, 0.26f}, {0, 1.04f, 0.17f}, 0.06f, 0.05f, kWhite)
      .Bead({{0.115f, 0.115f, 0.115f}, {0, 1.04f, 0.17f}}, kWhite)
      .Limb({0, 1.04f, 0.17f}, {0, 1.18f, 0.2f}, 0.05f, 0.055f, kWhite)
      .Follow(kNeck);
  flesh.Blob(frame.head, kWhite)
      .Limb({0, 1.19f, 0.32f}, {0, 1.16f, 0.62f}, 0.045f, 0.004f, kGold, 5)
      .Patch(frame.head, {0, 85}, {28, 42}, slate)
      .Limb({0, 1.27f, 0.18f}, {0, 1.25f, -0.06f}, 0.035f, 0, slate, 4)
      .Follow(kHead);
  AddWings(flesh, frame, {0.1f, 0.58f, 0.28f}, feathers, slate);
  AddTail(flesh, frame, {0.1f, 0.26f, 0.05f}, 105, feathers, slate);
  AddLegs(flesh, frame, 0.017f, 0.14f, Mix(kGold, kDarkWood, 0.4f));
  return BirdsFinish(frame, flesh, 52, 12, 0.048f);
}

Body NestBird() {
  constexpr BirdsFrame frame{.trunk = {{0.42f, 0.4f, 0.46f}, {0, 0.27f, -0.02f}},
                             .head = {{0.37f, 0.34f, 0.35f}, {0, 0.51f, 0.07f}},
                             .neck = {0, 0.38f, 0.04f},
                             .shoulder = {0.17f, 0.37f, 0.07f},
                             .hip = {0.075f, 0.12f, 0},
                             .tail = {0, 0.27f, -0.2f}};
  const int deep = Mix(kBlue, 0x3060B0, 0.5f);
  Flesh flesh;
  flesh.Blob(frame.trunk, kBlue).Blob({{0.32f, 0.3f, 0.3f}, {0, 0.25f, 0.085f}}, kYellow).Follow(kSpine);
  flesh.Blob(frame.head, kBlue, Grain::Fine).Limb({0, 0.49f, 0.22f}, {0, 0.48f, 0.34f}, 0.055f, 0, kOrange, 5);
  for (float side : kSides) flesh.Patch(frame.head, {side * 52, -16}, {15, 12}, kWhite);
  // The slant also sets the place: the feather at 10 degrees leans forward from z = 0.1, the one
  // at -30 leans back from 0.02, so they spread from the crown of the head.
  for (float slant : {10.0f, -30.0f})
    flesh.Bead({{0.05f, 0.18f, 0.07f}, {0, 0.72f, 0.08f + slant * 0.002f}}, deep, {slant, 0, 0});
  flesh.Follow(kHead);
  AddWings(flesh, frame, {0.09f, 0.34f, 0.2f}, kBlue, deep);
  AddTail(flesh, frame, {0.1f, 0.34f, 0.04f}, 62, kBlue, deep);
  AddLegs(flesh, frame, 0.016f, 0.09f, kOrange);
  return BirdsFinish(frame, flesh, 33, 10, 0.07f);
}

Body FireElf() {
  Flesh flame;
  // The flame's base reaches down to 0.75 - 0.09 = 0.66, well inside the head, which hides its
  // lower edge.
  flame.Blob({{0.21f, 0.18f, 0.2f}, {0, 0.75f, 0}}, kRed).Above(kOrange);
  flame.Limb({0, 0.78f, 0}, {0.02f, 1, -0.05f}, 0.095f, 0, kOrange).Above(kYellow);
  for (float side : kSides)
    flame.Limb({side * 0.06f, 0.74f, 0}, {side * 0.15f, 0.89f, -0.02f}, 0.055f, 0, kRed, 5).Above(kGold);
  return Elf(flame, Mix(kOrange, kSkin, 0.15f), kRed);
}

Body LeafElf() {
  Flesh sprout;
  // The stem starts at 0.69, inside the head. The tilt of 28 degrees lowers each leaf's inner end
  // to about 0.81, where it meets the top of the stem at 0.82.
  sprout.Limb({0, 0.69f, 0}, {0, 0.82f, 0}, 0.022f, 0.016f, kStem, 5);
  for (float side : kSides)
    sprout.Blob({{0.22f, 0.04f, 0.13f}, {side * 0.1f, 0.86f, 0}}, kLeaf, Grain::Plain, {20, 0, side * 28});
  return Elf(sprout, kYoungLeaf, kLeaf);
}

}  // namespace standins::animals
