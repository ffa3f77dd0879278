/*
 * Builds the things at the water's edge as trees of named figures: the pier, the ferry, and the
 * delivery pot with its owl and dragons. Helpers model shapes in Clay or add curves to a Clip, and
 * the Make functions nest the results into one Figure each, which Land.cpp places on the ground or
 * stores as a template. Clips and components refer to parts by paths of names such as
 * "Course/Ship/Socket", so whoever renames a part or gives it another parent must change those
 * strings too. No state outlives a call.
 */
#include "tools/asset-packer/stand-ins/land/Fixtures.h"
#include "tools/asset-packer/stand-ins/land/Layout.h"
#include "tools/asset-packer/stand-ins/land/Scenery.h"
#include "tools/asset-packer/stand-ins/town/Fittings.h"

#include <fmt/format.h>

namespace standins::land {
namespace {

using enum Clip::Wrap;

// The hull, the ship's collider and the pier's TrainSocket all derive from this width, so a new
// value changes them together.
constexpr float kFerryWidth = 3;

Clay Hull(int color) {
  Clay hull;
  // Each layer is a box with a cylinder at either end, stretched more at the bow (1.4) than at the
  // stern (0.8). The cylinders are 0.002 lower than the box, so that their tops do not lie in the
  // same plane and flicker.
  auto layer = [&](float grow, float low, float height, int paint) {
    float radius = kFerryWidth / 2 + grow;
    hull.Box({4.4f, height, 2 * radius}, {0, low, 0}, paint, 0);
    for (float end : {-1.0f, 1.0f}) {
      hull.Cylinder(radius, height - 0.002f, {end * 2.2f, low, 0}, paint, 16).Stretched({end > 0 ? 1.4f : 0.8f, 1, 1});
    }
  };
  // The layers overlap in height, so no gap shows between them: the first spans -0.9 to -0.2, the
  // white one -0.25 to 0.08, and the deck begins at 0.
  layer(-0.15f, -0.9f, 0.7f, color);
  layer(0, -0.25f, 0.33f, kWhite);
  layer(-0.18f, 0, kDeck, kWood);
  hull.Box({2, 1.5f, 2}, {-1.9f, kDeck, 0}, kWall).Box({2.5f, 0.2f, 2.4f}, {-1.9f, 1.6f, 0}, color, 0.08f);
  // Two crossed boxes make windows on all four sides: each is 2.04 long against the cabin's 2, so
  // its ends stand out by 0.02 and the rest is hidden inside.
  hull.Box({2.04f, 0.5f, 1.3f}, {-1.9f, 0.85f, 0}, kGlass, 0)
      .Marked(1)
      .Box({1.3f, 0.5f, 2.04f}, {-1.9f, 0.85f, 0}, kGlass, 0)
      .Marked(1);
  hull.Cylinder(0.3f, 0.9f, {-2.1f, 1.8f, 0}, kCream, 10).Cylinder(0.33f, 0.22f, {-2.1f, 2.55f, 0}, kInk, 10);
  hull.Box({2.6f, 0.45f, 0.5f}, {1, kDeck, -1}, kDarkWood);
  return hull.Add(LampPost(), {3.3f, kDeck, 0}, 0.8f, 90);
}

// Adds the clips in which the ferry comes from one side of the lake and leaves for the other. The ferry's bow points
// along x; with -1 as `heading` it travels the other way.
void AddCourse(Figure& course, std::string_view ending, float heading) {
  // Only x and yaw depend on the heading. The offsets in z lead away from the pier, which is the
  // same side for both directions.
  float yaw = heading > 0 ? 0 : 180;
  // With -1 as heading, x runs from 24 over 5 to 0. The clip ends at the origin, where the "start"
  // clip begins, so the ship does not jump between the two.
  course.Clips.push_back(Clip(fmt::format("arrive{}", ending), 10, ClampForever)
                             .Curve("Ship", "position.x", {{0, -24 * heading}, {6, -5 * heading}, {10, 0}})
                             .Curve("Ship", "position.z", {{0, -2}, {6, -0.6f}, {10, 0}})
                             .Line("Ship", "rotation.y", {{0, yaw}, {10, yaw}}));
  course.Clips.push_back(Clip(fmt::format("start{}", ending), 7, ClampForever)
                             .Curve("Ship", "position.x", {{0, 0}, {3, 5 * heading}, {7, 19 * heading}})
                             .Curve("Ship", "position.z", {{0, 0}, {3, -0.5f}, {7, -1}})
                             .Line("Ship", "rotation.y", {{0, yaw}, {7, yaw}}));
}

Clip Rocking(const char* name, float length, float angle) {
  // The first and last keys are equal, so the loop has no jump: with length 4 and angle 0.8 it
  // goes from -0.8 to 0.8 at 2 and back at 4.
  return Clip(name, length, Loop).Curve("", "rotation.x", {{0, -angle}, {length / 2, angle}, {length, -angle}});
}

Clay Eyes(float apart, const Vector3& at, float size) {
  Clay eyes;
  for (float side : {-1.0f, 1.0f}) {
    eyes.Ball({size, size, size * 0.5f}, at + Vector3(side * apart, 0, 0), kWhite);
    // The pupil must be pushed forward to be seen: its front reaches 0.18 + 0.165 = 0.345 of the
    // size, while the white ends at 0.25.
    eyes.Ball(Vector3(size, size, size * 0.6f) * 0.55f, at + Vector3(side * apart, size * 0.22f, size * 0.18f), kInk,
              1);
  }
  return eyes;
}

// Returns the clip with `beats` beats of both wings of a body.
Clip Flapping(Clip clip, int beats, float angle) {
  for (float side : {-1.0f, 1.0f}) {
    std::vector<Clip::Key> keys;
    // Even keys are the resting pose and odd keys the full stroke, so a clip ends as it began. One
    // beat in a clip of length 3 gives 0, the angle and 0 at the times 0, 1.5 and 3.
    for (int i = 0; i <= 2 * beats; i++) keys.push_back({clip.Length() * i / (2 * beats), i % 2 ? side * angle : 0});
    clip.Curve(side > 0 ? "Body/WingR" : "Body/WingL", "rotation.z", keys);
  }
  return clip;
}

// Each wing is a part of its own whose origin is the shoulder, so that turning it swings it from
// there. The droop is built into the shape instead of the part's rotation, because Flapping
// overwrites that rotation; the strokes therefore add to the droop.
Figure Winged(Clay body, const Vector3& shoulder, const Vector3& wing, float droop, int color) {
  Figure figure{.Name = "Body", .Shape = std::move(body)};
  for (float side : {-1.0f, 1.0f}) {
    Clay shape =
        Clay().AddTurned(Clay().Ball(wing, {side * wing.x * 0.45f, -wing.y / 2, 0}, color), {}, {0, 0, -side * droop});
    figure.Add({.Name = side > 0 ? "WingR" : "WingL",
                .Shape = std::move(shape),
                .Position = {side * shoulder.x, shoulder.y, shoulder.z}});
  }
  return figure;
}

Figure Owl() {
  Clay body;
  body.Ball({0.75f, 0.95f, 0.7f}, {}, kBark)
      .Ball({0.5f, 0.5f, 0.4f}, {0, 0.08f, 0.17f}, kCream)
      .Add(Eyes(0.15f, {0, 0.52f, 0.28f}, 0.28f));
  // A turn of 90 degrees would point the beak straight ahead; 110 tips it 20 degrees downwards.
  body.Cone(0.06f, 0, 0.16f, {0, 0.54f, 0.32f}, kOrange, 4).Turned({110, 0, 0});
  for (float side : {-1.0f, 1.0f})
    body.Cone(0.1f, 0, 0.26f, {side * 0.2f, 0.8f, 0}, kDarkWood, 4).Turned({0, 0, -side * 25});
  // With a single beat, the wings reach their full stroke at half the length, just when the body
  // is highest.
  auto hop = [](const char* name, float length, float height, float wings) {
    return Flapping(Clip(name, length, Loop).Curve("Body", "position.y", {{0, 0}, {length / 2, height}, {length, 0}}),
                    1, wings);
  };
  return {.Name = "Owl",
          .Clips = {hop("idle", 3, 0.02f, 6), hop("walk", 0.8f, 0.15f, 45), hop("run", 0.35f, 0.35f, 100)},
          .Parts = {Winged(std::move(body), {0.33f, 0.55f, 0}, {0.5f, 0.12f, 0.4f}, 75, kDarkWood)}};
}

Clay DragonBody(int color) {
  Clay body;
  int light = Mix(color, kCream, 0.3f);
  body.Ball({1.3f, 1.2f, 1.7f}, {0, 0.1f, 0}, color).Above(light).Ball({0.9f, 0.9f, 0.8f}, {0, 0.2f, 0.5f}, kCream);
  body.Ball({1, 0.9f, 1}, {0, 1.1f, 0.6f}, color).Above(light).Ball({0.7f, 0.45f, 0.7f}, {0, 1.15f, 1.02f}, light);
  body.Add(Eyes(0.23f, {0, 1.55f, 1}, 0.24f)).Cone(0.35f, 0, 1.2f, {0, 0.5f, -0.6f}, color, 7).Turned({-75, 0, 0});
  for (float side : {-1.0f, 1.0f}) {
    body.Cone(0.1f, 0, 0.4f, {side * 0.25f, 1.85f, 0.45f}, kGold, 5).Turned({-20, 0, -side * 15});
    body.Ball({0.45f, 0.35f, 0.65f}, {side * 0.45f, 0, 0.35f}, color, 1);
  }
  return body.Box({0.7f, 0.5f, 0.6f}, {0, 1.2f, -0.3f}, kWood).Box({0.14f, 0.52f, 0.62f}, {0, 1.2f, -0.3f}, kRed, 0);
}

// A dragon that takes off over the lake and comes back from there.
Figure Dragon(int color) {
  using Keys = std::vector<Clip::Key>;
  auto flight = [](Clip clip, const Keys& up, const Keys& out, const Keys& yaw) {
    return clip.Curve("Body", "position.y", up).Curve("Body", "position.z", out).Curve("Body", "rotation.y", yaw);
  };
  // Idle clips state these zeros explicitly, so that they put the body back in place after
  // "start", which leaves it at z -26 with a yaw of 180.
  const Keys still = {{0, 0}, {2, 0}};
  Figure model{.Name = "Model",
               .Components = R"(<TraitDeliveryDragon fxIdle="fxIdle" fxStart="fxStart" fxEnd="fxEnd"/>)"};
  // The "end" clip takes up the position where "start" leaves off, at height 12 and z -26. Its yaw
  // is 0 instead of 180, because the dragon now flies towards positive z and should face that way.
  model.Clips = {
      Flapping(flight({"idle01", 2.4f, Loop}, {{0, 0}, {1.2f, 0.05f}, {2.4f, 0}}, still, still), 1, 14),
      Flapping(flight({"ready01", 2, ClampForever}, {{0, 0}, {0.5f, 0.4f}, {1, 0}, {1.5f, 0.5f}, {2, 0}}, still, still),
               4, 50),
      Flapping(flight({"start", 6, ClampForever}, {{0, 0}, {1.5f, 3}, {6, 12}}, {{0, 0}, {1.5f, -0.5f}, {6, -26}},
                      {{0, 0}, {1.5f, 180}, {6, 180}}),
               12, 60),
      Flapping(flight({"end", 4, ClampForever}, {{0, 12}, {3, 2}, {4, 0}}, {{0, -26}, {3, -1}, {4, 0}}, still), 8, 60)};
  model.Add(Winged(DragonBody(color), {0.5f, 1.05f, 0}, {1, 0.12f, 0.8f}, -15, Mix(color, kYellow, 0.55f)));
  model.Add(town::Spot("Dragon_start_Point", {0.9f, 0, 1}));
  model.Add(town::Spot("Dragon_end_Point", {-0.9f, 0, 1}));
  constexpr std::string_view kDust =
      R"(loop="false" duration="1.5" rate="16" lifetime="0.6 1" speed="1 2" size="0.5 1")";
  model
      .Add(Puffs("fxIdle", {0, 1.5f, 1.4f}, kWhite,
                 R"(rate="0.7" lifetime="1 1.5" speed="0 0.1" pull="0 0.5 0" size="0.2 0.3" shapeSize="0.1 0 0")"))
      .IsActive = false;
  model.Add(Puffs("fxStart", {0, 0.2f, 0}, kCream, kDust)).IsActive = false;
  // The delay matches the "end" clip: at 3 the dragon is still 2 above the ground, and it lands at
  // 4, amid the dust.
  model.Add(Puffs("fxEnd", {0, 0.2f, 0}, kCream, fmt::format(R"(startDelay="3" {})", kDust))).IsActive = false;
  return model;
}

Clay Pot(int color) {
  Clay pot;
  pot.Ball({2.4f, 2.1f, 2.4f}, {0, -0.1f, 0}, Mix(color, kInk, 0.15f))
      .Above(color)
      .Cone(0.7f, 0.9f, 0.4f, {0, 1.75f, 0}, color);
  // The neck is solid and ends at 1.75 + 0.4 = 2.15. This dark disc on top, narrower than the
  // rim's 0.9, makes it look open.
  return pot.Cylinder(0.72f, 0.01f, {0, 2.15f, 0}, kInk);
}

// A mast that shows the wind, with a pennant that turns, a little wheel and a sign that swings.
Figure Mast(const Vector3& at) {
  Figure mast{.Name = "Mast", .Position = at};
  mast.Shape.Cylinder(0.05f, 3.2f, {}, kDarkWood, 6).Box({0.9f, 0.06f, 0.06f}, {-0.45f, 1.6f, 0}, kDarkWood, 0);
  mast.Add({.Name = "Pennant",
            .Shape = Clay().Roof({0.45f, 1, 0.03f}, {}, kRed).Turned({0, 0, -90}),
            .Position = {0, 2.95f, 0},
            .Components = R"(<TraitWindBlowable alignDirection="Right"/>)"});
  // Both bars are centred on the part's origin, about which it spins. The sign below instead lies
  // wholly under its origin, so that it hangs from the arm.
  Clay wheel;
  wheel.Box({0.7f, 0.12f, 0.02f}, {0, -0.06f, 0}, kYellow, 0).Box({0.12f, 0.7f, 0.02f}, {0, -0.35f, 0.01f}, kWhite, 0);
  mast.Add({.Name = "Wheel", .Shape = std::move(wheel), .Position = {0, 2.25f, 0.1f}, .Components = "<Propeller/>"});
  mast.Add({.Name = "Sign",
            .Shape = Clay().Box({0.6f, 0.42f, 0.04f}, {0, -0.46f, 0}, kBlue, 0),
            .Position = {-0.52f, 1.6f, 0},
            .Components = R"(<Pendulum maxAngle="6" applyWindForce="true" angleRange="6 25"/>)"});
  return mast;
}

}  // namespace

Figure MakePier() {
  Clay pier;
  constexpr int kPlanks = 14;
  for (int i = 0; i < kPlanks; i++) {
    float pitch = kPierLength / kPlanks;
    // Chance depends only on its arguments, so the planks get the same tints on every run. The gap
    // of 0.05 is split between both ends of a plank.
    pier.Box({kPierWidth, 0.12f, pitch - 0.05f}, {0, kDeck - 0.12f, (i + 0.5f) * pitch},
             Mix(kWood, kRope, 0.4f * Chance(i, 2)), 0);
  }
  for (float side : {-1.0f, 1.0f}) {
    for (float z : {2.9f, 5.5f}) pier.Cylinder(0.16f, 2.4f, {side * kPierWidth / 2, -1.8f, z}, kDarkWood, 7);
    // MakeBareGround hangs the lanterns of these lamps at the same 0.3 from the pier's end, so
    // both places must change together.
    pier.Cylinder(0.16f, 2, {side * kPierWidth / 2, -1.8f, 0.3f}, kDarkWood, 7)
        .Add(LampPost(), {side * kPierWidth / 2, kDeck, 0.3f}, 1, side * 90);
  }
  // TrainSocket lies half a ferry's width off the pier's end, so a hull centred there just touches
  // it. The mast starts at 0.5, slightly inside the post, which ends at -1.8 + 2.4 = 0.6.
  return {.Name = "Pier",
          .Shape = std::move(pier),
          .Material = "Land/Lit",
          .Layer = "Ground",
          .Components = BoxCollider({kPierWidth, 1, kPierLength}, {0, kDeck - 1, kPierLength / 2}),
          .Parts = {town::Spot("TrainSocket", {0, 0, -kFerryWidth / 2}), town::Spot("TrainSocket2", {0, kDeck, 6}),
                    town::Spot("TrainPlatformSocket", {0, kDeck, 1}), Mast({-kPierWidth / 2, 0.5f, 2.9f})}};
}

// The motions are split between levels: the clips of Course move Ship, and those of Model rock
// only the hull and its smoke. Socket and the collider belong to Ship, so they follow the course
// but stay level.
Figure MakeFerry(std::string_view name, int color) {
  Figure model{.Name = "Model",
               .Shape = Hull(color),
               .Material = "Land/Lit",
               .Clips = {Rocking("daiji", 4, 0.8f), Rocking("yundong", 1.6f, 2)}};
  // The smoke starts just above the funnel, whose top is at 2.55 + 0.22 = 2.77 in Hull.
  model.Add(Puffs("Smoke", {-2.1f, 2.9f, 0}, kWhite,
                  R"(rate="3" lifetime="1.5 2" speed="0 0.2" pull="0 0.9 0" size="0.6 1" shapeSize="0.1 0 0")",
                  "Materials/Smoke"));
  // The ship's collider reaches a little under the pier, so that nobody steps into the gap between them.
  Figure ship{.Name = "Ship",
              .Layer = "Mountable",
              .Components = BoxCollider({6, 0.5f, kFerryWidth + 0.4f}, {0, kDeck - 0.5f, 0}),
              .Parts = {std::move(model), town::Spot("Socket", {0, kDeck, 0})}};
  Figure course{.Name = "Course", .Parts = {std::move(ship)}};
  course.Clips = {
      Clip("idle", 1, Loop).Line("Ship", "position.x", {{0, 0}, {1, 0}}).Line("Ship", "position.z", {{0, 0}, {1, 0}})};
  AddCourse(course, "", 1);
  AddCourse(course, "_OtherTown", -1);
  return {
      .Name = std::string(name),
      .Components =
          R"(<Train socketObject="Course/Ship/Socket" ModelAnim="Course/Ship/Model" smokeEmitter="Course/Ship/Model/Smoke"/>)",
      .Parts = {std::move(course)}};
}

Figure MakeDeliveryPot() {
  // The number of papers, perches and dragons follows from this list of colors.
  constexpr int kScales[] = {kGreen, kBlue, kPink}, kBoats = std::size(kScales);
  Clay shards = Clay().AddTurned(Pot(kGray), {0.6f, 0.5f, 0}, {15, 0, 55}, 0.85f);
  for (float x : {-1.0f, 0.2f, 1.1f}) shards.Ball({0.6f, 0.3f, 0.5f}, {x, -0.05f, 1.1f}, kGray, 1);
  Figure whole{.Name = "Unbroken",
               .Shape = Pot(kBrick).Cylinder(1.21f, 0.25f, {0, 0.85f, 0}, kCream, 14),
               .Parts = {{.Name = "Papers"}, {.Name = "Dragons"}}};
  whole.Shape.Cylinder(0.08f, 1.3f, {1.8f, 0, 0.6f}, kDarkWood, 6).Cylinder(0.35f, 0.08f, {1.8f, 1.3f, 0.6f}, kWood, 8);
  for (int boat = 0; boat < kBoats; boat++) {
    std::string slot = std::to_string(boat);
    // The slots turn about the pot's axis by 30, 0 and -30 degrees, which spreads the sheets
    // around its front. At 1.24 they hang just clear of the band, whose radius is 1.21.
    float yaw = (boat - (kBoats - 1) / 2.0f) * -30;
    Clay paper = Clay()
                     .Box({0.45f, 0.6f, 0.02f}, {0, -0.6f, 0}, kPaper, 0)
                     .Box({0.2f, 0.2f, 0.04f}, {0, -0.4f, 0}, kScales[boat], 0);
    whole.Part("Papers").Add(
        {.Name = slot,
         .Rotation = {0, yaw, 0},
         .IsActive = boat == 0,
         .Clips = {Clip("wave", 0.8f, Loop).Curve("Sheet", "rotation.x", {{0, 0}, {0.4f, -35}, {0.8f, 0}})},
         .Parts = {{.Name = "Sheet", .Shape = std::move(paper), .Position = {0, 1.3f, 1.24f}}}});
    // The perches lie at x -3.2, -6.2 and -9.2. IsTaken keeps plants out of a circle of 5 around
    // -6.5, which a fourth perch at -12.2 would leave.
    Vector3 perch(-3.2f - 3 * boat, 0.15f, 0);
    whole.Shape.Cylinder(1.3f, 0.15f, {perch.x, 0, perch.z}, kStone, 10);
    whole.Part("Dragons").Add({.Name = slot,
                               .Position = perch,
                               .IsActive = boat == 0,
                               .Layer = "Touchable",
                               .Components = BoxCollider({1.8f, 2, 2.2f}),
                               .Parts = {Dragon(kScales[boat])}});
  }
  Figure& owl = whole.Add(With(Owl(), "<DeliveryOwlState/>"));
  // The owl sinks 0.02 into its perch, whose top is at 1.3 + 0.08 = 1.38, so no gap shows under
  // it.
  owl.Position = {1.8f, 1.36f, 0.6f};
  owl.Layer = "Touchable";
  owl.Components += BoxCollider({0.8f, 1.1f, 0.8f});
  whole.Components = fmt::format(R"(<DeliveryPotUnbroken papers="{}" dragons="{}"/>)", Numbered("Papers", 0, kBoats),
                                 Numbered("Dragons", 0, kBoats));
  Figure pot = Solid("DeliveryPot", {}, {2.4f, 2.4f, 2.4f});
  // Both states of the pot exist from the start, and only the unbroken one is active.
  pot.Add({.Name = "Broken", .Shape = std::move(shards), .IsActive = false});
  pot.Add(std::move(whole));
  return Touchable(pot, R"(<DeliveryPot broken="Broken" unbroken="Unbroken"/>)");
}

}  // namespace standins::land
