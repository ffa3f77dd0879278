/*
 * Paints two stars and a row of round medals with white signs, and stores them in one atlas. Both
 * painters put the darkest and largest shape first, so that each later layer leaves a rim of the
 * one below.
 */
#include "tools/style-sheet/Sheet.h"

#include <fmt/format.h>

namespace style {
namespace {

constexpr Color kPale = Hex(0xFFFFFF), kDeep = Hex(0x4D2D00);

// Derives every tone from `rgb`, so one colour sets the whole medal. The sign must stay inside the
// disc of radius 28.5 with its edge of 1.8 added.
Picture Medal(int rgb, const Shape& sign) {
  return Picture(64, 64)
      .Paint(Circle({}, 31), Lerp(Hex(rgb), kDeep, 0.5f))
      .Paint(Circle({}, 28.5f), Lerp(Hex(rgb), kPale, 0.35f), Hex(rgb))
      .Paint(Grow(sign, 1.8f), Lerp(Hex(rgb), kDeep, 0.45f))
      .Paint(sign, kPale);
}

Picture StepStar(int edge, int top, int bottom) {
  return Picture(44, 44)
      .Paint(Star({0, -1}, 21, 5, 11, 2), Hex(edge))
      .Paint(Star({0, -1}, 17, 5, 9, 2), Hex(top), Hex(bottom));
}

}  // namespace

// The stars for the steps of an achievement, and the signs of the benefits that VIPs have.
static const Atlas honoursAtlas("UI/Honours", 512, [](Sheet& sheet) {
  // Both stars have the same outline and differ only in colour, so one can stand in the other's
  // place.
  sheet.Add("Main_AchievementButton_01", StepStar(0xA99678, 0xE4D8C0, 0xD2C3A6));
  sheet.Add("Main_AchievementButton_02", StepStar(0xA8620A, 0xFFE98A, 0xF7AE22));

  Shape clock = Ring(Circle({}, 15), 4) | Line({0, 0}, {0, 9}, 4) | Line({0, 0}, {7, -3}, 4);
  Shape plus = Box({}, {24, 7}, 2) | Box({}, {7, 24}, 2);
  Shape boxes =
      Box({-9, 9}, {14, 14}, 3) | Box({9, 9}, {14, 14}, 3) | Box({-9, -9}, {14, 14}, 3) | Box({9, -9}, {14, 14}, 3);
  Shape bolt = Polygon({{4, 19}, {-12, -3}, {-1, -3}, {-5, -19}, {12, 4}, {1, 4}}, 1);
  // The rear square is cut by a larger one, which leaves a gap of 3.5 to the front square.
  Shape twice = (Box({-5, 4}, {20, 20}, 4) - Box({5, -5}, {25, 25}, 4)) | Box({6, -6}, {20, 20}, 4);
  Shape crate = Ring(Box({}, {25, 25}, 3), 4) | Line({-10, -10}, {10, 10}, 4);
  const std::pair<int, Shape> benefits[] = {
      {0xF5A02A, bolt},  {0x4A9BE8, boxes}, {0x22B5A0, clock}, {0x6DBE45, plus}, {0xE0A020, Star({}, 18, 5, 8.5f, 1)},
      {0xB07A45, crate}, {0xD965C8, twice}};
  // Numbers follow the order of the table, from VIPSkills_01 to VIPSkills_07, so a new entry in
  // the middle renames those after it.
  for (int number = 1; const auto& [rgb, sign] : benefits) {
    sheet.Add(fmt::format("VIPSkills_{:02}", number++), Medal(rgb, sign));
  }
});

}  // namespace style
