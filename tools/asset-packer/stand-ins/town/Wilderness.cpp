// Land that the player has not cleared yet.
#include "tools/asset-packer/stand-ins/town/Fittings.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"
#include "tools/asset-packer/stand-ins/town/Plants.h"

#include <cmath>

namespace standins {
namespace {

using namespace town;

constexpr int kWildGreen = 0x86A84E;

Clay Boulder() {
  return Clay()
      .Ball({1.2f, 0.9f, 1}, {0, -0.15f, 0}, kGray, 1)
      .Above(kStone)
      .Ball({0.6f, 0.5f, 0.6f}, {0.55f, -0.08f, 0.25f}, kStone, 1);
}
Clay Thicket() {
  Clay thicket;
  thicket.Ball({1.3f, 1.1f, 1.2f}, {0, -0.15f, 0}, Darker(kWildGreen, 0.1f)).Above(kYoungLeaf).Marked(0.2f);
  return thicket.Ball({0.8f, 0.7f, 0.8f}, {0.5f, -0.1f, 0.3f}, kWildGreen, 1).Marked(0.2f);
}
Clay Reeds() {
  Clay reed = Clay().Cone(0.04f, 0, 1.7f, {}, kWildGreen, 3).Cylinder(0.07f, 0.32f, {0, 1.1f, 0}, kDarkWood, 4);
  return Around(Clay().AddTurned(reed, {0, 0, 0.12f}, {8, 0, 0}), 3)
      .Add(Grass(Mix(kWildGreen, kStraw, 0.5f)), {}, 2.2f);
}
Clay Puddle() { return Clay().Cylinder(0.8f, 0.08f, {}, kWater, 9).Cylinder(0.2f, 0.1f, {0.2f, 0, 0.1f}, kLeaf, 6); }
Clay Jetty() {
  Clay jetty;
  int old = Mix(kWood, kGray, 0.4f);
  // The z that places a board also turns it: by -8 and -10 degrees at -0.4, not at all in the
  // middle, and by 8 and 10 at 0.4.
  for (float z : {-0.4f, 0.0f, 0.4f}) jetty.Box({1.3f, 0.08f, 0.34f}, {0, 0.4f, z}, old, 0).Turned({0, z * 20, z * 25});
  for (float side : kSides) jetty.Cylinder(0.11f, 0.85f + side * 0.15f, {side * 0.55f, 0, 0}, Darker(old), 6);
  return jetty;
}
Clay Flotsam() { return LogPile(1.1f).Add(Barrel(), {0.65f, 0, 0}); }
Clay Wildflowers() {
  Clay flowers = Clay().Add(Grass(kWildGreen), {}, 1.5f);
  float yaw = 0;
  for (int color : {kWhite, kBerry, kYellow}) {
    // The yaw is raised before it is used, so the flowers stand at 120, 240 and 360 degrees.
    flowers.Add(Clay().Cylinder(0.02f, 0.6f, {0, 0, 0.35f}, kStem, 3).Add(Blossom(color), {0, 0.55f, 0.35f}, 1.6f), {},
                1, yaw += 120);
  }
  return flowers;
}
Clay Stump() { return Clay().Cone(0.42f, 0.3f, 0.45f, {}, kBark, 7).Cylinder(0.24f, 0.47f, {}, kSand, 7); }
// The trunk ends at 1.3, above the crown's place at 1.15, so that no gap shows between them.
Clay OldTree() { return Clay().Cone(0.2f, 0.12f, 1.3f, {}, kBark, 6).Add(Thicket(), {0, 1.15f, 0}, 1.25f); }

// One kind of wild land, picked by its word. The things are makers, not shapes, and one that is
// listed more than once grows more often.
struct Landscape {
  std::string_view word;
  int ground;
  Clay (*things[5])();
};
constexpr Landscape kLandscapes[] = {
    {"Reeds", 0x9DB574, {Reeds, Puddle, Reeds, Reeds, Boulder}},
    {"Pier", 0xCFC79A, {Jetty, Boulder, Flotsam, Jetty, Reeds}},
    {"Orchard", 0x9FB866, {Thicket, DeadTree, Stump, Wildflowers, OldTree}},
    {"Meadow", 0x98BC66, {Wildflowers, Thicket, Wildflowers, Boulder, Wildflowers}},
};

// A sign that shows a spade to both sides.
Clay Signpost() {
  Clay sign;
  sign.Box({0.16f, 1, 0.1f}, {}, kDarkWood, 0)
      .Box({1.3f, 1, 0.14f}, {0, 0.9f, 0}, kWood)
      .Box({1.1f, 0.8f, 0.18f}, {0, 1, 0}, kPaper, 0);
  // The spade is 0.22 deep and the paper 0.18, so the spade stands out on both faces.
  sign.Box({0.08f, 0.36f, 0.22f}, {0, 1.36f, 0}, kDarkWood, 0).Box({0.26f, 0.07f, 0.22f}, {0, 1.67f, 0}, kDarkWood, 0);
  // The roof piece is turned upside down at the blade's lower edge, which gives the spade its
  // point.
  return sign.Box({0.32f, 0.16f, 0.22f}, {0, 1.24f, 0}, kSlate, 0)
      .Roof({0.32f, 0.18f, 0.22f}, {0, 1.24f, 0}, kSlate)
      .Turned({0, 0, 180});
}

}  // namespace

Figure MakeWilderness(std::string_view name, Cells area) {
  const Landscape& landscape = EntryFor(name, kLandscapes);
  Clay wild, grass;
  // Plants and rocks stand in four rows of four, each a little off its place. The middle is left to the sign.
  auto place = [&](int i, float rows, float shift) {
    // With 4 rows and a shift of 0.5 the places lie at -0.375, -0.125, 0.125 and 0.375 of the
    // land's size less 0.8; with 3 and 0 they run from -0.5 to 0.5. Sine and cosine scatter them
    // by up to 0.3, alike on each run.
    return Vector3(((i % 4 + shift) / rows - 0.5f) * (area.Width - 0.8f) + std::sin(i * 2.4f) * 0.3f, 0,
                   ((i / 4 + shift) / rows - 0.5f) * (area.Depth - 0.8f) + std::cos(i * 1.7f) * 0.3f);
  };
  for (int i = 0; i < 16; i++) {
    // The inner four of the 16 places move outwards and their things shrink, to make room for the
    // sign.
    bool isInner = i == 5 || i == 6 || i == 9 || i == 10;
    Vector3 at = place(i, 4, 0.5f);
    // The index runs 0, 2, 4, 1, 3 and over again, so of 16 things the first entry comes four
    // times and the others three times each. For Reeds, where entries 0, 2 and 3 are the same,
    // that makes ten clumps of reeds.
    wild.Add(landscape.things[i * 2 % 5](), isInner ? at * 1.35f : at, isInner ? 0.7f : 1, i * 83 % 360);
    grass.Add(Grass(kWildGreen), place(i, 3, 0) * 0.92f, 1.5f, i * 31);
  }
  Figure site = Standing(name, Slab(area, landscape.ground), std::move(wild));
  site.Part("DRT").Material = "Tree";
  site.Part("DRT").Add({.Name = "Grass",
                        .Shape = std::move(grass),
                        .Material = "Tree",
                        .CastsShadows = false,
                        .Components = "<TraitGrass/>"});
  // Only the sign takes touches. The game turns the sign to the front, and switches its collider off when the land is
  // opened.
  site.Part("DRT").Add({.Name = "Sign",
                        .Shape = Signpost(),
                        .Layer = "Touchable",
                        .Components = CapsuleCollider(1.6f, 3.2f, {0, -0.6f, 0})});
  // Add returns the new child, so the layer is set on the obstacle and not on the site. The box
  // ends 0.2 inside each edge.
  site.Add(Obstacle({area.Width - 0.4f, 0.9f, area.Depth - 0.4f})).Layer = "Collision";
  return site;
}

}  // namespace standins
