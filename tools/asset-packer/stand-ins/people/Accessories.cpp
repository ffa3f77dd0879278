/*
 * Models what people wear on head and back, and picks the model by the name of the item. Hats are
 * built around the origin, and MakeHat() then tilts them and moves them to the head, while
 * satchel, wings and tail are built right where they sit on the body. Glowing parts go into Light
 * and the others into Dyed, so a step that moves a hat has to treat both. At the end, each piece
 * is told which bone to follow.
 */
#include "tools/asset-packer/stand-ins/craft/Words.h"
#include "tools/asset-packer/stand-ins/people/Body.h"
#include "tools/asset-packer/stand-ins/people/Head.h"

namespace standins::people {
namespace {

// Hats are made around the middle of the head, and turned back by these angles so that the face can be seen from above.
constexpr Vector3 kPushedBack(-14, 0, 0);

// Each row is a height and a radius, from the inner edge of the brim, out and up to a closed top.
// `top` has to stay above 0.295, or the row at top - 0.04 falls below the one at 0.255.
Clay BrimmedHat(float brim, float top, int color, int band) {
  int under = Mix(color, kInk, 0.15f);
  return Turn({{0.17f, 0.25f, under},
               {0.135f, brim, color},
               {0.155f, brim, color},
               {0.19f, 0.33f, band},
               {0.19f, 0.33f, band},
               {0.255f, 0.315f, color},
               {top - 0.04f, 0.265f, color},
               {top, 0.17f, color},
               {top + 0.01f, 0}},
              {.depth = 0.97f, .sides = 16});
}

// Five petals, 72 degrees apart, around a center that faces forwards. Callers turn it by the yaw
// at which they place it, so that it looks away from the head.
Clay Blossom(int color) {
  Clay clay = Blob({0.04f, 0.04f, 0.04f}, {0, 0, 0.012f}, kYellow, 1);
  for (float roll = 0; roll < 360; roll += 72) {
    clay.AddTurned(Flap({{}, {0.03f, 0.04f, 0.012f}, {0, 0.068f, 0.016f}, {-0.03f, 0.04f, 0.012f}}, color), {},
                   {0, 0, roll});
  }
  return clay;
}

Wear StrawHat() {
  return {.Dyed = BrimmedHat(0.48f, 0.4f, kStraw, kRed)
                      .AddTurned(Blossom(kWhite), Towards(50) * 0.335f + Vector3(0, 0.24f, 0), {-15, 50, 0})};
}

Wear LanternHat() {
  Wear wear{.Dyed = BrimmedHat(0.4f, 0.46f, Mix(kDarkWood, kInk, 0.4f), kOrange)};
  // The lantern is stacked on this point: its base fills the 0.025 below, the light the 0.1 above,
  // and the roof begins where the light ends.
  Vector3 foot(0, 0.24f, 0.35f);
  wear.Dyed.Cylinder(0.065f, 0.025f, foot - Vector3(0, 0.025f, 0), kGold, 6);
  wear.Dyed.Cone(0.085f, 0.015f, 0.06f, foot + Vector3(0, 0.1f, 0), kGold, 6);
  wear.Light.Cone(0.05f, 0.064f, 0.1f, foot, kGlow, 6).Above(kCream);
  return wear;
}

Wear Wreath() {
  Wear wear{.Dyed = Turn({{0.15f, 0.28f, kLeaf}, {0.165f, 0.335f, kLeaf}, {0.205f, 0.325f, kLeaf}, {0.215f, 0.26f}})};
  constexpr int kColors[] = {kBlue, kWhite, kPink};
  // Nine blossoms at 40 degrees close the circle, and each of the three colors comes up three
  // times.
  for (int i = 0; i < 9; i++) {
    float yaw = 40 * static_cast<float>(i);
    wear.Dyed.AddTurned(Blossom(kColors[i % 3]), Towards(yaw) * 0.335f + Vector3(0, 0.2f, 0), {-35, yaw, 0}, 1.15f);
  }
  return wear;
}

Wear Earmuffs() {
  Wear wear;
  std::vector<Vector3> bow;
  // Uses a level direction as an upright arc, with z as the height: 0 is the top of the head, and
  // -90 and 90 are the ears. Steps of 22.5 are exact in a float, so the last point at 90 is not
  // missed.
  for (float angle = -90; angle <= 90; angle += 22.5f)
    bow.emplace_back(Towards(angle).x * 0.365f, Towards(angle).z * 0.365f, 0);
  wear.Dyed.Add(Wire(bow, 0.026f, kRed));
  for (float side : {-1.0f, 1.0f}) wear.Dyed.Add(Blob({0.16f, 0.22f, 0.22f}, {side * 0.345f, -0.05f, 0}, kWhite));
  return wear;
}

Wear Satchel() {
  Wear wear;
  // The tilt at the end of this chain turns all that is in Dyed by then. The straps are added
  // afterwards, since they have to stay even on both shoulders.
  wear.Dyed.Box({0.25f, 0.2f, 0.1f}, {0, 0.56f, -0.18f}, kWood, 0.03f)
      .Box({0.26f, 0.11f, 0.115f}, {0, 0.665f, -0.182f}, kDarkWood, 0.025f)
      .Box({0.04f, 0.05f, 0.02f}, {0, 0.645f, -0.24f}, kGold, 0)
      .Box({0.11f, 0.08f, 0.01f}, {0.04f, 0.75f, -0.17f}, kPaper, 0)
      .Turned({0, 0, 14});
  for (float side : {-1.0f, 1.0f}) {
    wear.Dyed.Add(Wire({{side * 0.08f, 0.75f, -0.15f},
                        {side * 0.095f, 0.875f, -0.05f},
                        {side * 0.095f, 0.872f, 0.06f},
                        OnTorso(side * 36, 0.79f, 0.014f),
                        OnTorso(side * 48, 0.65f, 0.014f),
                        OnTorso(side * 90, 0.6f, 0.012f),
                        {side * 0.11f, 0.6f, -0.15f}},
                       0.015f, kDarkWood));
  }
  return wear;
}

Wear Wings() {
  Wear wear{.Dyed = Blob({0.08f, 0.16f, 0.08f}, {0, 0.72f, -0.14f}, kBlue)};
  auto wing = [](float length, int color) { return Clay().Ball({0.17f, length, 0.02f}, {}, color).Above(kWhite); };
  // Yaw and roll change sign with the side, which mirrors the pair. Measured from upright, 68
  // degrees points the large wing outwards and a little up, and 108 lets the small one droop.
  for (float side : {-1.0f, 1.0f}) {
    wear.Dyed.AddTurned(wing(0.52f, kWater), {0, 0.74f, -0.15f}, {0, side * 20, side * -68});
    wear.Dyed.AddTurned(wing(0.42f, kViolet), {0, 0.71f, -0.15f}, {0, side * 24, side * -108});
  }
  return wear;
}

}  // namespace

Wear MakeHat(std::string_view name) {
  constexpr struct {
    std::string_view word;
    Wear (*make)();
  } kHats[] = {{"Straw", StrawHat}, {"Lantern", LanternHat}, {"Wreath", Wreath}, {"Earmuffs", Earmuffs}, {"", nullptr}};
  auto make = EntryFor(name, kHats).make;
  // A name whose entry has no maker still gets a hat: a plain one in the color found for the name,
  // with a cream band.
  Wear hat = make ? make() : Wear{.Dyed = BrimmedHat(0.4f, 0.4f, ColorOf(name), kCream)};
  return Wear{.Dyed = Clay().AddTurned(hat.Dyed, kHeadMiddle, kPushedBack),
              .Light = Clay().AddTurned(hat.Light, kHeadMiddle, kPushedBack)}
      .Follow("Head");
}

Wear MakeTail() {
  return {.Dyed = Blob({0.14f, 0.2f, 0.16f}, {0, 0.54f, -0.19f}, kOrange)
                      .Add(Blob({0.24f, 0.36f, 0.2f}, {0, 0.73f, -0.29f}, kOrange))
                      .Add(Blob({0.16f, 0.14f, 0.14f}, {0, 0.9f, -0.33f}, kCream))};
}

// The ending "Tail" is tested first and wins over "Wings"; any name with neither becomes a
// satchel. A tail follows the hips, so it stays behind when only the spine bends.
Wear MakeAccessory(std::string_view name) {
  if (name.ends_with("Tail")) return MakeTail().Follow("Hips");
  return (name.find("Wings") != name.npos ? Wings() : Satchel()).Follow("Spine");
}

}  // namespace standins::people
