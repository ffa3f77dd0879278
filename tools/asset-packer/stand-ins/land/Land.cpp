#include "tools/asset-packer/stand-ins/Filler.h"
#include "tools/asset-packer/stand-ins/StandIns.h"
#include "tools/asset-packer/stand-ins/things/Things.h"
#include "tools/asset-packer/stand-ins/town/Plants.h"

#include <cmath>

namespace standins {
namespace {

constexpr float kReach = 64, kShore = 28;  // of the land: to each side, and where the lake begins

Figure MakeGround(std::string_view name) {
  constexpr int kRoad = 0xE6D2A6;
  Clay land, water;
  land.Box({2 * kReach, 0.5f, kReach + kShore}, {0, -0.5f, (kShore - kReach) / 2}, kMeadow, 0);
  // Patches of another green keep the meadow from looking like a carpet.
  for (int i = 0; i < 70; i++) {
    float turn = static_cast<float>(i) * 2.4f, way = kReach * 0.95f * std::sqrt(static_cast<float>(i) / 70);
    Vector3 at(std::sin(turn) * way, -0.003f, std::cos(turn) * way);
    if (at.z < kShore - 6)
      land.Cone(4.5f, 4.4f, 0.006f + 0.0002f * static_cast<float>(i), at, i % 2 ? 0xB4DA86 : 0x9ECB70, 14);
  }
  land.Box({2 * kReach, 0.03f, 3.2f}, {0, 0, 0.5f}, 0xD9C08C, 0)
      .Box({2 * kReach, 0.035f, 2.6f}, {0, 0, 0.5f}, kRoad, 0);
  for (float x = -kReach; x < kReach; x += 5) {
    land.Cone(4.6f, 3.4f, 0.12f, {x, -0.08f, kShore + std::sin(x) * 0.8f}, kSand, 14);
  }
  water.Box({2 * kReach, 0.3f, 40}, {0, -0.52f, kShore + 20}, kWater, 0).Above(0x9CD8EC);
  Figure ground{.Name = std::string(name), .Layer = "Ground"};
  ground.Add({.Name = "Land", .Shape = std::move(land), .Material = "Ground", .Layer = "Ground"}).Components =
      R"(<BoxCollider center="0 -0.25 -18" size="128 0.5 92"/>)";
  ground.Add({.Name = "Water", .Shape = std::move(water), .Material = "Ground", .Layer = "Water"}).Components =
      R"(<BoxCollider center="0 -0.4 48" size="128 0.4 40"/>)";
  return ground;
}

Figure MakeSurroundings(std::string_view name) {
  Clay wood;
  Clay round = Trunk(kBark).Add(Crown(kLeaf)), pointed;
  pointed.Cylinder(0.16f, 0.8f, {}, kBark, 8);
  for (float level : {0.0f, 1.0f, 2.0f})
    pointed.Cone(1 - 0.24f * level, 0.1f, 1.2f, {0, 0.6f + level * 0.75f, 0}, 0x5E9E5A, 9).Above(0x8FC47A);
  for (int i = 0; i < 150; i++) {
    // A wreath of woods, thicker outside.
    float turn = static_cast<float>(i) * 2.4f, way = 30 + static_cast<float>(i * 37 % 100) * 0.28f;
    Vector3 at(std::sin(turn) * way * 1.1f, 0, std::cos(turn) * way - 4);
    if (at.z > kShore - 6 || std::fabs(at.z - 0.5f) < 3) continue;
    wood.Add(i % 3 ? pointed : round, at, 1.1f + 0.1f * static_cast<float>(i % 5), static_cast<float>(i * 31 % 360));
  }
  Clay shore;
  Clay lantern = FindThing("Lantern");
  for (float x = -24; x <= 24; x += 8) {
    shore.Cylinder(0.08f, 1.2f, {x, 0, kShore - 3.6f}, kBark, 6).Add(lantern, {x, 1.1f, kShore - 3.6f}, 0.7f);
    shore.Ball({1.2f, 0.7f, 1}, {x + 3, -0.1f, kShore - 1}, 0xB9B2A6, 1);
  }
  for (float z = 0; z < 8; z++) shore.Box({2, 0.1f, 0.9f}, {2, 0.1f, kShore - 2 + z}, 0xC08A58, 0.02f);
  Figure figure{.Name = std::string(name)};
  figure.Add({.Name = "Wood", .Shape = std::move(wood), .Material = "Tree"});
  figure.Add({.Name = "Shore", .Shape = std::move(shore)});
  return figure;
}

}  // namespace

void FillLand(Filler& filler) {
  for (const char* name : {"ground01", "ground_alliance"}) filler.AddTemplate("World", MakeGround(name));
  filler.AddTemplate("World", MakeSurroundings("ground_deco_nft"));
}

}  // namespace standins
