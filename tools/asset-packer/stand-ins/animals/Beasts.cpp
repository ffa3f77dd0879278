/*
 * Builds the bodies of the four-legged animals out of eggs, beads and tapering limbs. Each animal
 * states its measures once in a constant Frame, and both the skeleton and much of the flesh are
 * placed from it, which keeps joints and shapes together. Parts are added in groups, and a Follow
 * call ends each group by naming its bone. AddLegs, AddPrickedEars and AddCurvedTail make that
 * call themselves, while AddWhiskers and AddCollar leave it to the caller. Finish joins the
 * results into a Body, from which the moves read heights and distances for their poses.
 */
#include "tools/asset-packer/stand-ins/animals/Beasts.h"

#include <utility>

namespace standins::animals {
namespace {

// The measures of a beast. For paired parts, the place is that of the right one.
struct Frame {
  // An Egg holds its full size first and then its middle. The cow's trunk is 0.68 high around y =
  // 0.6, so its belly is at 0.6 - 0.34 = 0.26.
  Egg trunk, head;
  Vector3 shoulder;  // the hip is as far behind the trunk's middle as the shoulder is before it
  Vector3 ear, tail;

  // A side of 1 gives the right part and -1 the left one. A side of 0 gives the point midway
  // between them, which SkeletonOf uses for the hips.
  Vector3 Shoulder(float side) const { return {side * shoulder.x, shoulder.y, shoulder.z}; }
  // For the cow this is 2 * -0.14 - 0.15 = -0.43, which is 0.29 behind the trunk's middle, just as
  // the shoulder is 0.29 before it.
  Vector3 Hip(float side) const { return {side * shoulder.x, shoulder.y, 2 * trunk.Middle.z - shoulder.z}; }
  Vector3 Ear(float side) const { return {side * ear.x, ear.y, ear.z}; }
};

// The spine turns at the hips, so that a beast can sit and rear up.
Skeleton SkeletonOf(const Frame& frame) {
  // The head turns at a point a quarter of the way from its own middle to the trunk's, so it nods
  // from the neck instead of spinning in place.
  Vector3 neck = Lerp(frame.head.Middle, frame.trunk.Middle, 0.25f);
  // Hips and spine share one place but not their children. The hind legs hang from the hips and
  // the rest from the spine, so turning the spine lifts the forelegs while the hind legs stay put.
  std::vector<Skeleton::Bone> bones = {{kHips, "", frame.Hip(0)},
                                       {kSpine, kHips, frame.Hip(0)},
                                       {kHead, kSpine, neck, true},
                                       {kTail, kSpine, frame.tail}};
  for (float side : kSides) {
    bones.push_back({Paired(side, kEar), kHead, frame.Ear(side)});
    bones.push_back({Paired(side, kForeleg), kSpine, frame.Shoulder(side), true});
    bones.push_back({Paired(side, kHindLeg), kHips, frame.Hip(side), true});
  }
  return Skeleton(std::move(bones));
}

enum class Feet { Hooves, Paws };

// The soles stand at y = 0 right below the joints, so a joint's height is also the length of its
// leg. The moves rely on this when they lower the hips.
void AddLegs(Flesh& flesh, const Frame& frame, float radius, int color, Feet feet, int footColor) {
  for (float side : kSides) {
    for (auto [bone, top] : {std::pair(kForeleg, frame.Shoulder(side)), std::pair(kHindLeg, frame.Hip(side))}) {
      Vector3 sole(top.x, 0, top.z), ankle = sole + Vector3(0, radius * 0.9f, 0);
      // A paw's colour starts at the ankle and gives way to the fur further up. A hoofed leg has
      // one colour here, as its hoof is a separate piece.
      flesh.Limb(ankle, top, radius * 0.85f, radius * 1.1f, feet == Feet::Paws ? footColor : color).Above(color);
      if (feet == Feet::Hooves) flesh.Limb(sole, ankle, radius, radius * 0.88f, footColor);
      // The paw reaches further forward than back: its middle is 0.3 radii ahead and its half
      // length 1.45, so the toes end 1.75 radii before the leg.
      if (feet == Feet::Paws)
        flesh.Bead({Vector3(2.3f, 1.9f, 2.9f) * radius, sole + Vector3(0, 0.8f, 0.3f) * radius}, footColor);
      flesh.Follow(Paired(side, bone));
    }
  }
}

// Adds upright, pointed ears with a paler inside.
void AddPrickedEars(Flesh& flesh, const Frame& frame, float radius, float height, int color, int tip, int inside) {
  for (float side : kSides) {
    // The ear leans outwards by 0.35 of its height. The fox's ear, 0.24 high, ends 0.084 further
    // out than its root.
    Vector3 root = frame.Ear(side), end = root + Vector3(side * 0.35f, 1, 0) * height, ahead(0, 0, radius * 0.3f);
    flesh.Limb(root, end, radius, radius * 0.1f, color).Above(tip).Stretched({1, 1, 0.6f});
    // The inside is a thinner, shorter cone set a little ahead, as it would otherwise be buried in
    // the outer one. The shift halves towards the tip, where the ear is thin.
    flesh.Limb(root + ahead, Lerp(root, end, 0.8f) + ahead * 0.5f, radius * 0.7f, 0, inside, 5).Stretched({1, 1, 0.6f});
    flesh.Follow(Paired(side, kEar));
  }
}

// Adds two whiskers on each side, which point slightly backwards. They join the caller's open
// group, so the caller must still call Follow for the head.
void AddWhiskers(Flesh& flesh, const Vector3& root, float length, int color) {
  for (float side : kSides) {
    Vector3 from(side * root.x, root.y, root.z);
    for (float up : {-0.2f, 0.15f}) flesh.Limb(from, from + Vector3(side, up, -0.1f) * length, 0.007f, 0, color, 3);
  }
}

// Adds a tail that gets thinner from joint to joint. Its last piece has the colour `tip`.
void AddCurvedTail(Flesh& flesh, const std::vector<Vector3>& joints, float radius, int color, int tip) {
  for (std::size_t i = 1; i < joints.size(); i++) {
    // Each piece is lengthened at both ends by a quarter of its radius, so that no gap opens where
    // the tail bends.
    Vector3 overlap = (joints[i] - joints[i - 1]).Normalized() * radius * 0.25f;
    flesh.Limb(joints[i - 1] - overlap, joints[i] + overlap, radius, radius * 0.92f,
               i + 1 == joints.size() ? tip : color, 5);
    // The next piece starts at 0.95 of this radius, slightly thicker than the 0.92 at which this
    // one ends. Four pieces from 0.042 start at 0.042, 0.040, 0.038 and 0.036.
    radius *= 0.95f;
  }
  flesh.Follow(kTail);
}

// The collar joins the caller's open group. The callers add it before they close the spine's
// group, so it stays on the trunk when the head turns.
void AddCollar(Flesh& flesh, const Vector3& neck, float radius, int color, float bell) {
  // The ring's axis points up and forward, along the neck. Its width is 0.32 of its radius, or
  // 0.08 for the cow's radius of 0.25.
  Vector3 along = Vector3(0, 0.75f, 0.66f) * radius * 0.16f;
  flesh.Limb(neck - along, neck + along, radius, radius, color, 10);
  // The direction (0, -0.66, 0.75) is at right angles to the axis, so the bell sits on the ring's
  // lower front edge. The second shift grows with the bell and moves it out of the ring.
  flesh.Bead({Vector3::One() * bell, neck + Vector3(0, -0.66f, 0.75f) * radius + Vector3(0, -0.3f, 0.2f) * bell},
             kGold);
}

Body Finish(const Frame& frame, const Flesh& flesh, float eyesAround, float eyesUp, float eyeSize) {
  return {SkeletonOf(frame), flesh.Shape, {frame.head, eyesAround, eyesUp, eyeSize}, frame.trunk};
}

}  // namespace

Body Cow() {
  constexpr Frame frame{.trunk = {{0.74f, 0.68f, 1.08f}, {0, 0.6f, -0.14f}},
                        .head = {{0.6f, 0.54f, 0.54f}, {0, 0.92f, 0.42f}},
                        .shoulder = {0.19f, 0.46f, 0.15f},
                        .ear = {0.26f, 1.02f, 0.38f},
                        .tail = {0, 0.78f, -0.58f}};
  // The muzzle is named because the nostrils below are patches on this same egg and must move with
  // it.
  constexpr Egg muzzle{{0.48f, 0.3f, 0.32f}, {0, 0.79f, 0.62f}};
  const int spot = Mix(kInk, kDarkWood, 0.4f), pink = Mix(kPink, kSkin, 0.4f);
  Flesh flesh;
  flesh.Blob(frame.trunk, kWhite, Grain::Fine)
      .Patch(frame.trunk, {75, 28}, {24, 30}, spot)
      .Patch(frame.trunk, {125, -2}, {14, 20}, spot)
      .Patch(frame.trunk, {-112, 22}, {26, 32}, spot)
      .Patch(frame.trunk, {-58, 8}, {14, 20}, spot)
      .Patch(frame.trunk, {160, 55}, {22, 17}, spot)
      .Blob({{0.3f, 0.24f, 0.3f}, {0, 0.3f, -0.25f}}, pink);
  // The four teats start inside the udder, whose lowest point is 0.3 - 0.12 = 0.18, and end at
  // 0.13, so that their tips show.
  for (float side : kSides) {
    for (float z : {-0.3f, -0.2f})
      flesh.Limb({side * 0.06f, 0.23f, z}, {side * 0.08f, 0.13f, z}, 0.025f, 0.02f, kPink, 3);
  }
  AddCollar(flesh, {0, 0.71f, 0.27f}, 0.25f, kRed, 0.15f);
  flesh.Follow(kSpine);

  flesh.Blob(frame.head, kWhite).Patch(frame.head, {-25, 58}, {26, 21}, spot).Blob(muzzle, pink);
  for (float side : kSides) {
    flesh.Patch(muzzle, {side * 24, 18}, {7, 11}, Mix(pink, kInk, 0.5f));
    // Each horn is two limbs with a bend. The second starts just inside the end of the first, at
    // nearly the same radius, which hides the joint.
    flesh.Limb({side * 0.15f, 1.11f, 0.42f}, {side * 0.23f, 1.22f, 0.42f}, 0.055f, 0.042f, kStraw, 5)
        .Limb({side * 0.228f, 1.205f, 0.42f}, {side * 0.22f, 1.33f, 0.44f}, 0.043f, 0, kStraw, 5);
  }
  flesh.Follow(kHead);
  for (float side : kSides) {
    // The joint at x = 0.26 is near the inner end of the ear, which spans about 0.23 to 0.51, so
    // the ear flaps from its root.
    flesh.Bead({{0.28f, 0.15f, 0.08f}, {side * 0.37f, 1.01f, 0.38f}}, spot, {0, 0, side * -12})
        .Follow(Paired(side, kEar));
  }
  flesh.Limb(frame.tail, {0, 0.5f, -0.74f}, 0.03f, 0.022f, kWhite, 5)
      .Bead({{0.11f, 0.19f, 0.11f}, {0, 0.44f, -0.75f}}, spot)
      .Follow(kTail);
  AddLegs(flesh, frame, 0.1f, kWhite, Feet::Hooves, spot);
  return Finish(frame, flesh, 30, 14, 0.11f);
}

Body Pig() {
  constexpr Frame frame{.trunk = {{0.68f, 0.62f, 0.84f}, {0, 0.42f, -0.1f}},
                        .head = {{0.54f, 0.5f, 0.48f}, {0, 0.5f, 0.29f}},
                        .shoulder = {0.17f, 0.28f, 0.11f},
                        .ear = {0.15f, 0.68f, 0.29f},
                        .tail = {0, 0.53f, -0.48f}};
  const int hide = Mix(kPink, kSkin, 0.4f), dark = Mix(kPink, kRed, 0.3f);
  Flesh flesh;
  flesh.Blob(frame.trunk, Mix(hide, kSkin, 0.5f), Grain::Fine).Above(hide).Follow(kSpine);
  // The head ends at z = 0.29 + 0.24 = 0.53, so the snout stands out by 0.07. The nostrils are
  // centred on its front face at 0.6.
  flesh.Blob(frame.head, hide, Grain::Fine).Limb({0, 0.45f, 0.47f}, {0, 0.45f, 0.6f}, 0.12f, 0.115f, dark, 10);
  for (float side : kSides) {
    flesh.Bead({{0.045f, 0.075f, 0.03f}, {side * 0.045f, 0.45f, 0.6f}}, Mix(dark, kInk, 0.55f))
        .Patch(frame.head, {side * 50, -12}, {11, 9}, dark);
  }
  flesh.Follow(kHead);
  for (float side : kSides) {
    flesh.Limb(frame.Ear(side), {side * 0.29f, 0.82f, 0.42f}, 0.11f, 0.015f, dark)
        .Stretched({1, 1, 0.5f})
        .Follow(Paired(side, kEar));
  }
  std::vector<Vector3> curl = {frame.tail};
  // The points run around a circle 0.1 above and 0.11 behind the root, for just over one turn in
  // eight steps. The radius shrinks from 0.09 to about 0.06, and the sideways drift of 0.07 per
  // turn keeps the coil from running into itself.
  for (float turn = 0; turn < 1.1f; turn += 0.15f) {
    float radius = 0.09f - 0.03f * turn;
    curl.push_back(frame.tail +
                   Vector3(turn * 0.07f, 0.1f - radius * Wave(turn, 1, -0.25f), -0.11f - radius * Wave(turn)));
  }
  AddCurvedTail(flesh, curl, 0.028f, dark, dark);
  AddLegs(flesh, frame, 0.08f, hide, Feet::Hooves, Mix(dark, kDarkWood, 0.5f));
  return Finish(frame, flesh, 31, 17, 0.09f);
}

Body Fox() {
  constexpr Frame frame{.trunk = {{0.34f, 0.34f, 0.64f}, {0, 0.35f, 0}},
                        .head = {{0.42f, 0.35f, 0.36f}, {0, 0.58f, 0.29f}},
                        .shoulder = {0.085f, 0.3f, 0.17f},
                        .ear = {0.11f, 0.69f, 0.27f},
                        .tail = {0, 0.4f, -0.27f}};
  const int fur = Mix(kOrange, kRed, 0.5f), dark = Mix(kInk, kDarkWood, 0.3f);
  Flesh flesh;
  flesh.Blob(frame.trunk, fur).Blob({{0.26f, 0.3f, 0.24f}, {0, 0.38f, 0.23f}}, kWhite).Follow(kSpine);
  flesh.Blob(frame.head, fur, Grain::Fine)
      .Limb({0, 0.53f, 0.39f}, {0, 0.52f, 0.59f}, 0.1f, 0.03f, kWhite)
      .Bead({{0.07f, 0.06f, 0.06f}, {0, 0.53f, 0.595f}}, kInk);
  for (float side : kSides) flesh.Limb({side * 0.08f, 0.52f, 0.34f}, {side * 0.29f, 0.49f, 0.28f}, 0.095f, 0, kWhite);
  flesh.Follow(kHead);
  AddPrickedEars(flesh, frame, 0.09f, 0.24f, fur, dark, kCream);
  // The brush is tilted so that its front end, at about y = 0.39 and z = -0.25, meets the tail
  // joint. The white tip starts inside the brush and follows nearly the same slope.
  flesh.Blob({{0.27f, 0.27f, 0.5f}, {0, 0.49f, -0.48f}}, fur, Grain::Plain, {24, 0, 0})
      .Limb({0, 0.545f, -0.605f}, {0, 0.66f, -0.83f}, 0.115f, 0, kWhite, 8)
      .Follow(kTail);
  AddLegs(flesh, frame, 0.048f, fur, Feet::Paws, dark);
  return Finish(frame, flesh, 30, 10, 0.075f);
}

Body Otter() {
  constexpr Frame frame{.trunk = {{0.35f, 0.32f, 0.78f}, {0, 0.22f, 0}},
                        .head = {{0.35f, 0.3f, 0.32f}, {0, 0.36f, 0.39f}},
                        .shoulder = {0.115f, 0.17f, 0.21f},
                        .ear = {0.14f, 0.45f, 0.35f},
                        .tail = {0, 0.2f, -0.3f}};
  const int fur = kDarkWood, pale = kSand, dark = Mix(kDarkWood, kInk, 0.45f);
  Flesh flesh;
  // The pale egg is narrower than the trunk but reaches down to 0.045, below the trunk's 0.06, so
  // it shows only along the underside.
  flesh.Blob(frame.trunk, kBark).Above(fur).Blob({{0.27f, 0.26f, 0.56f}, {0, 0.175f, 0.09f}}, pale).Follow(kSpine);
  flesh.Blob(frame.head, kBark, Grain::Fine)
      .Above(fur)
      .Blob({{0.27f, 0.17f, 0.22f}, {0, 0.305f, 0.47f}}, pale)
      .Bead({{0.085f, 0.055f, 0.05f}, {0, 0.355f, 0.57f}}, kInk);
  AddWhiskers(flesh, {0.08f, 0.32f, 0.54f}, 0.15f, kWhite);
  flesh.Follow(kHead);
  for (float side : kSides)
    flesh.Bead({{0.09f, 0.09f, 0.05f}, frame.Ear(side) + Vector3(side * 0.01f, 0.01f, 0)}, dark)
        .Follow(Paired(side, kEar));
  flesh.Limb(frame.tail, {0, 0.05f, -0.8f}, 0.115f, 0.02f, fur, 8).Above(dark).Stretched({1, 1, 0.75f}).Follow(kTail);
  AddLegs(flesh, frame, 0.05f, fur, Feet::Paws, dark);
  return Finish(frame, flesh, 32, 17, 0.06f);
}

Body Puppy() {
  constexpr Frame frame{.trunk = {{0.36f, 0.34f, 0.54f}, {0, 0.29f, -0.06f}},
                        .head = {{0.46f, 0.41f, 0.41f}, {0, 0.56f, 0.19f}},
                        .shoulder = {0.095f, 0.24f, 0.08f},
                        .ear = {0.18f, 0.7f, 0.17f},
                        .tail = {0, 0.36f, -0.28f}};
  const int fur = Mix(kStraw, kWood, 0.35f);
  Flesh flesh;
  flesh.Blob(frame.trunk, kCream).Above(fur).Patch(frame.trunk, {170, 68}, {34, 21}, kBark);
  AddCollar(flesh, {0, 0.39f, 0.1f}, 0.16f, kRed, 0.08f);
  flesh.Follow(kSpine);
  flesh.Blob(frame.head, fur, Grain::Fine)
      .Patch(frame.head, {0, 25}, {8, 36}, kCream)
      .Blob({{0.24f, 0.17f, 0.22f}, {0, 0.485f, 0.36f}}, kCream)
      .Bead({{0.09f, 0.065f, 0.06f}, {0, 0.53f, 0.46f}}, kInk)
      .Bead({{0.07f, 0.1f, 0.035f}, {0, 0.415f, 0.43f}}, kPink, {-25, 0, 0})
      .Follow(kHead);
  for (float side : kSides) {
    // The ears hang down. Their tilted upper ends come to about x = 0.2 and y = 0.73, close to the
    // joint, so they swing from the top.
    flesh.Blob({{0.09f, 0.31f, 0.18f}, {side * 0.245f, 0.58f, 0.17f}}, kDarkWood, Grain::Plain, {0, 0, side * 18})
        .Follow(Paired(side, kEar));
  }
  flesh.Limb(frame.tail, {0, 0.55f, -0.42f}, 0.055f, 0.02f, fur).Above(kCream).Follow(kTail);
  AddLegs(flesh, frame, 0.058f, fur, Feet::Paws, kCream);
  return Finish(frame, flesh, 29, 9, 0.085f);
}

Body Kitten() {
  constexpr Frame frame{.trunk = {{0.3f, 0.3f, 0.5f}, {0, 0.27f, -0.05f}},
                        .head = {{0.46f, 0.37f, 0.37f}, {0, 0.51f, 0.18f}},
                        .shoulder = {0.08f, 0.23f, 0.08f},
                        .ear = {0.125f, 0.62f, 0.17f},
                        .tail = {0, 0.32f, -0.26f}};
  const int fur = Mix(kGray, kMetal, 0.6f), stripe = Mix(kGray, kInk, 0.25f);
  Flesh flesh;
  flesh.Blob(frame.trunk, kWhite).Above(fur);
  // An angle of 90 is the top of the back, and larger ones pass over it towards the tail.
  for (float up : {90.0f, 115.0f, 140.0f}) flesh.Patch(frame.trunk, {0, up}, {44, 6}, stripe);
  AddCollar(flesh, {0, 0.355f, 0.09f}, 0.135f, kBlue, 0.075f);
  flesh.Follow(kSpine);
  flesh.Blob(frame.head, Mix(fur, kWhite, 0.6f), Grain::Fine).Above(fur);
  for (float around : {-22.0f, 0.0f, 22.0f}) flesh.Patch(frame.head, {around, 50}, {4, 16}, stripe);
  // The two beads overlap by 0.03 at the middle, which makes one muzzle with two cheeks.
  for (float side : kSides) flesh.Bead({{0.11f, 0.085f, 0.08f}, {side * 0.04f, 0.44f, 0.34f}}, kWhite);
  flesh.Bead({{0.05f, 0.04f, 0.04f}, {0, 0.475f, 0.37f}}, kPink);
  AddWhiskers(flesh, {0.08f, 0.445f, 0.35f}, 0.19f, stripe);
  flesh.Follow(kHead);
  AddPrickedEars(flesh, frame, 0.09f, 0.18f, fur, stripe, kPink);
  // The first joint must be the tail bone's place, or the tail would turn about a point away from
  // its root.
  AddCurvedTail(flesh, {frame.tail, {0, 0.38f, -0.38f}, {0, 0.5f, -0.43f}, {0, 0.61f, -0.42f}, {0, 0.68f, -0.48f}},
                0.042f, fur, stripe);
  AddLegs(flesh, frame, 0.048f, fur, Feet::Paws, kWhite);
  return Finish(frame, flesh, 29, 5, 0.095f);
}

// This pet is very round, with a head that is larger than its trunk.
Body Zovovu() {
  constexpr Frame frame{.trunk = {{0.46f, 0.38f, 0.44f}, {0, 0.25f, -0.03f}},
                        .head = {{0.64f, 0.53f, 0.54f}, {0, 0.53f, 0.05f}},
                        .shoulder = {0.12f, 0.16f, 0.08f},
                        .ear = {0.2f, 0.74f, 0.03f},
                        .tail = {0, 0.28f, -0.23f}};
  Flesh flesh;
  flesh.Blob(frame.trunk, kCream).Above(kYellow).Follow(kSpine);
  flesh.Blob(frame.head, kYellow, Grain::Fine).Bead({{0.09f, 0.07f, 0.06f}, {0, 0.5f, 0.32f}}, kRed);
  for (float side : kSides) flesh.Patch(frame.head, {side * 44, -14}, {11, 8}, kPink);
  flesh.Follow(kHead);
  for (float side : kSides) {
    flesh.Blob({{0.2f, 0.28f, 0.11f}, {side * 0.24f, 0.81f, 0.03f}}, kOrange, Grain::Plain, {0, 0, side * -24})
        .Follow(Paired(side, kEar));
  }
  flesh.Bead({{0.15f, 0.15f, 0.15f}, {0, 0.31f, -0.28f}}, kOrange).Follow(kTail);
  // The belly is only 0.06 above the ground and the paws are about 0.1 high, so little more than
  // the feet can be seen.
  AddLegs(flesh, frame, 0.06f, kYellow, Feet::Paws, kOrange);
  return Finish(frame, flesh, 27, 5, 0.1f);
}

}  // namespace standins::animals
