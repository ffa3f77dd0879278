/*
 * Builds fish as a row of overlapping round parts on a chain of bones, and moves them by sending a
 * sine wave down that chain. Most species only choose sizes and colours, put their markings on the
 * trunk and hand both to Fish(), which adds the body, the fins, the tail and the skeleton. The eel
 * is built piece by piece instead, since it has more bones. The moves read the number of bones
 * from the finished body, so the same functions serve both kinds. Shapes and skeletons must agree
 * on the numbers in BoneName().
 */
#include "tools/asset-packer/stand-ins/animals/Fishes.h"

#include "engine/math/Quaternion.h"
#include "tools/asset-packer/stand-ins/people/Tools.h"

#include <fmt/format.h>

#include <utility>

namespace standins::animals {
namespace {

using engine::Quaternion;

constexpr const char* kFirstBone = "bone_fish0";
// The place and the angles that the game gives a caught fish on the socket of the left hand.
constexpr Vector3 kPlaceInHand(0.05f, -0.14f, -0.018f), kAnglesInHand(22.46f, -142.75f, -47.43f);

std::string BoneName(std::size_t number) { return fmt::format("bone_fish{}", number); }

// Makes a chain from joints listed from head to tail. The order matters: a joint's index becomes
// its bone's number, and each later bone hangs on the one before it.
Skeleton Backbone(const std::vector<Vector3>& joints) {
  std::vector<Skeleton::Bone> bones;
  for (const Vector3& joint : joints)
    bones.push_back({BoneName(bones.size()), bones.empty() ? "" : bones.back().Name, joint});
  return Skeleton(std::move(bones));
}

struct Species {
  Vector3 size;  // the trunk's size
  int back, belly, fins;
  float backFin;  // its height, as a part of the trunk's height
  float fork;     // how deeply the tail is notched; 0 makes it a round fan
};

Egg TrunkOf(const Species& species) { return {species.size, {0, 0, species.size.z * 0.14f}}; }

void AddBackFin(Flesh& flesh, const Egg& trunk, float height, int color) {
  Vector3 up(0, height * trunk.Size.y, -0.08f * trunk.Size.z);
  // Angles over 90 lie past the top, on the tail's side. The first two corners are at 0.9 of the
  // way to the surface, which hides the fin's base inside the trunk.
  flesh.Fin({trunk.Skin(0, 112, 0.9f), trunk.Skin(0, 68, 0.9f), trunk.Skin(0, 80) + up, trunk.Skin(0, 105) + up * 0.8f,
             trunk.Skin(0, 120) + up * 0.4f},
            color);
}

void AddSideFins(Flesh& flesh, const Egg& trunk, float length, int color) {
  for (float side : kSides) {
    Vector3 root = trunk.Skin(side * 68, -22, 0.92f);
    flesh.Fin(
        {root, root + Vector3(side * 0.85f, 0, -0.6f) * length, root + Vector3(side * 0.6f, -0.25f, -1.05f) * length,
         root + Vector3(side * 0.1f, -0.3f, -0.8f) * length},
        color);
  }
}

// Makes a fish. `flesh` has the markings of its trunk already.
Body Fish(const Species& species, Flesh flesh) {
  Egg trunk = TrunkOf(species);
  float length = species.size.z, height = species.size.y, waist = -0.14f * length, root = -0.5f * length;
  flesh.Blob(trunk, species.belly, Grain::Fine)
      .Above(species.back)
      .Bead({{species.size.x * 0.4f, height * 0.14f, length * 0.07f}, trunk.Skin(0, -6, 0.98f)}, species.fins);
  AddBackFin(flesh, trunk, species.backFin, species.fins);
  AddSideFins(flesh, trunk, length * 0.2f, species.fins);
  // The markings that came with `flesh` go to the first bone together with the trunk. The parts of
  // the next bone may only be added after this.
  flesh.Follow(kFirstBone);
  // This piece reaches from -0.55 to 0.01 of the length and so overlaps the trunk. The waist joint
  // at -0.14 lies inside both, which keeps the body closed when it bends there.
  flesh.Blob({{species.size.x * 0.6f, height * 0.55f, length * 0.56f}, {0, 0, -0.27f * length}}, species.belly)
      .Above(species.back)
      .Follow(BoneName(1));
  // The tail's lobes lean a little to the sides, so that they are also seen from the bank.
  float fan = length * 0.3f, spread = fan * 0.45f + height * 0.22f;
  for (float side : kSides) {
    for (float lobe : kSides) {
      // The fork moves the tips back and the notch forwards. With 0 the tips end at 0.7 of the fan
      // and the middle at 1, with 0.2 both end at 0.8, and with 0.7 the tips reach 1.05 while the
      // notch is at 0.3.
      Vector3 tip(side * fan * 0.16f, lobe * spread, root - fan * (0.7f + species.fork * 0.5f));
      flesh.Fin({{0, 0, root + fan * 0.25f}, tip, {0, 0, root - fan * (1 - species.fork)}}, species.fins);
    }
  }
  flesh.Follow(BoneName(2));
  return {Backbone({{0, 0, length * 0.25f}, {0, 0, waist}, {0, 0, root}}),
          flesh.Shape,
          {trunk, 42, 11, 0.03f + height * 0.13f, kFirstBone},
          trunk};
}

// Bends the body in a wave that runs from head to tail and gets stronger on its way. A body with more bones has more of
// the wave at once.
Pose Swim(std::size_t bones, float t, float degrees) {
  Pose pose;
  for (std::size_t i = 0; i < bones; i++)
    pose.Turn(BoneName(i), {0, degrees * (i == 0 ? 0.35f : 1) * Wave(t, 1, 0.19f * static_cast<float>(i)), 0});
  return pose;
}

// The fish hangs by its mouth from the angler's fist, with its flank to the front and its tail away from the angler.
Pose Dangle(const Body& body, float t) {
  // The game will turn and move the fish by the constants for the hand. Undoing both here lets the
  // pose be given in the directions in which the fist's place is known.
  Quaternion intoModel = Quaternion::FromAngles(kAnglesInHand).Inverse();
  Quaternion turn = intoModel * Quaternion::FromAngles({-55, -90, 0});
  Vector3 fist = intoModel * (people::kIntoTheFist - kPlaceInHand), joint = body.Bones.PlaceOf(kFirstBone);
  // Two whole swings fit into the clip, so its end matches its beginning.
  Pose pose = Swim(body.Bones.Bones().size(), 2 * t, 34);
  // Swim() has already turned the first bone. Its angles are subtracted so that the head keeps
  // still at `turn` while the rest of the body wriggles.
  return pose.Turn(kFirstBone, turn.Angles() - pose.AnglesOf(kFirstBone))
      .Shift(kFirstBone, fist - turn * (body.Trunk.Skin(0, 0) - joint) - joint);
}

}  // namespace

Body Minnow() {
  const Species minnow{{0.11f, 0.14f, 0.36f}, Mix(kStem, kStraw, 0.5f), kWhite, kSand, 0.4f, 0.45f};
  Flesh flesh;
  for (float side : kSides) flesh.Patch(TrunkOf(minnow), {side * 100, 0}, {44, 8}, Mix(kStem, kInk, 0.5f));
  return Fish(minnow, flesh);
}

Body Perch() {
  const Species perch{{0.17f, 0.3f, 0.52f}, Mix(kLeaf, kStem, 0.4f), kYellow, Mix(kOrange, kRed, 0.6f), 0.45f, 0.3f};
  Egg trunk = TrunkOf(perch);
  const int dark = Mix(kStem, kInk, 0.45f);
  Flesh flesh;
  for (float side : kSides) {
    for (float around : {70.0f, 95.0f, 120.0f}) flesh.Patch(trunk, {side * around, 20}, {6, 40}, dark);
  }
  // The spines start below the skin and end in points 0.17 above it, higher than the fin between
  // them, which rises 0.45 * 0.3 = 0.135.
  for (float up : {66.0f, 78.0f, 90.0f, 102.0f})
    flesh.Limb(trunk.Skin(0, up, 0.9f), trunk.Skin(0, up) + Vector3(0, 0.17f, -0.05f), 0.012f, 0, dark, 3);
  return Fish(perch, flesh);
}

Body Trout() {
  const Species trout{{0.17f, 0.23f, 0.62f}, Mix(kBark, kStem, 0.4f), kCream, kWood, 0.35f, 0.2f};
  Flesh flesh;
  for (float side : kSides) {
    flesh.Patch(TrunkOf(trout), {side * 98, -4}, {44, 13}, kPink);
    // The spots stay above the stripe: the lowest reaches down to about 22 - 6 = 16 degrees, the
    // stripe up to about -4 + 13 = 9. Patches all lie at the same height over the skin, so they
    // should not overlap.
    for (Vector2 spot : {Vector2(62, 30), {78, 48}, {86, 24}, {104, 40}, {116, 22}, {134, 32}})
      flesh.Patch(TrunkOf(trout), {side * spot.x, spot.y}, {2.5f, 6}, kInk);
  }
  return Fish(trout, flesh);
}

Body Carp() {
  const Species carp{{0.26f, 0.33f, 0.64f}, kWhite, kCream, kOrange, 0.25f, 0.1f};
  Egg trunk = TrunkOf(carp);
  const int red = Mix(kOrange, 0xF04030, 0.55f);
  Flesh flesh;
  flesh.Patch(trunk, {0, 42}, {26, 17}, red);
  for (float side : kSides) {
    // The rear patch is black on the left flank and red on the right, so the two sides differ.
    flesh.Patch(trunk, {side * 85, 38}, {21, 42}, red).Patch(trunk, {side * 130, 15}, {12, 22}, side < 0 ? kInk : red);
    flesh.Limb(trunk.Skin(side * 14, -10, 0.95f), trunk.Skin(side * 14, -10) + Vector3(side * 0.09f, -0.07f, 0), 0.012f,
               0.004f, kOrange, 3);
  }
  return Fish(carp, flesh);
}

Body Herring() {
  const Species herring{{0.12f, 0.18f, 0.56f}, Mix(kBlue, 0x2858A0, 0.6f), kWhite, kBlue, 0.4f, 0.7f};
  Flesh flesh;
  for (float side : kSides) flesh.Patch(TrunkOf(herring), {side * 98, -6}, {44, 14}, Mix(kGlass, kWhite, 0.5f));
  return Fish(herring, flesh);
}

Body Bream() {
  const Species bream{{0.15f, 0.36f, 0.5f}, Mix(kPink, kRed, 0.6f), Mix(kPink, kWhite, 0.6f), kPink, 0.25f, 0.6f};
  Flesh flesh;
  for (float side : kSides) {
    for (Vector2 spot : {Vector2(72, 34), {92, 18}, {98, 44}, {120, 24}})
      flesh.Patch(TrunkOf(bream), {side * spot.x, spot.y}, {3.5f, 5}, kGlass);
  }
  return Fish(bream, flesh);
}

// An eel's body is bent even at rest.
Body Eel() {
  constexpr Egg head{{0.14f, 0.14f, 0.26f}, {0, 0, 0.37f}};
  constexpr float kPiece = 0.16f;
  const int back = Mix(Mix(kStem, kBlue, 0.55f), kInk, 0.4f), belly = Mix(kYellow, kStem, 0.25f);
  std::vector<Vector3> joints = {head.Middle};
  Flesh flesh;
  flesh.Blob(head, belly).Above(back);
  AddSideFins(flesh, head, 0.1f, belly);
  flesh.Follow(kFirstBone);
  // The first joint lies inside the head, which ends at z = 0.24, so no gap opens at the neck.
  Vector3 joint(0, 0, 0.29f);
  for (auto [width, pitch] :
       {std::pair(0.125f, 12.0f), {0.125f, 25}, {0.12f, -5}, {0.105f, -32}, {0.085f, -15}, {0.055f, 22}}) {
    auto turn = Quaternion::FromAngles({pitch, 0, 0});
    // A positive pitch raises the rear end of a piece and a negative one lowers it, so the body
    // climbs, sinks and climbs again towards the tail.
    Vector3 along = turn * Vector3(0, 0, -kPiece), up = turn * Vector3(0, width / 2 + 0.04f, 0);
    // A piece is twice as long as the distance between joints, so it reaches half a step into its
    // neighbours and covers the bends.
    flesh.Blob({{width, width * 1.1f, kPiece * 2}, joint + along / 2}, belly, Grain::Plain, {pitch, 0, 0})
        .Above(back)
        .Fin({joint, joint + up, joint + along + up * 0.9f, joint + along * 1.6f}, Mix(back, belly, 0.5f))
        .Follow(BoneName(joints.size()));
    // The joint is stored after its piece has been named: with only the head in the list, the
    // first piece follows bone 1, and its joint then gets index 1.
    joints.push_back(joint);
    joint += along;
  }
  return {Backbone(joints), flesh.Shape, {head, 42, 24, 0.05f, kFirstBone}, head};
}

std::vector<Move> FishMoves(const Body& body) {
  std::size_t bones = body.Bones.Bones().size();
  // The function for the caught fish keeps its own copy of the body, because a Move can outlive
  // the reference passed in.
  return {{"idle01", 1.6f, [=](float t) { return Swim(bones, t, 13); }},
          {"walk01", 0.6f, [=](float t) { return Swim(bones, t, 28); }},
          {"catch01", 0.8f, [body](float t) { return Dangle(body, t); }}};
}

}  // namespace standins::animals
