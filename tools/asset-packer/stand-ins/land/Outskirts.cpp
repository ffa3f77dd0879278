/*
 * Builds the bridge, the railroad and the pond with its stand as trees of Figures. Clay gives them
 * their meshes, while strings of components add colliders, triggers and game behavior. Some of
 * these components find their helpers by the names of parts, so a part's name and the attribute
 * that mentions it have to change together. What the game switches later is a part of its own,
 * such as the two states of the bridge, the closed areas and the bars of the crossing.
 */
#include "tools/asset-packer/stand-ins/land/Fixtures.h"
#include "tools/asset-packer/stand-ins/land/Layout.h"
#include "tools/asset-packer/stand-ins/town/Fittings.h"

#include <cmath>

namespace standins::land {
namespace {

// The bridge without the planks and rails that are nearer to its middle than `gap`.
Clay Bridge(float gap) {
  Clay bridge;
  // The 15 planks are 0.6 apart and 0.56 wide, which leaves slits of 0.04. A `gap` of 1.9 drops
  // the seven from -1.8 to 1.8; a `gap` of 0 drops none.
  for (int i = -7; i <= 7; i++) {
    float x = i * kBridgeSpan / 15;
    if (std::abs(x) >= gap)
      bridge.Box({0.56f, 0.14f, kBridgeWidth}, {x, kDeck - 0.14f, 0}, Mix(kWood, kRope, 0.4f * Chance(i, 3)), 0);
  }
  // Each rail spans the 2.1 between two posts. A `gap` of 1.9 drops the posts at 0 together with
  // the rails at -1.05 and 1.05, so each rail that is left still has both its posts.
  for (float z : {-kBridgeWidth / 2, kBridgeWidth / 2}) {
    for (float x : {-4.2f, -2.1f, 0.0f, 2.1f, 4.2f}) {
      if (std::abs(x) < gap) continue;
      bridge.Box({0.24f, 2.9f, 0.24f}, {x, -1.8f, z}, kRed).Ball({0.3f, 0.3f, 0.3f}, {x, 1.06f, z}, kGold, 1);
    }
    for (float x : {-3.15f, -1.05f, 1.05f, 3.15f}) {
      if (std::abs(x) >= gap) bridge.Box({2.1f, 0.14f, 0.12f}, {x, 0.75f, z}, kRed, 0);
    }
  }
  return bridge;
}

// A tunnel through a hill, whose mouth looks along z.
Clay Tunnel() {
  Clay tunnel;
  tunnel.Ball({11, 10, 10}, {0, -4.6f, -4.6f}, Mix(kLeaf, kInk, 0.4f), 3).Above(Mix(kLeaf, kMeadow, 0.4f));
  for (float side : {-1.0f, 1.0f}) tunnel.Ball({2.2f, 2, 2}, {side * 2.8f, -0.6f, -0.2f}, kGray, 1).Above(kStone);
  tunnel.Cylinder(2.3f, 3, {0, 1.2f, -2.4f}, kStone, 12).Turned({90, 0, 0});
  // The opening is a dark disc and no hole. It begins at 0.55, just short of the stone ring's end
  // at -2.4 + 3 = 0.6, and its thickness of 0.1 lets it show in front.
  return tunnel.Cylinder(1.65f, 0.1f, {0, 1.2f, 0.55f}, kInk, 12).Turned({90, 0, 0});
}

// A raised bar of the railroad crossing. The game lowers it across the road by a roll of 90.
Figure CrossBar(const char* name, float side) {
  Clay bar;
  for (int i = 0; i < 6; i++) bar.Box({0.16f, 0.55f, 0.1f}, {0, i * 0.55f - 0.2f, 0.2f}, i % 2 ? kWhite : kRed, 0);
  // The bar hangs on the gray post that MakeRailroad puts at the same x and z. The two sides
  // differ by half a turn, so the bars close the road from opposite corners.
  return {.Name = name,
          .Shape = std::move(bar),
          .Position = {side * 2, 0.9f, kRoadZ + side * 2},
          .Rotation = {0, -side * 90, 10}};
}

// Returns components that close the cells of an area to everybody while their object is active.
std::string Barrier(Cells area) { return town::Footprint(area) + "<TraitPropFixture/>"; }

// A short track in front of the cape, with planks where people cross it. Its position is relative to the railroad.
Figure Siding() {
  constexpr float kLength = 11;
  Clay track;
  track.Box({kLength, 0.02f, 1.6f}, {}, kStone, 0).Box({2, 0.09f, 1.8f}, {-3.5f, 0, 0}, kRope, 0);
  for (float x = 0.5f - kLength / 2; x < kLength / 2; x++) track.Box({0.3f, 0.06f, 1.3f}, {x, 0, 0}, kBark, 0);
  for (float side : {-1.0f, 1.0f}) {
    track.Box({kLength, 0.13f, 0.1f}, {0, 0, side * 0.4f}, kMetal, 0);
    track.Box({0.25f, 0.6f, 1.2f}, {side * kLength / 2, 0, 0}, kRed);
  }
  // The x becomes -27 - 40 = -67, which makes up for the railroad's own place at kRailX.
  Figure siding{.Name = "Siding", .Shape = std::move(track), .Position = {kUptown.x - kRailX, 0, kSidingZ}};
  siding.Add(town::Spot("UptownGrids", {0, 0, -4})).Components = Barrier({15, 9});
  return siding;
}

}  // namespace

Figure MakeBridge() {
  Clay ruin = Bridge(1.9f);
  for (float side : {-1.0f, 1.0f})
    ruin.Box({1.6f, 0.12f, 0.5f}, {side * 1.2f, -0.45f, side * 0.7f}, kWood, 0).Turned({0, 20, side * 30});
  Figure broken = Solid("Broken", std::move(ruin), {kBridgeSpan - 1, 1.2f, kBridgeWidth});
  // Only the whole bridge is active at first. The ruin carries its own barrier, so the cells close
  // and open together with it.
  broken.IsActive = false;
  broken.Components += Barrier({7, 4}) + "<TraitTouchable/><BrokenBridge/>";
  broken.Add(
      {.Name = "CharacterEnter", .Components = Trigger({kBridgeSpan, 2, kBridgeWidth}) + "<BridgeCharacterEnter/>"});
  Figure whole{.Name = "Unbroken",
               .Shape = Bridge(0),
               .Layer = "Ground",
               .Components = BoxCollider({kBridgeSpan, 0.4f, kBridgeWidth}, {0, kDeck - 0.4f, 0})};
  return {.Name = "Bridge", .Parts = {std::move(broken), std::move(whole)}};
}

Figure MakeRailroad() {
  Figure railroad{.Name = "TrainStation"};
  for (float end : {-1.0f, 1.0f}) {
    Clay track;
    track.Box({2.4f, 0.02f, kTunnelZ}, {0, 0, end * kTunnelZ / 2}, kStone, 0);
    for (float z = 0.5f; z < kTunnelZ; z++) track.Box({1.9f, 0.06f, 0.36f}, {0, 0, end * z}, kBark, 0);
    for (float x : {-0.6f, 0.6f}) track.Box({0.12f, 0.13f, kTunnelZ}, {x, 0, end * kTunnelZ / 2}, kMetal, 0);
    track.Box({0.3f, 1.1f, 0.3f}, {end * 2, 0, kRoadZ + end * 2}, kGray);
    railroad.Add({.Name = "Track", .Shape = std::move(track)});
    // A tunnel's mouth looks along z, which suits the northern end. The southern one needs half a
    // turn to face the valley as well.
    railroad.Add({.Name = end < 0 ? "NorthTunnel" : "SouthTunnel",
                  .Shape = Tunnel(),
                  .Position = {0, 0, end * (kTunnelZ - 1)},
                  .Rotation = {0, end < 0 ? 0.0f : 180.0f, 0},
                  .Components = Trigger({3, 3, 1}) + "<TunnelTrainEnter/>"});
  }
  railroad.Shape.Box({2.6f, 0.09f, 3}, {0, 0, kRoadZ}, kRope, 0);
  railroad.Add(CrossBar("CrossBar1", -1));
  railroad.Add(CrossBar("CrossBar2", 1));
  // These barriers reach from hill to hill, so that nobody walks around them.
  railroad.Add(town::Spot("RailroadGrids", {})).Components = Barrier({3, 2 * kTunnelZ + 13});
  // Centered on its spot, this area runs from 1.5 to 22.5 and so joins the strip of the railroad,
  // which ends at 1.5.
  railroad.Add(town::Spot("LeftAreaGrids", {12, 0, 0})).Components = Barrier({21, 2 * kTunnelZ + 13});
  railroad.Add(Siding());
  railroad.Components += R"(<TrainStation railroadGrids="RailroadGrids" leftAreaGrids="LeftAreaGrids" )"
                         R"(needUnlockGrids="Siding/UptownGrids" crossBar1="CrossBar1" crossBar2="CrossBar2"/>)";
  return railroad;
}

// The pond's colliders; MakeWater makes its water. Anglers walk up to the first of these colliders.
Figure MakePond() {
  // The pond measures 16 by 12. The collider for touches reaches 1 further on each side, and the
  // trigger for characters 5 further.
  Vector3 size(2 * kPondReach.x, 0.1f, 2 * kPondReach.y);
  return {.Name = "Pond",
          .Components = R"(<TraitTouchable/><Pond pondFishSpawnPoint="FishSpawnPoint"/>)",
          .Parts = {
              {.Name = "TouchCollider", .Layer = "Touchable", .Components = BoxCollider(size + Vector3(2, 0, 2))},
              {.Name = "WaterCollider",
               .Position = {0, kWaterLevel, 0},
               .Layer = "Water",
               .Components = BoxCollider(size, {0, -0.09f, 0})},
              town::Spot("FishSpawnPoint", {0, kWaterLevel - 0.5f, -3}),
              {.Name = "CharacterEnter", .Components = Trigger(size + Vector3(10, 3, 10)) + "<PondCharacterEnter/>"}}};
}

Figure MakePondStand() {
  Clay stand = NoticeBoard({1.8f, 1}, kBlue);
  stand.Ball({0.9f, 0.5f, 0.16f}, {0.15f, 1.15f, 0.1f}, kWater)
      .Roof({0.5f, 0.4f, 0.1f}, {-0.6f, 1.4f, 0.1f}, kWater)
      .Turned({0, 0, -90});
  stand.Cone(0.25f, 0.32f, 0.5f, {0.5f, 0, 0.5f}, kMetal, 8);
  return Touchable(Solid("PondFishing", std::move(stand), {2.3f, 2.5f, 1}), "<PondFishing/>");
}

}  // namespace standins::land
