/*
 * Combines the body's pieces into whole garments and chooses them by name. MakeTop and MakeBottom
 * look for words in the name and take the colour from it, while MakeOutfit picks a function from a
 * table and otherwise dresses the person in a shirt and trousers. Sew merges pieces that already
 * follow their bones. PinnedOn adds ornaments modelled around 0 at points that OnTorso or OnSkirt
 * returns, and the layers of an outfit stay apart by their different `above` distances.
 */
#include "tools/asset-packer/stand-ins/craft/Words.h"
#include "tools/asset-packer/stand-ins/people/Body.h"

#include <initializer_list>

namespace standins::people {
namespace {

constexpr int kNavy = 0x4A5F8F, kNight = 0x454A86, kPine = 0x4F8A73, kDenim = 0x5F82B5;

Wear Sew(std::initializer_list<Wear> pieces) {
  Wear wear;
  for (const Wear& piece : pieces) wear.Add(piece);
  return wear;
}

// An upright bow around 0, which looks along z.
Clay Bow(int color) {
  Clay clay = Blob({0.035f, 0.035f, 0.035f}, {}, Mix(color, kInk, 0.15f), 1);
  for (float side : {-1.0f, 1.0f}) clay.Add(Stick({side * 0.06f, 0, 0}, {}, 0.03f, 0.008f, color, 5));
  return clay;
}

Clay StarPatch(float radius, int color) {
  // The centre comes first, so that straight lines from it to all other corners stay inside the
  // star. Eleven points follow, the last repeating the first to close the outline. Even ones are
  // tips and odd ones notches. The negative step goes round so that the star looks along z, and it
  // can't be seen from behind.
  std::vector<Vector3> corners{{}};
  for (int i = 0; i <= 10; i++) {
    Vector3 out = Towards(static_cast<float>(i) * -36) * (i % 2 ? radius * 0.45f : radius);
    corners.emplace_back(out.x, out.z, 0);
  }
  return Clay().Face(corners, color);
}

Wear PinnedOn(const char* bone, const Clay& thing, const Vector3& at, const Vector3& angles = {}) {
  // The thing is turned around its own 0 before it moves to `at`. One that looks along z therefore
  // needs the yaw of its place as its second angle.
  return Wear{.Dyed = Clay().AddTurned(thing, at, angles)}.Follow(bone);
}

// Puts copies of a thing all round a skirt.
Wear Scattered(const Clay& thing, float low, float high) {
  Wear wear;
  for (int i = 0; i < 12; i++) {
    // The yaws 15, 45 and so on are the middles of the skirt's twelve faces. A flat face lies
    // further in there than the round outline: with a radius of 0.2, at about 0.193. That is why
    // the copies still lie outside the cloth at -0.001. The tilt of -15 follows the skirt's slope.
    float yaw = 15 + 30 * static_cast<float>(i);
    wear.Add(PinnedOn("Hips", thing, OnSkirt(yaw, i % 2 ? low : high, -0.001f), {-15, yaw, 0}));
  }
  return wear;
}

Wear Shirt(int color) {
  return Sew(
      {Torso(color), Arms(Sleeve::Short, color, kWhite), Collar(kWhite), Buttons({0.62f, 0.69f, 0.76f}, kWhite)});
}

Wear Blouse(int color, int trim) {
  return Sew({Torso(color), Arms(Sleeve::Puffed, color, trim), Collar(trim), Buttons({0.64f, 0.71f}, trim),
              PinnedOn("Spine", Bow(kRed), OnTorso(0, 0.81f, 0.025f))});
}

Wear Lamplighter() {
  int trim = Mix(kPine, kInk, 0.35f);
  // The skirt serves as coat tails over the trousers. The belt lies 0.016 out, clear of the coat,
  // and the shafts of 0.18 are high enough to count as boots.
  return Sew({Torso(kPine), Arms(Sleeve::Long, kPine, kGold), Collar(kOrange), Buttons({0.67f, 0.75f}, kGold, -22),
              Buttons({0.67f, 0.75f}, kGold, 22), Band(0.56f, 0.61f, kDarkWood, 0, 360, 0.016f),
              PinnedOn("Spine", Clay().Box({0.06f, 0.06f, 0.02f}, {}, kGold, 0), OnTorso(0, 0.555f, 0.014f)),
              Skirt(0.34f, kPine, trim), Trousers(Mix(kGray, kInk, 0.5f)), Shoes(kDarkWood, kDarkWood, 0.18f)});
}

Wear Ferry() {
  // The yellow vest leaves the front open from -30 to 30, where the white torso shows and the
  // stripes below fit exactly. Each stripe is 0.035 high with a gap of the same size.
  Wear wear = Sew({Torso(kWhite), Band(0.505f, 0.86f, kYellow, 30, 330, 0.012f), Collar(kGold),
                   Arms(Sleeve::Long, kYellow, kGold), Trousers(kNavy), Shoes(kRed, kRed, 0.21f)});
  for (float low : {0.54f, 0.61f, 0.68f, 0.75f}) wear.Add(Band(low, low + 0.035f, kNavy, -30, 30));
  return wear;
}

Wear Baker() {
  int shirt = Mix(kBrick, kCream, 0.25f);
  Clay loaf = Blob({0.1f, 0.055f, 0.02f}, {}, kOrange, 1);
  // The belt from 0.55 to 0.6 lies further out than bib and apron. It covers the apron's top at
  // 0.57 and meets the bib's lower edge at 0.6.
  return Sew({Torso(shirt), Arms(Sleeve::Short, shirt, kWhite), Collar(kRed), Band(0.6f, 0.78f, kWhite, -30, 30),
              Band(0.55f, 0.6f, kWhite, 0, 360, 0.012f), Apron(0.3f, kWhite, 60),
              PinnedOn("Spine", loaf, OnTorso(0, 0.7f, 0.006f)),
              PinnedOn("Spine", Bow(kWhite), OnTorso(180, 0.575f, 0.025f)), Trousers(kDarkWood),
              Shoes(kWood, kCream, 0.12f)});
}

Wear Meadow() {
  return Sew({Torso(kGreen), Arms(Sleeve::Puffed, kWhite, kGreen), Collar(kWhite),
              Band(0.56f, 0.62f, kYellow, 0, 360, 0.016f), PinnedOn("Spine", Bow(kYellow), OnTorso(180, 0.59f, 0.03f)),
              Buttons({0.68f, 0.75f}, kWhite), Skirt(0.28f, kGreen, kWhite),
              Scattered(StarPatch(0.03f, kWhite), 0.37f, 0.45f), BareLegs(kGreen), Shoes(kPink, kWhite, 0.14f)});
}

Wear Heron() {
  int gray = Mix(kMetal, kBlue, 0.3f), slate = Mix(kGray, kNavy, 0.5f);
  Wear wear = Sew({Torso(gray), Arms(Sleeve::Long, gray, slate), Skirt(0.26f, gray, slate), Trousers(slate),
                   Shoes(kOrange, kOrange, 0.12f), Collar(kWhite), Buttons({0.8f}, kGold)});
  Clay feather = Flap({{0, 0, 0}, {0.042f, -0.08f, 0}, {0, -0.16f, 0}, {-0.042f, -0.08f, 0}}, kWhite);
  // The yaws leave out the middle of the front, with the button, and the sides, where the arms
  // are.
  for (float yaw : {-50.0f, -22.0f, 22.0f, 50.0f, 130.0f, 155.0f, 180.0f, 205.0f, 230.0f}) {
    wear.Add(PinnedOn("Spine", feather, OnTorso(yaw, 0.83f, 0.016f), {-12, yaw, 0}));
  }
  // Turned here by another 6 degrees, in addition to the tilt that Scattered gives.
  return wear.Add(Scattered(Clay().AddTurned(feather, {}, {-6, 0, 0}), 0.44f, 0.5f));
}

Wear Starry() {
  // The star on the back is turned by 180 degrees, since its face would otherwise look into the
  // body.
  return Sew({Torso(kNight), Arms(Sleeve::Long, kNight, kViolet), Collar(kViolet), Skirt(0.27f, kNight, kGold),
              Scattered(StarPatch(0.034f, kYellow), 0.36f, 0.46f),
              PinnedOn("Spine", StarPatch(0.06f, kYellow), OnTorso(0, 0.71f, 0.004f)),
              PinnedOn("Spine", StarPatch(0.07f, kYellow), OnTorso(180, 0.7f, 0.004f), {0, 180, 0}), Trousers(kNight),
              Shoes(kViolet, kGold, 0.12f)});
}

Wear PlainTrousers(int color) { return Sew({Trousers(color), Shoes(kDarkWood, Mix(color, kWhite, 0.4f), 0.12f)}); }

}  // namespace

Wear MakeTop(std::string_view name) {
  // The words may stand anywhere in the name. "Plain" wins over a colour word, as ColorOf isn't
  // asked then.
  bool isPlain = name.find("Plain") != name.npos;
  if (name.find("Blouse") != name.npos) return isPlain ? Blouse(kCream, kPink) : Blouse(ColorOf(name), kWhite);
  return Shirt(isPlain ? kGreen : ColorOf(name));
}

Wear MakeBottom(std::string_view name) {
  bool isPlain = name.find("Plain") != name.npos;
  if (name.find("Skirt") == name.npos) return PlainTrousers(isPlain ? kDenim : ColorOf(name));
  int color = isPlain ? kRed : ColorOf(name);
  // The hem of 0.32 hides the open tops of the bare legs at 0.42.
  return Sew({Skirt(0.32f, color, kCream), BareLegs(color), Shoes(kDarkWood, kWhite, 0.15f)});
}

static Wear MakeUnderwear() {
  return Sew({Torso(kCream), Arms(Sleeve::Short, kCream, kCream), Trousers(kRope, true), Shoes(kRope, kCream, 0.11f)});
}

Wear MakeOutfit(std::string_view name) {
  constexpr struct {
    std::string_view word;
    Wear (*make)();
  } kOutfits[] = {{"Lamplighter", Lamplighter}, {"Ferry", Ferry}, {"Baker", Baker},
                  {"Meadow", Meadow},           {"Heron", Heron}, {"Starry", Starry},
                  {"Manikin", MakeUnderwear},   {"", nullptr}};
  // The entry without a function stands for ordinary clothes, so the pointer has to be checked
  // before the call.
  auto make = EntryFor(name, kOutfits).make;
  return make ? make() : Sew({Shirt(ColorOf(name)), PlainTrousers(kDenim)});
}

}  // namespace standins::people
