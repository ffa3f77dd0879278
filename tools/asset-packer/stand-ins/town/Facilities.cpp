// Things on which people sit and play.
#include "tools/asset-packer/stand-ins/craft/Footprints.h"
#include "tools/asset-packer/stand-ins/town/Decorations.h"
#include "tools/asset-packer/stand-ins/town/Fittings.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"

#include <fmt/format.h>

namespace standins {
namespace {

using namespace town;

// People's clips are made for seats of this height, and for people who sit down from this distance.
constexpr float kSeatHeight = 0.3f, kApproach = 1;

// Adds a place for one person to sit. The place is on the ground below the person's hips, and faces the way the person
// looks.
void AddPlace(Figure& facility, int number, const Vector3& at, float yaw = 0) {
  // The number goes into the name, so two places of one facility must not share it. Socket and
  // Front are children of the place and therefore move and turn with it.
  Figure& place = facility.Add(Spot(fmt::format("Place{}", number), at, yaw));
  place.Add(Spot("Socket", {}));
  // Front lies one unit ahead of the seat and is turned by 180 degrees, so it looks back at the
  // seat. For a bench place at z = -0.32 it ends up at z = 0.68, clear of the bench's obstacle.
  place.Add(Spot("Front", {0, 0, kApproach}, 180));
}

Figure Swing(std::string_view name) {
  constexpr float kBar = 2.2f;
  Clay frame = Rod({-1.25f, kBar, 0}, {1.25f, kBar, 0}, 0.09f, kYellow, 8), seat;
  for (float side : kSides) {
    for (float z : kSides) frame.Add(Rod({side * 1.25f, 0, z * 0.8f}, {side * 1.1f, kBar, 0}, 0.08f, kRed, 6));
    frame.Ball({0.3f, 0.3f, 0.3f}, {side * 1.15f, kBar - 0.12f, 0}, kBlue, 1);
    // The ropes and the seat are modelled around the bar, not the ground: y = 0 is the bar, and
    // the ropes end at 0.3 - 2.2 = -1.9. SwingPart is later put at y = kBar, so turning that part
    // swings the seat about the bar.
    seat.Add(Rod({side * 0.42f, 0, 0}, {side * 0.42f, kSeatHeight - kBar, 0}, 0.03f, kRope, 4));
  }
  seat.Box({0.96f, 0.08f, 0.42f}, {0, kSeatHeight - 0.08f - kBar, 0}, kBlue);
  Figure swing = Standing(name, Clay().Cylinder(1.4f, 0.05f, {}, kSand), std::move(frame));
  swing.Part("DRT").Add({.Name = "SwingPart", .Shape = std::move(seat), .Position = {0, kBar, 0}});
  // Each pair of posts gets its own narrow obstacle. One box around the whole swing would also
  // close the middle, where the person has to reach Place1.
  for (float side : kSides) swing.Add(Obstacle({0.2f, kBar, 1.4f}, {side * 1.25f, 0, 0}));
  AddPlace(swing, 1, {});
  // PlacesToRest is given the figure and no list of places, so AddPlace comes first. The path
  // DRT/SwingPart must match the names used above. The value 1.9 equals kBar - kSeatHeight but is
  // written out, so it does not follow a change to either.
  swing.Components += PlacesToRest(swing, "TraitPropActionPointSit", R"(sitType="Swing")") +
                      R"(<TraitPropFXActorSwing actionPoint="." swingPart="DRT/SwingPart" l="1.9"/>)";
  return swing;
}

Figure Bench(std::string_view name) {
  Clay clay;
  // A box stands on its given point, so taking off the board's thickness of 0.08 brings the top of
  // the seat to kSeatHeight. Together the two boards reach from z = -0.57 to -0.11, which puts the
  // places at z = -0.32 near their middle.
  for (float z : {-0.46f, -0.22f}) clay.Box({1.9f, 0.08f, 0.22f}, {0, kSeatHeight - 0.08f, z}, kWood, 0.02f);
  for (float y : {0.5f, 0.72f}) clay.Box({1.9f, 0.17f, 0.07f}, {0, y, -0.62f}, kWood, 0.02f);
  for (float side : kSides) {
    clay.Box({0.1f, 0.56f, 0.5f}, {side * 0.96f, 0, -0.36f}, kTeal)
        .Box({0.1f, 0.94f, 0.1f}, {side * 0.96f, 0, -0.66f}, kTeal, 0);
  }
  for (float x : {-1.0f, 0.0f, 1.0f}) clay.Add(Shrub(x == 0 ? kYellow : kPink), {x, 0, -1.08f}, 1.15f);
  Figure bench = Standing(name, Slab({2.9f, 2.9f}, kPaving), std::move(clay));
  // This covers the backrest and the shrubs behind it, from z = -1.3 to -0.5. It ends short of the
  // places at z = -0.32, so that people can get to them.
  bench.Add(Obstacle({2, 0.9f, 0.8f}, {0, 0, -0.9f}));
  AddPlace(bench, 1, {-0.45f, 0, -0.32f});
  AddPlace(bench, 2, {0.45f, 0, -0.32f});
  bench.Components += PlacesToRest(bench, "TraitPropActionPointSit");
  return bench;
}

Figure Fountain(std::string_view name) {
  Clay clay;
  // Ten rim stones stand 36 degrees apart, and the 18 turns the ring by half a step.
  clay.Cylinder(1.3f, 0.32f, {}, kWater, 10)
      .Add(Around(Clay().Box({0.9f, 0.45f, 0.24f}, {0, 0, 1.26f}, Lighter(kStone)), 10, 18));
  clay.Cone(0.3f, 0.16f, 1, {}, kStone, 8)
      .Cone(0.16f, 0.72f, 0.26f, {0, 0.9f, 0}, Lighter(kStone), 10)
      .Cylinder(0.6f, 0.02f, {0, 1.16f, 0}, kWater, 10);
  clay.Cone(0.14f, 0.08f, 0.5f, {0, 1.16f, 0}, kStone, 6).Ball({0.3f, 0.36f, 0.3f}, {0, 1.58f, 0}, kGlass, 1);
  clay.Add(Around(Rod({0, 1.17f, 0.66f}, {0, 0.3f, 0.88f}, 0.045f, kGlass, 4), 5));
  Figure fountain = Standing(name, {}, std::move(clay));
  Figure& spray = fountain.Part("DRT").Add(Spot("Spray", {0, 1.85f, 0}));
  // Particles leave along z, so this turn sends the water upwards. If it changes, the cone no
  // longer points at the sky.
  spray.Rotation = {-90, 0, 0};
  spray.Components =
      fmt::format(R"(<ParticleSystem material="Materials/Particle" color="#{:06X}" rate="16" lifetime="0.8 0.9" )"
                  R"(speed="1.6 2" size="0.1 0.18" shapeSize="0.04 0 0" coneAngle="24" pull="0 -6 0"/>)",
                  kGlass);
  fountain.Add(Obstacle({2.5f, 1.2f, 2.5f}));
  // The path is built from the names of the two parts, DRT and Spray, and has to change with them.
  fountain.Components += R"(<TraitPropFXParticleIdle><baseIdleParticles><item ps="DRT/Spray"/></baseIdleParticles>)"
                         "</TraitPropFXParticleIdle>";
  return fountain;
}

// A wooden horse that gallops along x.
Clay Pony(int color) {
  Clay pony;
  pony.Box({0.56f, 0.26f, 0.24f}, {0, 0.3f, 0}, color, 0.08f)
      .Box({0.16f, 0.36f, 0.16f}, {0.2f, 0.44f, 0}, color, 0)
      .Turned({0, 0, -18});
  pony.Box({0.3f, 0.16f, 0.18f}, {0.38f, 0.68f, 0}, color, 0.05f)
      .Box({0.07f, 0.4f, 0.08f}, {0.11f, 0.52f, 0}, kGold, 0)
      .Turned({0, 0, -18});
  // The sign of `side` tilts the front and hind legs in opposite directions, which gives the
  // gallop.
  for (float side : kSides) pony.Box({0.1f, 0.28f, 0.2f}, {side * 0.28f, 0.1f, 0}, color, 0).Turned({0, 0, side * 22});
  // The pole is 1.9 high and Carousel lifts the pony by 0.2, so it ends at 2.1, exactly where the
  // disc under the roof begins.
  return pony.Box({0.22f, 0.08f, 0.27f}, {-0.05f, 0.51f, 0}, kBerry, 0).Cylinder(0.025f, 1.9f, {}, kGold, 4);
}

Figure Carousel(std::string_view name) {
  constexpr float kRound = 6;  // seconds for half a round
  Clay wheel;
  wheel.Cylinder(1.3f, 0.1f, {0, 0.1f, 0}, kPink).Cylinder(0.22f, 2, {}, kCream, 8).Marked(0.6f);
  // The inner Clay first moves the pony out to z = 0.9, and the outer Add then turns the result
  // around the axis. Turning the pony directly would only spin it on its own spot. Since ponies
  // run along x, they face along the circle.
  for (int i = 0; i < 4; i++) wheel.Add(Clay().Add(Pony(i % 2 ? kWhite : kWood), {0, 0.2f, 0.9f}), {}, 1, 90.0f * i);
  // These are the lower corners of one roof section out of twelve. Each section spans 30 degrees,
  // and 1.4 * tan(15) is about 0.375, so neighbours meet edge to edge. A change to the count or to
  // z = 1.4 needs a new half width.
  Vector3 left(-0.375f, 2.2f, 1.4f), right(0.375f, 2.2f, 1.4f), down(0, -0.22f, 0);
  for (int i = 0; i < 12; i++) {
    Clay stripe = Clay()
                      .Face({right, {0, 3, 0}, left}, i % 2 ? kWhite : kBerry)
                      .Face({right + down, right, left, left + down}, i % 2 ? kYellow : kBerry);
    wheel.Add(stripe, {}, 1, 30.0f * i + 15);
  }
  wheel.Cylinder(1.42f, 0.05f, {0, 2.1f, 0}, kCream).Add(Pennant(kBlue), {0, 2.9f, 0}, 0.8f);
  // The body is empty because the wheel hangs below DRT as a part of its own. Standing adds DRT
  // even for an empty body, so the lookup on the next line finds it.
  Figure carousel = Standing(name, Clay().Cylinder(1.42f, 0.1f, {}, kGold), {});
  Figure& moving = carousel.Part("DRT").Add({.Name = "SKEL"});
  moving.Add({.Name = "Wheel", .Shape = std::move(wheel)});
  // The clip belongs to SKEL and names its child Wheel. One round takes 12 seconds, and since 360
  // degrees looks the same as 0, the loop starts again without a jump.
  moving.Clips = {
      Clip("idle01", kRound * 2, Clip::Wrap::Loop).Line("Wheel", "rotation.y", {{0, 0}, {kRound * 2, 360}})};
  moving.PlaysAtOnce = true;
  carousel.Add(Obstacle({2.4f, 2.2f, 2.4f}));
  return carousel;
}

Figure TeaHouse(std::string_view name) {
  // One corner post with its lantern is made and then repeated four times around the centre.
  Clay clay = Around(
      Clay().Box({0.14f, 2.1f, 0.14f}, {1.1f, 0, 1.1f}, kBerry, 0).Add(PaperLantern(kGlow), {1.28f, 1.6f, 1.28f}, 0.9f),
      4);
  clay.Add(HipRoof({2.35f, 0.75f, 2.35f}, Darker(kGreen, 0.15f)), {0, 2.1f, 0});
  Clay pot;
  pot.Ball({0.8f, 0.62f, 0.8f}, {}, kWhite)
      .Cylinder(0.2f, 0.08f, {0, 0.58f, 0}, kBlue, 8)
      .Ball({0.14f, 0.14f, 0.14f}, {0, 0.64f, 0}, kBlue, 1);
  pot.Add(Rod({0.3f, 0.25f, 0}, {0.62f, 0.56f, 0}, 0.07f, kWhite))
      .Add(Rod({-0.3f, 0.5f, 0}, {-0.58f, 0.42f, 0}, 0.05f, kBlue))
      .Add(Rod({-0.58f, 0.45f, 0}, {-0.32f, 0.14f, 0}, 0.05f, kBlue));
  // The same pot is used twice: at full size just above the roof's tip at 2.1 + 0.75 = 2.85, and
  // at 0.36 of its size on the table.
  clay.Add(pot, {0, 2.88f, 0}).Box({2.1f, 0.9f, 0.08f}, {0, 0, -1.1f}, kPaper, 0);
  clay.Box({1.9f, kSeatHeight, 0.5f}, {0, 0, -0.75f}, kBerry).Cylinder(0.08f, 0.55f, {0, 0, 0.7f}, kDarkWood, 6);
  clay.Cylinder(0.34f, 0.06f, {0, 0.55f, 0.7f}, kWood, 10).Add(pot, {0, 0.6f, 0.7f}, 0.36f);
  Figure house = Standing(name, Slab({2.8f, 2.8f}, Lighter(kWood)), std::move(clay));
  // Only the back wall blocks the way. The other sides stay open, so that people can reach the two
  // places on the bench.
  house.Add(Obstacle({2.2f, 2.1f, 0.2f}, {0, 0, -1.15f}));
  AddPlace(house, 1, {-0.5f, 0, -0.72f});
  AddPlace(house, 2, {0.5f, 0, -0.72f});
  house.Components += PlacesToRest(house, "TraitPropActionPointSit");
  return house;
}

// A cart full of apples, whose shafts rest on the ground.
Figure Cart(std::string_view name) {
  constexpr float kBed = 0.5f;
  Clay clay;
  clay.Box({1.3f, 0.1f, 1.7f}, {0, kBed, -0.2f}, kWood, 0.02f);
  for (float side : kSides) {
    clay.Box({0.08f, 0.42f, 1.7f}, {side * 0.64f, kBed + 0.06f, -0.2f}, kRed, 0.02f);
    // The wheel's centre is as high as its radius, 0.48, so it just touches the ground.
    clay.Add(Rod({side * 0.74f, 0.48f, -0.3f}, {side * 0.86f, 0.48f, -0.3f}, 0.48f, kDarkWood, 10));
    clay.Add(Rod({side * 0.85f, 0.48f, -0.3f}, {side * 0.9f, 0.48f, -0.3f}, 0.12f, kYellow, 6));
    clay.Add(Rod({side * 0.4f, kBed, 0.6f}, {side * 0.34f, 0.08f, 1.42f}, 0.05f, kWood, 6));
  }
  for (float end : {-1.02f, 0.62f}) clay.Box({1.3f, 0.36f, 0.08f}, {0, kBed + 0.06f, end}, kRed, 0.02f);
  for (int i = 0; i < 12; i++) {
    // The apples lie in four rows of three, and odd ones lie 0.07 higher. Apple 7, for instance,
    // gets x = 0 and z = 2 * 0.36 - 0.74 = -0.02. The division i / 3 must stay between integers,
    // or the rows would become a slanting line.
    float x = static_cast<float>(i % 3 - 1) * 0.36f, z = static_cast<float>(i / 3) * 0.36f - 0.74f;
    clay.Ball({0.34f, 0.34f, 0.34f}, {x, kBed + 0.3f + 0.07f * static_cast<float>(i % 2), z}, i % 4 ? kBerry : kYellow,
              1);
  }
  Figure cart = Standing(name, Slab({2.8f, 2.8f}, kSand), std::move(clay));
  cart.Add(Obstacle({1.8f, 1, 2.2f}));
  return cart;
}

// A new facility needs a function of this form and an entry in the table. MakeFacility calls
// `make` without a check, so it must not be null.
struct FacilitiesKind {
  std::string_view word;
  Figure (*make)(std::string_view name);
};
constexpr FacilitiesKind kFacilitiesKinds[] = {{"Swing", Swing},       {"Fountain", Fountain}, {"Carousel", Carousel},
                                               {"TeaHouse", TeaHouse}, {"Bench", Bench},       {"Cart", Cart}};

}  // namespace

Figure MakeFacility(std::string_view name, Cells area) {
  Figure facility = EntryFor(name, kFacilitiesKinds).make(name);
  // The summit is measured on the finished model, and it sets both the touch box and the nest.
  // With an area of 3 by 3 and a summit at 2.5, the box is 2.8 by 2 by 2.8. NestPoint takes the
  // whole point, so it can lie away from the centre.
  Vector3 summit = Summit(facility.Whole());
  MakeTouchable(facility, {area.Width - 0.2f, summit.y * 0.8f, area.Depth - 0.2f});
  facility.Add(Spot("NestPoint", summit));
  return facility;
}

}  // namespace standins
