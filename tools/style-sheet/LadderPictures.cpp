#include "tools/style-sheet/Sheet.h"

#include <string>

namespace style {
namespace {

constexpr Color kShade = Hex(0x4D2D00), kLight = Hex(0xFFFFFF);

// The colours of the ways down, one for each rail.
constexpr int kWays[] = {0xE4503B, 0x3CA3E6, 0x5BB536, 0xF29A1F, 0xA35CCB, 0x1FB5A6};

// Draws a piece of a way down, or of its outline. Both pictures have the same size, but the outline's line is thicker.
Picture Way(float thickness, const Color& color) {
  return Picture(11, 24).Paint(Box({}, {thickness, 13 + thickness}, thickness / 2), color);
}

void AddWays(Sheet& sheet) {
  for (int rail = 0; int rgb : kWays) {
    Color color = Hex(rgb);
    std::string others = "ZovOvu_Line0" + std::to_string(rail + 1), mine = "ZovOvu_MLine0" + std::to_string(rail);
    sheet.Add(others, Way(6, Lerp(color, kLight, 0.25f)), 5, 8);
    sheet.Add(others + "_Out", Way(10, Lerp(color, kShade, 0.6f)), 5, 8);
    sheet.Add(mine, Way(7, color), 5, 8);
    sheet.Add(mine + "_Out", Way(11, Hex(0xFFF3A8)), 5, 8);
    sheet.Add("ZovOvu_My0" + std::to_string(rail), Picture(104, 104)
                                                       .Paint(Ring(Box({}, {96, 96}, 20), 8), Lerp(color, kShade, 0.4f))
                                                       .Paint(Ring(Box({}, {96, 96}, 20), 5), color));
    rail++;
  }
}

}  // namespace

// The ladder game: its rails and rungs, and the ways down in six colours, for the player and for the others.
static const Atlas ladderAtlas("UI/Ladder", 1024, [](Sheet& sheet) {
  AddWays(sheet);
  sheet.Add("Rail",
            Picture(18, 40).Paint(Box({}, {17, 39}, 6), Hex(0x8A5B35)).Paint(Box({}, {12, 34}, 4), Hex(0xDDA96B)), 7);
  sheet.Add("Rod", Picture(12, 30).Paint(Box({}, {11, 29}, 4), Hex(0x8A5B35)).Paint(Box({}, {7, 26}, 2), Hex(0xC98F57)),
            5);
  sheet.Add("Free", Picture(60, 60)
                        .Paint(Ring(Circle({}, 26), 3), Hex(0xC9A577))
                        .Paint(Box({}, {26, 6}, 2) | Box({}, {6, 26}, 2), Hex(0xC9A577)));
});

}  // namespace style
