/*
 * Builds the models and colliders of decorations, name plates and honour statues out of simple
 * solids. MakeDecoration looks the name up in a table that pairs words with shape functions, then
 * adds what the chosen kind needs, such as a light, a touch area or colliders of its own. A name
 * without a word in the table becomes a thing on a plinth if FindThing has a shape for it, and a
 * planted bowl otherwise. The shape functions keep no state between calls.
 */
#include "tools/asset-packer/stand-ins/town/Decorations.h"

#include "tools/asset-packer/stand-ins/things/Things.h"
#include "tools/asset-packer/stand-ins/town/Fittings.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"
#include "tools/asset-packer/stand-ins/town/Plants.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace standins {
namespace {

using namespace town;

constexpr int kBlossoms[] = {kPink, kYellow, kViolet, kWhite, kBerry};

Clay Lamp(Cells) {
  Clay clay;
  clay.Cone(0.22f, 0.12f, 0.24f, {}, kStone, 8)
      .Cylinder(0.06f, 1.4f, {}, kSlate, 6)
      .Cone(0.06f, 0.2f, 0.12f, {0, 1.3f, 0}, kSlate, 6);
  clay.Cone(0.17f, 0.25f, 0.4f, {0, 1.42f, 0}, kGlow, 6).Marked(1);
  return clay.Cone(0.32f, 0, 0.22f, {0, 1.82f, 0}, kTeal, 6).Ball({0.11f, 0.11f, 0.11f}, {0, 1.99f, 0}, kGold, 1);
}

// Rows of flowers over low leaves.
Clay Flowers(int columns, int rows, float step) {
  Clay clay;
  for (int i = 0; i < columns * rows; i++) {
    // Centres the grid on the origin: three columns stand at -1, 0 and 1 steps, four at -1.5 to
    // 1.5. With no columns the loop does not run, so nothing is divided by zero.
    Vector3 at((i % columns - (columns - 1) / 2.0f) * step, 0, (i / columns - (rows - 1) / 2.0f) * step);
    float height = 0.24f + 0.05f * (i % 3);
    // The tip of the leaves ends 0.1 above the blossom's base, so the two join without a gap.
    // Steps of two through the five colours give 0, 2, 4, 1, 3, so neighbours in a row differ.
    clay.Cone(step * 0.6f, 0, height + 0.06f, at, kLeaf, 5)
        .Add(Blossom(kBlossoms[i * 2 % 5]), at + Vector3(0, height - 0.04f, 0), 1.35f, i * 50);
  }
  return clay;
}

Clay Flowerbed(Cells area) {
  Clay clay;
  // The soil is narrower than the wood but 0.02 higher, so the wood shows as a rim around it.
  clay.Box({area.Width - 0.1f, 0.24f, area.Depth - 0.1f}, {}, kWood)
      .Box({area.Width - 0.26f, 0.26f, area.Depth - 0.26f}, {}, Darker(kSoil), 0);
  // Each flower is allotted 0.4 of the plot but takes only 0.34, which leaves a margin: a width of
  // 2 gives five flowers over about 1.7.
  return clay.Add(Flowers(static_cast<int>(area.Width * 2.5f), static_cast<int>(area.Depth * 2.5f), 0.34f),
                  {0, 0.24f, 0});
}

// An old rowing boat, planted with flowers.
Clay Boat(Cells area) {
  // The hull is built round, with about half the plot's depth as its radius, and then squeezed
  // sideways. On a plot 2 wide and 4 deep the factor is 0.425 and the radius 1.92, so the rim
  // reaches about 0.82 to each side.
  Vector3 slim(area.Width / area.Depth * 0.85f, 1, 1);
  float half = area.Depth / 2 - 0.08f;
  Clay clay;
  clay.Cone(half * 0.68f, half * 0.96f, 0.5f, {}, kBlue, 8)
      .Stretched(slim)
      .Cylinder(half, 0.1f, {0, 0.48f, 0}, kWhite, 8)
      .Stretched(slim);
  clay.Cylinder(half * 0.86f, 0.02f, {0, 0.58f, 0}, Darker(kSoil), 8)
      .Stretched(slim)
      .Box({1.2f, 0.07f, 0.3f}, {0, 0.6f, -0.6f}, kWood, 0);
  clay.Add(Flowers(2, 4, 0.36f), {0, 0.58f, 0.3f}).Add(Pennant(kBerry), {0, 0.55f, -1.1f});
  return clay.Add(Rod({0.9f, 0.06f, -1.1f}, {0.45f, 0.75f, -0.3f}, 0.04f, kWood))
      .Box({0.2f, 0.05f, 0.4f}, {0.85f, 0.1f, -1.05f}, kWood, 0)
      .Turned({-35, -28, 0});
}

Clay Arch(Cells area) {
  float half = area.Width / 2 - 0.4f;
  Clay clay;
  for (float side : kSides) {
    for (float z : kSides) clay.Box({0.12f, 1.7f, 0.12f}, {half * side, 0, z * 0.25f}, kWhite, 0);
    for (float y : {0.7f, 1.1f}) clay.Box({0.07f, 0.07f, 0.5f}, {half * side, y, 0}, kWhite, 0);
    clay.Add(Shrub(kPink), {half * side, 0, 0});
  }
  for (int i = 0; i <= 7; i++) {
    // Eight tufts run along half an ellipse from one post to the other. The first and last sit at
    // 1.65, just below the post tops at 1.7, so the arc grows out of the posts.
    float angle = i * engine::kPi / 7;
    Clay tuft = Clay().Ball({0.66f, 0.56f, 0.76f}, {0, -0.28f, 0}, kLeaf, 1).Above(kYoungLeaf);
    for (float pitch : {-75.0f, 10.0f, 75.0f})
      tuft.AddTurned(Clay().Add(Blossom(i % 2 ? kPink : kBerry), {0, 0.25f, 0}, 1.15f), {}, {pitch, 0, 0});
    clay.Add(tuft, {half * std::cos(angle), 1.65f + 0.95f * std::sin(angle), 0});
  }
  return clay;
}

Clay Gazebo(Cells area) {
  float radius = area.Width / 2 - 0.3f, ring = radius * 0.88f;
  Clay clay;
  clay.Cylinder(radius, 0.16f, {}, kStone, 8).Cylinder(radius - 0.2f, 0.26f, {}, Lighter(kWood), 8);
  clay.Add(Around(Clay().Cylinder(0.1f, 2.1f, {0, 0.2f, ring}, kWhite, 6), 8));
  // 0.7071 is the sine and cosine of 45 degrees, so the rail spans exactly from one of the eight
  // posts to the next.
  Clay rail = Railing({0, 0.24f, ring}, Vector3(0.7071f * ring, 0.24f, 0.7071f * ring), kWhite);
  // The turns 0 and 180 are left out, which leaves two opposite gaps to walk through. The final
  // turn by half of 45 degrees brings the middle of a gap to the front.
  for (float yaw : {45.0f, 90.0f, 135.0f, 225.0f, 270.0f, 315.0f}) clay.Add(rail, {}, 1, yaw);
  clay.Cylinder(radius, 0.16f, {0, 2.25f, 0}, kWhite, 8).Add(ConeRoof(radius + 0.2f, 1.25f, kBlue, 8), {0, 2.4f, 0});
  return Clay().Add(clay.Ball({0.34f, 0.34f, 0.34f}, {0, 3.58f, 0}, kGold, 1), {}, 1, -22.5f);
}

Clay Frog(Cells) {
  Clay clay;
  clay.Cone(0.45f, 0.36f, 0.55f, {}, kStone, 8)
      .Ball({0.72f, 0.56f, 0.66f}, {0, 0.52f, -0.02f}, kGreen)
      .Ball({0.64f, 0.4f, 0.52f}, {0, 0.88f, 0.08f}, kGreen);
  clay.Ball({0.44f, 0.38f, 0.3f}, {0, 0.58f, 0.2f}, kCream, 1).Cone(0.09f, 0.15f, 0.18f, {0, 1.26f, -0.02f}, kGold, 5);
  for (float side : kSides) {
    // The pupil reaches 0.03 further forward than the white of the eye; set further back, it would
    // vanish inside it.
    clay.Ball({0.24f, 0.24f, 0.22f}, {0.2f * side, 1.14f, 0.17f}, kWhite, 1)
        .Ball({0.11f, 0.12f, 0.08f}, {0.2f * side, 1.21f, 0.27f}, kInk, 1);
    clay.Ball({0.26f, 0.28f, 0.46f}, {0.31f * side, 0.52f, 0.04f}, Darker(kGreen, 0.1f), 1);
  }
  return clay;
}

Clay WishTree(Cells) {
  Clay clay;
  clay.Cylinder(1.1f, 0.26f, {}, kStone, 10)
      .Cylinder(0.92f, 0.28f, {}, kLeaf, 10)
      .Cone(0.42f, 0.22f, 2.6f, {}, kBark, 8);
  clay.Cylinder(0.37f, 0.14f, {0, 1, 0}, kBerry, 8);
  // One bough with its blossom and lantern is modelled, then repeated five times around the trunk.
  // The last ball fills the crown above the middle.
  Clay bough = Rod({0, 1.6f, 0}, {0, 2.6f, 0.8f}, 0.12f, kBark)
                   .Ball({1.6f, 1.3f, 1.5f}, {0, 2.3f, 0.72f}, kPink)
                   .Above(Lighter(kPink, 0.5f));
  bough.Cylinder(0.015f, 0.7f, {0, 2, 1.2f}, kInk, 3).Add(PaperLantern(kGlow), {0, 1.65f, 1.2f});
  return clay.Add(Around(bough, 5)).Ball({2, 1.7f, 2}, {0, 2.9f, 0}, kPink).Above(Lighter(kPink, 0.6f));
}

Clay Bowl(Cells area) {
  return Clay()
      .Cone(0.3f, 0.16f, 0.4f, {}, kStone, 10)
      .Cone(0.16f, std::min(area.Width, area.Depth) * 0.44f, 0.24f, {0, 0.4f, 0}, kStone)
      .Add(Shrub(kPink), {0, 0.6f, 0});
}

// A monument: the thing stands on a plinth. Decorations that are named after goods or money look like this.
Clay OnPlinth(const Clay& thing) {
  // The thing starts at 0.69 while the gold top ends at 0.74, so it sinks in slightly and does not
  // seem to float.
  return Clay()
      .Cylinder(0.47f, 0.16f, {}, kStone, 8)
      .Cone(0.36f, 0.3f, 0.5f, {0, 0.16f, 0}, kCream, 8)
      .Cylinder(0.38f, 0.08f, {0, 0.66f, 0}, kGold, 8)
      .Add(thing, {0, 0.69f, 0}, 1.15f);
}

// All shape functions take the plot's size so that they fit one table, but Lamp, Frog and WishTree
// ignore it and keep a fixed size.
struct DecorationKind {
  std::string_view word;
  Clay (*make)(Cells area);
};
constexpr DecorationKind kDecorationKinds[] = {
    {"Lantern", Lamp},  {"Flowerbed", Flowerbed}, {"Boat", Boat},         {"Arch", Arch},
    {"Gazebo", Gazebo}, {"Frog", Frog},           {"WishTree", WishTree}, {"", Bowl}};

}  // namespace

