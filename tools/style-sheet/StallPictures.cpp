/*
 * Draws the currencies, the megaphone, the stall and the newspaper pages for the atlas UI/Stalls.
 * Token gives the small pictures their common size and edge, and the atlas function paints further
 * details over its result. Stand is built from back to front with a local helper that edges each
 * part. The two pages come from one function that only moves the shadow.
 */
#include "tools/style-sheet/Sheet.h"

namespace style {
namespace {

Picture Token(const Shape& shape, int edge, int top, int bottom) {
  // The edge is the same shape grown by 1.6 points and painted first. A shape has to leave room
  // for that inside the 22 points on each side of the centre: the coin reaches 19 + 1.6 = 20.6.
  return Picture(44, 44).Paint(Grow(shape, 1.6f), Hex(edge)).Paint(shape, Hex(top), Hex(bottom));
}

// Draws a page of the newspaper, with a shadow beside the fold.
Picture Newsprint(bool isLeft) {
  // The left page has its fold on the right and the other way round. At 30 of 32 points from the
  // centre, the shadow's box lies within the 12-point border given to the pages below, so
  // stretching a page does not widen it.
  float spine = isLeft ? 30.0f : -30.0f;
  return Picture(64, 64)
      .Paint(Box({}, {64, 64}, 3), Hex(0xB9A67E))
      .Paint(Box({}, {61, 61}, 2), Hex(0xFBF5E2), Hex(0xF3E8CB))
      .PaintSoft(Box({spine, 0}, {3, 60}), Hex(0x8A7450, 0.4f), 6);
}

// Draws a stall with an awning, and with fruit and bottles on its counter.
Picture Stand() {
  Picture picture(330, 270);
  // Every call covers what was laid before, so the order of the calls decides what stands in
  // front.
  auto lay = [&](const Shape& shape, int edge, int top, int bottom) {
    picture.Paint(Grow(shape, 2.4f), Hex(edge)).Paint(shape, Hex(top), Hex(bottom));
  };
  // The posts reach up to y = 100. The awning, laid last, hangs down over their upper ends.
  lay(Mirror(Box({-130, -10}, {14, 220}, 4), 0), 0x5E3A1B, 0xC98F57, 0x9C6534);
  lay(Box({0, -78}, {290, 76}, 8), 0x5E3A1B, 0xD9A066, 0xA86E38);
  lay(Box({0, -38}, {306, 18}, 6), 0x5E3A1B, 0xF0C48A, 0xC98F57);
  for (int row = 0; row < 5; row++) {
    // The lower fruits stand at x = -118 to 18 in steps of 34. The four upper ones are shifted by
    // half a step, 17, so each lies above the gap between two lower ones.
    auto x = static_cast<float>(row * 34 - 118);
    lay(Circle({x, -14}, 14), 0x8E2A2A, 0xFF9A76, 0xE4503B);
    if (row < 4) lay(Circle({x + 17, 10}, 14), 0x8E2A2A, 0xFFB08A, 0xE8663B);
  }
  for (int bottle = 0; bottle < 3; bottle++) {
    auto x = static_cast<float>(62 + bottle * 30);
    lay(Box({x, -6}, {20, 40}, 6) | Box({x, 20}, {9, 16}, 2), 0x3A6E86, 0xF4FBFF, 0xCFE6F2);
  }
  constexpr int kStripes = 8;
  for (int stripe = 0; stripe < kStripes; stripe++) {
    // The step equals the width of a stripe, so the cloth has no gaps: eight centres from -133 to
    // 133 give an awning from -152 to 152. The circle at the lower edge of each stripe makes the
    // scallops.
    float x = static_cast<float>(stripe) * 38 - 133;
    Shape cloth = Box({x, 88}, {38, 62}, 2) | Circle({x, 57}, 19);
    bool isRed = stripe % 2 == 0;
    lay(cloth, 0x7A3A2A, isRed ? 0xFF8A76 : 0xFFFDF5, isRed ? 0xE4503B : 0xF3E8CB);
  }
  return picture;
}

}  // namespace

// The currencies and the megaphone of the stalls by the road, and the newspaper with their adverts.
static const Atlas stallsAtlas("UI/Stalls", 1024, [](Sheet& sheet) {
  sheet.Add("Main_BgWealth_IcGoldB", Token(Circle({}, 19), 0x9A5B08, 0xFFE070, 0xF7AE22)
                                         .Paint(Ring(Circle({}, 13.5f), 2.5f), Hex(0xD98A12))
                                         .Paint(Star({}, 9, 5, 4.4f, 0.6f), Hex(0xD98A12)));
  Shape gem = Polygon({{-10, 14}, {10, 14}, {18, 4}, {0, -18}, {-18, 4}}, 1);
  sheet.Add("Main_BgWealth_IcDiaB", Token(gem, 0x7A2AA0, 0xF2A8FF, 0xB44FE0)
                                        .Paint(Polygon({{-6, 5}, {6, 5}, {0, -15}}), Hex(0xE98BFF))
                                        .Paint(Polygon({{-9, 14}, {9, 14}, {6, 5.5f}, {-6, 5.5f}}), Hex(0xF7C6FF)));
  Shape cut = Polygon({{-8, 19}, {8, 19}, {15, 11}, {15, -11}, {8, -19}, {-8, -19}, {-15, -11}, {-15, 11}}, 1);
  sheet.Add("Main_BgWealth_IcEmeraldB2_Emerald",
            Token(cut, 0x0E5E3D, 0x6BE2B0, 0x22B57E).Paint(Box({}, {14, 22}, 2), Hex(0xD5FFEA), Hex(0x6BE2B0)));
  Shape horn = Polygon({{-14, 5}, {-14, -5}, {12, -15}, {12, 15}}, 2) | Box({-7, -9}, {6, 12}, 2);
  // The light strip is painted over the finished token without an edge of its own and marks the
  // wide end of the horn, at x = 13.
  sheet.Add("Megaphone", Token(horn, 0x8E2A2A, 0xFF8A76, 0xE4503B).Paint(Box({13, 0}, {5, 32}, 2), Hex(0xFFF1DC)));
  sheet.Add("Stand", Stand());
  sheet.Add("PaperLeft", Newsprint(true), 12);
  sheet.Add("PaperRight", Newsprint(false), 12);
});

}  // namespace style
