/*
 * Models the things of the town out of boxes, cylinders and other simple shapes. Typically a
 * function fills a Clay, hands it to Solid() with the size that blocks the way, adds children for
 * parts that have to stay separate, and attaches the components last. Components refer to children
 * by name or path, so a child's name and the attribute that mentions it have to change together.
 */
#include "tools/asset-packer/stand-ins/land/Fixtures.h"

#include "tools/asset-packer/stand-ins/land/Layout.h"
#include "tools/asset-packer/stand-ins/land/Scenery.h"
#include "tools/asset-packer/stand-ins/things/Things.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"

#include <fmt/format.h>

#include <cmath>

namespace standins::land {
namespace {

constexpr int kOrderSlots = 12;

// Makes the paper for one place in a grid of four columns. Slot 5 is in column 5 % 4 = 1 and row 5
// / 4 = 1, so x = 0.99 - 0.66 = 0.33 and y = 2.36 - 0.56 = 1.8. Names count from 1, as the lists
// in MakeOrderBoard() do. Only the first seven plain papers begin active.
Figure OrderPaper(int slot, bool isEnough) {
  Clay paper;
  paper.Box({0.5f, 0.48f, 0.02f}, {0, -0.24f, 0}, isEnough ? Mix(kPaper, kYoungLeaf, 0.4f) : kPaper, 0);
  paper.Box({0.08f, 0.08f, 0.06f}, {0, 0.17f, 0}, kRed, 0);
  if (isEnough) {
    // Two strokes make a tick. Turned() acts on the box just before it, so each stroke has its own
    // angle.
    paper.Box({0.06f, 0.14f, 0.04f}, {-0.02f, -0.14f, 0}, kLeaf, 0).Turned({0, 0, -45});
    paper.Box({0.06f, 0.28f, 0.04f}, {0.02f, -0.14f, 0}, kLeaf, 0).Turned({0, 0, 40});
  } else {
    for (float line : {0.02f, -0.1f}) paper.Box({0.32f, 0.03f, 0.03f}, {0, line, 0}, kGray, 0);
  }
  return {.Name = std::to_string(slot + 1),
          .Shape = std::move(paper),
          .Position = {0.99f - 0.66f * (slot % 4), 2.36f - 0.56f * (slot / 4), 0.11f},
          .Rotation = {0, 0, 14 * Chance(slot, 1) - 7},
          .IsActive = !isEnough && slot < 7};
}

Clay Stall(float width, int color) {
  constexpr float kLarger = 1.7f;  // scale of the awning, which is made for shops
  Clay stall;
  stall.Box({width - 0.3f, 0.85f, 1.1f}, {0, 0, 0.45f}, kWood).Box({width, 0.1f, 1.3f}, {0, 0.85f, 0.45f}, kRope);
  for (float side : {-1.0f, 1.0f}) {
    // The awning slopes down to the front, so the posts at the back are taller: 2.55 + 0.9 * 0.36
    // = 2.87 against 2.55 - 0.2 * 0.36 = 2.48.
    for (float z : {-0.9f, 0.2f})
      stall.Box({0.14f, 2.55f - z * 0.36f, 0.14f}, {side * (width / 2 - 0.1f), 0, z}, kDarkWood, 0);
  }
  // The width is divided first because Add() enlarges the awning again: a counter of 3.4 gets 3.7
  // / 1.7 * 1.7 = 3.7.
  return stall.Add(town::Awning((width + 0.3f) / kLarger, color), {0, 2.65f, -1}, kLarger);
}

Clay Cup() {
  Clay cup;
  cup.Cone(0.4f, 0.1f, 0.3f, {}, kGold, 10).Cylinder(0.1f, 0.3f, {0, 0.25f, 0}, kGold, 8);
  cup.Cone(0.15f, 0.5f, 0.3f, {0, 0.5f, 0}, kGold, 10).Cone(0.5f, 0.6f, 0.6f, {0, 0.8f, 0}, kGold, 10).Above(kYellow);
  for (float side : {-1.0f, 1.0f}) cup.Box({0.35f, 0.4f, 0.1f}, {side * 0.65f, 0.85f, 0}, kGold);
  // A thin dark disc at the height of the rim, 0.8 + 0.6 = 1.4, makes the solid cup look hollow.
  return cup.Cylinder(0.5f, 0.01f, {0, 1.4f, 0}, Mix(kGold, kDarkWood, 0.5f), 10);
}

// A round shape with upright stripes, for a balloon or a tent. Each ring has a radius (x) and a height (y).
Clay Striped(const std::vector<Vector2>& rings, int color) {
  Clay clay;
  // Twelve stripes of 30 degrees close the circle. Their number has to be even, or two stripes of
  // one colour would meet at the end.
  for (int stripe = 0; stripe < 12; stripe++) {
    std::vector<Clay::Corner> corners;
    for (Vector2 ring : rings) {
      // Each ring gives two corners, one for either edge of the stripe, which makes the rows of 2
      // for Sheet(). A ring with radius 0 closes the shape in a point.
      for (int side : {1, 0}) {
        float turn = (stripe + side) * engine::kPi / 6;
        corners.push_back({{std::sin(turn) * ring.x, ring.y, std::cos(turn) * ring.x}, stripe % 2 ? kWhite : color});
      }
    }
    clay.Sheet(2, corners);
  }
  return clay;
}

}  // namespace

Figure MakeOrderBoard() {
  Figure board = Solid("OrderBoard", NoticeBoard({2.9f, 1.85f}, kRed), {3.4f, 3.3f, 0.9f});
  Figure& allPapers = board.Add({.Name = "Papers", .Components = "<MeshCombiner/>"});
  for (bool isEnough : {false, true}) {
    Figure& papers = allPapers.Add({.Name = isEnough ? "EnoughSlots" : "NotEnoughSlots"});
    for (int slot = 0; slot < kOrderSlots; slot++) papers.Add(OrderPaper(slot, isEnough));
  }
  board.Add(Curtain({2.9f, 1.85f}, kViolet));
  board.Add(Nest({1.1f, 3.48f, 0}));
  // Add() returns the child, so this switches off the effect and not the board.
  board
      .Add(Puffs("Fx_Effect", {0, 2, 0.4f}, kYellow,
                 R"(loop="false" duration="1" rate="0" burst="30" lifetime="0.5 1" speed="1 3" size="0.2 0.4")"))
      .IsActive = false;
  return Touchable(
      board,
      fmt::format(R"(<CueBirdNest/><OrderBoard Fx_Effect="Fx_Effect" curtain="Curtain" slotPaperCombiner="Papers" )"
                  R"(notEnoughSlots="{}" enoughSlots="{}"/>)",
                  Numbered("Papers/NotEnoughSlots", 1, kOrderSlots), Numbered("Papers/EnoughSlots", 1, kOrderSlots)));
}

Figure MakeRoadShop() {
  Clay stall = Stall(3.4f, kRed);
  float x = -1.05f;
  // Trays 0.85 wide at -1.05, 0 and 1.05 leave gaps of 0.2. They stand at 0.95, the top of the
  // counter (0.85 + 0.1).
  for (const char* ware : {"Apple", "Bread", "Carrot"}) {
    stall.Box({0.85f, 0.18f, 0.7f}, {x, 0.95f, 0.65f}, kDarkWood).Add(MakeThing(ware), {x, 1.08f, 0.65f}, 0.55f);
    x += 1.05f;
  }
  Figure shop = Solid("RoadShop", std::move(stall), {3.6f, 3, 2.2f});
  shop.Add(Curtain({3.1f, 1.5f}, kRed));
  shop.Add(Nest({1.2f, 3.1f, -0.7f}));
  return Touchable(shop, R"(<CueBirdNest/><RoadShop curtain="Curtain"/>)");
}

Figure MakeNameSign() {
  Clay board = NoticeBoard({3.5f, 1.2f}, kBlue);
  board.Box({3.3f, 1, 0.04f}, {0, 1, 0.1f}, kCream, 0);
  Figure sign = Solid("TownNameSign", std::move(board), {4, 2.7f, 0.8f});
  sign.Add(Lettering("TownName", "Lantern Lake", {0, 1.5f, 0.14f}, 0.36f));
  return Touchable(sign, "<TownNameSign/>");
}

// The statue is a placeholder: the game removes all children of this object and adds the owner's statue.
Figure MakeFameStatue() {
  // The paving is the place's own shape and not a child, so it stays when the children are
  // removed.
  Clay paving;
  paving.Cylinder(1.7f, 0.03f, {}, Mix(kStone, kGray, 0.3f), 16)
      .Cylinder(1.5f, 0.05f, {}, Mix(kStone, kWhite, 0.4f), 16);
  Figure place = Solid("FameStatue", std::move(paving), {2, 2.5f, 2});
  Clay statue;
  statue.Box({1.2f, 0.4f, 1.2f}, {}, kStone)
      .Cone(0.4f, 0.3f, 1, {0, 0.4f, 0}, kStone, 6)
      .Add(Lantern(kGlow), {0, 1.4f, 0}, 2);
  place.Add({.Name = "Statue", .Shape = std::move(statue)});
  return Touchable(place, "<FameStatue/>");
}

Figure MakeAchievementStatue() {
  Clay statue;
  statue.Box({1.9f, 0.3f, 1.9f}, {}, kStone).Box({1.3f, 0.9f, 1.3f}, {0, 0.3f, 0}, Mix(kStone, kWhite, 0.4f));
  statue.Box({0.7f, 0.35f, 0.06f}, {0, 0.55f, 0.65f}, kGold, 0).Add(Cup(), {0, 1.2f, 0});
  Figure figure = Solid("AchievementStatue", std::move(statue), {1.9f, 2.8f, 1.9f});
  figure.Add(Nest({0, 2.75f, 0}));
  // The sign advertises the statue's rewards. It is the statue's child, so that a touch on it counts for the statue.
  figure.Add(MakeChallengeSign()).Position = {0, 0, -1.5f};
  return Touchable(figure, "<CueBirdNest/><AchievementStatue/>");
}

// Only the kettle and the spoon move, so they form a skeleton of their own on a still stone base.
// The clips belong to SKEL, and their paths begin below it, as in Kettle/Spoon.
Figure MakeArtifactMixer() {
  Clay kettle, spoon;
  kettle.Ball({2.2f, 1.7f, 2.2f}, {}, Mix(kViolet, kInk, 0.35f))
      .Above(kViolet)
      .Cylinder(0.95f, 0.25f, {0, 1.45f, 0}, kGold);
  kettle.Cylinder(0.8f, 0.02f, {0, 1.7f, 0}, Mix(kWater, kYoungLeaf, 0.5f)).Marked(0.6f);
  spoon.Cylinder(0.07f, 1.4f, {0.3f, 1.5f, 0}, kWood, 6)
      .Turned({0, 0, -18})
      .Ball({0.3f, 0.3f, 0.3f}, {-0.3f, 1.6f, 0.2f}, kWhite, 1);
  Figure mixer = Solid("ArtifactMixer", Clay().Cylinder(1.4f, 0.25f, {}, kStone, 8), {2.6f, 2.6f, 2.6f});
  Figure skeleton{
      .Name = "SKEL",
      .Position = {0, 0.1f, 0},
      .Parts = {
          {.Name = "Kettle", .Shape = kettle, .Material = "Land/Lit", .Parts = {{.Name = "Spoon", .Shape = spoon}}}}};
  // Makes a clip that turns the spoon about the kettle's axis while the kettle stretches or
  // squashes: "start" takes its height from 1 to 0.85 at 0.5 seconds and back. Turns of 0 or 360
  // degrees end in the pose they began in, so nothing jumps when a clip repeats.
  auto stir = [](const char* name, float length, Clip::Wrap wrap, float turn, float swell) {
    return Clip(name, length, wrap)
        .Line("Kettle/Spoon", "rotation.y", {{0, 0}, {length, turn}})
        .Curve("Kettle", "scale.y", {{0, 1}, {length / 2, swell}, {length, 1}});
  };
  using enum Clip::Wrap;
  skeleton.Clips = {stir("idle01", 3, Loop, 0, 1.02f), stir("start", 1, Once, 360, 0.85f),
                    stir("produce", 1.2f, Loop, 360, 1.07f), stir("end", 1, Once, 360, 1.2f)};
  mixer.Add({.Name = "DRT", .Parts = {skeleton}});
  return Touchable(mixer, "<ArtifactMixer/>");
}

Figure MakeMasterHouse() {
  Clay house = Cottage({4, 2.3f, 3.2f}, kWall, Mix(kGreen, kBlue, 0.4f));
  house.Box({0.6f, 1.5f, 0.6f}, {1.1f, 2.7f, -0.6f}, kBrick);
  return Touchable(Solid("Master", std::move(house), {4.2f, 4, 3.4f}),
                   R"(<FixedIdentity type="MasterWorkHouse"/><MasterHouse/>)");
}

Figure MakePacking() {
  Clay stall = Stall(2.6f, kOrange);
  stall.Add(town::Parcel({0.6f, 0.48f, 0.6f}, kRope, kRed, 0.1f), {-0.6f, 0.95f, 0.6f}, 1, 15)
      .Add(town::Parcel({0.45f, 0.36f, 0.45f}, kRope, kBlue, 0.08f), {0.5f, 0.95f, 0.7f}, 1, -20);
  return Touchable(Solid("Packing", std::move(stall), {2.8f, 3, 2.2f}), R"(<FixedIdentity type="Packing"/><Packing/>)");
}

Figure MakeNewsStand() {
  Clay stand;
  stand.Cylinder(0.6f, 0.2f, {}, kStone, 8)
      .Cylinder(0.5f, 2, {}, kGreen, 8)
      .Cone(0.75f, 0, 0.6f, {0, 2, 0}, Mix(kGreen, kInk, 0.3f), 8);
  // Each paper is made at the front of the column, 0.5 from the axis, and then turned about it.
  // The one at 0 degrees faces the player and is the only one with red.
  for (float yaw : {-60.0f, 0.0f, 60.0f, 180.0f}) {
    stand.Add(Clay()
                  .Box({0.42f, 0.7f, 0.04f}, {0, 0.9f, 0.5f}, kPaper, 0)
                  .Box({0.3f, 0.25f, 0.06f}, {0, 1.25f, 0.5f}, yaw == 0 ? kRed : kBlue, 0),
              {}, 1, yaw);
  }
  return Touchable(Solid("AdvertPaper", std::move(stand), {1.2f, 2.6f, 1.2f}),
                   R"(<FixedIdentity type="PostBox"/><TestAdPeper/>)");
}

Figure MakeTent() {
  // The roof starts at 1.55, below the top of the walls at 1.7, and is wider than they are, so no
  // gap shows.
  Clay tent = Striped({{1.7f, 0}, {1.6f, 1.7f}}, kPink).Add(Striped({{1.95f, 1.55f}, {0.8f, 2.3f}, {0, 3.2f}}, kPink));
  tent.Roof({1.3f, 1.55f, 0.3f}, {0, 0, 1.58f}, Mix(kPink, kInk, 0.7f));
  Figure figure = Solid("Tent", std::move(tent), {3.4f, 3.2f, 3.4f});
  figure.Add(Nest({0, 3.25f, 0}));
  return Touchable(figure, "<CueBirdNest/><Tent/>");
}

Figure MakeChallengeSign() {
  Clay sign;
  sign.Cylinder(0.6f, 0.3f, {}, kStone, 8)
      .Cylinder(0.09f, 5, {}, kWood, 6)
      .Ball({0.35f, 0.35f, 0.35f}, {0, 4.95f, 0}, kGold, 1);
  sign.Box({1.3f, 1.7f, 0.06f}, {0, 3, 0.12f}, kBlue, 0).Box({1.5f, 0.1f, 0.12f}, {0, 4.7f, 0.12f}, kDarkWood, 0);
  sign.Add(Clay().Add(Cup(), {}, 0.5f), {0, 3.45f, 0.15f});
  return With(Solid("ChallengeBuild", std::move(sign), {1.2f, 5, 1.2f}), "<ChallengeBuild/>");
}

Figure MakeClock() {
  Clay post;
  post.Cone(0.35f, 0.14f, 0.5f, {}, kGray, 8).Cylinder(0.11f, 2.6f, {}, kGray, 8);
  // Cylinders stand upright until a turn of 90 degrees makes them face z. The dial then ends at
  // -0.17 + 0.34 = 0.17, just in front of the rim at 0.15, and the hands follow at 0.19.
  post.Cylinder(0.68f, 0.3f, {0, 3.1f, -0.15f}, kDarkWood, 14)
      .Turned({90, 0, 0})
      .Cylinder(0.56f, 0.34f, {0, 3.1f, -0.17f}, kPaper, 14)
      .Turned({90, 0, 0})
      .Marked(0.6f);
  Figure clock = Solid("Clock", std::move(post), {0.8f, 3.8f, 0.8f});
  // The hands begin at ten past ten and 30 seconds: 10 * 30 + 10 / 2 = 305 degrees, 10 * 6 = 60
  // and 30 * 6 = 180.
  struct {
    const char* name;
    Vector3 size;
    int color;
    float angle;
  } hands[] = {{"HourHand", {0.09f, 0.3f, 0.02f}, kInk, 305},
               {"MinuteHand", {0.06f, 0.46f, 0.03f}, kInk, 60},
               {"SecondHand", {0.025f, 0.5f, 0.04f}, kRed, 180}};
  // A box reaches up from its origin, so each hand turns about its lower end in the middle of the
  // dial. The depths grow from 0.02 to 0.04 so that no two hands share a face where they cross.
  for (auto& hand : hands) {
    clock.Add({.Name = hand.name,
               .Shape = Clay().Box(hand.size, {}, hand.color, 0),
               .CastsShadows = false,
               .Position = {0, 3.1f, 0.19f},
               .Rotation = {0, 0, hand.angle}});
  }
  return With(clock,
              R"(<Clock hourHand="HourHand" minuteHand="MinuteHand" secondHand="SecondHand" townClock="true"/>)");
}

Figure MakeBalloon() {
  Clay balloon = Striped(
      {{0.5f, 2.3f}, {1.3f, 3.2f}, {1.8f, 4.1f}, {1.8f, 4.9f}, {1.4f, 5.6f}, {0.7f, 6.05f}, {0, 6.15f}}, kOrange);
  balloon.Cylinder(1.4f, 0.12f, {}, kWood, 10)
      .Cone(0.6f, 0.75f, 0.9f, {0, 0.12f, 0}, kBark, 8)
      .Above(kStraw)
      .Cylinder(0.62f, 0.02f, {0, 1.02f, 0}, kDarkWood, 8);
  // The ropes rise from inside the basket's rim to 2.6. The balloon is as wide as their distance
  // from the axis at about 2.5, so their upper ends vanish in it.
  for (float yaw : {45.0f, 135.0f, 225.0f, 315.0f})
    balloon.Add(Clay().Cylinder(0.025f, 1.6f, {0, 1, 0.68f}, kRope, 3), {}, 1, yaw);
  Figure figure = Solid("HotAirBalloon", std::move(balloon), {2.8f, 6, 2.8f});
  figure.Add({.Name = "Coin",
              .Shape = Clay().Cylinder(0.28f, 0.08f, {}, kGold),
              .Position = {0, 0.6f, 0.68f},
              .Rotation = {90, 0, 0},
              .Components = R"(<HotAirBalloonCoin from="#D9A441" to="#FFFFFF"/>)"});
  return Touchable(figure, "<HotAirBalloon/>");
}

}  // namespace standins::land