// The height sizes only the colliders and the arch's touch area; the models do not scale with it.
Figure MakeDecoration(std::string_view name, Cells area, float height) {
  const DecorationKind& kind = EntryFor(name, kDecorationKinds);
  // Goods are looked up only when the table gave its entry with the empty word, so a word in the
  // table wins over a thing of the same name.
  Clay shape = kind.word.empty() ? FindThing(name) : Clay();
  Figure figure = Standing(name, {}, shape.IsEmpty() ? kind.make(area) : OnPlinth(shape));
  // The light sits halfway up the glowing glass, which Lamp builds from 1.42 to 1.82. Move both
  // together.
  if (kind.make == Lamp) AddLamps(figure, {{0, 1.62f, 0}}, 4.5f);
  // The box is 2 deep and centred 1 behind the plot's back edge, so it covers the ground just
  // behind the tree.
  if (kind.make == WishTree) MakeSeeThrough(figure.Part("DRT"), {area.Width, 1, 2}, {0, 0, -area.Depth / 2 - 1});
  if (kind.make == Arch) {
    MakeSeeThrough(figure.Part("DRT"), {area.Width - 1, 1, area.Depth});
    // People walk through the arch between its two posts.
    MakeTouchable(figure, {area.Width, height, area.Depth});
    // On a plot 3 wide the obstacles span 1 to 1.4 on each side. That leaves a passage 2 wide, the
    // same width as the see-through box above.
    for (float side : kSides) figure.Add(Obstacle({0.4f, height, 0.6f}, {side * (area.Width / 2 - 0.3f), 0, 0}));
  } else if (kind.make == Gazebo) {
    // The colliders get narrower in steps, as the round roof does. A single box as high as the top would catch touches
    // on the things behind it.
    for (auto [width, reach] : {std::pair(0.96f, 0.4f), {0.75f, 0.65f}, {0.4f, 0.8f}}) {
      // A gazebo with height 4 on a plot 4 wide gets boxes 3.84, 3 and 1.6 wide that are 1.6, 2.6
      // and 3.2 high. The first entry of the list must name std::pair, because the loop deduces
      // the type from it.
      figure.Add(Obstacle({area.Width * width, height * reach, area.Depth * width}));
    }
  } else {
    figure.Add(Obstacle({area.Width - 0.2f, height, area.Depth - 0.2f}));
  }
  return figure;
}

