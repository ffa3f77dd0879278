/*
 * Builds the letters, parcels and gifts that lie on the ground, and the treasure chests, out of
 * simple coloured shapes. MakePost passes the looks of each thing to Dropped, which hangs them
 * under the part "DRT" with one switched on. MakeTreasureBox picks its colours by name and keeps
 * box and lid as separate figures, so that one clip can squash the box and swing the lid.
 */
#include "tools/asset-packer/stand-ins/town/Post.h"

#include "tools/asset-packer/stand-ins/town/Fittings.h"
#include "tools/asset-packer/stand-ins/town/Joinery.h"

namespace standins::town {
namespace {

constexpr const char* kFading = "Materials/Fading";

struct Look {
  const char* name;
  Clay shape;
};

// A thing that was left on the ground. It shows the first of its looks.
Figure Dropped(std::string_view name, const std::vector<Look>& looks) {
  Figure figure = Standing(name, {}, {});
  MakeTouchable(figure, {0.9f, 0.7f, 0.9f});
  figure.Components += "<TraitTouchable/><TraitCoroutineQ/><TraitTimeTrigger/>";
  // The test compares addresses, so the loop has to go by reference; a copy of a look would never
  // equal the first. With no looks the body does not run, and looks[0] is not touched.
  for (const Look& look : looks)
    figure.Part("DRT").Add(
        {.Name = look.name, .Shape = look.shape, .Material = kFading, .IsActive = &look == &looks[0]});
  return figure;
}

// The envelope lies flat, because it is dropped facing any way.
Clay Envelope(int paper, bool isOpen) {
  Clay clay;
  clay.Box({0.8f, 0.08f, 0.54f}, {0, 0.04f, 0}, paper, 0.02f);
  // The flap is hinged near the back edge. Closed, it turns by 90 degrees to lie forward over the
  // paper; open, it tips back by 75.
  clay.Roof({0.76f, 0.32f, 0.03f}, {0, isOpen ? 0.1f : 0.13f, -0.25f}, Darker(paper, 0.12f))
      .Turned({isOpen ? -75.0f : 90.0f, 0, 0});
  if (!isOpen) return clay.Cylinder(0.1f, 0.05f, {0, 0.13f, 0.04f}, kBerry, 8);
  clay.Box({0.6f, 0.02f, 0.46f}, {0, 0.13f, -0.04f}, kWhite, 0);
  for (float z : {-0.17f, -0.05f, 0.07f}) clay.Box({0.42f, 0.035f, 0.03f}, {0, 0.13f, z}, kBlue, 0);
  return clay;
}

Clay OpenCarton(bool isFull) {
  Clay side = Clay()
                  .Box({0.6f, 0.42f, 0.03f}, {0, 0, 0.29f}, kWood, 0)
                  .Box({0.56f, 0.22f, 0.02f}, {0, 0.41f, 0.29f}, Lighter(kWood), 0)
                  .Turned({50, 0, 0});
  Clay carton = Around(side, 4).Box({0.56f, 0.06f, 0.56f}, {}, kDarkWood, 0);
  if (isFull) carton.Add(Parcel({0.4f, 0.42f, 0.4f}, kTeal, kYellow, 0.08f), {0, 0.06f, 0});
  return carton;
}

// Half a cylinder that lies along x.
Clay Vault(float width, float radius, int color) {
  // 0.7071 is the cosine of 45 degrees, which puts the shoulder on the arc halfway between foot
  // and crest. A radius of 0.28 gives a shoulder 0.198 up and 0.198 out.
  float x = width / 2, slant = radius * 0.7071f;
  Vector3 foot(x, 0, radius), shoulder(x, slant, slant), crest(x, radius, 0), across(-width, 0, 0);
  Clay half;
  half.Face({foot, shoulder, shoulder + across, foot + across}, color)
      .Face({shoulder, crest, crest + across, shoulder + across}, color);
  half.Face({{x, 0, -radius}, {x, slant, -slant}, crest, shoulder, foot}, color);
  return Around(half, 2).Plane({width, 2 * radius}, {}, Darker(color)).Turned({180, 0, 0});
}

struct Chest {
  std::string_view word;
  int wood, bands;
};
constexpr Chest kChests[] = {{"Crystal", kViolet, kGlass}, {"_AD", kBerry, kGold}, {"Free", kWood, kMetal}};

}  // namespace

std::vector<Figure> MakePost() {
  return {
      Dropped("MessageA01", {{"Unread", Envelope(kPaper, false)}, {"Read", Envelope(kCream, true)}}),
      Dropped("MessageA02", {{"Read", Envelope(kYellow, false)}}),
      Dropped("ParcelPostA01", {{"m", Parcel({0.62f, 0.44f, 0.62f}, kWood, kCream, 0.05f)},
                                {"ParcelPostA02", OpenCarton(true)},
                                {"ParcelPostA03", OpenCarton(false)}}),
      Dropped("DailyGiftBoxA01", {{"m", Parcel({0.58f, 0.52f, 0.58f}, kPink, kWhite, 0.13f)}}),
  };
}

Figure MakeTreasureBox(std::string_view name) {
  const Chest& chest = EntryFor(name, kChests);
  Clay box, lid;
  box.Box({0.84f, 0.4f, 0.56f}, {}, chest.wood).Box({0.7f, 0.42f, 0.42f}, {}, kGold, 0).Marked(0.6f);
  // The lid is modelled with its hinge at the origin, so its middle lies 0.28 in front. Its figure
  // is set 0.28 back, which centres it on the box and lets it turn about the back edge.
  lid.Add(Vault(0.84f, 0.28f, Lighter(chest.wood, 0.12f)), {0, 0.01f, 0.28f});
  for (float side : kSides) {
    box.Box({0.12f, 0.39f, 0.6f}, {side * 0.27f, 0, 0}, chest.bands, 0);
    lid.Add(Vault(0.12f, 0.305f, chest.bands), {side * 0.27f, 0, 0.28f});
  }
  lid.Box({0.16f, 0.2f, 0.08f}, {0, -0.1f, 0.58f}, kGold, 0.02f);

  Figure figure = Standing(name, {}, {});
  MakeTouchable(figure, {0.9f, 0.7f, 0.9f});
  figure.Components += "<TraitTouchable/>";
  Figure& moving = figure.Part("DRT").Add({.Name = "SKEL"});
  // Add returns the new child, so the lid hangs below the box and follows its squash. The clip
  // finds both by path, so these names must match the ones it uses.
  moving.Add({.Name = std::string(name), .Shape = std::move(box), .Material = kFading})
      .Add({.Name = "Lid", .Shape = std::move(lid), .Material = kFading, .Position = {0, 0.4f, -0.28f}});
  // The chest shuts again, because some chests can be opened more than once.
  moving.Clips = {Clip("action01", 2.4f)
                      .Curve(name, "scale.y", {{0, 1}, {0.2f, 0.8f}, {0.4f, 1.15f}, {0.6f, 1}, {2.4f, 1}})
                      .Line(std::string(name) + "/Lid", "rotation.x",
                            {{0, 0}, {0.25f, 0}, {0.5f, -115}, {0.7f, -100}, {2, -100}, {2.4f, 0}})};
  return figure;
}

}  // namespace standins::town
