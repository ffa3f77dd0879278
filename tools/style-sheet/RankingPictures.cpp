/*
 * Draws the signs of the rankings and sets each on a round medal or a square tile for the atlas
 * UI/Rankings. The sign functions return a shape with the two colours of its background, and Medal
 * and Tile turn such a Sign into a finished picture. The sign itself is always painted in white
 * tones, so its colours show only around it. The static atlas registers itself at startup and
 * draws when Atlas::WriteAll runs.
 */
#include "tools/style-sheet/Sheet.h"

#include <string>

namespace style {
namespace {

constexpr int kWhiteDye = 0xFFFFFF, kShade = 0x3A2412;

struct Sign {
  Shape shape;
  int top, bottom;
};

// The signs for what a ranking counts, drawn for a picture of 72 points.
Sign StarSign() { return {Star({}, 23, 5, 10.5f, 2), 0xFFD976, 0xF39A20}; }
Sign CupSign() {
  return {Polygon({{-14, 18}, {14, 18}, {10, -1}, {3, -6}, {-3, -6}, {-10, -1}}, 2) | Box({0, -10}, {6, 10}, 1) |
              Box({0, -17}, {22, 6}, 2) | Ring(Circle({-15, 11}, 5.5f), 3) | Ring(Circle({15, 11}, 5.5f), 3),
          0x9ADBFF, 0x3C93D6};
}
Sign GuestSign() { return {Circle({0, 9}, 9.5f) | Box({0, -13}, {30, 20}, 9), 0x9ADBFF, 0x3C93D6}; }
Sign ParcelSign() {
  // The strip that is cut out runs from y = -18 to 14 and the parcel from -18 to 13.5, so the gap
  // splits it from top to bottom.
  return {(Box({0, -6}, {34, 24}, 3) | Box({0, 9}, {40, 9}, 2)) - Box({0, -2}, {4, 32}), 0xFFAB94, 0xE0553F};
}
Sign TownSign() {
  return {(Polygon({{-22, 3}, {0, 21}, {22, 3}}, 2) | Box({0, -8}, {32, 22}, 2)) - Box({0, -12}, {9, 15}, 1), 0xB5E88A,
          0x5FAF35};
}
Sign SeedSign() {
  return {Line({0, -20}, {0, 2}, 5) | Turn(Box({-9, 8}, {22, 13}, 6), -28, {-9, 8}) |
              Turn(Box({9, 12}, {22, 13}, 6), 28, {9, 12}),
          0xF2A8E8, 0xC05AC4};
}
// The three bars share the lower edge y = -16: -7 - 9 for the outer two and -2 - 14 for the middle
// one.
Sign ListSign() { return {Mirror(Box({-12, -7}, {11, 18}, 2), 0) | Box({0, -2}, {11, 28}, 2), 0xE2D3B4, 0xB49668}; }

Picture Medal(const Sign& sign) {
  // The outer edge is the lower colour moved 35% towards the dark shade, so a new sign needs no
  // edge colour of its own.
  return Picture(72, 72)
      .Paint(Circle({}, 35), Lerp(Hex(sign.bottom), Hex(kShade), 0.35f))
      .Paint(Circle({}, 32.5f), Hex(sign.top), Hex(sign.bottom))
      .Paint(Circle({}, 27), Hex(kWhiteDye, 0.25f))
      .PaintSoft(Move(sign.shape, {0, -2}), Hex(kShade, 0.35f), 3)
      .Paint(sign.shape, Hex(kWhiteDye), Hex(0xFFF3DC));
}

Picture Tile(const Sign& sign) {
  // The white frame is (70 - 64) / 2 = 3 points wide. The inner corner radius is smaller by the
  // same 3 points, which keeps the frame even around the corners.
  return Picture(72, 72)
      .Paint(Box({}, {70, 70}, 16), Hex(kWhiteDye))
      .Paint(Box({}, {64, 64}, 13), Hex(sign.top), Hex(sign.bottom))
      .PaintSoft(Move(sign.shape, {0, -2}), Hex(kShade, 0.35f), 3)
      .Paint(sign.shape, Hex(kWhiteDye), Hex(0xFFF3DC));
}

}  // namespace

// The signs of the rankings: medals beside the points, and tiles for the pages and for the results.
static const Atlas rankingsAtlas("UI/Rankings", 1024, [](Sheet& sheet) {
  sheet.Add("LargeLeaderboardIcon_01", Medal(GuestSign()));
  sheet.Add("LargeLeaderboardIcon_02", Medal(StarSign()));
  sheet.Add("LargeLeaderboardIcon_03", Medal(ParcelSign()));
  sheet.Add("LargeLeaderboardIcon_04", Medal(TownSign()));
  sheet.Add("LargeLeaderboardIcon_05", Medal(CupSign()));
  sheet.Add("FameIcon_4_50", Medal(StarSign()));
  sheet.Add("Category_Title_01", Tile(StarSign()));
  // This shape is used by one tile only, so its Sign is built in place from the shape and the two
  // colours.
  sheet.Add(
      "Category_Title_02",
      Tile({Polygon({{-21, 15}, {-10, 3}, {0, 19}, {10, 3}, {21, 15}, {17, -16}, {-17, -16}}, 2), 0xF2A8E8, 0xC05AC4}));
  sheet.Add("Category_Title_03", Tile(CupSign()));
  sheet.Add("Category_Title_04", Tile(ParcelSign()));
  sheet.Add("Category_Title_05", Tile(TownSign()));
  sheet.Add("Category_Title_11", Tile(SeedSign()));
  sheet.Add("Ranking_TapIc", Tile(ListSign()));
});

}  // namespace style