// The layers must keep their order towards the front: the board ends at 0.05, the paper at 0.06,
// and the text floats at 0.075. The text's height of 0.65 is the middle of the paper.
Figure MakeNamePlate(std::string_view name) {
  Clay board;
  for (float side : kSides) board.Box({0.1f, 0.95f, 0.1f}, {side * 0.34f, 0, -0.06f}, kDarkWood, 0);
  board.Box({0.98f, 0.46f, 0.1f}, {0, 0.42f, 0}, kWood).Box({0.9f, 0.34f, 0.04f}, {0, 0.48f, 0.04f}, kPaper, 0);
  Figure plate = Standing(name, {}, board.Roof({0.3f, 0.12f, 1}, {0, 0.9f, -0.02f}, kRed).Turned({0, 90, 0}));
  // The game gives the size of the letters in points, so the text is scaled down.
  plate.Part("DRT").Add({.Name = "Text",
                         .Position = {0, 0.65f, 0.075f},
                         .Rotation = {0, 180, 0},
                         .Scale = Vector3::One() * 0.007f,
                         .Components = fmt::format(R"(<TextMesh size="25" color="#{:06X}"/>)", kInk)});
  plate.Add(Obstacle({0.9f, 1, 0.3f}));
  return plate;
}

Figure MakeHonorStatue(std::string_view name, int rank) {
  constexpr int kMetals[] = {kStone, kCopper, kMetal, kGold, kWater};
  int metal = kMetals[std::clamp(rank, 0, 4)];
  // Everything above the column is placed relative to this height. Rank 3 gives a column of 1.36
  // and a star of 0.63, and the collider below becomes 2.56 high.
  float height = 0.7f + 0.22f * rank, star = 0.42f + 0.07f * rank;
  Clay clay;
  clay.Box({1.7f, 0.2f, 1.7f}, {}, kStone)
      .Box({1.2f, 0.2f, 1.2f}, {0, 0.2f, 0}, kCream)
      .Cone(0.42f, 0.32f, height, {0, 0.4f, 0}, kWhite, 8);
  clay.Cone(0.32f, 0.5f, 0.16f, {0, 0.4f + height, 0}, metal, 8)
      .Cone(0.2f, 0.06f, 0.4f, {0, 0.56f + height, 0}, metal, 6);
  clay.Add(FiveStar(star, metal), {0, 0.7f + height + star * 0.6f, 0});
  // Higher ranks add to the lower ones: shrubs on the four corners of the base from rank 2, and
  // two pennants from rank 3, which grow from 1.1 to 1.4 at rank 4.
  if (rank >= 2) clay.Add(Around(Clay().Add(Shrub(kWhite), {0.66f, 0.2f, 0.66f}, 0.6f), 4));
  if (rank >= 3) clay.Add(Around(Clay().Add(Pennant(kBerry), {0.55f, 0.3f, 0}, 1.1f + 0.3f * (rank - 3)), 2));
  Figure statue = Standing(name, {}, std::move(clay));
  statue.Add(Obstacle({1.5f, 1.2f + height, 1.5f}));
  return statue;
}

}  // namespace standins
