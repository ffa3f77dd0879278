#include "tools/style-sheet/Sheet.h"

#include <string>

namespace style {
namespace {

constexpr int kGrass = 0x6DC24B, kSky = 0x4AAEE8, kPale = 0xC9BFAE, kWhite = 0xFFFFFF, kRose = 0xF2617A;

void Cut(Picture& picture, const Shape& shape, int rgb) {
  picture.Paint(Grow(shape, 1.8f), Lerp(Hex(rgb), Hex(0x2A1808), 0.55f))
      .Paint(shape, Lerp(Hex(rgb), Hex(kWhite), 0.3f), Hex(rgb));
}

Shape Somebody(float x) { return Circle({x, 9}, 9) | Box({x, -13}, {24, 20}, 9); }

// Draws the player on the left and another player on the right. Each is in colour if they have added the other as a
// friend. If both have, there is a heart between them.
Picture Two(bool meToThem, bool themToMe) {
  Picture picture(72, 56);
  Cut(picture, Somebody(-15), meToThem ? kGrass : kPale);
  Cut(picture, Somebody(15), themToMe ? kSky : kPale);
  if (meToThem && themToMe) {
    Cut(picture, Circle({-4, 20}, 5) | Circle({4, 20}, 5) | Polygon({{-8, 18}, {8, 18}, {0, 8}}, 1), kRose);
  }
  return picture;
}

Picture Key(int top, int bottom, int lip) {
  Shape whole = Box({}, {58, 54}, 15);
  return Picture(62, 58)
      .Paint(Grow(whole, 1.5f), Lerp(Hex(lip), Hex(0x000000), 0.25f))
      .Paint(whole, Hex(lip))
      .Paint(Box({0, 3}, {55, 46}, 13), Hex(top), Hex(bottom));
}

Picture Plate(int edge, int fill) {
  return Picture(112, 112).Paint(Box({}, {110, 110}, 20), Hex(edge)).Paint(Box({}, {98, 98}, 15), Hex(fill));
}

Picture Thing(int rgb, const Shape& shape) {
  Picture picture(52, 52);
  Cut(picture, shape, rgb);
  return picture;
}

void AddWays(Sheet& sheet) {
  Shape gate = (Box({0, -4}, {34, 30}, 3) | Polygon({{-22, 8}, {0, 22}, {22, 8}}, 1)) - Box({0, -10}, {12, 18}, 2);
  Shape trees = Circle({-9, 4}, 12) | Box({-9, -12}, {5, 14}) | Circle({11, -1}, 9) | Box({11, -13}, {4, 12});
  const struct {
    const char* name;
    Shape shape;
    int rgb;
  } ways[] = {{"Townsocial_Ic02gofriends", trees, kGrass}, {"Townsocial_Ic02Watchhouse", gate, 0xF0A24A}};
  for (const auto& way : ways) {
    sheet.Add(way.name, Thing(way.rgb, way.shape));
    sheet.Add(std::string(way.name) + "Off", Thing(kPale, way.shape));
  }
}

// Adds the marks in the list of friends: what a friend needs help with (loading a boat, the dragon boat, a workshop, a
// pet), and whether they are asleep or have a treasure chest.
void AddWishes(Sheet& sheet) {
  sheet.Add("Boat", Thing(kSky, Polygon({{-21, -5}, {21, -5}, {13, -18}, {-13, -18}}, 1) | Box({0, 5}, {4, 22}) |
                                    Polygon({{3, 18}, {3, -1}, {18, -1}}, 1)));
  sheet.Add("Raft", Thing(0xE57AC9, Box({0, -10}, {42, 12}, 5) | Circle({15, 4}, 9) | Line({-14, -6}, {-18, 14}, 6)));
  sheet.Add("Hand",
            Thing(0xF0A24A, Box({0, -7}, {26, 22}, 9) | Line({-9, 0}, {-11, 15}, 7) | Line({-1, 0}, {-1, 20}, 7) |
                                Line({8, 0}, {9, 16}, 7) | Line({12, -8}, {19, 2}, 7)));
  sheet.Add("Care", Thing(kRose, Circle({-8, 7}, 10) | Circle({8, 7}, 10) | Polygon({{-17, 3}, {17, 3}, {0, -19}}, 2)));
  sheet.Add("Zzz", Thing(kSky, Path({{-19, -3}, {-7, -3}, {-19, -18}, {-7, -18}}, 4) |
                                   Path({{0, 18}, {17, 18}, {0, 0}, {17, 0}}, 5)));
  sheet.Add("Chest", Thing(0xC98F57, Box({0, -8}, {40, 20}, 3) | Box({0, 10}, {40, 12}, 6)));
}

}  // namespace

// Pictures of players and their relations.
static const Atlas peopleAtlas("UI/People", 512, [](Sheet& sheet) {
  sheet.Add("Frd_01No", Two(false, false));
  sheet.Add("Frd_02You", Two(false, true));
  sheet.Add("Frd_03I", Two(true, false));
  sheet.Add("Frd_04We", Two(true, true));
  sheet.Add("BtBgH60Green", Key(0x9BDB63, 0x66BB38, 0x478F22), 22);
  sheet.Add("BtBgH60Red", Key(0xFF9A86, 0xEC5C47, 0xB83A27), 22);
  sheet.Add("BtBgH60Gray", Key(0xDADADA, 0xB6B6B6, 0x929292), 22);
  sheet.Add("Frame_AvatarBaseplate_01", Plate(0x5FAF35, 0xF1FBE3), 28);
  sheet.Add("Frame_AvatarBaseplate_03", Plate(0xC98F57, 0xFFF8E8), 28);
  sheet.Add("Raft_BoxBody01", Plate(0xDCC69C, 0xFBF3E0), 28);
  sheet.Add("Raft_BoxBody02", Plate(0xE9A93C, 0xFFF0B8), 28);
  AddWays(sheet);
  AddWishes(sheet);
});

}  // namespace style
