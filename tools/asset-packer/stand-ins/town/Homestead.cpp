// The player's home, the two storehouses and the town's tower.
#include "tools/asset-packer/stand-ins/town/Buildings.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"

#include <algorithm>
#include <cmath>

namespace standins::town {
namespace {

using Top = Cottage::Top;

// A wing that runs through the house, and is seen at both sides.
Clay Wing(float width, float depth, float height) {
  // RoofOf turns an Eaves roof by 90 degrees, so the ridge runs along x and out through both sides
  // of the house. A depth of 2.2 gives a roof height of 0.79, too low for the portholes that
  // RoofOf adds above 1.1.
  return Build({.size = {width, height, depth},
                .top = Top::Eaves,
                .roofHeight = depth * 0.36f,
                .hasDoor = false,
                .isCrosswise = true});
}

// GableRoof adds its overhang at both ends, so this roof reaches 0.26 behind z = 0. When the porch
// is put at the house front, the roof runs into the wall and leaves no gap.
Clay Porch() {
  Clay porch;
  for (float side : kSides) porch.Box({0.14f, 1.75f, 0.14f}, {side * 0.68f, 0, 0.72f}, kWhite, 0);
  return porch.Add(GableRoof({1.5f, 0.5f, 0.8f}, kWhite, kRed), {0, 1.75f, 0.4f});
}

Clay Turret(float radius, float height) {
  Clay turret;
  turret.Cylinder(radius + 0.06f, 0.3f, {}, kStone, 10).Cylinder(radius, height, {}, kWall, 10);
  // Around turns its piece about the origin, so the porthole must be moved out to the wall before
  // it is copied.
  turret.Add(Around(Clay().Add(Porthole(0.22f, kBeam), {0, height - 0.7f, radius}), 4));
  return turret.Add(ConeRoof(radius + 0.26f, 1.7f, kRed), {0, height, 0}).Add(Pennant(kBlue), {0, height + 1.6f, 0});
}

// A roof that is steep below and flat above.
Clay Gambrel(float width, float depth) {
  // With a width of 3 the eave is at x = 1.5, the knee at (0.9, 0.9) and the ridge at 1.32. The
  // lower slope is then about 56 degrees steep and the upper one 25. Barn repeats the factor 0.44
  // to find its ridge, so the two must change together.
  Vector3 eave(width / 2, 0, 0), knee(width * 0.3f, width * 0.3f, 0), ridge(0, width * 0.44f, 0), end(0, 0, depth / 2);
  Clay half;
  half.Face({eave + end, knee + end, ridge + end, Vector3(-knee.x, knee.y, 0) + end, end - eave}, kRed);
  // Lays one slope from its lower to its higher edge on the +x side. The extra 0.16 of length
  // makes the boards overlap at the knee and the ridge.
  auto board = [&](const Vector3& low, const Vector3& high, int color) {
    float length = std::hypot(low.x - high.x, high.y - low.y) + 0.16f;
    Vector3 middle = (low + high) / 2, tilt(0, 0, -std::atan2(high.y - low.y, low.x - high.x) * engine::kDegrees);
    half.Box({length, 0.11f, depth + 0.2f}, middle, color, 0).Turned(tilt);
    // The white trim covers the range from 0.08 to 0.20 beyond the gable. The board ends at 0.10,
    // so the two overlap by 0.02.
    for (float side : kSides)
      half.Box({length + 0.04f, 0.15f, 0.12f}, middle + Vector3(0, -0.01f, side * (depth / 2 + 0.14f)), kWhite, 0)
          .Turned(tilt);
  };
  board(eave, knee, Lighter(kSlate, 0.1f));
  board(knee, ridge, Lighter(kSlate, 0.25f));
  // Half a roof is one gable face and the boards of one side. The copy turned by 180 degrees
  // supplies the other gable and the other side.
  return Around(half, 2);
}

Clay BarnDoor() {
  Clay door;
  door.Box({1.4f, 1.35f, 0.1f}, {}, kWhite, 0).Box({1.2f, 1.25f, 0.14f}, {}, Darker(kRed), 0);
  // Each rod runs from a lower corner to the opposite upper one, so the two form a cross. They lie
  // at z = 0.07, the front of the red panel.
  for (float side : kSides)
    door.Add(Rod({side * 0.58f, 0.05f, 0.07f}, {-side * 0.58f, 1.22f, 0.07f}, 0.055f, kWhite, 4));
  return door;
}

Clay GrainBin(float radius, float height) {
  Clay bin;
  bin.Cylinder(radius + 0.08f, 0.3f, {}, kStone).Cylinder(radius, height, {}, kCream).Above(kWhite);
  // Hoops stop 0.2 below the top to stay clear of the roof. A height of 2.15 gets two, at 0.9 and
  // 1.7.
  for (float y = 0.9f; y < height - 0.2f; y += 0.8f) bin.Cylinder(radius + 0.03f, 0.14f, {0, y, 0}, kBlue);
  bin.Add(ConeRoof(radius + 0.14f, radius * 0.9f, kBlue, 12), {0, height, 0});
  return bin.Ball({0.26f, 0.26f, 0.26f}, {0, height + radius * 0.82f, 0}, kGold, 1);
}

// Both towers stand on this foot, and stack their next parts from its top at y = 2.2.
Clay TowerFoot() {
  Clay foot;
  foot.Cylinder(3.2f, 0.2f, {}, kStone, 12).Cone(2.1f, 1.85f, 2.2f, {}, Lighter(kStone), 12);
  return foot.Add(Door(kTeal), {0, 0.2f, 2});
}

}  // namespace

Body Home(int grade) {
  // The home grows upwards, because the things beside it stay where they are.
  constexpr float kFront = 1.2f, kDepth = 3.4f, kEdge = 2.7f;
  // From grade 3 on, the height of 3.5 is enough for a second row of windows in WindowsOf and for
  // the beam that Build adds above 3.
  float width = grade == 1 ? 3.2f : 3.4f, height = grade == 1 ? 1.8f : grade == 2 ? 2.2f : 3.5f;
  Clay home;
  // The front wall stays at z = 1.2 for all grades, and the back wall at -2.2. The porch and the
  // garden rely on that.
  home.Add(Build({.size = {width, height, kDepth}, .roofHeight = 1.5f}), {0, 0, kFront - kDepth / 2});
  // At x = -0.9 the roof is about 0.7 above the walls, so a chimney that starts at 0.4 is rooted
  // in it. Its shaft ends at 1.6, just above the ridge at 1.5.
  home.Add(Chimney(1.2f), {-0.9f, height + 0.4f, -1.2f});
  if (grade == 1) home.Add(LogPile(1.2f), {2.3f, 0, -0.8f}).Add(Barrel(), {-2.2f, 0, 0.4f});
  // The wing sticks out 0.9 at either side, over the places where the logs and the barrel of grade
  // 1 stood.
  if (grade >= 2) home.Add(Wing(5.2f, 2.2f, grade >= 5 ? 3.2f : 1.75f), {0, 0, -0.8f}).Add(Porch(), {0, 0, kFront});
  // The turret fills the corner between the side of the house at x = 1.7 and the front of the wing
  // at z = 0.3.
  if (grade >= 4) home.Add(Turret(0.7f, grade == 5 ? 5.4f : 4.4f), {2, 0, 0.6f});
  if (grade == 5) home.Add(Turret(0.7f, 4.2f), {-2, 0, 0.6f});
  // The front garden.
  for (float side : kSides) {
    // The two railings leave a way of 2 units open in the middle, in front of the door.
    home.Add(Railing({side * 1, 0, kEdge}, {side * kEdge, 0, kEdge}, kWhite, 0.5f));
    home.Add(Shrub(side > 0 ? kPink : kYellow), {side * (kEdge - 0.5f), 0, kEdge - 0.6f}, 1.1f);
  }
  return {home, kFront, Darker(kRed)};
}

Body Barn(int grade) {
  float size = static_cast<float>(grade), width = 2 + 0.24f * size, depth = 2 + 0.2f * size,
        height = 1.3f + 0.22f * size;
  float ridge = height + width * 0.44f;
  Clay barn, gable;
  barn.Box({width + 0.08f, 0.2f, depth + 0.08f}, {}, kStone, 0).Box({width, height, depth}, {}, kRed, 0);
  barn.Add(Gambrel(width, depth), {0, height, 0});
  // This holds one gable end and one side window. Turning it by 180 degrees completes the barn, so
  // nothing in it may be meant for the front alone.
  gable.Add(BarnDoor(), {0, 0, depth / 2})
      .Add(Porthole(0.16f + 0.03f * size, kWhite), {0, height + width * 0.16f, depth / 2});
  for (float side : kSides) gable.Box({0.14f, height, 0.14f}, {side * width / 2, 0, depth / 2}, kWhite, 0);
  gable.Add(Window(kWhite), {width / 2, 0.6f, 0}, 0.9f, 90);
  barn.Add(Around(gable, 2));
  // Small turrets let air into the hay.
  Clay turret =
      Clay().Box({0.5f, 0.55f, 0.5f}, {}, kWhite, 0).Add(ConeRoof(0.46f, 0.4f, kRed, 4), {0, 0.55f, 0}, 1, 45);
  // One turret sits in the middle at grade 3. From grade 4 it moves forward to make room for a
  // second one.
  if (grade >= 3) barn.Add(turret, {0, ridge - 0.05f, grade >= 4 ? 0.7f : 0});
  if (grade >= 4) barn.Add(turret, {0, ridge - 0.05f, -0.7f});
  if (grade >= 5) barn.Add(Pennant(kGold), {0, ridge + 0.8f, 0.7f});
  Clay all = Clay().Add(barn, {0, 0, -0.2f});
  // The order matters, because a barn shows only the first bales of the list. A bale is 0.38 high,
  // and the upper ones come after those they lie on, so none floats at any grade.
  constexpr Vector3 kBales[] = {
      {1.3f, 0, 1.62f}, {-1.3f, 0, 1.62f}, {1.26f, 0.38f, 1.62f}, {-1.34f, 0.38f, 1.62f}, {1.3f, 0.76f, 1.62f}};
  for (int i = 0; i < std::min(grade, 5); i++) all.Add(Bale(), kBales[i]);
  return {all};
}

Body Silo(int grade) {
  float size = static_cast<float>(grade), radius = 0.85f + 0.06f * size, height = 1.6f + 0.55f * size;
  Clay main = GrainBin(radius, height);
  for (float side : kSides) main.Box({0.07f, height, 0.07f}, {side * 0.2f, 0, radius + 0.08f}, kWood, 0);
  for (float y = 0.3f; y < height; y += 0.4f) main.Box({0.4f, 0.06f, 0.05f}, {0, y, radius + 0.08f}, kWood, 0);
  if (grade >= 5) main.Add(Pennant(kGold), {0, height + radius, 0});
  // The main bin moves aside for the smaller ones. At grade 3 its radius is 1.03 and the next
  // bin's 0.58, together 1.61. Their centres are 1.74 apart, but would be only 1.40 without the
  // move.
  Clay silo = Clay().Add(main, {grade >= 3 ? 0.4f : 0, 0, -0.2f});
  if (grade >= 3) silo.Add(GrainBin(0.58f, height * 0.6f), {-1.15f, 0, -1});
  if (grade >= 4) silo.Add(GrainBin(0.52f, height * 0.4f), {-1.2f, 0, 0.45f});
  silo.Add(Sack(kGold), {1.4f, 0, 1.4f});
  if (grade >= 2) silo.Add(Sack(kLeaf), {-0.8f, 0, 1.5f}).Add(Sack(kOrange), {-1.4f, 0, 1.4f});
  return {silo};
}

Body LanternTower(int) {
  Clay tower = TowerFoot();
  tower.Cone(2.35f, 1.6f, 0.5f, {0, 2.2f, 0}, kTeal);
  // Each ring ends with the radius at which the next begins, such as 1.5 after the first, so the
  // shaft tapers without steps. The last ring ends at 6.2, inside the gallery that starts at 6.1.
  for (float ring = 0; ring < 4; ring++)
    tower.Cone(1.6f - 0.1f * ring, 1.5f - 0.1f * ring, 0.9f, {0, 2.6f + 0.9f * ring, 0},
               std::fmod(ring, 2.0f) == 0 ? kWhite : kRed);
  tower.Add(Around(Clay().Add(Porthole(0.24f, kBeam), {0, 4.85f, 1.36f}), 4));
  tower.Cone(1.2f, 1.9f, 0.35f, {0, 6.1f, 0}, kWood).Cylinder(0.95f, 1.4f, {0, 6.45f, 0}, kGlow, 8).Marked(1);
  tower.Add(Around(Clay().Box({0.14f, 1.4f, 0.14f}, {0, 6.45f, 0.97f}, kBeam, 0), 8));
  tower.Add(ConeRoof(1.6f, 1.3f, kTeal, 8), {0, 7.85f, 0}).Ball({0.4f, 0.4f, 0.4f}, {0, 9.05f, 0}, kGold, 1);
  Clay post;
  post.Cylinder(0.05f, 1.3f, {0, 0.2f, 2.85f}, kDarkWood, 4).Add(PaperLantern(kOrange), {0, 1.4f, 2.85f}, 1.5f);
  // The first post is turned by 30 degrees and the others follow every 60, which keeps the front
  // free for the door.
  return {tower.Add(Around(post, 6, 30)).Add(Around(Clay().Add(PaperLantern(kPink), {0, 6.45f, 1.62f}), 6))};
}

Body TowerRuin(int) {
  Clay ruin = TowerFoot();
  ruin.Cylinder(1.5f, 0.05f, {0, 2.2f, 0}, Darker(kStone, 0.4f));
  float yaw = 0;
  // Ten pieces at 36 degrees close the circle. The wall is low at the front and highest, at 2.1,
  // on the far side. Changing the number of heights means changing the step of the yaw too.
  for (float height : {0.3f, 0.15f, 0.6f, 1.1f, 1.7f, 2.1f, 1.6f, 1.9f, 1.0f, 0.5f}) {
    ruin.Add(Clay().Box({1.06f, height, 0.45f}, {0, 2.15f, 1.52f}, Lighter(kStone, height * 0.15f), 0.07f), {}, 1, yaw);
    yaw += 36;
  }
  for (float at : {40.0f, 75.0f, 150.0f, 230.0f, 310.0f}) {
    ruin.Add(Clay().Box({0.8f, 0.5f, 0.55f}, {0, 0.1f, 2.9f}, Darker(kStone, 0.08f), 0.07f).Turned({0, at, 9}), {}, 1,
             at);
    ruin.Add(Clay().Add(Shrub(kWhite), {0, 0.2f, 2.15f}, 1.3f), {}, 1, at + 18);
  }
  // The crossed planks lie at z = 2.2, just in front of the door leaf, whose middle is at 2.13.
  for (float side : kSides) ruin.Add(Rod({side * 0.6f, 0.5f, 2.2f}, {-side * 0.6f, 1.4f, 2.2f}, 0.09f, kWood, 4));
  return {ruin.Add(Shrub(kPink), {0.4f, 2.25f, 0.2f}, 1.5f)};
}

}  // namespace standins::town
