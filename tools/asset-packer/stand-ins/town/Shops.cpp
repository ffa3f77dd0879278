// The shops and other public buildings. They have a sign of their trade on the roof, where the player's camera sees it.
#include "tools/asset-packer/stand-ins/town/Buildings.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"

namespace standins::town {
namespace {

using Top = Cottage::Top;

// Buildings are set back from this plane by half their depth or by their radius, so doors and
// awnings fit whatever the size. It is also handed on in each Body.
constexpr float kFront = 1.3f;  // where the wall with the door stands

int Faded(int color) { return Mix(color, kGray, 0.55f); }

// Boards, a crate and a barrel in front of the door of a shop that has not opened yet.
Clay Boards() {
  Clay boards;
  // The boards cross at 28 degrees either way. They are 0.04 apart in z, so that their faces do
  // not fall in one plane where they cross.
  for (float side : kSides)
    boards.Box({1.4f, 0.2f, 0.06f}, {0, 0.75f, kFront + 0.2f + side * 0.02f}, kWood, 0).Turned({0, 0, side * 28});
  boards.Box({0.7f, 0.6f, 0.7f}, {1.9f, 0, 2}, kWood).Turned({0, 20, 0}).Add(Barrel(), {-1.8f, 0, 2});
  return boards.Add(Shrub(kWhite), {-2.3f, 0, -2.2f}).Add(Shrub(kWhite), {2.3f, 0, 0.2f});
}

// A shop gets wings with its second grade, and an upper floor with its third.
Body Store(Cottage main, int grade, const Clay& emblem) {
  main.size = {3.4f, grade >= 3 ? 3.3f : 2.1f, 3.4f};
  // The colours fade before anything is built, because the walls, the roof and the returned dark
  // shade all take them from main.
  if (grade == 0) main.wall = Faded(main.wall), main.roof = Faded(main.roof);
  Vector3 middle(0, 0, kFront - main.size.z / 2);
  Clay shop = Clay().Add(Build(main), middle);
  // An unopened shop ends here, with boards in place of awning and emblem.
  if (grade == 0) return {shop.Add(Boards()), kFront, Darker(main.roof)};
  shop.Add(Awning(3.3f, main.roof), {0, 1.8f, kFront});
  // The emblem sits just above the ridge, so the size must be set first. For a first-grade tailor
  // it is at 2.1 + 0.8 + 0.05 = 2.95.
  shop.Add(emblem, middle + Vector3(0, main.size.y + main.roofHeight + 0.05f, 0), grade == 1 ? 0.85f : 1);
  if (grade >= 2) {
    // The wings start as a copy of the main house to keep its colours and kind of roof. At 5.2
    // wide against 3.4 they stick out 0.9 on either side, and they end at z = 0.3, well behind the
    // door.
    Cottage wings = main;
    wings.size = {5.2f, 1.6f, 2.2f}, wings.roofHeight = 0.7f, wings.hasDoor = false, wings.isCrosswise = true;
    shop.Add(Build(wings), {0, 0, -0.8f});
  }
  return {shop, kFront, Darker(main.roof)};
}

Clay Spool() {
  Clay spool;
  for (float y : {0.0f, 0.92f}) spool.Cylinder(0.62f, 0.14f, {0, y, 0}, kWood);
  // Three layers of thread fill the gap between the discs exactly: 0.14 + 3 * 0.26 = 0.92, where
  // the upper disc begins. The middle one is wider, so the thread bulges.
  for (float i = 0; i < 3; i++)
    spool.Cylinder(i == 1 ? 0.5f : 0.47f, 0.26f, {0, 0.14f + 0.26f * i, 0}, i == 1 ? Lighter(kPink) : kPink);
  spool.Cylinder(0.14f, 0.02f, {0, 1.06f, 0}, kDarkWood, 8);
  return spool.Add(Rod({0.8f, 0.1f, 0.5f}, {-0.7f, 1.3f, 0.4f}, 0.05f, kWhite))
      .Ball({0.26f, 0.26f, 0.26f}, {-0.72f, 1.2f, 0.4f}, kBerry, 1);
}

Clay Dress(int color) {
  Clay dress;
  dress.Cylinder(0.04f, 1.2f, {}, kDarkWood, 4).Cone(0.36f, 0.12f, 0.5f, {0, 0.25f, 0}, color, 8).Above(Lighter(color));
  return dress.Cone(0.12f, 0.2f, 0.3f, {0, 0.75f, 0}, color, 8).Ball({0.2f, 0.2f, 0.2f}, {0, 1.1f, 0}, kWood, 1);
}

Clay Chair(int color) {
  Clay chair;
  chair.Box({0.56f, 0.08f, 0.56f}, {0, 0.34f, 0}, color, 0).Box({0.56f, 0.26f, 0.07f}, {0, 0.62f, -0.24f}, color, 0);
  for (float x : kSides) {
    // The rear legs go on up to 0.94 to carry the back; the front ones end under the seat at 0.34.
    for (float z : kSides) chair.Box({0.08f, z < 0 ? 0.94f : 0.34f, 0.09f}, {x * 0.22f, 0, z * 0.23f}, kWood, 0);
  }
  return chair;
}

// An upright wheel around its middle, for a saw blade or a cog.
Clay ToothedWheel(float radius, int color, float tooth) {
  Clay wheel = Rod({0, 0, -0.07f}, {0, 0, 0.07f}, radius, color, 12)
                   .Add(Rod({0, 0, -0.12f}, {0, 0, 0.12f}, radius * 0.28f, kBerry, 8));
  // Steps of 36 degrees give ten teeth. `tooth` is the radius of their tips: 0 makes the points of
  // a saw, 0.14 the blunt teeth of a cog. Each starts 0.06 inside the rim, so that no gap shows.
  for (float roll = 0; roll < 360; roll += 36)
    wheel.AddTurned(Clay().Cone(0.2f, tooth, 0.26f, {0, radius - 0.06f, 0}, color, 4).Stretched({1, 1, 0.33f}), {},
                    {0, 0, roll});
  return wheel;
}

Clay Heron() {
  Clay bird;
  for (float side : kSides) bird.Cylinder(0.03f, 0.5f, {0, 0, side * 0.08f}, kOrange, 4);
  // A cone points up until it is turned. 105 degrees about z aims the blue one backwards and
  // slightly down, and -100 does the same forwards for the beak.
  bird.Ball({0.8f, 0.44f, 0.42f}, {-0.05f, 0.42f, 0}, kWhite)
      .Cone(0.16f, 0, 0.4f, {-0.3f, 0.62f, 0}, kBlue, 5)
      .Turned({0, 0, 105});
  bird.Add(Rod({0.22f, 0.66f, 0}, {0.36f, 0.95f, 0}, 0.07f, kWhite))
      .Add(Rod({0.36f, 0.92f, 0}, {0.27f, 1.22f, 0}, 0.06f, kWhite));
  return bird.Ball({0.26f, 0.22f, 0.22f}, {0.3f, 1.14f, 0}, kWhite, 1)
      .Cone(0.06f, 0, 0.36f, {0.38f, 1.25f, 0}, kOrange, 4)
      .Turned({0, 0, -100});
}

Clay Pavilion(float radius, float height, int wall, int dome) {
  Clay clay;
  clay.Cylinder(radius + 0.07f, 0.3f, {}, kStone).Cylinder(radius, height, {}, wall).Above(Lighter(wall));
  clay.Cylinder(radius + 0.18f, 0.16f, {0, height, 0}, kWhite);
  // The lower half of the dome lies within the walls.
  return clay
      .Ball({radius * 1.96f, radius * 1.4f, radius * 1.96f}, {0, height + 0.16f - radius * 0.7f, 0},
            Darker(dome, 0.15f), radius > 1 ? 3 : 2)
      .Above(Lighter(dome, 0.2f));
}

Clay BarberPole() {
  Clay pole;
  for (int i = 0; i < 5; i++) pole.Cylinder(0.12f, 0.24f, {0, 0.24f * i, 0}, i % 2 ? kWhite : kBerry, 6);
  return pole.Ball({0.3f, 0.3f, 0.3f}, {0, 1.16f, 0}, kGold, 1);
}

Clay Flask(int color) {
  // The parts stack without gaps: each starts at the height where the last one ends, 0.42, 0.78
  // and 1.08, and the glass takes over the radius below it.
  return Clay()
      .Cone(0.5f, 0.3f, 0.42f, {}, color, 8)
      .Marked(0.8f)
      .Cone(0.3f, 0.13f, 0.36f, {0, 0.42f, 0}, kGlass, 8)
      .Cylinder(0.13f, 0.3f, {0, 0.78f, 0}, kGlass, 8)
      .Cylinder(0.1f, 0.14f, {0, 1.08f, 0}, kWood, 6);
}

// A fish around its middle, which swims along x.
Clay Fish(int color, int detail) {
  Clay fish;
  // A ball is placed by its lowest point, so half its height is taken off to bring the middle of
  // the fish to the origin. Callers can then turn and scale it about its middle.
  fish.Ball({1, 0.62f, 0.44f}, {0, -0.31f, 0}, Lighter(color, 0.5f), detail).Above(color);
  fish.Cone(0.3f, 0, 0.45f, {-0.78f, 0, 0}, color, 4).Stretched({1, 1, 0.3f}).Turned({0, 0, -90});
  // Detail 1 is for the small fish in the tanks, which do without fin and eyes.
  if (detail == 1) return fish;
  fish.Roof({0.4f, 0.24f, 0.06f}, {-0.05f, 0.24f, 0}, color);
  for (float side : kSides) fish.Ball({0.1f, 0.1f, 0.06f}, {0.28f, 0.03f, side * 0.17f}, kInk, 1);
  return fish;
}

// A tank that is open above. Fish swim at its top and along its glass.
Clay Tank(float height, int water, int fish) {
  Clay tank;
  tank.Cylinder(1.15f, 0.3f, {}, kWhite).Cylinder(1.05f, height, {}, Darker(water, 0.15f)).Above(water).Marked(0.3f);
  // The disc of water ends at height + 0.04, 0.02 above the rim, so the surface stays visible from
  // above.
  tank.Cylinder(1.14f, 0.12f, {0, height - 0.1f, 0}, kWhite).Cylinder(1, 0.04f, {0, height, 0}, water);
  // These two are turned by 90 degrees about x to lie on their sides, so that their outline is
  // seen from above. The four along the glass stay upright and reach about 0.1 out of the wall, or
  // the tank would hide them.
  tank.Add(Around(Clay().AddTurned(Fish(fish, 1), {0, height + 0.04f, 0.5f}, {90, 0, 0}, 0.5f), 2, 30));
  return tank.Add(Around(Clay().Add(Fish(fish, 1), {0, height * 0.55f, 1.03f}, 0.55f), 4, 20));
}

}  // namespace

Body Tailor(int grade) {
  Body shop = Store({.wall = kWall, .roof = kViolet, .top = Top::Hip, .roofHeight = 0.8f}, grade, Spool());
  // The things in front add up: a third-grade shop has all three dresses. With grade 0 none of
  // these lines applies.
  if (grade >= 1) shop.Shape.Add(Dress(kPink), {2.2f, 0, 2.1f}).Add(Shrub(kViolet), {-1.3f, 0, 2.4f});
  if (grade >= 2) shop.Shape.Add(Dress(kBlue), {-2.2f, 0, 2.1f});
  if (grade >= 3) shop.Shape.Add(Dress(kYellow), {1.35f, 0, 2.45f});
  return shop;
}

Body Carpenter(int grade) {
  // The saw is raised by 0.3 but has a radius of 0.75, so its lower part is sunk in the roof.
  Clay saw = Clay().Add(ToothedWheel(0.75f, kMetal, 0), {0, 0.3f, 0});
  Body shop =
      Store({.wall = Lighter(kWood, 0.35f), .roof = Darker(kGreen, 0.1f), .top = Top::Eaves, .roofHeight = 1.15f},
            grade, saw);
  if (grade >= 1) shop.Shape.Add(LogPile(1.3f), {-2.3f, 0, 1.8f}).Add(Chair(kRed), {2.2f, 0, 2.1f}, 1, -20);
  if (grade >= 2) shop.Shape.Add(LogPile(2.6f), {0, 0, -2.55f}, 1, 90).Add(Chair(kBlue), {1.4f, 0, 2.45f}, 1, 10);
  // The chimney starts at 3.5, which fits only the upper floor of the third grade, where the walls
  // are 3.3 high.
  if (grade >= 3) shop.Shape.Add(Chimney(1), {1.1f, 3.5f, -1.3f});
  return shop;
}

// A round building cannot come from Store, so the rules for grades are repeated here: faded with
// boards at 0, a sign from 1, and more height and side towers from 2.
Body BeautyParlour(int grade) {
  int dome = grade == 0 ? Faded(kPink) : kPink, wall = grade == 0 ? Faded(kWall) : kWall;
  float radius = 1.75f, height = grade >= 2 ? 2.5f : 2;
  Clay main = Pavilion(radius, height, wall, dome);
  // The angle 0 is left out, because the door stands there.
  for (float yaw : {60.0f, 120.0f, 180.0f, 240.0f, 300.0f})
    main.Add(Clay().Add(Window(dome), {0, 0.8f, radius}), {}, 1, yaw);
  // The top of the dome is at height + 0.16 + 0.7 * 1.75 = height + 1.385, so the feet of the bird
  // are sunk in it by 0.035.
  if (grade >= 1) main.Add(Heron(), {0, height + 1.35f, 0});
  Clay shop = Clay().Add(main, {0, 0, kFront - radius}).Add(Doorway(), {0, 0, kFront});
  if (grade == 0) return {shop.Add(Boards()), kFront, Darker(dome)};
  shop.Add(Awning(1.7f, kTeal), {0, 1.82f, kFront - 0.1f});
  for (float side : kSides) {
    shop.Add(BarberPole(), {side * 1.3f, 0, 1.9f}).Add(Shrub(kPink), {side * 2.3f, 0, 2.2f});
    if (grade >= 2)
      shop.Add(Pavilion(0.75f, 1.7f, wall, kTeal).Add(Pennant(kPink), {0, 2.3f, 0}), {side * 1.95f, 0, -1.3f});
  }
  return {shop, kFront, Darker(dome)};
}

// The grade is not used: the smithy has a single look.
Body Smithy(int) {
  Clay shop =
      Clay().Add(Build({.size = {3.4f, 2, 3.4f}, .wall = Lighter(kStone), .roof = kOrange}), {0, 0, kFront - 1.7f});
  // The forge stands against the wall.
  shop.Box({1, 1.3f, 1.6f}, {2.25f, 0, -0.5f}, kBrick, 0.1f)
      .Box({0.6f, 0.5f, 1.66f}, {2.28f, 0.3f, -0.5f}, kGold, 0)
      .Marked(1);
  // The chimney stands on the forge, whose top is at 1.3, and shares its x and z. Move them
  // together.
  shop.Add(Chimney(2), {2.25f, 1.3f, -0.5f}, 1.3f).Add(Awning(1.8f, kOrange), {0, 1.82f, kFront});
  shop.Add(ToothedWheel(0.55f, kGold, 0.14f), {0, 4.05f, 0.5f})
      .Add(ToothedWheel(0.55f, kMetal, 0.14f), {0, 3.9f, -1.1f}, 0.75f);
  Clay anvil;
  anvil.Cylinder(0.34f, 0.35f, {}, kBark, 7)
      .Box({0.26f, 0.2f, 0.22f}, {0, 0.35f, 0}, kSlate, 0)
      .Box({0.6f, 0.2f, 0.32f}, {0, 0.53f, 0}, kSlate);
  anvil.Cone(0.11f, 0, 0.3f, {0.28f, 0.63f, 0}, kSlate, 5).Turned({0, 0, -90});
  shop.Add(anvil, {1.9f, 0, 2}, 1.2f).Add(Barrel(), {-2.3f, 0, 1.2f}).Add(LogPile(1.4f), {-2.35f, 0, -0.8f});
  return {shop, kFront, Darker(kOrange)};
}

Body Laboratory(int) {
  float radius = 1.7f;
  Clay main = Pavilion(radius, 2.5f, Lighter(kBlue, 0.6f), Darker(kBlue, 0.1f));
  // The ring starts at 30 degrees and goes on in steps of 60, so no porthole falls on the door at
  // 0.
  main.Add(Around(Clay().Add(Porthole(0.28f, kGold), {0, 1.85f, radius}), 6, 30));
  // The aim is about 0.99 long, so the factors below are nearly lengths along the telescope. The
  // thick tube starts at 1.7, before the thin one ends at 1.9, and the lens closes it at 2.3.
  Vector3 foot(0, 3, 0), aim(0.5f, 0.65f, 0.55f);
  main.Add(Rod(foot, foot + aim * 1.9f, 0.24f, kGold, 8))
      .Add(Rod(foot + aim * 1.7f, foot + aim * 2.3f, 0.34f, kCopper, 8));
  main.Add(Rod(foot + aim * 2.3f, foot + aim * 2.33f, 0.26f, kGlass, 8));
  Clay shop = Clay().Add(main, {0, 0, kFront - radius}).Add(Doorway(), {0, 0, kFront});
  shop.Add(Flask(kGreen), {-2.1f, 0, -1.8f}, 1.6f)
      .Add(Flask(kPink), {2.05f, 0, 1.5f}, 1.3f)
      .Add(Flask(kOrange), {-1.9f, 0, 1.7f});
  // The pipe starts in the cork of the large flask, which reaches from 1.73 to 1.95 at its scale
  // of 1.6, and ends inside the round wall.
  shop.Add(Rod({-2.1f, 1.85f, -1.8f}, {-1.1f, 2.2f, -1}, 0.08f, kCopper));
  return {shop, kFront, kViolet};
}

Body Aquarium(int grade) {
  // The first two grades give walls of 2 and 2.3; the third jumps to 3.3 for an upper floor.
  float size = static_cast<float>(grade), height = grade >= 3 ? 3.3f : 1.7f + 0.3f * size;
  Cottage hall{.size = {3.2f, height, 3.6f}, .wall = kWhite, .roof = kTeal, .top = Top::Hip, .roofHeight = 0.7f};
  Clay all = Clay().Add(Build(hall), {0, 0, kFront - 1.8f}).Add(Awning(3, kBlue), {0, 1.78f, kFront});
  float fish = 1.5f + 0.3f * size;
  all.Cone(0.4f, 0.15f, 0.4f, {0, height + 0.7f, -0.5f}, kWater, 6);
  // The middle rises by 0.28 for each unit of scale, a little less than the fish's half height of
  // 0.31, so its belly stays in the water jet at every grade.
  all.AddTurned(Fish(kOrange, 2), {0.1f, height + 0.95f + 0.28f * fish, -0.5f}, {0, 0, 14}, fish);
  all.Add(Tank(0.6f + 0.55f * size, Mix(kWater, kGreen, 0.45f), kBerry), {2.75f, 0, -0.3f});
  all.Add(Tank(0.6f + 0.55f * size, Mix(kWater, kBlue, 0.5f), kYellow), {-2.75f, 0, -0.3f});
  for (float side : kSides) {
    Clay coral;
    for (float lean : {-0.25f, 0.0f, 0.28f})
      coral.Add(Rod({}, {lean, 0.7f - lean * lean * 3, lean * 0.3f}, 0.09f, side > 0 ? kPink : kOrange));
    all.Add(coral.Ball({0.6f, 0.3f, 0.5f}, {0, -0.05f, 0}, kStone, 1), {side * 2.4f, 0, 2.1f});
    // The angle comes to 180 on the right and 0 on the left, so the two pennants point opposite
    // ways.
    if (grade >= 2) all.Add(Pennant(kBlue), {side * 3.4f, 0, 2.3f}, 1.6f, 90 + side * 90);
  }
  return {all, kFront, Darker(kTeal)};
}

}  // namespace standins::town
