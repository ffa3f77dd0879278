// Fields and the crops that grow on them.
#include "tools/asset-packer/stand-ins/town/Fittings.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"
#include "tools/asset-packer/stand-ins/town/Plants.h"

#include <fmt/format.h>

namespace standins {
namespace {

using namespace town;

// Soil's ridges reach up to y = 0.17, so plants set at 0.12 are rooted slightly below the surface.
// The width is fixed because MakeCrop is not told the size of the plot.
constexpr float kBedHeight = 0.12f, kBedWidth = 1.68f;

// Leaves that rise from one spot and lean outwards.
Clay Rosette(int count, float length, float width, float lean, int color) {
  // A leaf is two cones that meet at its widest point, 0.6 of the way up: one of length 0.5 widens
  // up to 0.3 and ends in a tip at 0.5. It is leaned before Around repeats it, so each copy leans
  // away from the middle.
  Clay leaf;
  leaf.Cone(0, width, length * 0.6f, {}, Darker(color, 0.1f), 3).Above(color).Stretched({1, 1, 0.5f});
  leaf.Cone(width, 0, length * 0.4f, {0, length * 0.6f, 0}, color, 3)
      .Above(Lighter(color, 0.2f))
      .Stretched({1, 1, 0.5f});
  return Around(Clay().AddTurned(leaf, {}, {lean, 0, 0}), count);
}

// A bunch of stalks, each with `head` at its end.
Clay Bunch(int count, float height, int color, const Clay& head) {
  // The stalk is a quarter longer than the height at which the head sits, so its tip ends inside
  // the head. For ripe wheat the head starts at 0.5 and the stalk ends at 0.625. The upright stalk
  // in the centre has no head. Unripe crops pass an empty head.
  Clay stalk = Clay().Cone(0.05f, 0, height * 1.25f, {}, color, 3).Add(head, {0, height, 0});
  return Around(Clay().AddTurned(stalk, {0, 0, 0.05f}, {11, 0, 0}), count).Cone(0.1f, 0, height * 1.2f, {}, color, 3);
}

Clay Spike(float radius, float length, int color) {
  // The spike stands on its lower tip, is widest at 0.3 of its length and closes to a point at the
  // top.
  return Clay()
      .Cone(0, radius, length * 0.3f, {}, color, 3)
      .Cone(radius, 0, length * 0.7f, {0, length * 0.3f, 0}, color, 3)
      .Above(Lighter(color));
}

// Round fruits, spread evenly around a plant.
Clay Hung(int count, const Vector3& size, const Vector3& at, int color, float yaw = 0) {
  // `at` is measured from the plant's axis, so its z is the radius of the ring. With a count of 1
  // and no offset, this gives a single fruit in the middle.
  return Around(Clay().Ball(size, at, color, 1), count, yaw);
}

Clay Carrot(bool isRipe) {
  if (!isRipe) return Rosette(4, 0.42f, 0.11f, 28, kYoungLeaf);
  constexpr int kRoot = 0xF58A35;
  return Clay()
      .Cone(0.08f, 0.17f, 0.38f, {}, kRoot, 7)
      .Cone(0.17f, 0.06f, 0.1f, {0, 0.38f, 0}, kRoot, 7)
      .Add(Rosette(4, 0.5f, 0.085f, 24, kLeaf), {0, 0.43f, 0});
}
Clay Beet(bool isRipe) {
  if (!isRipe) return Rosette(4, 0.38f, 0.15f, 42, kLeaf);
  // The beet starts 0.08 below the plant's origin, so part of it sits in the soil.
  return Hung(1, {0.52f, 0.48f, 0.52f}, {0, -0.08f, 0}, 0xB8456E)
      .Add(Rosette(4, 0.42f, 0.13f, 26, Darker(kLeaf, 0.1f)), {0, 0.3f, 0});
}
Clay Wheat(bool isRipe) {
  return isRipe ? Bunch(4, 0.5f, kStraw, Spike(0.1f, 0.42f, kGold)) : Bunch(4, 0.4f, kYoungLeaf, {});
}
Clay Corn(bool isRipe) {
  Clay corn = Rosette(3, 0.5f, 0.1f, 40, kLeaf).Cone(0.06f, 0.02f, isRipe ? 1.2f : 0.65f, {}, kLeaf, 4);
  // The upper leaves start lower on a young plant, because its stem is only 0.65 high instead of
  // 1.2.
  corn.Add(Rosette(2, 0.45f, 0.1f, 50, kYoungLeaf), {0, isRipe ? 0.45f : 0.35f, 0}, 1, 90);
  if (!isRipe) return corn;
  Clay cob = Clay().Ball({0.22f, 0.52f, 0.22f}, {0, 0.55f, 0.04f}, kGold, 1).Above(kYellow).Turned({22, 0, 0});
  return corn.Add(Around(cob, 2)).Add(Spike(0.06f, 0.26f, kStraw), {0, 1.1f, 0});
}
Clay Strawberry(bool isRipe) {
  Clay plant = Rosette(5, 0.36f, 0.16f, 52, Darker(kLeaf, 0.08f));
  if (!isRipe) return plant.Add(Blossom(kWhite), {0, 0.16f, 0});
  // The two cones share their wide end at y = 0.3, so the berry hangs with its point down. It is
  // modelled 0.17 off the axis, which lets Around spread three of them.
  Clay berry =
      Clay().Cone(0, 0.13f, 0.2f, {0, 0.1f, 0.17f}, kBerry, 5).Cone(0.13f, 0, 0.08f, {0, 0.3f, 0.17f}, kBerry, 5);
  return plant.Add(Around(berry.Cone(0.06f, 0, 0.06f, {0, 0.35f, 0.17f}, kLeaf, 3), 3));
}
Clay Cotton(bool isRipe) {
  Clay plant = Rosette(4, 0.48f, 0.12f, 30, isRipe ? kStem : kLeaf);
  if (!isRipe) return plant;
  return plant.Add(Hung(3, {0.28f, 0.26f, 0.28f}, {0, 0.32f, 0.17f}, kWhite))
      .Add(Hung(1, {0.3f, 0.28f, 0.3f}, {0, 0.5f, 0}, kWhite));
}
Clay Pumpkin(bool isRipe) {
  Clay plant = Rosette(4, 0.5f, 0.24f, 72, kLeaf), fruit;
  int color = isRipe ? 0xF0902E : kYoungLeaf;
  // Six overlapping balls, each 0.16 off the axis, form the ribs. Ripeness changes only the colour
  // and the final scale, so both stages keep one shape.
  fruit.Add(Around(
      Clay().Ball({0.46f, 0.58f, 0.5f}, {0, 0, 0.16f}, Darker(color, 0.08f), 1).Above(Lighter(color, 0.15f)), 6));
  return plant.Add(fruit.Cone(0.07f, 0.04f, 0.24f, {0, 0.46f, 0}, kStem, 5), {}, isRipe ? 1.05f : 0.45f);
}
Clay Lavender(bool isRipe) {
  int sage = Mix(kLeaf, kMetal, 0.4f);
  return isRipe ? Bunch(4, 0.28f, sage, Spike(0.11f, 0.45f, 0x9C7BDB)) : Bunch(4, 0.3f, sage, {});
}
Clay Tomato(bool isRipe) {
  Clay plant = Clay()
                   .Cylinder(0.025f, 1, {}, kWood, 3)
                   .Ball({0.42f, isRipe ? 0.9f : 0.55f, 0.42f}, {}, Darker(kLeaf, 0.1f), 1)
                   .Above(kYoungLeaf);
  if (!isRipe) return plant;
  // The upper pair of tomatoes is turned by 90 degrees, so it hangs across the gaps of the lower
  // pair.
  return plant.Add(Hung(2, {0.27f, 0.25f, 0.27f}, {0, 0.2f, 0.18f}, kBerry))
      .Add(Hung(2, {0.27f, 0.25f, 0.27f}, {0, 0.52f, 0.15f}, kBerry, 90));
}
Clay Flax(bool isRipe) {
  Clay flower =
      Clay().Cone(0, 0.13f, 0.1f, {0, 0.06f, 0}, 0x86B4F0, 5).Cone(0.04f, 0, 0.04f, {0, 0.16f, 0}, kYellow, 3);
  return isRipe ? Bunch(3, 0.5f, kLeaf, flower) : Bunch(3, 0.42f, kLeaf, {});
}
// The extra colour keeps this from fitting Crop::plant, so StarSeed and MoonSeed wrap it. It is
// larger than the other crops because it stands alone on its bed.
Clay Starflower(bool isRipe, int color) {
  Clay plant = Rosette(6, 0.85f, 0.26f, 62, kTeal).Add(Rosette(4, 0.7f, 0.2f, 28, Lighter(kTeal)));
  plant.Cone(0.08f, 0.04f, isRipe ? 1.1f : 0.7f, {}, kTeal, 5);
  if (!isRipe) return plant.Add(Spike(0.2f, 0.45f, color), {0, 0.6f, 0});
  return plant.AddTurned(FiveStar(0.62f, color), {0, 1.25f, 0}, {-30, 0, 0});
}
Clay StarSeed(bool isRipe) { return Starflower(isRipe, kGold); }
Clay MoonSeed(bool isRipe) { return Starflower(isRipe, Lighter(kBlue, 0.4f)); }

struct Crop {
  std::string_view word;
  Clay (*plant)(bool isRipe);
  // This is the number of plants along one side, so a value of 4 means 16 plants. It must be at
  // least 1, or the bed stays empty.
  int rows;
};
constexpr Crop kCrops[] = {{"Wheat", Wheat, 4},       {"Corn", Corn, 3},     {"Strawberry", Strawberry, 3},
                           {"Beet", Beet, 3},         {"Cotton", Cotton, 3}, {"Pumpkin", Pumpkin, 2},
                           {"Lavender", Lavender, 4}, {"Tomato", Tomato, 3}, {"Flax", Flax, 4},
                           {"Star", StarSeed, 1},     {"Moon", MoonSeed, 1}, {"Golden", StarSeed, 1},
                           {"Carrot", Carrot, 3}};

Clay Rows(int count, const Clay& plant) {
  Clay rows;
  // Plants stand in the middle of equal strips. With three rows the places are -0.56, 0 and 0.56;
  // with one row it is 0.
  auto place = [&](int row) { return ((row + 0.5f) / count - 0.5f) * kBedWidth; };
  // Size and turn follow from the index, not from chance. Plant 4, for example, gets a scale of
  // 0.92 and a turn of 268 degrees. The stages of a crop thus keep each plant's place, size and
  // direction while it grows.
  for (int i = 0; i < count * count; i++)
    rows.Add(plant, {place(i % count), kBedHeight, place(i / count)}, 1 - 0.04f * (i * 5 % 3), i * 67 % 360);
  return rows;
}

// The effects of a star crop. It glitters more as it grows, and in other colours when it has had stardust.
Figure StarEffects() {
  Figure effects = Spot("StarCropEfx", {0, 0.5f, 0});
  for (int phase = 0; phase < 3; phase++)
    effects.Add(Glitter(fmt::format("Phase{}", phase), {}, 0.7f, kGlow, 2 + 3.0f * phase));
  int level = 0;
  // Names count from Level1 while the phases count from Phase0. Both sets must match the lists in
  // the component below.
  for (int color : {kCopper, kGlass, kGold}) effects.Add(Glitter(fmt::format("Level{}", ++level), {}, 0.8f, color, 12));
  effects.Components = R"(<StarCropEfx _baseEf="Phase0, Phase1, Phase2" _baseStarEf="Level1, Level2, Level3"/>)";
  return effects;
}

Clay Soil(Cells area, int color) {
  Clay soil;
  soil.Box({area.Width - 0.08f, 0.1f, area.Depth - 0.08f}, {}, Darker(color, 0.28f));
  // At a depth of 2 the ridges lie at -0.56, 0 and 0.56, right under the plants of a crop with
  // three rows.
  for (float row : {-1.0f, 0.0f, 1.0f})
    soil.Box({area.Width - 0.24f, 0.18f, area.Depth * 0.23f}, {0, -0.01f, row * area.Depth * 0.28f}, color, 0.08f);
  return soil;
}

}  // namespace

Figure MakeCrop(std::string_view name, bool isStar) {
  const Crop& crop = EntryFor(name, kCrops);
  // All crops share this seedling. A crop with a single plant gets it at 2.2 times the size, so
  // that the bed does not look bare.
  Clay seedling = Clay().Add(Rosette(2, 0.26f, 0.11f, 45, kYoungLeaf), {}, crop.rows == 1 ? 2.2f : 1);
  Figure figure{.Name = std::string(name)};
  // The children are the stages of growth, named by number. The first two start inactive, so that
  // the stages do not show through each other.
  figure.Add({.Name = "0", .Shape = Rows(crop.rows, seedling), .Material = "Crop", .IsActive = false});
  figure.Add({.Name = "1", .Shape = Rows(crop.rows, crop.plant(false)), .Material = "Crop", .IsActive = false});
  figure.Add({.Name = "2", .Shape = Rows(crop.rows, crop.plant(true)), .Material = "Crop"});
  if (isStar) figure.Add(StarEffects());
  return figure;
}

Figure MakePlot(std::string_view name, Cells area) {
  Figure plot{.Name = std::string(name)};
  MakeTouchable(plot, {area.Width, 0.3f, area.Depth});
  plot.Add({.Name = "on", .Shape = Soil(area, Darker(kSoil, 0.12f)), .CastsShadows = false, .IsActive = false});
  plot.Add({.Name = "off", .Shape = Soil(area, Mix(kSoil, kSand, 0.25f)), .CastsShadows = false});
  // One rail is repeated at four right angles, so the area must be square for the frame to follow
  // its edges. The shift of 0.06 lets rails meet without overlapping: at a width of 2, a rail runs
  // from -0.88 to 1, and the next one fills the corner.
  Clay frame = Around(Clay().Box({area.Width - 0.12f, 0.2f, 0.12f}, {0.06f, 0, area.Depth / 2 - 0.06f}, kWhite, 0), 4);
  plot.Add({.Name = "select_element", .Shape = std::move(frame), .CastsShadows = false, .IsActive = false});
  plot.Add(PowderEffects(0.3f, area.Width * 0.45f));
  Figure& harvest = plot.Add(Spot("harvest_effect", {0, 0.5f, 0}));
  harvest.Add(Burst("Effect", {}, kGold));
  harvest.Components = R"(<PlayHarvestEffect Effect="Effect"/>)";
  return plot;
}

}  // namespace standins
