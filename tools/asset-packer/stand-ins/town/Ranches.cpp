/*
 * Builds the fenced yards for animals and the small houses for pets. MakeRanch picks a row of
 * kYards by name, calls that row's function for the house, sets the result near the back edge and
 * then walks round the four corners to add rails, grass and fence colliders. MakePetHouse models
 * either a cat's house or a kennel and adds a bowl, a mat, hidden meals and named spots. Both
 * start from Standing and then add to the figure it returns.
 */
#include "tools/asset-packer/stand-ins/town/Ranches.h"

#include "tools/asset-packer/stand-ins/town/Fittings.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"
#include "tools/asset-packer/stand-ins/town/Plants.h"

#include <fmt/format.h>

namespace standins::town {
namespace {

// An opening with a round top, in a wall at z = 0.
Clay Archway(float width, float height, int color, float depth = 0.04f) {
  // The round top is half a disc, so it starts half the width below the full height: 0.5 wide and
  // 0.7 high gives 0.45. The box is twice as deep as the disc because it is centred on the wall,
  // so both end at the same front.
  float spring = height - width / 2;
  return Rod({0, spring, 0}, {0, spring, depth}, width / 2, color, 12).Box({width, spring, 2 * depth}, {}, color, 0);
}

Clay Trough(int filling) {
  // The filling is 0.02 higher than the trough, so that it shows above the rim.
  return Clay().Box({1.2f, 0.3f, 0.46f}, {}, kBeam).Box({1.04f, 0.32f, 0.3f}, {}, filling, 0);
}

// The houses of the animals. Each is made for the middle of the yard's last row.
Clay HenHouse() {
  Clay coop;
  for (float x : {-0.8f, 0.8f}) coop.Box({0.14f, 0.4f, 0.7f}, {x, 0, 0}, kBeam, 0);
  coop.Box({1.9f, 0.95f, 0.8f}, {0, 0.35f, 0}, kYellow, 0)
      .Add(GableRoof({1.9f, 0.75f, 0.6f}, kYellow, kRed), {0, 1.3f, 0});
  coop.Roof({1.9f, 0.75f, 0.8f}, {0, 1.3f, 0}, kYellow).Add(Archway(0.5f, 0.7f, kDarkWood), {0, 0.4f, 0.4f});
  coop.Add(Around(Clay().Add(Porthole(0.15f, kWhite), {0, 1.5f, 0.4f}), 2))
      .Add(Window(kRed), {0, 0.55f, -0.4f}, 0.8f, 180);
  coop.Box({0.44f, 0.05f, 0.62f}, {0, 0.18f, 0.62f}, kWood, 0).Turned({36, 0, 0});
  Clay nest = Clay()
                  .Cone(0.22f, 0.32f, 0.2f, {}, kStraw, 8)
                  .Add(Around(Clay().Ball({0.17f, 0.22f, 0.17f}, {0, 0.12f, 0.11f}, kWhite, 1), 3));
  return Clay().Add(coop, {-1.2f, 0, 0}).Add(nest, {0.45f, 0, 0.05f}).Add(Trough(kGold), {1.75f, 0, 0});
}

Clay CowShed() {
  Clay shed;
  shed.Box({3, 1.6f, 0.12f}, {0, 0, -0.3f}, kRed, 0);
  for (float x : {-1.5f, 0.0f, 1.5f})
    shed.Box({0.12f, 1.6f, 0.7f}, {x, 0, 0}, kRed, 0).Box({0.16f, 1.6f, 0.14f}, {x, 0, 0.38f}, kWhite, 0);
  // The roof is made 3 long along z and then turned by 90 degrees, so that it runs along x over
  // both stalls.
  shed.Add(GableRoof({0.8f, 0.42f, 3}, kRed, kBlue), {0, 1.6f, 0.08f}, 1, 90);
  for (float side : kSides)
    shed.Add(Bale(), {side * 0.75f, 0, 0.08f}, 1.3f).Add(Window(kWhite), {side * 0.75f, 0.7f, -0.36f}, 0.8f, 180);
  return Clay().Add(shed, {-0.9f, 0, 0}).Add(Trough(kWater), {1.85f, 0, 0});
}

Clay Pigsty() {
  Clay sty;
  sty.Box({2.1f, 0.95f, 0.8f}, {}, Lighter(kPink), 0).Add(HipRoof({2, 0.6f, 0.6f}, kStraw), {0, 1, 0});
  for (float side : kSides) sty.Add(Archway(0.62f, 0.78f, kDarkWood), {side * 0.5f, 0, 0.4f});
  sty.Add(Porthole(0.18f, kWhite), {0, 0.55f, -0.4f}, 1, 180);
  return Clay().Add(sty, {-1.3f, 0, 0}).Add(Trough(kOrange), {0.7f, 0, 0}).Add(Shrub(kYellow), {2.1f, 0, 0.05f});
}

// The house is kept as a function, so a shape is made only for the yard that is asked for.
struct Yard {
  std::string_view word;
  Clay (*house)();
  int fence, ground, patches;
};
constexpr Yard kYards[] = {{"Hen", HenHouse, kWhite, kSand, kStraw},
                           {"Pig", Pigsty, kBeam, 0xC9A87C, kSoil},
                           {"Cow", CowShed, kWood, 0x8CC463, kYoungLeaf}};

}  // namespace

Figure MakeRanch(std::string_view name, Cells area) {
  const Yard& yard = EntryFor(name, kYards);
  Clay ground = Slab(area, yard.ground);
  ground.Cylinder(1.05f, 0.075f, {0.7f, 0, 0.6f}, yard.patches, 9)
      .Cylinder(0.6f, 0.075f, {-1.3f, 0, -0.5f}, yard.patches, 8);
  // The houses are about 0.8 deep, so a middle 0.62 from the back edge leaves their rear some 0.2
  // inside it. In a yard 6 deep the middle is at z = -2.38.
  Figure ranch = Standing(name, std::move(ground), Clay().Add(yard.house(), {0, 0, 0.62f - area.Depth / 2}));
  MakeTouchable(ranch, {area.Width, 0.1f, area.Depth});

  float x = area.Width / 2 - 0.12f, z = area.Depth / 2 - 0.12f;
  // The order matters: going round from the front left, even sides run along x and odd ones along
  // z, and the collider sizes below rely on that. The index wraps at 4 to close the ring, and each
  // corner gets one post, from the side that starts there.
  Vector3 corners[] = {{-x, 0, z}, {x, 0, z}, {x, 0, -z}, {-x, 0, -z}};
  for (int i = 0; i < 4; i++) {
    Vector3 from = corners[i], to = corners[(i + 1) % 4];
    ranch.Part("DRT").Shape.Add(Railing(from, to, yard.fence)).Box({0.22f, 0.78f, 0.22f}, from, yard.fence);
    // Two tufts grow along each side. The factor 0.9 pulls them towards the middle, so that they
    // stand inside the fence.
    for (float part : {0.2f, 0.65f})
      ranch.Part("SRT").Shape.Add(Grass(kLeaf), (from + (to - from) * part) * 0.9f, 0.7f);
    // The player jumps over a fence on walking into it.
    Vector3 size = i % 2 ? Vector3(0.2f, 0.7f, area.Depth) : Vector3(area.Width, 0.7f, 0.2f);
    ranch.Add({.Name = fmt::format("Fence{}", i + 1),
               .Layer = "Touchable",
               .Tag = "Fence",
               .Components = BoxCollider(size, (from + to) / 2)});
  }
  ranch.Add(Obstacle({2.2f, 1.8f, 0.8f}, {-1.2f, 0, 0.55f - area.Depth / 2}));
  return ranch;
}

Figure MakePetHouse(std::string_view name, Cells area) {
  // The drawn bowl and mat and the spots for the pet share these points, so moving one here moves
  // the other with it.
  constexpr Vector3 kBowl(0.62f, 0, 0.1f), kMat(-0.3f, 0, 0.5f);
  bool isForCat = Says(name, "Kitten");
  int color = isForCat ? kViolet : kBlue;
  Clay house;
  if (isForCat) {
    house.Ball({1.25f, 1.3f, 1.05f}, {0, -0.2f, 0}, color).Above(Lighter(color, 0.4f));
    for (float side : kSides)
      house.Cone(0.24f, 0, 0.42f, {side * 0.32f, 0.86f, 0}, kPink, 4).Turned({0, 0, -side * 20});
  } else {
    // The scale of 0.7 fits the roof to the walls: 1.36 becomes 0.952, for walls 0.95 wide.
    house.Box({0.95f, 0.75f, 0.9f}, {}, Lighter(kWood), 0)
        .Add(GableRoof({1.36f, 0.64f, 1.25f}, Lighter(kWood), color), {0, 0.75f, 0}, 0.7f);
  }
  // The dark opening is smaller than the white arch but 0.02 deeper, so it stands out in front and
  // leaves the white as a frame.
  house.Add(Archway(0.66f, 0.72f, kWhite, 0.1f), {0, 0, 0.43f}).Add(Archway(0.5f, 0.63f, kInk, 0.12f), {0, 0, 0.43f});
  Clay body = Clay()
                  .Add(house, {-0.3f, 0, -0.4f})
                  .Cone(0.24f, 0.19f, 0.14f, kBowl, kBerry, 8)
                  .Cylinder(0.15f, 0.15f, kBowl, kCream, 8);
  body.Ball({0.26f, 0.26f, 0.26f}, {0.65f, 0, -0.6f}, isForCat ? kPink : kYellow, 1);
  Figure figure =
      Standing(name, Clay().Cylinder(0.44f, 0.04f, kMat, color).Cylinder(0.34f, 0.06f, kMat, kCream), std::move(body));
  MakeTouchable(figure, {area.Width, 0.1f, area.Depth});
  // Only the house blocks the way. The bowl and the mat lie outside this box, so that the pet can
  // reach them.
  figure.Add(Obstacle({1, 1.2f, 0.8f}, {-0.3f, 0, -0.5f}));

  Vector3 meal = kBowl + Vector3(0, 0.14f, 0);
  Figure& drawn = figure.Part("DRT");
  // Both meals start hidden and lie at the rim of the bowl, 0.14 up, at the same point as the spot
  // "Food_position".
  drawn.Add({.Name = "Pet_food_01", .Shape = Clay().Cone(0.15f, 0.04f, 0.1f, meal, kBark, 6), .IsActive = false});
  drawn.Add({.Name = "Pet_food_02",
             .Shape = Clay()
                          .Ball({0.3f, 0.2f, 0.24f}, meal, kCopper, 1)
                          .Add(Rod(meal + Vector3(0, 0.1f, 0), meal + Vector3(0.24f, 0.22f, 0), 0.04f, kWhite)),
             .IsActive = false});
  figure.Add(Spot("Food_position", meal));
  figure.Add(Spot("position_SocialCare01", {-0.3f, 1.8f, -0.4f}));
  figure.Add(Spot("Socket_Rest", kMat));
  // The pet stands 0.55 in front of the bowl and is turned by half a circle to face it. The names
  // of this spot and of "Socket_Rest" are repeated in the component below and must stay the same.
  figure.Add(Spot("Socket_Eat", kBowl + Vector3(0, 0, 0.55f), 180));
  figure.Components += R"(<TraitPetHouse sockets="Socket_Rest, Socket_Eat"/>)";
  return figure;
}

}  // namespace standins::town
