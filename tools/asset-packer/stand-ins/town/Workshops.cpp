/*
 * Builds a workshop with a part that moves. MakeWorkshop finds the trade for a name in kTrades and
 * calls its maker, which returns a fixed body, a tool, and the place, direction and length of the
 * tool's movement. ClipsOf turns that movement into four clips. The body becomes the figure SKEL,
 * with the tool below it at Mount/Tool, and smoke and sparks take their places from the same
 * Workshop, so a maker that shifts its mount shifts the sparks too.
 */
#include "tools/asset-packer/stand-ins/town/Buildings.h"
#include "tools/asset-packer/stand-ins/town/Fittings.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"

namespace standins::town {
namespace {

struct Workshop {
  Clay body;
  // The part that moves while the workshop works. It hangs in a mount, so that its clips begin at 0.
  Clay tool;
  // Both are given in the space of the body. The angles tilt the axis about which the tool goes
  // round: the mill leans its sails back by 16 degrees while its clips still turn plain
  // rotation.z.
  Vector3 mount, mountAngles;
  // The property of the tool that the clips drive. It has to suit the stroke: a position if the
  // tool goes to and fro, a rotation if it goes round.
  std::string_view field;
  float stroke = 0;  // how far the tool goes to and fro; if 0, it goes round
  Vector3 vent;      // where the smoke leaves
};

Workshop Mill() {
  Workshop mill{
      .mount = {0, 2.75f, 0.95f}, .mountAngles = {-16, 0, 0}, .field = "rotation.z", .vent = {0, 3.6f, -0.3f}};
  Clay tower;
  tower.Cone(1.3f, 1.22f, 0.4f, {}, kStone, 10).Cone(1.2f, 0.8f, 2.5f, {}, kWall, 10).Above(kWhite);
  // The tower narrows from 1.2 to 0.8 over a height of 2.5, a slope of about 9 degrees, so the
  // door and the windows are tilted by 8 and 9 degrees to lie against the wall.
  tower.Add(ConeRoof(1.05f, 1.1f, kRed), {0, 2.5f, 0}).AddTurned(Door(kRed), {0, 0, 1.2f}, {-8, 0, 0}, 0.75f);
  for (float yaw : {90.0f, 180.0f, 270.0f})
    tower.Add(Clay().AddTurned(Window(kRed), {0, 1.2f, 1}, {-9, 0, 0}, 0.8f), {}, 1, yaw);
  mill.body.Add(tower, {0, 0, -0.3f})
      .Add(Sack(kGold), {1.4f, 0, 1.2f})
      .Add(Sack(kLeaf), {-1.3f, 0, 1.3f})
      .Add(Bale(), {-1.45f, 0, -1.4f}, 1, 40);
  Clay sail;
  // A sail starts at 0 and reaches upwards, so that rolling copies of it about 0 makes the wheel.
  // The cloth lies to one side of the beam, from 0.03 to 0.55.
  sail.Box({0.1f, 1.7f, 0.1f}, {}, kBeam, 0).Box({0.52f, 1.25f, 0.04f}, {0.29f, 0.42f, 0}, kWhite, 0);
  for (float y : {0.42f, 1.0f, 1.6f}) sail.Box({0.56f, 0.07f, 0.08f}, {0.29f, y, 0}, kWood, 0);
  // The sails are short, because the mill stands between the camera and the player's house.
  for (float roll : {45.0f, 135.0f, 225.0f, 315.0f}) mill.tool.AddTurned(sail, {}, {0, 0, roll}, 0.72f);
  mill.tool.Add(Rod({0, 0, -0.7f}, {0, 0, 0.14f}, 0.16f, kDarkWood, 6));
  return mill;
}

Clay Loaf() {
  Clay loaf;
  loaf.Ball({1, 0.5f, 0.56f}, {0, -0.04f, 0}, kCopper).Above(kStraw);
  // Subtracting x * x lets the cuts follow the curve of the crust: 0.37 in the middle, about 0.32
  // at both ends.
  for (float x : {-0.22f, 0.0f, 0.22f})
    loaf.Box({0.07f, 0.1f, 0.26f}, {x, 0.37f - x * x, 0}, kCream, 0).Turned({0, 20, 0});
  return loaf;
}

// Both bakeries share this oven. The stroke is negative because the oven lies behind the mount:
// the loaf goes from z 1.25 to 0.8, past the mouth at 1.05. It glides at 0.62, just above the
// stone sill, whose top is at 0.6.
Workshop Oven(bool isSnowy) {
  Workshop bakery{.mount = {0.6f, 0.62f, 1.25f}, .field = "position.z", .stroke = -0.45f, .vent = {0.9f, 3.1f, -0.6f}};
  Clay& body = bakery.body;
  body.Cylinder(1.2f, 0.6f, {0.6f, 0, -0.2f}, kStone)
      .Ball({2.3f, 2.1f, 2.3f}, {0.6f, 0, -0.2f}, Darker(kBrick, 0.1f))
      .Above(Lighter(kBrick, 0.2f));
  // The glow ends 0.03 in front of the cream ring, so that the ring does not cover it.
  body.Add(Rod({0.6f, 0.75f, 0.3f}, {0.6f, 0.75f, 1.05f}, 0.6f, kCream, 10))
      .Add(Rod({0.6f, 0.75f, 1}, {0.6f, 0.75f, 1.08f}, 0.42f, kOrange, 10))
      .Marked(1);
  body.Box({1.3f, 0.6f, 1.1f}, {0.6f, 0, 1}, kStone).Add(Chimney(1.3f), {0.9f, 1.6f, -0.6f});
  Cottage hut{.size = {1.5f, 1.7f, 2.3f}, .roof = isSnowy ? kWhite : kStraw, .roofHeight = 0.7f, .hasDoor = false};
  body.Add(Build(hut), {-0.9f, 0, -0.3f})
      .Add(Loaf(), {-0.9f, 2.52f, -0.3f}, 1.7f, 60)
      .Add(LogPile(1.2f), {0.7f, 0, -1.62f}, 0.8f, 90);
  if (isSnowy) {
    // The snow on the dome reaches 2.22, a little above the dome's own top at 2.1. The snowman
    // stands where the other bakery has its sacks.
    body.Ball({1.9f, 1.1f, 1.9f}, {0.6f, 1.12f, -0.2f}, kWhite).Ball({0.7f, 0.62f, 0.7f}, {-1.2f, 0, 1.45f}, kWhite);
    body.Ball({0.46f, 0.44f, 0.46f}, {-1.2f, 0.54f, 1.45f}, kWhite)
        .Cone(0.16f, 0, 0.32f, {-1.2f, 0.93f, 1.45f}, kBerry, 6);
    body.Cone(0.05f, 0, 0.22f, {-1.2f, 0.76f, 1.64f}, kOrange, 4).Turned({90, 0, 0});
  } else {
    body.Add(Sack(kWhite), {-1.3f, 0, 1.4f}).Add(Sack(kWhite), {-0.7f, 0, 1.5f}, 0.8f);
  }
  bakery.tool.Box({0.56f, 0.04f, 0.5f}, {}, kWood, 0)
      .Box({0.08f, 0.05f, 0.4f}, {0, 0, 0.42f}, kWood, 0)
      .Add(Loaf(), {0, 0.04f, 0.04f}, 0.5f);
  return bakery;
}
// Trade::make takes no arguments, so each kind of oven needs a function of its own.
Workshop Bakery() { return Oven(false); }
Workshop SnowyBakery() { return Oven(true); }

Clay MilkChurn() {
  Clay churn;
  churn.Cylinder(0.26f, 0.5f, {}, kMetal, 10).Above(kWhite).Cone(0.26f, 0.15f, 0.16f, {0, 0.5f, 0}, kWhite, 10);
  churn.Cylinder(0.27f, 0.1f, {0, 0.36f, 0}, kBlue, 10).Cylinder(0.15f, 0.1f, {0, 0.66f, 0}, kMetal, 10);
  return churn.Cone(0.2f, 0.16f, 0.07f, {0, 0.76f, 0}, kBlue, 10);
}

Workshop Dairy() {
  Workshop dairy{.mount = {1.25f, 0.7f, 1.2f}, .field = "position.y", .stroke = 0.35f, .vent = {-0.75f, 3.4f, -0.5f}};
  Clay& body = dairy.body;
  // The dairy itself is a churn, 3.9 times as large as the one beside it. Its radius becomes about
  // 1.01, which puts its front at z 0.51, so the door at 0.46 is sunk slightly into the curve. The
  // vent lies straight above its lid, which ends at about 3.24.
  body.Add(MilkChurn(), {-0.75f, 0, -0.5f}, 3.9f).Add(Door(kBlue), {-0.75f, 0, 0.46f}, 0.8f);
  body.Add(Around(Rod({0.98f, 2, 0}, {1.05f, 2.6f, 0}, 0.07f, kSlate)
                      .Add(Rod({1.05f, 2.6f, 0}, {0.55f, 2.8f, 0}, 0.07f, kSlate)),
                  2),
           {-0.75f, 0, -0.5f});
  body.Add(Build({.size = {1.7f, 1.6f, 1.7f},
                  .wall = kWhite,
                  .roof = kBlue,
                  .top = Cottage::Top::Eaves,
                  .roofHeight = 0.7f,
                  .hasDoor = false}),
           {0.8f, 0, -0.6f});
  body.Add(MilkChurn(), {-1.5f, 0, 1.3f})
      .Add(Barrel(), {1.25f, 0, 1.2f}, 1.5f)
      .Cylinder(0.28f, 0.02f, {1.25f, 0.9f, 1.2f}, kCream, 8);
  body.Cylinder(0.36f, 0.22f, {0.25f, 0, 1.35f}, kGold, 10).Cylinder(0.27f, 0.2f, {0.27f, 0.22f, 1.33f}, kYellow, 10);
  dairy.tool.Cylinder(0.05f, 0.7f, {}, kDarkWood, 5).Box({0.4f, 0.08f, 0.08f}, {0, 0.68f, 0}, kDarkWood, 0);
  return dairy;
}

Workshop JamKitchen() {
  // The mount, the vent and the pot share x and z. They have to move together, or the spoon would
  // stir beside the pot.
  Workshop kitchen{.mount = {1.05f, 0.8f, 1.05f}, .field = "rotation.y", .vent = {1.05f, 1.1f, 1.05f}};
  Clay jar;
  jar.Cylinder(1.2f, 1.8f, {}, Darker(kBerry, 0.25f))
      .Above(kBerry)
      .Cone(1.2f, 0.85f, 0.32f, {0, 1.8f, 0}, kBerry)
      .Above(kGlass);
  jar.Add(Door(kPink), {0, 0, 1.16f}, 0.8f);
  Clay label = Clay().Box({0.8f, 0.9f, 0.16f}, {0, 0.55f, 1.14f}, kPaper, 0).Add(Porthole(0.2f, kPink), {0, 1, 1.22f});
  for (float yaw : {90.0f, 180.0f, 270.0f}) jar.Add(label, {}, 1, yaw);
  // A strawberry lies on the jar's lid.
  jar.Cylinder(0.85f, 0.14f, {0, 2.12f, 0}, kGlass)
      .Cylinder(0.96f, 0.22f, {0, 2.24f, 0}, kGold)
      .Cylinder(0.76f, 0.03f, {0, 2.46f, 0}, kYellow);
  jar.Cone(0.12f, 0.46f, 0.5f, {0, 2.46f, 0}, kBerry, 8).Cone(0.46f, 0.3f, 0.22f, {0, 2.96f, 0}, kBerry, 8);
  jar.Add(Around(Clay().Cone(0.12f, 0, 0.42f, {0, 3.2f, 0}, kLeaf, 4).Turned({88, 0, 0}), 5))
      .Cylinder(0.05f, 0.25f, {0, 3.18f, 0}, kStem, 4);
  Clay pot;
  pot.Cylinder(0.56f, 0.2f, {}, kStone, 8).Cylinder(0.42f, 0.14f, {0, 0.2f, 0}, kOrange, 8).Marked(1);
  pot.Cone(0.45f, 0.68f, 0.25f, {0, 0.32f, 0}, kCopper)
      .Cylinder(0.68f, 0.4f, {0, 0.57f, 0}, kCopper)
      .Cylinder(0.58f, 0.02f, {0, 0.97f, 0}, Darker(kBerry));
  kitchen.body.Add(jar, {-0.45f, 0, -0.45f}).Add(pot, {1.05f, 0, 1.05f});
  for (float x : {-1.5f, -1.1f})
    kitchen.body.Cylinder(0.16f, 0.3f, {x, 0, 1.4f}, x < -1.2f ? kGold : kViolet, 7)
        .Cylinder(0.18f, 0.08f, {x, 0.3f, 1.4f}, kWhite, 7);
  // The spoon leans, so that turning it about the upright axis leads its bowl round the pot. The
  // bowl reaches 0.48 from the axis, within the jam's 0.58, and dips below the jam's surface at
  // 0.97, as the mount is at 0.8.
  kitchen.tool.Add(Rod({0.36f, 0, 0}, {0.1f, 0.95f, 0}, 0.055f, kWood))
      .Ball({0.3f, 0.3f, 0.14f}, {0.33f, 0.04f, 0}, kWood, 1);
  return kitchen;
}

Workshop Loom() {
  Workshop loom{
      .mount = {1.5f, 0.95f, 0.8f}, .mountAngles = {0, 60, 0}, .field = "rotation.z", .vent = {-0.3f, 1.6f, 0.3f}};
  Clay& body = loom.body;
  body.Add(Build({.size = {2.9f, 1.7f, 1.2f},
                  .roof = kTeal,
                  .top = Cottage::Top::Eaves,
                  .roofHeight = 0.6f,
                  .hasDoor = false}),
           {0, 0, -1.05f});
  // The cloth runs from a high beam down to a roll.
  for (float x : {-1.35f, 0.75f}) {
    body.Box({0.16f, 2.1f, 0.16f}, {x, 0, -0.05f}, kWood, 0).Box({0.16f, 0.6f, 0.16f}, {x, 0, 1.45f}, kWood, 0);
    body.Add(Rod({x, 1.9f, -0.05f}, {x, 0.5f, 1.45f}, 0.07f, kBeam, 4));
  }
  body.Add(Rod({-1.5f, 1.95f, -0.05f}, {0.9f, 1.95f, -0.05f}, 0.12f, kBeam, 6))
      .Add(Rod({-1.25f, 0.48f, 1.45f}, {0.65f, 0.48f, 1.45f}, 0.22f, kPink, 8));
  // Seven stripes, each 0.26 wide and 0.26 apart, touch without a gap and cover x from -1.21 to
  // 0.61, just within the ends of the roll. Their middle is at -0.3, halfway between the posts.
  float x = -1.08f;
  for (int color : {kPink, kWhite, kBlue, kYellow, kBlue, kWhite, kPink}) {
    // The cloth is tilted to follow the slanting side rails. Its upper edge comes out near y 1.47
    // and z 0.45, where the threads to the high beam begin.
    body.Box({0.26f, 0.04f, 1.35f}, {x, 1.02f, 0.95f}, color, 0)
        .Turned({42, 0, 0})
        .Add(Rod({x, 1.45f, 0.47f}, {x, 2, -0.05f}, 0.03f, color, 3));
    x += 0.26f;
  }
  body.Box({2, 0.1f, 0.14f}, {-0.3f, 1.45f, 0.47f}, kDarkWood, 0);
  body.Ball({0.95f, 0.95f, 0.95f}, {0.65f, 2.3f, -1.05f}, kViolet)
      .Above(Lighter(kViolet))
      .Ball({0.66f, 0.66f, 0.66f}, {-0.15f, 2.36f, -1.05f}, kYellow);
  for (float side : kSides)
    body.Add(Rod({0.65f - side * 0.5f, 2.45f, -1.05f}, {0.65f + side * 0.5f, 3.55f, -1.05f + side * 0.1f}, 0.035f,
                 kWhite, 4));
  body.Add(Rod({1.3f, 0, 0.5f}, {1.38f, 0.98f, 0.73f}, 0.06f, kBeam, 4))
      .Add(Rod({1.2f, 0, 1.05f}, {1.38f, 0.98f, 0.73f}, 0.06f, kBeam, 4));
  // One spoke with its piece of the rim. Eight copies, 45 degrees apart, close the rim: an octagon
  // whose sides lie 0.56 from the hub has sides about 0.46 long.
  Clay eighth = Clay().Box({0.05f, 0.5f, 0.05f}, {}, kWood, 0).Box({0.46f, 0.09f, 0.1f}, {0, 0.47f, 0}, kRed, 0);
  for (float roll = 0; roll < 360; roll += 45) loom.tool.AddTurned(eighth, {}, {0, 0, roll});
  loom.tool.Add(Rod({0, 0, -0.18f}, {0, 0, 0.08f}, 0.08f, kDarkWood));
  return loom;
}

Workshop LanternMaker() {
  Workshop maker{.mount = {0, 2.95f, -0.1f}, .field = "rotation.y", .vent = {0, 3.7f, -0.1f}};
  Clay house =
      Build({.size = {2.3f, 1.7f, 2.3f}, .roof = Darker(kBlue, 0.25f), .top = Cottage::Top::Hip, .roofHeight = 0.55f});
  house.Add(DoorLeaf(Darker(kBlue, 0.4f)), {0, 0, 1.15f});
  house.Ball({1.3f, 1.15f, 1.3f}, {0, 2.25f, 0}, kOrange)
      .Above(kYellow)
      .Marked(1)
      .Cylinder(0.32f, 1.2f, {0, 2.25f, 0}, kBerry, 8);
  maker.body.Add(house, {0, 0, -0.1f});
  for (float side : kSides)
    maker.body.Cylinder(0.04f, 0.6f, {side * 1.45f, 0, 1.5f}, kDarkWood, 4)
        .Add(PaperLantern(kOrange), {side * 1.45f, 0.55f, 1.5f}, 1.3f);
  // The arms rest at 45, 135, 225 and 315 degrees, over the corners of the square house.
  float yaw = 45;
  for (int color : {kPink, kGreen, kBerry, kWater}) {
    Clay arm =
        Rod({0, 0.55f, 0}, {0, 0.3f, 1.45f}, 0.04f, kDarkWood, 4).Add(PaperLantern(color), {0, -0.28f, 1.4f}, 1.5f);
    maker.tool.Add(arm, {}, 1, yaw);
    yaw += 90;
  }
  maker.tool.Ball({0.26f, 0.26f, 0.26f}, {0, 0.48f, 0}, kGold, 1);
  return maker;
}

// A vat in which reeds are pressed by a screw that goes round.
Workshop SyrupPress(bool isGrand) {
  // The mount lies on the axis of the vat, just above the syrup, whose surface is at 1.27.
  Workshop press{.mount = {0, 1.3f, -0.3f}, .field = "rotation.y", .vent = {0, 1.5f, -0.3f}};
  Clay& body = press.body;
  body.Cylinder(1.25f, 0.25f, {0, 0, -0.3f}, kStone, 10)
      .Cylinder(1, 1, {0, 0.25f, -0.3f}, isGrand ? kCopper : kWood, 10)
      .Cylinder(0.88f, 0.02f, {0, 1.25f, -0.3f}, kOrange, 10);
  for (float y : {0.4f, 1.0f}) body.Cylinder(1.03f, 0.1f, {0, y, -0.3f}, isGrand ? kGold : kSlate, 10);
  for (float side : kSides) body.Box({0.24f, 2.6f, 0.3f}, {side * 1.4f, 0, -0.3f}, kBeam, 0);
  body.Box({3.2f, 0.26f, 0.36f}, {0, 2.5f, -0.3f}, kBeam, 0)
      .Add(Rod({0, 0.8f, 0.6f}, {0, 0.72f, 1.15f}, 0.09f, kCopper))
      .Add(Barrel(), {0, 0, 1.3f})
      .Add(Bale(), {-1.3f, 0, 1.2f}, 1, 30);
  // The roof rests on the crossbeam, which ends at 2.5 + 0.26 = 2.76.
  if (isGrand) body.Add(HipRoof({3, 0.7f, 1.4f}, kTeal), {0, 2.76f, -0.3f}).Add(Barrel(), {1.3f, 0, 1.2f}, 1.3f);
  // The screw is 1.2 long, so from its mount at 1.3 it just meets the crossbeam at 2.5.
  press.tool.Cylinder(0.13f, 1.2f, {}, kMetal, 6).Cylinder(0.7f, 0.12f, {}, kDarkWood, 10);
  // The handles reach 1 from the axis. The posts' inner faces are at 1.28, so the handles pass
  // them as they go round.
  press.tool.Add(Rod({-1, 0.7f, 0}, {1, 0.7f, 0}, 0.06f, kRed)).Add(Rod({0, 0.7f, -1}, {0, 0.7f, 1}, 0.06f, kRed));
  return press;
}
Workshop PlainSyrupPress() { return SyrupPress(false); }
Workshop GrandSyrupPress() { return SyrupPress(true); }

struct Trade {
  std::string_view word;
  Workshop (*make)();
  int smoke, sparks;
};
// BakerySnow stands before Bakery and SyrupGrand before Syrup, so that a search from the top meets
// the longer word first. Keep that order when adding a trade.
constexpr Trade kTrades[] = {
    {"Mill", Mill, kSand, kStraw},
    {"BakerySnow", SnowyBakery, kWhite, kGlass},
    {"Bakery", Bakery, kWhite, kOrange},
    {"Dairy", Dairy, kWhite, kWhite},
    {"Jam", JamKitchen, kPink, kBerry},
    {"Loom", Loom, kCream, kViolet},
    {"Lantern", LanternMaker, kGlow, kGlow},
    {"SyrupGrand", GrandSyrupPress, kCream, kGold},
    {"Syrup", PlainSyrupPress, kCream, kOrange},
};

// Returns the workshop's clips. Each ends in the position in which the next one begins.
std::vector<Clip> ClipsOf(const Workshop& workshop) {
  // The path starts at the figure that holds the clips, so it must match the names Mount and Tool
  // that MakeWorkshop gives. The empty path is that figure itself.
  constexpr const char* kTool = "Mount/Tool";
  std::string_view field = workshop.field;
  Clip idle("idle01", 1, Clip::Wrap::Loop), start("start", 1.2f), produce("produce", 2.4f, Clip::Wrap::Loop),
      end("end", 1.2f);
  idle.Line("", "scale.y", {{0, 1}, {1, 1}}).Line(kTool, field, {{0, 0}, {1, 0}});
  start.Curve("", "scale.y", {{0, 1}, {0.25f, 0.93f}, {0.55f, 1.05f}, {1.2f, 1}});
  produce.Curve("", "scale.y", {{0, 1}, {0.6f, 1.025f}, {1.2f, 1}, {1.8f, 1.025f}, {2.4f, 1}});
  end.Curve("", "scale.y", {{0, 1}, {0.6f, 1.05f}, {0.9f, 0.97f}, {1.2f, 1}});
  // A tool with a stroke goes out and back twice in each round of produce. While starting and
  // ending it makes one movement of half the length: -0.225 for the oven's -0.45.
  if (float stroke = workshop.stroke; stroke != 0) {
    produce.Curve(kTool, field, {{0, 0}, {0.6f, stroke}, {1.2f, 0}, {1.8f, stroke}, {2.4f, 0}});
    for (Clip* clip : {&start, &end}) clip->Curve(kTool, field, {{0, 0}, {0.6f, stroke / 2}, {1.2f, 0}});
  } else {
    // One full turn in 2.4, as a straight line so that the speed stays even. 360 is the same
    // position as 0, so the loop closes without a jump.
    produce.Line(kTool, field, {{0, 0}, {2.4f, 360}});
    // The tool draws back by 20 degrees before it starts, and swings on by 30 degrees and returns
    // when it ends.
    for (Clip* clip : {&start, &end})
      clip->Curve(kTool, field, {{0, 0}, {0.6f, clip == &start ? -20.0f : 30.0f}, {1.2f, 0}});
  }
  return {idle, start, produce, end};
}

}  // namespace

Figure MakeWorkshop(std::string_view name, Cells area) {
  const Trade& trade = EntryFor(name, kTrades);
  Workshop workshop = trade.make();
  // The shapes are copied, not moved, because the mount, the vent and the tool are still read
  // below.
  Figure moving{.Name = "SKEL", .Shape = workshop.body, .Clips = ClipsOf(workshop)};
  // Mount keeps the place and the tilt, and Tool below it starts at 0. If they were one figure,
  // the clips would overwrite what the maker has set.
  moving.Add({.Name = "Mount", .Position = workshop.mount, .Rotation = workshop.mountAngles})
      .Add({.Name = "Tool", .Shape = workshop.tool});
  moving.Add(Smoke("particle", workshop.vent, trade.smoke));
  moving.Add(Burst("FX_" + std::string(name) + "_particle", workshop.mount, trade.sparks));

  // The slab belongs to the outer figure and not to SKEL, so the ground stays still while the
  // clips stretch the workshop.
  Figure figure = Standing(name, Slab(area, kPaving), {});
  figure.Part("DRT").Add(std::move(moving));
  // People who walk up to the walls are inside the first box, and collect what is ready.
  MakeTouchable(figure, {area.Width, 1, area.Depth});
  // The walls begin 0.6 inside each edge, which leaves a strip around them where people can stand
  // and still be in the box above.
  figure.Add(Obstacle({area.Width - 1.2f, 3, area.Depth - 1.2f}));
  return figure;
}

}  // namespace standins::town
