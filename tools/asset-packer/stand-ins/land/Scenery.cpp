/*
 * Makes everything that decorates the land: plants and rocks, lanterns on the lake, the
 * lighthouse, lamps, clouds, balloons and a rainbow. Growths walks a jittered grid for each kind
 * of plant, asks a function how likely the kind is at the place, checks the footing and `isTaken`,
 * and adds the plant to the mesh of its square. The random numbers come from Chance, which depends
 * on nothing but its arguments, so each run gives the same land. MakeScenery joins the parts and
 * names those that the game's GroundDeco component refers to.
 */
#include "tools/asset-packer/stand-ins/land/Scenery.h"

#include "tools/asset-packer/stand-ins/land/Layout.h"

#include <fmt/format.h>

#include <cmath>
#include <map>

namespace standins::land {
namespace {

constexpr int kFir = 0x4F9862, kSunlit = 0xF4FFB8;
// Repeated entries are weights: with nine entries kLeaf comes up in a third of the cases. The two
// rare colors have to stay at the end, because UptownTrees avoids them by keeping its chance below
// 0.7.
constexpr int kLeaves[] = {kLeaf, 0x66AE55, 0x8FC95E, kLeaf, 0x66AE55, 0x8FC95E, kLeaf, 0xE8B556, 0xF3B6C4};
constexpr int kBlossoms[] = {kWhite, kYellow, kPink, kViolet, kWhite, kOrange};
constexpr int kPapers[] = {kGlow, 0xFFB866, kGlow, 0xFFA89A};
constexpr float kPieceSide = 24;

template <std::size_t Count>
int Pick(const int (&colors)[Count], float chance) {
  // The chance has to be at least 0 and below 1, since 1 would give an index past the end. With
  // nine colors, 0.5 gives 4.5 and so the entry at 4.
  return colors[static_cast<std::size_t>(chance * Count)];
}

// Plants and rocks. Each function gets a random number from 0 to 1, which makes the plant differ from its neighbours.

Clay Fir(float chance) {
  int color = Mix(kFir, kLeaf, chance * 0.45f);
  Clay fir;
  // The trunk begins 0.4 below the ground, so that it doesn't float where the ground slopes.
  fir.Cone(0.22f, 0, 2.4f, {0, -0.4f, 0}, kBark, 4);
  // Each skirt is smaller than the one below and begins before that one ends: the first reaches
  // from 0.6 to 2.5, the second starts at 1.5, and the last ends at 3.9.
  for (float level : {0.0f, 1.0f, 2.0f}) {
    fir.Cone(1.3f - 0.3f * level, 0, 1.9f - 0.2f * level, {0, 0.6f + level * 0.9f, 0}, color, 7)
        .Above(Mix(color, kSunlit, 0.35f));
  }
  return fir;
}

Clay FarFir(float chance) {
  // A tint of kGlass sets the distant firs apart from the near ones. They do without a trunk and a
  // third skirt, which saves faces, yet end at the same height of 3.9.
  int color = Mix(kFir, kGlass, 0.1f + chance * 0.12f);
  Clay fir;
  for (float level : {0.0f, 1.0f}) {
    fir.Cone(1.4f - 0.4f * level, 0, 2.8f - 0.4f * level, {0, -0.3f + level * 1.8f, 0}, color, 7)
        .Above(Mix(color, kSunlit, 0.3f));
  }
  return fir;
}

Clay LeafTree(float chance) {
  int color = Pick(kLeaves, chance), light = Mix(color, kSunlit, 0.35f), dark = Mix(color, kFir, 0.3f);
  Clay tree;
  tree.Cone(0.28f, 0, 3.2f, {0, -0.4f, 0}, kBark, 5);
  tree.Ball({2.7f, 2.3f, 2.7f}, {0, 1, 0}, dark).Above(light).Marked(0.15f);
  return tree.Ball({1.7f, 1.5f, 1.7f}, {0.5f, 2.2f, 0.3f}, color).Above(light).Marked(0.2f);
}

Clay Shrub(float chance) {
  int color = Mix(kLeaf, kFir, chance * 0.6f);
  Clay shrub;
  shrub.Ball({1.4f, 1.1f, 1.3f}, {0, -0.2f, 0}, color).Above(Mix(color, kSunlit, 0.35f));
  return shrub.Ball({0.9f, 0.75f, 0.9f}, {0.7f, -0.15f, 0.2f}, color, 1).Above(Mix(color, kSunlit, 0.3f));
}

Clay Rock(float chance) {
  int color = Mix(kStone, kGray, chance * 0.5f);
  return Clay()
      .Ball({1.2f, 0.9f, 1}, {0, -0.3f, 0}, color, 1)
      .Above(kStone)
      .Ball({0.6f, 0.5f, 0.5f}, {0.7f, -0.2f, 0.3f}, color, 1);
}

// Adds a level, round face around `at`, as a blossom or a leaf.
Clay& Petals(Clay& clay, const Vector3& at, float radius, int color, int corners = 5) {
  // The corners run around `at` in a fixed direction, which decides the side the face is seen
  // from. Rainbow has to add each of its faces in both directions for that reason.
  std::vector<Vector3> rim;
  for (int i = 0; i < corners; i++) {
    float turn = 2 * engine::kPi * static_cast<float>(i) / static_cast<float>(corners);
    rim.push_back(at + Vector3(std::sin(turn), 0, std::cos(turn)) * radius);
  }
  return clay.Face(rim, color);
}

Clay Flowers(float chance) {
  Clay flowers;
  flowers.Ball({0.8f, 0.45f, 0.8f}, {0, -0.15f, 0}, kLeaf, 1).Above(kYoungLeaf);
  // All four blossoms get the same chance and so the same color. The golden middles lie 0.01 above
  // the petals, because faces at the same height would flicker.
  for (Vector3 at :
       {Vector3(0, 0.4f, 0), Vector3(0.28f, 0.3f, 0.14f), Vector3(-0.24f, 0.32f, 0.18f), Vector3(0, 0.3f, -0.3f)}) {
    Petals(flowers, at, 0.15f, Pick(kBlossoms, chance)).Marked(0.15f);
    Petals(flowers, at + Vector3(0, 0.01f, 0), 0.055f, kGold, 4).Marked(0.15f);
  }
  return flowers;
}

// These daisies are so flat that anything can be built over them.
Clay Daisies(float chance) {
  Clay daisies;
  for (Vector3 at : {Vector3(0, 0.008f, 0), Vector3(0.42f, 0.008f, 0.2f), Vector3(-0.1f, 0.008f, 0.5f)}) {
    // Of these daisies 60% are white, 25% yellow and 15% pink. The leaf lies 0.003 lower than the
    // blossom, so the two never share a plane.
    Petals(daisies, at, 0.09f, chance < 0.6f ? kWhite : chance < 0.85f ? kYellow : kPink);
    Petals(daisies, at + Vector3(0.14f, -0.003f, -0.08f), 0.12f, kLeaf, 4);
  }
  return daisies;
}

Clay Reeds(float chance) {
  Clay reeds;
  for (float i = 0; i < 5; i++) {
    // Later stalks are taller and lean less, from 16 degrees down to 4. The two tallest bear a
    // dark head that ends 0.1 below the tip.
    float height = 1 + 0.12f * i + 0.3f * chance;
    Clay stalk;
    stalk.Cone(0.07f, 0, height, {}, kStem, 3).Above(kYoungLeaf).Marked(0.2f);
    if (i >= 3) stalk.Box({0.1f, 0.3f, 0.1f}, {0, height - 0.4f, 0}, kDarkWood, 0).Marked(0.2f);
    // The stalk is first tilted at its foot and then turned about the upright axis. Steps of 140
    // degrees give 0, 140, 280, 60 and 200, so no two stalks lean the same way.
    reeds.Add(Clay().AddTurned(stalk, {0, -0.1f, 0.18f}, {16 - 3 * i, 0, 0}), {}, 1, i * 140);
  }
  return reeds;
}

Clay Lilies(float chance) {
  Clay lilies;
  // Heights count from the water's surface here, since Growths places what is afloat at
  // kWaterLevel.
  Petals(lilies, {0, 0.02f, 0}, 0.38f, kLeaf, 8);
  Petals(lilies, {0.6f, 0.02f, 0.3f}, 0.26f, kYoungLeaf, 7);
  if (chance < 0.5f) lilies.Cone(0.06f, 0.18f, 0.14f, {0, 0.02f, 0}, kWhite, 6).Above(kPink);
  return lilies;
}

// Each of these functions returns how likely a kind of plant or rock is at a place, from 0 to 1.

// Returns whether a tree at this place would stand between the camera and people on a way.
bool HidesWay(Vector2 place) {
  // This points away from the camera, to the north and a little west, and is about 1 long. Three
  // samples at 3, 6 and 9 cells behind the tree stand for the strip that it covers.
  constexpr Vector2 kView{0.57f, -0.82f};
  return FromWays(place + kView * 3) < 1 || FromWays(place + kView * 6) < 1 || FromWays(place + kView * 9) < 1;
}
float Woods(Vector2 place) {
  // The first ramp rises at the foot of the hills. The second has its bounds in falling order, so
  // it drops from 1 at 9 to 0 at 15, where FarWoods has taken over.
  float woods = Ramp(IntoHills(place), -1, 2) * Ramp(IntoHills(place), 15, 9);
  // HidesWay looks up the ways three times, so it is asked only where trees can grow at all.
  return woods > 0 && HidesWay(place) ? 0 : woods;
}
// FirWoods and LeafWoods read the same noise, kind 5, with opposite ramps. Firs rule where it is
// high, leaf trees where it is low, and both mix between 0.3 and 0.7. A different kind or size in
// one of them would break this split.
float FirWoods(Vector2 place) { return Woods(place) * Ramp(Noise(place, 20, 5), 0.3f, 0.6f); }
float LeafWoods(Vector2 place) { return Woods(place) * Ramp(Noise(place, 20, 5), 0.7f, 0.4f); }
float FarWoods(Vector2 place) {
  return Ramp(IntoHills(place), 10, 14) * Ramp(IntoHills(place), 60, 30) * Ramp(Noise(place, 18, 6), 0.3f, 0.5f);
}
// The band is centered 1.5 cells before the hills and fades out 3 cells to either side, that is
// from -4.5 to 1.5.
float Fringe(Vector2 place) { return Ramp(std::abs(IntoHills(place) + 1.5f), 3, 0) * 0.5f; }
float Wayside(Vector2 place) {
  return IntoHills(place) < 0 && Sandiness(place) < 0.1f ? 0.75f * Ramp(Noise(place, 6, 7), 0.45f, 0.75f) : 0;
}
// Inside the estate the chance never falls below 0.1, so some daisies grow even where the noise is
// low.
float Meadow(Vector2 place) { return FromEstate(place) < 0 ? 0.1f + 0.8f * Ramp(Noise(place, 7, 8), 0.45f, 0.7f) : 0; }
float Bank(Vector2 place) {
  // Reeds stay away from the beach in front of the town and from the middle of the pond's southern
  // bank, where the anglers need room.
  bool isBeach = place.x > -3 && place.x < 32 && place.y > -42 && place.y < 0;
  bool isForAnglers = Distance(place, kPond + Vector2(0, kPondReach.y)) < 6;
  return !isBeach && !isForAnglers && std::abs(FromWater(place)) < 0.6f ? Ramp(Noise(place, 6, 9), 0.45f, 0.7f) : 0;
}
float Shore(Vector2 place) { return std::abs(FromWater(place) - 0.3f) < 0.8f ? 0.2f : 0; }
// Lilies keep to a belt from 0.9 to 2.6 cells off the shore.
float Shallows(Vector2 place) {
  float out = -FromWater(place);
  return out > 0.9f && out < 2.6f ? 0.8f * Ramp(Noise(place, 7, 10), 0.45f, 0.7f) : 0;
}

// The footing decides three things: the checks in Suits, whether the plant stands on the ground or
// the water, and whether it casts a shadow, which only Dry ones do.
enum class Footing { Dry, Bank, Afloat, Flat };
struct Growth {
  Clay (*make)(float chance);
  float (*likely)(Vector2 place);
  float spacing, size;
  Footing footing;
};
// The position in this table goes into the random numbers. A new row at the end leaves the other
// plants as they are, while one in between moves all that follow.
constexpr Growth kGrowths[] = {
    {Fir, FirWoods, 3.4f, 1.15f, Footing::Dry},   {LeafTree, LeafWoods, 4.2f, 1.15f, Footing::Dry},
    {FarFir, FarWoods, 5.5f, 1.4f, Footing::Dry}, {Shrub, Fringe, 3.2f, 1, Footing::Dry},
    {Flowers, Wayside, 2, 1, Footing::Dry},       {Daisies, Meadow, 1.9f, 1, Footing::Flat},
    {Reeds, Bank, 1.3f, 1, Footing::Bank},        {Rock, Shore, 2.4f, 0.9f, Footing::Bank},
    {Lilies, Shallows, 1.7f, 1, Footing::Afloat},
};

bool Suits(Footing footing, Vector2 place) {
  if (FromWays(place) < (footing == Footing::Flat ? 0.8f : 1.3f)) return false;
  // The tunnels lie at both ends of the track, so the absolute z checks them both at once. The
  // next line also keeps the track itself free, 2.5 cells to either side.
  bool isAtTunnel = Distance(Vector2(place.x, std::abs(place.y)), {kRailX, kTunnelZ + 3}) < 5.5f;
  if (isAtTunnel || (std::abs(place.x - kRailX) < 2.5f && std::abs(place.y) < kTunnelZ)) return false;
  // Tall plants stay off the land that players build on. Daisies may grow there, and what belongs
  // to a bank or floats needs no check of the water, as its likelihood already demands the shore.
  if (footing == Footing::Dry) return FromWater(place) > 1.6f && FromEstate(place) > 1;
  return footing != Footing::Flat || FromWater(place) > 3;
}

// Makes all plants and rocks, cut into squares so that only the squares in view are drawn.
Figure Growths(const std::function<bool(Vector2)>& isTaken) {
  std::map<std::pair<int, int>, Clay> tall, low;  // the low ones cast no shadows
  int kind = 0;
  for (const Growth& growth : kGrowths) {
    // Steps of 10 leave room for the numbers 0 to 5 that `chance` adds below, so no two kinds
    // share random numbers.
    kind += 10;
    // The distant firs need a wider grid, because they grow deep in the hills. The reach is
    // measured from -17/-14, the grid's middle: firs with a spacing of 3.4 get 28 columns to each
    // side.
    Vector2 reach = growth.likely == FarWoods ? Vector2(140, 125) : Vector2(98, 90);
    int columns = static_cast<int>(reach.x / growth.spacing), rows = static_cast<int>(reach.y / growth.spacing);
    for (int row = -rows; row <= rows; row++) {
      for (int column = -columns; column <= columns; column++) {
        auto chance = [&](int of) { return Chance(column, row, kind + of); };
        // The shift is at most 0.8 of the spacing, so plants in neighboring columns stay at least
        // 0.2 of it apart, which is 0.68 for firs.
        Vector2 place = Vector2(column + chance(0) * 0.8f, row + chance(1) * 0.8f) * growth.spacing + Vector2(-17, -14);
        // A likelihood of 0 rejects every place, since a chance is never below 0. The caller's
        // `isTaken` comes last and sees only places that have passed the other checks.
        if (chance(2) >= growth.likely(place) || !Suits(growth.footing, place) || isTaken(place)) continue;
        float height = growth.footing == Footing::Afloat ? kWaterLevel : HeightAt(place);
        // Rounding down keeps the squares equal on both sides of 0: an x of -5 belongs to square
        // -1, while cutting off the fraction would put it in square 0. The first plant of a square
        // creates its mesh.
        Clay& piece = (growth.footing == Footing::Dry
                           ? tall
                           : low)[{std::floor(place.x / kPieceSide), std::floor(place.y / kPieceSide)}];
        // The scale varies from 0.8 to 1.25 times the kind's size.
        piece.Add(growth.make(chance(3)), At(place, height), growth.size * (0.8f + 0.45f * chance(4)), chance(5) * 360);
      }
    }
  }
  Figure all{.Name = "Growths"};
  for (auto* pieces : {&tall, &low}) {
    for (auto& [square, piece] : *pieces) {
      all.Add({.Name = fmt::format("{} {}", square.first, square.second),
               .Shape = std::move(piece),
               .Material = "Tree",
               .CastsShadows = pieces == &tall});
    }
  }
  return all;
}

// Paper lanterns on the lake. They drift in three groups, each with a rhythm of its own, and keep clear of the ferry's
// course.
Figure FloatingLanterns() {
  Figure lanterns{.Name = "Lanterns", .PlaysAtOnce = true};
  Clip drift("drift", 8, Clip::Wrap::Loop);
  for (int flock = 0; flock < 3; flock++) {
    Clay papers, light;
    for (int i = 0; i < 20; i++) {
      // The three flocks take turns along x, 1.3 apart, so they mingle. The product of two chances
      // is mostly small, which gathers the lanterns near z = -35 and thins them out toward -65.
      Vector2 place(-44 + 1.3f * (3 * i + flock), -35 - 30 * Chance(i, flock, 2) * Chance(i, flock, 3));
      // Lanterns need 1.5 cells of water around them. The other two conditions keep free a band
      // across the lake and a lane along x = 0.
      if (FromWater(place) > -1.5f || (place.y < -37 && place.y > -43.5f && std::abs(place.x) < 24) ||
          std::abs(place.x) < 4)
        continue;
      papers.Box({0.7f, 0.12f, 0.7f}, At(place, -0.02f), kWood, 0)
          .Add(Lantern(Pick(kPapers, Chance(i, flock))), At(place, 0.1f), 1.4f);
      light.Plane({2.2f, 2.2f}, At(place, 0.04f), Mix(kGlow, kCream, 0.4f));
    }
    std::string name = std::to_string(flock);
    // Add returns the part it has added, so the light becomes a child of its flock and drifts
    // along with it.
    lanterns
        .Add({.Name = name,
              .Shape = papers,
              .Material = "Land/Lit",
              .CastsShadows = false,
              .Position = {0, kWaterLevel, 0}})
        .Add({.Name = "Light", .Shape = light, .Material = "Land/Puff", .CastsShadows = false});
    // The flocks swing by -0.2, 0.05 and 0.3 and turn back after 3, 4 and 5 of the 8 seconds, so
    // the first starts in the opposite direction.
    float far = 0.25f * (flock - 0.8f), turn = 3.0f + flock, low = kWaterLevel - 0.03f;
    // Both curves end at the value they begin with, so the loop has no jump. They find the flock
    // by its name.
    drift.Curve(name, "position.x", {{0, -far}, {turn, far}, {8, -far}});
    drift.Curve(name, "position.y",
                {{0, low}, {turn / 2, low + 0.06f}, {turn, low}, {4 + turn / 2, low + 0.06f}, {8, low}});
  }
  lanterns.Clips = {drift};
  return lanterns;
}

Clay Island() {
  Clay island;
  // The red band is a little wider than the tower at the same height, 0.92 against about 0.9 at
  // its foot, so it isn't swallowed by the wall.
  island.Cone(1, 0.7f, 4, {}, kWall, 10)
      .Cone(0.92f, 0.85f, 0.8f, {0, 1.4f, 0}, kRed, 10)
      .Cylinder(1.05f, 0.18f, {0, 4, 0}, kDarkWood, 10);
  island.Cylinder(0.55f, 0.9f, {0, 4.18f, 0}, kGlow, 6).Marked(1).Cone(1, 0, 0.9f, {0, 5.05f, 0}, kRed, 10);
  return island.Box({0.55f, 1, 0.2f}, {0, 0, 0.9f}, kDarkWood);
}

Clay ShoreLamps() {
  Clay lamps;
  // Obstacles in Map.cpp reads the same kLamps, so a lamp that moves there takes its blocked cells
  // along.
  for (Vector2 place : kLamps) lamps.Add(LampPost(), At(place), 1, 70);
  return lamps;
}

// Clouds that hide the west as long as the railroad cannot be crossed.
Clay Clouds() {
  Clay clouds;
  for (int i = 0; i < 28; i++) {
    float size = 8 + 4 * Chance(i, 1);
    // Three staggered columns begin at x = 49, beyond the railroad at 40, and reach from z = -28
    // to about 29.
    Vector3 at(49 + (i % 3) * 6 + 2 * Chance(i, 2), 1 + 2 * Chance(i, 3), -28 + i * 2.1f);
    clouds.Ball({size, size * 0.55f, size}, at, kGlass).Above(0xFFFFFF);
  }
  return clouds;
}

// Trees that stand on the cape until it opens. Lemurs fell them in the lesson about the railroad crossing.
Figure UptownTrees() {
  Clay trees;
  for (int i = 0; i < 9; i++) {
    // This is a grid of three by three. The integer division in i / 3 gives the row, so it has to
    // happen before the conversion to float.
    Vector3 at(static_cast<float>(i % 3) * 2.6f - 3.6f + Chance(i, 4), 0, static_cast<float>(i / 3) * -1.9f);
    trees.Add(i % 2 ? Fir(Chance(i, 5)) : LeafTree(Chance(i, 5) * 0.7f), at, 0.9f, Chance(i, 6) * 360);
  }
  return {.Name = "UptownTrees", .Shape = trees, .Material = "Tree", .Position = {-26, 0, -32}, .IsActive = false};
}

Clay UptownClouds() {
  Clay clouds;
  for (int i = 0; i < 5; i++) {
    float size = 3.5f + 2 * Chance(i, 7);
    // The clouds spread from -4.8 to 4.8 around the cape's middle and lie 3 to 4 cells to its
    // north.
    Vector2 aside(static_cast<float>(i - 2) * 2.4f, -3 - Chance(i, 8));
    clouds.Ball({size, size * 0.55f, size}, At(kUptown + aside, 2.5f + Chance(i, 9)), kGlass).Above(0xFFFFFF);
  }
  return clouds;
}

// A rainbow over the lake, which can be seen from the town.
Figure Rainbow() {
  constexpr int kBands[] = {kViolet, kWater, kLeaf, kYellow, kRed}, kSteps = 20;
  auto point = [](int step, float radius) {
    float turn = engine::kPi * static_cast<float>(step) / kSteps;
    return Vector3(std::cos(turn), std::sin(turn), 0) * radius;
  };
  Clay bow;
  float radius = 11;
  // The bands go from the inside out, from violet at 11 to red, which ends at 13.5.
  for (int color : kBands) {
    for (int i = 0; i < kSteps; i++) {
      std::vector<Vector3> piece{point(i, radius), point(i, radius + 0.5f), point(i + 1, radius + 0.5f),
                                 point(i + 1, radius)};
      // The same corners in reverse order give the back, so the rainbow shows from both sides.
      bow.Face(piece, color).Face({piece.rbegin(), piece.rend()}, color);
    }
    radius += 0.5f;
  }
  return {.Name = "Rainbow",
          .Shape = std::move(bow),
          .Material = "Glow",
          .CastsShadows = false,
          .Position = {-14, -3, -52},
          .Components = R"(<TraitRainbow rainbow="." target="Along"/>)",
          .Parts = {{.Name = "Along", .Rotation = {0, 90, 0}}}};
}

Clay PondBalloons() {
  Clay balloons;
  for (int i = 0; i < 8; i++) {
    // The angles run from 0.8 to 5.49, where 0 points south. The wide gap that is left there keeps
    // the balloons away from the anglers' bank.
    float turn = 0.8f + i * 0.67f;
    Vector3 at = At(kPond + Vector2(std::sin(turn), std::cos(turn)) * (kPondReach + Vector2(2.5f, 2.5f)));
    balloons.Cylinder(0.02f, 2.2f, at, kRope, 3)
        .Ball({0.8f, 1, 0.8f}, at + Vector3(0, 2.1f, 0), Pick(kBlossoms, i / 8.0f));
  }
  return balloons;
}

}  // namespace

Clay Lantern(int color) {
  Clay lantern;
  // The three cones stand on each other, at 0, 0.2 and 0.44, and the foot is at the origin, so a
  // scaled lantern still rests on its place.
  lantern.Cone(0.16f, 0.22f, 0.2f, {}, Mix(color, kOrange, 0.5f), 6).Above(color).Marked(1);
  lantern.Cone(0.22f, 0.15f, 0.24f, {0, 0.2f, 0}, color, 6).Above(kCream).Marked(1);
  return lantern.Cone(0.17f, 0, 0.1f, {0, 0.44f, 0}, kRed, 6);
}

Clay LampPost() {
  Clay post;
  post.Cone(0.11f, 0.07f, 2.3f, {}, kDarkWood, 6).Box({0.08f, 0.08f, 0.7f}, {0, 2.12f, 0.25f}, kDarkWood, 0);
  // At a scale of 1.2 the lantern is about 0.65 high. Hung at 1.5, it reaches 2.15 and so touches
  // the arm at 2.12.
  return post.Add(Lantern(kGlow), {0, 1.5f, 0.5f}, 1.2f);
}

Figure MakeScenery(const std::function<bool(Vector2)>& isTaken) {
  // The attributes have to match the names of the parts below. The trees and clouds of the cape,
  // the western clouds and the balloons start inactive.
  return {.Components = R"(<GroundDeco uptownClouds="UptownClouds" uptownTrees="UptownTrees" )"
                        R"(leftTownClouds="LeftTownClouds" pondBalloons="PondBalloons" rainbows="Rainbow"/>)",
          .Parts = {Growths(isTaken),
                    Rainbow(),
                    FloatingLanterns(),
                    {.Name = "Lighthouse", .Shape = Island(), .Material = "Land/Lit", .Position = At(kIsland)},
                    {.Name = "Halo",
                     .Shape = Clay().Plane({5, 5}, {}, kGlow),
                     .Material = "Land/Puff",
                     .CastsShadows = false,
                     .Position = At(kIsland, 4.6f),
                     .Components = "<GlowPlane/>"},
                    {.Name = "Lamps", .Shape = ShoreLamps(), .Material = "Land/Lit"},
                    UptownTrees(),
                    {.Name = "UptownClouds", .Shape = UptownClouds(), .CastsShadows = false, .IsActive = false},
                    {.Name = "LeftTownClouds", .Shape = Clouds(), .CastsShadows = false, .IsActive = false},
                    {.Name = "PondBalloons", .Shape = PondBalloons(), .IsActive = false}}};
}

}  // namespace standins::land
