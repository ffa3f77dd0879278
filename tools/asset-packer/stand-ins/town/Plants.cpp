/*
 * Builds fruit trees and their young stages from a trunk, a crown of overlapping tufts and fruits
 * set on the crown's surface. Crown and Fruits read the same table of tufts, so the fruits follow
 * when the crown changes shape. MakeTree puts the looks of a tree side by side under "DRT" with
 * some switched off, while MakeSprout makes a single look for one stage. The species table gives
 * both of them their leaf colours.
 */
#include "tools/asset-packer/stand-ins/town/Plants.h"

#include "tools/asset-packer/stand-ins/town/Fittings.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"

#include <algorithm>
#include <cmath>

namespace standins {
namespace {

using namespace town;

// The place is the foot of the tuft, not its middle, and the size is its full width. Its height is
// the width times kFlatness.
struct Tuft {
  Vector3 at;
  float size;
};
constexpr Tuft kCrown[] = {{{0, 1.5f, 0}, 1.7f},
                           {{0.55f, 1.3f, 0.25f}, 1.1f},
                           {{-0.55f, 1.35f, 0.1f}, 1.1f},
                           {{0.05f, 1.3f, -0.55f}, 1.1f},
                           {{0.1f, 2.3f, 0}, 1.15f}};
constexpr float kFlatness = 0.86f, kSway = 0.3f;

// The colours and the fruit's size are all that tells one kind of tree from another, besides
// hangsInPairs, which adds a second fruit next to each.
struct Species {
  std::string_view word;
  int leaves, fruit;
  Vector3 fruitSize;
  bool hangsInPairs = false;
};
constexpr Species kSpecies[] = {
    {"Cherry", 0xE9B7C3, 0xC92F48, {0.22f, 0.22f, 0.22f}, true},
    {"Lemon", 0x4F9F62, 0xFADF4B, {0.28f, 0.4f, 0.28f}},
    {"Walnut", 0xB4BC52, kDarkWood, {0.22f, 0.26f, 0.22f}, true},
    {"Peach", 0x66B584, 0xFF9C6E, {0.36f, 0.36f, 0.36f}},
    {"Apple", kLeaf, kBerry, {0.35f, 0.33f, 0.35f}},
};

// Returns the distance of a place from the middle of a tuft, with 1 on the tuft's surface.
float DepthIn(const Tuft& tuft, const Vector3& place) {
  // Dividing by half the width makes the tuft a ball of radius 1, once the height is corrected for
  // flatness. Subtracting 1 moves the origin from the foot to the middle. The top of the 1.7 wide
  // tuft is 1.462 above its foot: 1.462 / 0.85 / 0.86 - 1 = 1.
  Vector3 way = (place - tuft.at) / (tuft.size / 2);
  return Vector3(way.x, way.y / kFlatness - 1, way.z).Length();
}

// Fruits on all sides of a tree and on top. They are half sunk into the leaves, and sway with the leaves in the wind.
Clay Fruits(const Species& species) {
  Clay fruits;
  std::vector<Vector3> taken;
  for (const Tuft& tuft : kCrown) {
    for (float i = 0; i < 12; i++) {
      // Twelve places wind down the tuft from 0.9 to -0.2 of its radius, so hardly any are on the
      // underside. A turn of 2.4 radians, about 137 degrees, keeps them from lining up. The tuft's
      // x shifts the start, so that tufts differ.
      float up = 0.9f - i * 0.1f, out = std::sqrt(1 - up * up), turn = i * 2.4f + tuft.at.x * 3;
      Vector3 at =
          tuft.at + Vector3(std::sin(turn) * out, (up + 1) * kFlatness, std::cos(turn) * out) * (tuft.size / 2);
      // Drops places that are buried in another tuft. The tuft itself is tested too and gives
      // about 1, so the limit is a little lower to allow for rounding.
      if (std::ranges::any_of(kCrown, [&](const Tuft& other) { return DepthIn(other, at) < 0.98f; })) continue;
      // The distance is kept across all tufts, since neighbouring ones could otherwise put fruits
      // into each other.
      if (std::ranges::any_of(taken, [&](const Vector3& other) { return (other - at).Length() < 0.68f; })) continue;
      taken.push_back(at);
      // The place is where the middle of the fruit should be, but Ball takes its foot. The list
      // above keeps the place before this shift.
      at.y -= species.fruitSize.y / 2;
      fruits.Ball(species.fruitSize, at, species.fruit, 1).Above(Lighter(species.fruit, 0.15f)).Marked(kSway);
      if (!species.hangsInPairs) continue;
      // The second fruit hangs 0.17 to the side, at a right angle to the direction in which the
      // first one faces.
      fruits.Ball(species.fruitSize, at + Vector3(std::cos(turn), 0, -std::sin(turn)) * 0.17f, species.fruit, 1)
          .Marked(kSway);
    }
  }
  return fruits;
}

Figure TrunkCollider(const char* name, bool isActive, float height) {
  return {
      .Name = name, .IsActive = isActive, .Layer = "Collision_Touchable", .Components = CapsuleCollider(0.3f, height)};
}

}  // namespace

Clay Trunk(int color) {
  Clay trunk;
  trunk.Cone(0.24f, 0.15f, 1.7f, {}, color, 8)
      .Add(Clay().Cone(0.09f, 0.05f, 0.7f, {}, color, 6).Turned({0, 0, -42}), {0, 1, 0});
  // A turn of 100 degrees goes past level, so the tips of the three roots dip into the ground.
  for (float yaw : {30.0f, 150.0f, 270.0f})
    trunk.Add(Clay().Cone(0.14f, 0.04f, 0.4f, {0, 0.06f, 0.1f}, color, 6).Turned({100, 0, 0}), {}, 1, yaw);
  return trunk;
}

Clay Crown(int color) {
  Clay crown;
  for (const Tuft& tuft : kCrown)
    crown.Ball({tuft.size, tuft.size * kFlatness, tuft.size}, tuft.at, color)
        .Above(Mix(color, 0xF4FFB8, 0.35f))
        .Marked(kSway);
  return crown;
}

Clay Grass(int color) {
  Clay grass;
  for (float yaw : {0.0f, 72.0f, 144.0f, 216.0f, 288.0f}) {
    grass.Add(Clay()
                  .Cone(0.05f, 0, 0.5f, {0, 0, 0.04f}, color, 4)
                  .Above(Mix(color, 0xF4FFB8, 0.4f))
                  .Turned({20, 0, 0})
                  .Marked(0.3f),
              {}, 1, yaw);
  }
  return grass;
}

Clay DeadTree() {
  constexpr int kDry = 0x9A8B7A;
  Clay tree = Trunk(kDry), branch = Rod({0, 1.35f, 0}, {0, 1.95f, 0.55f}, 0.08f, kDry);
  // Only the second cone is turned, as a twig off the branch; the first goes straight up from the
  // rod's end.
  branch.Cone(0.08f, 0.02f, 0.55f, {0, 1.9f, 0.53f}, kDry, 5)
      .Cone(0.05f, 0.01f, 0.5f, {0, 1.75f, 0.36f}, kDry, 4)
      .Turned({70, 50, 0});
  branch.Ball({0.3f, 0.1f, 0.24f}, {0.2f, 0.02f, 0.6f}, kCopper, 1);
  return tree.Add(Around(branch, 3, 40)).Cone(0.14f, 0.03f, 0.9f, {0, 1.7f, 0}, kDry, 5);
}

Figure MakeTree(std::string_view name) {
  const Species& species = EntryFor(name, kSpecies);
  Clay plain = Trunk(kBark).Add(Crown(species.leaves));
  Figure tree = Standing(name, Clay().Cone(0.78f, 0.6f, 0.07f, {}, Mix(kSoil, kMeadow, 0.35f), 10), {});
  // People who walk up to the trunk are inside this collider, and shake the fruit down.
  tree.Layer = "Touchable";
  tree.Components = CapsuleCollider(0.9f, 3.4f, {0, -0.3f, 0});
  // The swings fade from 6 degrees to 2, and the curve starts and ends at 0, so the tree is
  // upright again afterwards. The looks and the trunk colliders are below "DRT" and move along.
  tree.Clips = {Clip("shake01", 1.2f)
                    .Curve("DRT", "rotation.z",
                           {{0, 0}, {0.15f, 6}, {0.35f, -6}, {0.55f, 5}, {0.75f, -4}, {0.95f, 2}, {1.2f, 0}})};
  Figure& drawn = tree.Part("DRT");
  // The fruits go onto a copy, because Add changes the shape it is called on and look "1" needs
  // the plain tree.
  drawn.Add({.Name = "0", .Shape = Clay(plain).Add(Fruits(species)), .Material = "Tree"});
  drawn.Add({.Name = "1", .Shape = plain, .Material = "Tree", .IsActive = false});
  drawn.Add({.Name = "2", .Shape = DeadTree(), .Material = "Tree", .IsActive = false});
  drawn.Add(TrunkCollider("Collider", true, 2.4f));
  // The wilted tree has its own, lower collider, 1.8 instead of 2.4. It starts inactive, like the
  // look it belongs to.
  drawn.Add(TrunkCollider("ColliderWilt", false, 1.8f));
  tree.Add(PowderEffects(2.2f, 1.2f));
  return tree;
}

Figure MakeSprout(std::string_view name, int stage) {
  Clay sprout;
  // The third stage is a whole tree at 0.62 of its size, with paler leaves and no fruit. The
  // earlier stages are a bare stem with pairs of leaves and look the same for all species.
  if (stage == 3) {
    sprout.Add(Trunk(kBark).Add(Crown(Mix(EntryFor(name, kSpecies).leaves, kYoungLeaf, 0.3f))), {}, 0.62f);
  } else {
    sprout.Cone(0.06f, 0.035f, 0.5f * stage, {}, stage == 1 ? kLeaf : kBark, 5);
    Clay leaf = Clay().Ball({0.28f, 0.46f, 0.07f}, {}, kLeaf, 1).Above(kYoungLeaf).Marked(kSway).Turned({60, 0, 0});
    // Stage 1 has one pair at 0.45 on a stem of 0.5. Stage 2 has three, at 0.45, 0.7 and 0.95, on
    // a stem of 1. The yaw of 70 degrees per pair keeps the leaves from standing above each other.
    for (int pair = 1; pair < 2 * stage; pair++) sprout.Add(Around(leaf, 2, 70.0f * pair), {0, 0.2f + 0.25f * pair, 0});
  }
  Figure figure = Standing(name, {}, sprout.Cone(0.42f, 0.15f, 0.14f, {}, kSoil, 8));
  figure.Part("DRT").Material = "Tree";
  return figure;
}

}  // namespace standins
