/*
 * Models what people hold in their hands, and paints the sheet of spray for the watering can.
 * MakeTool picks a maker by the tool's name, or lays a general thing along z if there is none, and
 * then names and dyes the result. The makers build along z, away from the hand, from sticks,
 * blades and turned profiles. Tools that move or give off something are trees of named parts, and
 * clips, components and other code find these by name, so a part and the paths to it must be
 * renamed together. MakeLantern and PaintSpray are called on their own and do not pass through
 * MakeTool.
 */
#include "tools/asset-packer/stand-ins/people/Tools.h"

#include "tools/asset-packer/stand-ins/craft/Words.h"
#include "tools/asset-packer/stand-ins/people/Curves.h"
#include "tools/asset-packer/stand-ins/people/Wear.h"
#include "tools/asset-packer/stand-ins/things/Things.h"
#include "tools/painting/Picture.h"

#include <algorithm>
#include <cmath>

namespace standins::people {
namespace {

// The sheet has 8 * 4 = 32 cells, but only those numbered below 20 are ever painted.
constexpr int kSprayColumns = 8, kSprayRows = 4, kSprayFrames = 20;
// Lays a thing that stands upright along y down along z, the direction in which tools point.
constexpr Vector3 kAlongZ(90, 0, 0);

// The handle starts 0.1 behind the origin, so the length counts only what lies ahead of it:
// Handle(0.56f) is 0.66 long.
Clay Handle(float length, int color = kWood) { return Stick({0, 0, -0.1f}, {0, 0, length}, 0.024f, 0.021f, color, 8); }

// A flat piece of iron in the plane of the swing. Its corners are given along z and y.
Clay Blade(const std::vector<Vector2>& outline, float thickness, int color) {
  // The middle is the average of the corners. Both sides are fans of triangles around it, raised
  // by half the thickness, while the outline itself stays at x = 0. So the blade is thick in the
  // middle and sharp all round. The middle must see every corner, or triangles would overlap.
  Vector2 middle;
  for (Vector2 corner : outline) middle += corner / static_cast<float>(outline.size());
  Clay clay;
  for (std::size_t i = 0; i < outline.size(); i++) {
    Vector2 from = outline[i], to = outline[(i + 1) % outline.size()];
    Vector3 a(0, from.y, from.x), b(0, to.y, to.x);
    // The second side swaps a and b so that it looks the other way. The order of the outline
    // therefore decides whether the faces look outwards; the outlines here run clockwise when z
    // points right and y up.
    clay.Face({{thickness / 2, middle.y, middle.x}, a, b}, color)
        .Face({{-thickness / 2, middle.y, middle.x}, b, a}, color);
  }
  return clay;
}

Figure Plain(const Clay& shape) { return {.Shape = shape}; }

// The blade hangs from the axis of the handle towards smaller y, and widens from 0.1 at the handle
// to 0.22 near its edge.
Figure Axe() {
  return Plain(
      Handle(0.56f)
          .Box({0.065f, 0.12f, 0.11f}, {0, -0.055f, 0.47f}, kRed, 0.015f)
          .Add(Blade({{0.42f, 0}, {0.52f, 0}, {0.58f, -0.17f}, {0.47f, -0.2f}, {0.36f, -0.17f}}, 0.06f, kMetal)));
}

Figure Pickaxe() {
  Clay clay = Handle(0.56f).Box({0.07f, 0.1f, 0.08f}, {0, -0.05f, 0.5f}, kGray, 0.015f);
  for (float side : {-1.0f, 1.0f}) {
    // Each arm bends back towards the hand, from z = 0.505 over 0.485 to 0.43. The outer stick
    // starts with the radius at which the inner one ends, and runs out to a point.
    Vector3 bend(0, side * 0.14f, 0.485f);
    clay.Add(Stick({0, 0, 0.505f}, bend, 0.036f, 0.028f, kMetal))
        .Add(Stick(bend, {0, side * 0.27f, 0.43f}, 0.028f, 0, kMetal));
  }
  return Plain(clay);
}

Figure Saw() {
  // The wire repeats its first point at the end to close the grip.
  Clay clay = Wire({{0, 0.06f, -0.03f}, {0, -0.07f, -0.03f}, {0, -0.07f, 0.1f}, {0, 0.06f, 0.1f}, {0, 0.06f, -0.03f}},
                   0.026f, kRed);
  clay.Add(Blade({{0.1f, 0.06f}, {0.56f, 0}, {0.56f, -0.07f}, {0.1f, -0.07f}}, 0.015f, kMetal));
  // Nine teeth stand side by side on the lower edge of the blade. The last starts at 0.506 and
  // ends at 0.553, just short of the blade's end at 0.56; a higher limit would let a tooth hang in
  // the air.
  for (float z = 0.13f; z < 0.52f; z += 0.047f)
    clay.Add(Flap({{0, -0.07f, z}, {0, -0.07f, z + 0.047f}, {0, -0.105f, z + 0.03f}}, kMetal));
  return Plain(clay);
}

Figure Trowel() {
  // Blade works in an upright plane, so the scoop is turned by 90 degrees about z to lie flat. It
  // begins at 0.14 and the gray stick ends at 0.18, so the two overlap.
  Clay scoop = Blade({{0.14f, 0.05f}, {0.26f, 0.06f}, {0.38f, 0}, {0.26f, -0.06f}, {0.14f, -0.05f}}, 0.025f, kMetal);
  return Plain(
      Handle(0.09f, kGreen).Add(Stick({}, {0, 0, 0.18f}, 0.012f, 0.012f, kGray)).AddTurned(scoop, {}, {0, 0, 90}));
}

// A rake with a basket behind its teeth, in which the shells stay.
Figure ShellBasket() {
  Clay clay = Handle(0.26f);
  // The profile climbs the outside to the rim at 0.02 and then comes back down inside to -0.07.
  // This makes the basket hollow, with a floor 0.03 above its underside.
  clay.Add(Turn({{-0.1f, 0, kRope},
                 {-0.09f, 0.08f, kRope},
                 {-0.05f, 0.108f, kWood},
                 {-0.025f, 0.116f, kRope},
                 {0, 0.122f, kDarkWood},
                 {0.02f, 0.115f, kWood},
                 {-0.06f, 0.07f, kWood},
                 {-0.07f, 0}},
                {.at = {0, 0, 0.35f}, .sides = 10}));
  for (float x : {-0.06f, 0.0f, 0.06f}) {
    // The outer teeth start further back, at 0.46 - 0.06 * 0.3 = 0.442, to follow the round front
    // of the basket.
    clay.Add(Stick({x, 0, 0.46f - std::abs(x) * 0.3f}, {x, -0.12f, 0.53f}, 0.016f, 0.004f, kMetal, 4));
  }
  return Plain(clay.Add(Blob({0.09f, 0.05f, 0.08f}, {0.02f, -0.03f, 0.35f}, kPink, 1)));
}

Figure Pole() {
  Clay clay = Handle(1.05f, kStraw);
  // The rings are wider than the handle, whose radius is at most 0.024, so they show all round it.
  for (float z : {0.2f, 0.5f, 0.8f}) clay.Add(Stick({0, 0, z}, {0, 0, z + 0.025f}, 0.029f, 0.029f, kWood));
  for (float side : {-1.0f, 1.0f}) clay.Add(Stick({0, 0, 1.03f}, {side * 0.08f, 0, 1.2f}, 0.02f, 0.012f, kWood));
  return Plain(clay);
}

Figure Phone() {
  return Plain(Clay()
                   .Box({0.12f, 0.035f, 0.21f}, {0, -0.01f, 0.1f}, kRed, 0.012f)
                   .Box({0.09f, 0.039f, 0.12f}, {0, -0.012f, 0.125f}, kGlass, 0)
                   .Add(Stick({0.04f, 0.008f, 0.2f}, {0.04f, 0.008f, 0.26f}, 0.008f, 0.008f, kInk, 4)));
}

Figure WateringCan() {
  int dark = Mix(kBlue, kInk, 0.25f);
  // The end of the spout. The sprinkler head and the spray are placed from it too, so that they
  // move along when it changes.
  Vector3 rose(0, -0.06f, 0.34f);
  // The last two points lead from the rim back to the axis and close the can with a surface of
  // water.
  Clay clay = Turn({{-0.28f, 0, dark},
                    {-0.28f, 0.105f, dark},
                    {-0.25f, 0.105f, kBlue},
                    {-0.11f, 0.095f, dark},
                    {-0.095f, 0.07f, kWater},
                    {-0.11f, 0}},
                   {.at = {0, 0, 0.03f}, .depth = 1.2f});
  clay.Add(Wire({{0, -0.13f, -0.085f}, {0, 0, -0.06f}, {0, 0, 0.08f}, {0, -0.11f, 0.13f}}, 0.016f, dark));
  clay.Add(Stick({0, -0.24f, 0.12f}, rose, 0.028f, 0.018f, kBlue))
      .Add(Stick(rose, rose + Vector3(0, 0.025f, 0.045f), 0.018f, 0.055f, kGold, 8));

  // The game shifts the texture by whole frames, counting down from 1, so the texture coordinates of these sheets begin
  // below 0.
  constexpr float kWide = 1.0f / kSprayColumns, kHigh = 1.0f / kSprayRows;
  // The sheet covers one frame: with a shift of 1, its v from -0.25 to 0 becomes 0.75 to 1, the
  // top row. The edge at z = 0 has the top of the frame, where PaintSpray puts the spout. A second
  // sheet crosses this one, so that the spray can be seen from the side as well.
  Clay sheet = Clay().Face({{-0.25f, 0, 0.6f}, {-0.25f, 0, 0}, {0.25f, 0, 0}, {0.25f, 0, 0.6f}}, kUntinted,
                           {{0, -kHigh}, {0, 0}, {kWide, 0}, {kWide, -kHigh}});
  // AddTool looks for this name to tell a can from other tools, and leaves the part out of the
  // icon.
  Figure spray{.Name = "FX_spray",
               .Shape = Clay(sheet).AddTurned(sheet, {}, {0, 0, 90}),
               .Material = "Tools/Spray",
               .CastsShadows = false,
               .Position = kIntoTheFist + rose + Vector3(0, 0.025f, 0.045f),
               .Rotation = {30, 0, 0}};
  // Only the can's shape is moved into the fist, not the figure, which is why the spray adds
  // kIntoTheFist to its own position.
  return {.Shape = Clay().Add(clay, kIntoTheFist), .Components = "<Pot/>", .Parts = {spray}};
}

Figure ButterflyNet() {
  Clay net = Handle(0.8f, kStraw);
  // As with the basket, the profile returns on the inside, so the net is an open bag. Its ring of
  // radius 0.17 around z = 0.96 reaches back to about 0.79, where the handle ends at 0.8.
  net.Add(Turn({{-0.3f, 0, kWhite}, {-0.15f, 0.13f, kWhite}, {0, 0.17f, kWood}, {0.02f, 0.16f, kWhite}, {-0.26f, 0}},
               {.at = {0, 0, 0.96f}, .sides = 10}));
  return {.Shape = net, .Components = "<Net/>"};
}

Figure Sprayer() {
  Clay bottle = Stick({0, -0.2f, 0}, {0, 0.04f, 0}, 0.07f, 0.04f, kGreen, 8);
  bottle.Add(Stick({0, 0.05f, -0.03f}, {0, 0.06f, 0.14f}, 0.03f, 0.015f, kWhite));
  // The mist starts 0.01 in front of the nozzle's tip.
  Figure mist{.Name = "Mist",
              .Position = {0, 0.06f, 0.15f},
              .Components = R"(<ParticleSystem material="Materials/Particle" color="#CFEFFF" rate="40" )"
                            R"(lifetime="0.3 0.5" speed="1.5 2" size="0.08 0.16" coneAngle="14"/>)"};
  return {.Shape = bottle, .Components = "<Spray/>", .Parts = {mist}};
}

Figure Slingshot() {
  Figure fork{.Name = "Fork", .Shape = Handle(0.1f), .Position = kIntoTheFist};
  // The band is a part of its own because the clips stretch it along y. Its ends lie at y = 0 and
  // stay on the fork at any scale, while the stone at 0.06 moves: a scale of 4 draws it to 0.24,
  // and -1.5 flings it through to -0.09.
  Figure band{
      .Name = "Band", .Shape = Blob({0.055f, 0.018f, 0.055f}, {0, 0.06f, 0}, kDarkWood, 1), .Position = {0, 0, 0.24f}};
  for (float side : {-1.0f, 1.0f}) {
    fork.Shape.Add(Wire({{0, 0, 0.09f}, {side * 0.07f, 0, 0.16f}, {side * 0.08f, 0, 0.26f}}, 0.022f, kWood));
    band.Shape.Add(Wire({{side * 0.08f, 0, 0}, {0, 0.06f, 0}}, 0.009f, kRed));
  }
  fork.Add(band);
  auto pull = [](const char* name, Clip::Wrap wrap, const std::vector<Clip::Key>& keys) {
    // The last key gives the clip its length, so the keys must be in order of time and there must
    // be at least one.
    return Clip(name, keys.back().time, wrap).Line("Fork/Band", "scale.y", keys);
  };
  using enum Clip::Wrap;
  // The game plays the first clip for a shot. The stone flies after a second.
  Clip shot = pull("fire", Once, {{0, 1}, {0.3f, 1}, {0.8f, 4}, {1, 4}, {1.06f, -1.5f}, {1.16f, 1.6f}, {1.3f, 1}});
  // The other clips split the shot into stages that join without a jump: aim01 ends at 4,
  // looping01 hovers from there, and fire01 repeats what the shot does after its first second.
  return {.Components = "<SlingShot/>",
          .Clips = {shot, pull("idle01", Loop, {{0, 1}, {1, 1.2f}, {2, 1}}),
                    pull("aim01", ClampForever, {{0, 1}, {0.5f, 4}}),
                    pull("looping01", Loop, {{0, 4}, {0.2f, 4.2f}, {0.4f, 4}}),
                    pull("fire01", Once, {{0, 4}, {0.06f, -1.5f}, {0.16f, 1.6f}, {0.3f, 1}})},
          .Parts = {fork}};
}

// Measured from the joint of the top section, whose tip is at z = 0.4. Rod hangs the cork here and
// RodClips brings it back here, so both must use the same place.
constexpr Vector3 kCorkAtRest(0, -0.1f, 0.4f);

std::vector<Clip> RodClips() {
  using enum Clip::Wrap;
  const struct {
    const char* name;
    float length;
    Clip::Wrap wrap;
    bool hasCork;              // otherwise the cork is in the water, and the game moves it
    // Looping motions end with the bend they begin with, or they would jerk at each turn. There
    // must be at least two values, because the step divides by their number less one.
    std::vector<float> bends;  // degrees, at even steps
  } motions[] = {{"fishidle01", 2, Loop, true, {2, 4, 2}},
                 {"fishwalk01", 0.8f, Loop, true, {1, 5, 1, 5, 1}},
                 {"fishrun01", 0.5f, Loop, true, {0, 8, 0, 8, 0}},
                 {"fishcasting01", 1.4f, Once, true, {2, 10, -6, 0, -22, 20, -5, 3}},
                 {"fishhold01", 2, Loop, false, {3, 5, 3}},
                 {"fishshake01", 0.3f, Loop, false, {5, 14, 5}},
                 {"fishfight01", 1.4f, ClampForever, false, {8, 26, 18, 28, 22}},
                 {"fishlooping01", 0.6f, Loop, false, {22, 30, 20, 27, 22}},
                 {"fishrelease01", 0.8f, Loop, false, {8, 13, 8}},
                 {"fishstrike01", 1.2f, Once, true, {24, 32, 30, -14, 8, 2}},
                 {"fishreleasestrike01", 1.2f, Once, true, {12, 28, 30, -14, 8, 2}},
                 {"fishnice01", 1.5f, Loop, true, {2, 6, 2}}};
  std::vector<Clip> clips;
  for (auto& motion : motions) {
    std::vector<Clip::Key> keys;
    float step = motion.length / static_cast<float>(motion.bends.size() - 1);
    // The number of keys already made gives the time of the next. For fishcasting01 the step is
    // 1.4 / 7 = 0.2, so its keys lie at 0, 0.2, 0.4 and so on.
    for (float bend : motion.bends) keys.push_back({step * static_cast<float>(keys.size()), bend});
    Clip& clip = clips.emplace_back(motion.name, motion.length, motion.wrap);
    // Both joints take the same angle and the upper one hangs on the lower, so a bend of 10 turns
    // the top by 20 degrees and the rod looks curved.
    clip.Curve("Rod/Middle", "rotation.x", keys).Curve("Rod/Middle/Top", "rotation.x", keys);
    if (!motion.hasCork) continue;
    // Brings the cork back to the tip of the rod, because the game may have moved it.
    const char* cork = "Rod/Middle/Top/cork_helper";
    // A single key holds its value for the whole clip.
    clip.Line(cork, "position.x", {{0, kCorkAtRest.x}}).Line(cork, "position.y", {{0, kCorkAtRest.y}});
    clip.Line(cork, "position.z", {{0, kCorkAtRest.z}});
  }
  return clips;
}

Figure Rod(int color, int grip, float reel) {
  // One of three equal sections. It starts 0.01 before its joint, to hide the gap when the rod
  // bends, and has a ring at its far end. Each section begins with the radius at which the one
  // below it ends.
  auto length = [&](float radius, float radiusAtEnd) {
    return Stick({0, 0, -0.01f}, {0, 0, 0.4f}, radius, radiusAtEnd, color)
        .Add(Stick({0, 0, 0.37f}, {0, 0, 0.4f}, radiusAtEnd + 0.005f, radiusAtEnd + 0.005f, grip));
  };
  Clay cork = Turn({{-0.055f, 0, kWhite},
                    {-0.03f, 0.042f, kWhite},
                    {0, 0.052f, kRed},
                    {0.035f, 0.038f, kRed},
                    {0.052f, 0.008f, kYellow},
                    {0.11f, 0.006f}},
                   {.sides = 8});
  // The sections are built from the tip down, because each is copied into the next and has to be
  // complete by then. Their names form the path Rod/Middle/Top that the clips use.
  Figure top{.Name = "Top", .Shape = length(0.014f, 0.009f), .Position = {0, 0, 0.4f}};
  top.Add({.Name = "fishrodhelp", .Position = {0, 0, 0.4f}});
  top.Add({.Name = "cork_helper", .Shape = cork, .Position = kCorkAtRest});
  Figure middle{.Name = "Middle", .Shape = length(0.018f, 0.014f), .Position = {0, 0, 0.4f}, .Parts = {top}};
  Figure rod{.Name = "Rod", .Shape = length(0.022f, 0.018f), .Position = kIntoTheFist, .Parts = {middle}};
  rod.Shape.Add(Stick({0, 0, -0.14f}, {0, 0, 0.12f}, 0.028f, 0.028f, grip, 8));
  // The reel hangs below the rod by its own radius, so a reel of any size just touches the rod's
  // axis.
  rod.Shape.Add(Stick({-0.025f, -reel, 0.16f}, {0.025f, -reel, 0.16f}, reel, reel, kMetal, 10));
  // Both points are 0, so the line has no length of its own. It lies beside the rod rather than
  // under it, and so does not bend with it.
  Figure line{.Name = "line",
              .Components = R"(<LineRenderer material="Materials/Mark" points="0 0 0, 0 0 0" startWidth="0.012" )"
                            R"(endWidth="0.012" castsShadows="false"/>)"};
  return {.Clips = RodClips(), .PlaysAtOnce = true, .Parts = {rod, line}};
}

// Marks all parts of a tool, so that none takes the colour of the skin.
void Dye(Figure& figure) {
  // A part with another material, such as the spray, keeps it.
  if (figure.Material == "Prop") figure.Material = "Character";
  figure.Shape.AllMarked(1);
  for (Figure& part : figure.Parts) Dye(part);
}

}  // namespace

Figure MakeTool(const std::string& name) {
  constexpr struct {
    std::string_view word;
    Figure (*make)();
  } kTools[] = {{"Pickaxe", Pickaxe},
                {"Axe", Axe},
                {"Saw", Saw},
                {"Trowel", Trowel},
                {"Basket", ShellBasket},
                {"Pole", Pole},
                {"Phone", Phone},
                {"WateringCan", WateringCan},
                {"Slingshot", Slingshot},
                {"Net", ButterflyNet},
                {"Sprayer", Sprayer},
                {"fishrod2", [] { return Rod(kBlue, kGold, 0.06f); }},
                {"Rod", [] { return Rod(kStraw, kDarkWood, 0.042f); }},
                {"", nullptr}};
  auto make = EntryFor(name, kTools).make;
  // A null maker means that the name belongs to no tool in the table.
  Figure tool = make ? make() : Plain(Clay().AddTurned(MakeThing(name), {}, kAlongZ, 0.35f));
  // Only the outermost figure takes the name, as the parts are looked up by theirs.
  tool.Name = name;
  Dye(tool);
  return tool;
}

Figure MakeLantern() {
  Figure lantern{.Name = "Lantern", .Components = R"(<Lantern/> <VFXGlow glow="LightMesh"/>)"};
  // Base, glass and roof stand on each other without gaps: the base from -0.14 to -0.1, the glass
  // up to 0.09 and the roof up to 0.17.
  lantern.Shape.Cone(0.08f, 0.1f, 0.04f, {0, -0.14f, 0}, kDarkWood, 6)
      .Cone(0.14f, 0.03f, 0.08f, {0, 0.09f, 0}, kRed, 6);
  lantern.Shape.Add(
      Wire({{0, 0.16f, 0}, {0.04f, 0.205f, 0}, {0, 0.25f, 0}, {-0.04f, 0.205f, 0}, {0, 0.16f, 0}}, 0.009f, kGold));
  // Six posts, one for each corner of the glass. They lean out with it and stay 0.005 outside its
  // radius, which grows from 0.08 to 0.1.
  for (float yaw = 0; yaw < 360; yaw += 60) {
    lantern.Shape.Add(Wire({Towards(yaw) * 0.085f - Vector3(0, 0.1f, 0), Towards(yaw) * 0.105f + Vector3(0, 0.09f, 0)},
                           0.009f, kDarkWood));
  }
  lantern.CastsShadows = false;
  lantern.Add({.Name = "Light",
               .Components = R"(<Light kind="Lamp" color="#FFE08A" intensity="0.6" range="4" castsShadows="false"/>)"});
  std::string collider = BoxCollider({0.2f, 0.2f, 0.2f}, {0, -0.1f, 0});
  // The glow component above names this part. The reference points into the lantern, so the glass
  // is finished before the lantern is returned.
  Figure& glass = lantern.Add({.Name = "LightMesh", .Material = "Mark", .CastsShadows = false, .Components = collider});
  glass.Shape.Cone(0.08f, 0.1f, 0.19f, {0, -0.1f, 0}, kGlow, 6).Above(kCream);
  glass.Add({.Name = "SafeCollider", .Components = collider});
  return lantern;
}

engine::Image PaintSpray() {
  using painting::operator|;
  constexpr float kFrame = 16;
  painting::Picture picture(kSprayColumns * kFrame, kSprayRows * kFrame);
  // The frames that show while nobody waters are transparent: the first one, the last one and the lowest row.
  for (int frame = 1; frame < kSprayFrames; frame++) {
    // The origin is the middle of the picture and y points up. Frame 1 has its spout at x = (1.5 -
    // 4) * 16 = -40 and y = 2 * 16 - 1 = 31, the top of its cell.
    Vector2 spout((static_cast<float>(frame % kSprayColumns) + 0.5f - kSprayColumns / 2) * kFrame,
                  static_cast<float>(kSprayRows / 2 - frame / kSprayColumns) * kFrame - 1);
    painting::Shape drops = painting::Circle(spout - Vector2(0, 0.5f), 0.4f);
    for (int drop = 0; drop < 15; drop++) {
      // The part of its course that a drop has covered. The factor 0.37 scatters the drops, and
      // each frame moves them on by 0.21; a drop that arrives starts again at the spout.
      float way = std::fmod(static_cast<float>(drop) * 0.37f + static_cast<float>(frame) * 0.21f, 1.0f);
      // Holds back the far drops while the jet starts: frame 1 shows them up to 2/3 of the way,
      // and from frame 2 on all of them pass.
      if (way * 3 > static_cast<float>(frame + 1)) continue;
      // Five courses fan out from the spout. With the length of the dash a drop gets at most 5.7
      // to the side and 13.2 down, which keeps it inside its cell of 16 and out of the
      // neighbouring frames.
      Vector2 course(static_cast<float>(drop % 5 - 2) * 2.6f, -12);
      drops = drops | painting::Line(spout + course * way, spout + course * (way + 0.1f), 0.7f);
    }
    picture.Paint(drops, Paint(kWater));
  }
  return picture.ToImage();
}

}  // namespace standins::people
