#include "tools/asset-packer/stand-ins/town/Buildings.h"
#include "tools/asset-packer/stand-ins/town/Fittings.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"

#include <fmt/format.h>

#include <algorithm>

namespace standins::town {
namespace {

// Returns half the width, the height and half the depth of what is being built. The height is limited, because a small
// site sinks by only 1.5 when it vanishes in the ground, and a large one by 2.5.
Vector3 Extent(Cells area) {
  float least = std::min(area.Width, area.Depth), margin = std::min(least * 0.16f, 0.8f);
  return {area.Width / 2 - margin, least >= 6 ? 2.4f : std::min(0.4f + least * 0.3f, 1.45f), area.Depth / 2 - margin};
}

// Makes all four sides of a site. `side` makes a side that runs along x, from half its length and its distance from the
// middle.
template <class Side>
Clay FourSides(const Vector3& extent, Side side) {
  return Around(side(extent.x, extent.z), 2).Add(Around(side(extent.z, extent.x), 2, 90));
}

Clay Supplies(const Vector3& extent) {
  Clay bricks;
  for (Vector3 at : {Vector3(-0.2f, 0, 0), Vector3(0.2f, 0, 0), Vector3(0, 0.2f, 0)})
    bricks.Box({0.37f, 0.19f, 0.5f}, at, kBrick, 0);
  float size = std::min({extent.x * 0.8f, extent.z * 0.8f, 1.4f});
  return Clay()
      .Add(bricks, {-extent.x * 0.4f, 0, extent.z * 0.4f}, size, 20)
      .Add(LogPile(1.1f), {extent.x * 0.45f, 0, 0}, size)
      .Cone(size * 0.5f, 0.05f, size * 0.45f, {-extent.x * 0.35f, 0, -extent.z * 0.4f}, kSand, 7);
}

// The first stage: pegs and a cord.
Clay Begun(const Vector3& extent) {
  auto side = [](float half, float out) {
    Clay clay;
    clay.Box({0.12f, 0.55f, 0.12f}, {half, 0, out}, kWood, 0).Box({0.15f, 0.12f, 0.15f}, {half, 0.5f, out}, kBerry, 0);
    return clay.Add(Rod({-half, 0.4f, out}, {half, 0.4f, out}, 0.025f, kYellow, 4));
  };
  return FourSides(extent, side).Add(Supplies(extent));
}

// The second stage: half-high walls within poles and planks.
Clay Framed(const Vector3& extent) {
  float height = extent.y;
  auto side = [&](float half, float out) {
    Clay clay;
    for (float x : {0.0f, half}) clay.Box({0.13f, height, 0.13f}, {x, 0, out}, kWood, 0);
    float lift = half * 0.004f + (out > half ? 0.01f : 0);
    clay.Box({2 * half, 0.07f, out * 0.2f}, {0, height * 0.55f + lift, out * 0.9f}, Lighter(kWood), 0);
    clay.Add(Rod({-half, height - 0.1f, out}, {half, height - 0.1f, out}, 0.05f, kBeam, 4));
    clay.Add(Rod({-half, 0.05f, out}, {0, height * 0.55f, out}, 0.04f, kBeam, 4));
    clay.Box({half * 0.86f, height * 0.32f, 0.04f}, {half / 2, height * 0.6f, out + 0.03f}, kTeal, 0);
    return clay.Box({half * 1.4f, height * 0.4f, out * 0.1f}, {0, 0, out * 0.75f}, kWall, 0);
  };
  return FourSides(extent, side).Add(Supplies(extent * 0.75f));
}

// The last stage: wrapped like a present, for the player to open.
Clay Done(const Vector3& extent) {
  Vector3 size(2 * extent.x - 0.2f, extent.y - 0.1f, 2 * extent.z - 0.2f);
  float band = extent.x * 0.3f;
  Clay clay;
  clay.Box(size, {}, kCream, 0.1f).Box({size.x + 0.16f, 0.34f, size.z + 0.16f}, {0, size.y - 0.3f, 0}, kWhite, 0.06f);
  clay.Box({band, size.y + 0.07f, size.z + 0.22f}, {}, kBerry).Box({size.x + 0.22f, size.y + 0.08f, band}, {}, kBerry);
  Clay loop = Clay()
                  .Ball({band * 1.5f, band * 0.9f, band * 2.2f}, {0, size.y, band}, kBerry)
                  .Above(Lighter(kBerry))
                  .Turned({-16, 0, 0});
  return clay.Add(Around(loop, 4, 45)).Ball(Vector3::One() * band * 1.1f, {0, size.y + 0.1f, 0}, kGold);
}

// A crane that swings its load over the site.
Figure Crane(const Vector3& extent) {
  constexpr float kHeight = 3.4f;
  Figure crane{.Name = "UnderConstruction",
               .Shape = Clay().Box({0.6f, 0.3f, 0.6f}, {}, kStone).Box({0.24f, kHeight, 0.24f}, {}, kGold, 0),
               .Position = {-extent.x - 0.35f, 0, -extent.z - 0.35f},
               .IsActive = false,
               .Clips = {Clip("lemur01", 8, Clip::Wrap::Loop).Curve("Jib", "rotation.y", {{0, 20}, {4, 70}, {8, 20}})},
               .PlaysAtOnce = true};
  Clay jib;
  jib.Box({0.2f, 0.2f, 3.6f}, {0, 0, 1.3f}, kGold, 0).Box({0.5f, 0.45f, 0.5f}, {0, -0.12f, -0.4f}, kSlate);
  jib.Cylinder(0.02f, 0.6f, {0, -0.6f, 2.9f}, kInk, 3).Box({0.9f, 0.18f, 0.4f}, {0, -0.78f, 2.9f}, kWood, 0);
  crane.Add({.Name = "Jib", .Shape = std::move(jib), .Position = {0, kHeight, 0}, .Rotation = {0, 45, 0}});
  return crane;
}

// Adds the places where the builders stand, each with the dust of the work there.
void AddPosts(Figure& site, const Vector3& extent) {
  int number = 0;
  for (Vector3 at : {Vector3(0, 0, extent.z), Vector3(extent.x, 0, 0), Vector3(-extent.x, 0, 0)}) {
    number++;
    site.Add(Spot(fmt::format("Post{}", number), at))
        .Add(Smoke(fmt::format("FX_Socket{}", number), {0, 0.2f, 0}, kSand));
  }
}

}  // namespace

Figure MakeScaffold(std::string_view name, Cells area, BuildingStage stage) {
  constexpr Clay (*kStages[])(const Vector3&) = {Begun, Framed, Done};
  Vector3 extent = Extent(area);
  Figure site = Standing(name, Slab(area, Mix(kSoil, kSand, 0.55f)), kStages[static_cast<int>(stage)](extent));
  MakeTouchable(site, {area.Width, 0.5f, area.Depth});
  site.Add(Obstacle({2 * extent.x, extent.y, 2 * extent.z}));
  site.Components += Footprint(area);
  if (stage == BuildingStage::Begun) AddPosts(site, extent);
  if (stage == BuildingStage::Framed && area.Width >= 6) site.Part("DRT").Add(Crane(extent));
  return site;
}

}  // namespace standins::town
