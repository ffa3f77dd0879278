#include "tools/style-sheet/StallPictures.h"

#include "tools/style-sheet/Sheet.h"

namespace style {
namespace {

constexpr Color Dye(int rgb, float alpha = 1) {
  return Color::FromBytes(rgb >> 16 & 0xFF, rgb >> 8 & 0xFF, rgb & 0xFF).WithAlpha(alpha);
}

Picture Token(const Shape& shape, int edge, int top, int bottom) {
  return Picture(44, 44).Paint(Grow(shape, 1.6f), Dye(edge)).Paint(shape, Dye(top), Dye(bottom));
}

// Newsprint, with a fold at the side of the spine.
Picture Newsprint(bool isLeft) {
  float spine = isLeft ? 30.0f : -30.0f;
  return Picture(64, 64)
      .Paint(Box({}, {64, 64}, 3), Dye(0xB9A67E))
      .Paint(Box({}, {61, 61}, 2), Dye(0xFBF5E2), Dye(0xF3E8CB))
      .PaintSoft(Box({spine, 0}, {3, 60}), Dye(0x8A7450, 0.4f), 6);
}

}  // namespace

void AddStallPictures(Sheet& sheet) {
  sheet.Add("Main_BgWealth_IcGoldB", Token(Circle({}, 19), 0x9A5B08, 0xFFE070, 0xF7AE22)
                                         .Paint(Ring(Circle({}, 13.5f), 2.5f), Dye(0xD98A12))
                                         .Paint(Star({}, 9, 5, 4.4f, 0.6f), Dye(0xD98A12)));
  Shape gem = Polygon({{-10, 14}, {10, 14}, {18, 4}, {0, -18}, {-18, 4}}, 1);
  sheet.Add("Main_BgWealth_IcDiaB", Token(gem, 0x7A2AA0, 0xF2A8FF, 0xB44FE0)
                                        .Paint(Polygon({{-6, 5}, {6, 5}, {0, -15}}), Dye(0xE98BFF))
                                        .Paint(Polygon({{-9, 14}, {9, 14}, {6, 5.5f}, {-6, 5.5f}}), Dye(0xF7C6FF)));
  Shape cut = Polygon({{-8, 19}, {8, 19}, {15, 11}, {15, -11}, {8, -19}, {-8, -19}, {-15, -11}, {-15, 11}}, 1);
  sheet.Add("Main_BgWealth_IcEmeraldB2_Emerald",
            Token(cut, 0x0E5E3D, 0x6BE2B0, 0x22B57E).Paint(Box({}, {14, 22}, 2), Dye(0xD5FFEA), Dye(0x6BE2B0)));
  Shape horn = Polygon({{-14, 5}, {-14, -5}, {12, -15}, {12, 15}}, 2) | Box({-7, -9}, {6, 12}, 2);
  sheet.Add("Megaphone", Token(horn, 0x8E2A2A, 0xFF8A76, 0xE4503B).Paint(Box({13, 0}, {5, 32}, 2), Dye(0xFFF1DC)));
  sheet.Add("PaperLeft", Newsprint(true), 12);
  sheet.Add("PaperRight", Newsprint(false), 12);
}

}  // namespace style
