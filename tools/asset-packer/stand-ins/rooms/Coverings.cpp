/*
 * Draws wallpapers and floors as pictures of one cell, which have to join up when laid side by
 * side. PaintWallpaper and PaintFloor take the same path: Find picks a pattern by the end of the
 * name, the pattern's colour fills the picture, and its paint function draws on top. Shapes are
 * placed from the middle of the picture, with y upward, and later ones cover earlier ones.
 * PaintSample works from the pixels of a finished covering instead.
 */
#include "tools/asset-packer/stand-ins/rooms/Coverings.h"

#include "tools/asset-packer/stand-ins/craft/Palette.h"
#include "tools/painting/Picture.h"

#include <algorithm>
#include <span>

namespace standins::rooms {
namespace {

using namespace painting;

constexpr int kCell = 48;  // points
constexpr float kHalf = kCell / 2.0f, kTop = 3 * kHalf;

// Bands are two cells wide and uprights four cells high, so that their ends fall outside the
// picture and never show at a seam.
Shape Band(float from, float to) { return Box({0, (from + to) / 2}, {2 * kCell, to - from}); }
Shape Upright(float x, float width) { return Box({x, 0}, {width, 4 * kCell}); }

// -- walls

void Wainscot(Picture& wall, int color) {
  wall.Paint(Band(-kTop, -26), Paint(color))
      .Paint(Ring(Box({0, -47}, {34, 26}, 2), 1.4f), Paint(Mix(color, kInk, 0.16f)))
      .Paint(Band(-29, -24), Paint(Mix(color, kInk, 0.16f)));
}
void Panelled(Picture& wall, int, int wood) { Wainscot(wall, wood); }
void Striped(Picture& wall, int color, int stripe) {
  // The stripe and its mirror image cover 7 to 17 on either side of the middle. This leaves gaps
  // of 14 both inside the cell and across its edge, from 17 to 31.
  wall.Paint(Mirror(Upright(12, 10), 0), Paint(Mix(color, stripe, 0.45f)));
  Wainscot(wall, stripe);
}
void Dotted(Picture& wall, int, int dot) {
  for (float y = -12; y < 60; y += 24) wall.Paint(Circle({-12, y}, 3) | Circle({12, y + 12}, 3), Paint(dot));
  Wainscot(wall, dot);
}
void Reeds(Picture& wall, int color, int reed) {
  constexpr Vector2 kTips[] = {{-15, 16}, {1, -6}, {16, 30}};
  for (Vector2 tip : kTips) {
    wall.Paint(Line({tip.x, -kTop}, tip, 1.6f) | Line({tip.x, tip.y - 48}, tip + Vector2(6, -20), 2), Paint(reed))
        .Paint(Line(tip - Vector2(0, 4), tip - Vector2(0, 13), 4.5f), Paint(Mix(kBark, color, 0.2f)));
  }
}
void Starry(Picture& wall, int, int star) {
  for (float y = -52; y < 60; y += 32) {
    wall.Paint(Star({-12, y}, 6, 5, 2.8f, 0.4f) | Star({12, y + 16}, 4, 5, 1.9f, 0.3f), Paint(star))
        .Paint(Circle({9, y - 1}, 1) | Circle({-9, y + 17}, 1), Paint(kWhite));
  }
}
void Waves(Picture& wall, int, int water) {
  // At the band's top, 5 below their centres, the circles of radius 13 are 24 wide, as 13² - 5² =
  // 12². So the hollows meet in crests at 0 and at the cell's edges, where the next cell carries
  // on.
  wall.Paint(Band(-kTop, -22) - Mirror(Circle({12, -17}, 13), 0), Paint(water))
      .Paint(Ring(Circle({-10, 10}, 3), 1) | Ring(Circle({10, 36}, 4), 1), Paint(kWhite));
}

// -- floors

void Boards(Picture& floor, int color, int seam) {
  constexpr float kJoints[] = {-14, 10, -2};
  for (int i = 0; i < 3; i++) {
    float x = static_cast<float>(i - 1) * 16;
    floor.Paint(Upright(x, 16), Paint(Mix(color, kCream, 0.07f * static_cast<float>(i))))
        .Paint(Upright(x - 7.6f, 0.8f) | Box({x, kJoints[i]}, {16, 0.7f}), Paint(seam, 0.5f));
  }
}
void Chequered(Picture& floor, int, int other) {
  floor.Paint(Box({-12, 12}, {24, 24}) | Box({12, -12}, {24, 24}), Paint(other));
}
void Flagstones(Picture& floor, int, int stone) {
  // The lower stones are centred on the cell's edges. Each picture has half a stone on either
  // side, and the neighbouring cell completes it.
  floor.Paint(Box({0, 12}, {46, 22}, 3), Paint(stone))
      .Paint(Mirror(Box({kHalf, -12}, {46, 22}, 3), 0), Paint(Mix(stone, kWhite, 0.2f)));
}

struct Pattern {
  std::string_view word;
  void (*paint)(Picture& picture, int color, int other);
  int color, other;
};

// The first match wins. Without one, the first entry lends its paint function, so moving that
// entry changes the default, and a table must not be empty.
Pattern Find(std::span<const Pattern> patterns, std::string_view name) {
  for (const Pattern& pattern : patterns) {
    if (name.ends_with(pattern.word)) return pattern;
  }
  return {name, patterns.front().paint, Mix(ColorOf(name), kWhite, 0.6f), ColorOf(name)};
}

}  // namespace

engine::Image PaintWallpaper(std::string_view name) {
  const Pattern patterns[] = {
      {"Stripes", Striped, kCream, kPink},
      {"Oak", Panelled, kWall, Mix(kWood, kCream, 0.2f)},
      {"Reed", Reeds, Mix(kGreen, kCream, 0.65f), Mix(kLeaf, kStem, 0.5f)},
      {"Stars", Starry, Mix(kBlue, 0x303878, 0.55f), kYellow},
      {"Moss", Panelled, kWall, kGreen},
      {"Dots", Dotted, kWhite, Mix(kViolet, kWhite, 0.35f)},
      {"Honey", Striped, kCream, kStraw},
      {"Slate", Panelled, Mix(kGlass, kWhite, 0.5f), Mix(kBlue, kGray, 0.5f)},
      {"Waves", Waves, kGlass, kBlue},
  };
  Pattern pattern = Find(patterns, name);
  Picture wall(kCell, 3 * kCell);
  wall.Paint(Band(-2 * kTop, 2 * kTop), Paint(pattern.color));
  pattern.paint(wall, pattern.color, pattern.other);
  // The cornice and the skirting, 6 points each, come last because the patterns may run under
  // them.
  return wall.Paint(Band(kTop - 6, 2 * kTop) | Band(-2 * kTop, 6 - kTop), Paint(kBark)).ToImage();
}

engine::Image PaintFloor(std::string_view name) {
  const Pattern patterns[] = {
      {"Tile", Chequered, kCream, Mix(kBlue, kWhite, 0.3f)},
      {"Oak", Boards, Mix(kWood, kStraw, 0.4f), kDarkWood},
      {"Birch", Boards, Mix(kSand, kWood, 0.25f), kWood},
      {"Rose", Chequered, kWhite, Mix(kPink, kWhite, 0.3f)},
      {"Stone", Flagstones, Mix(kStone, kGray, 0.4f), Mix(kStone, kWhite, 0.3f)},
      {"Sand", Flagstones, kRope, kSand},
  };
  Pattern pattern = Find(patterns, name);
  Picture floor(kCell, kCell);
  floor.Paint(Band(-kCell, kCell), Paint(pattern.color));
  pattern.paint(floor, pattern.color, pattern.other);
  return floor.ToImage();
}

engine::Image PaintSample(const engine::Image& covering) {
  constexpr int kSide = 104, kMargin = 12;  // pixels
  engine::Image icon = Picture(64, 64).Paint(Box({}, {57, 57}, 3), Paint(Mix(kDarkWood, kInk, 0.4f))).ToImage();
  // The part shown is square: three cells side by side of a wall, which is three times as high as
  // wide, or two by two of a floor.
  int shown = std::max(covering.Height, 2 * covering.Width);
  for (int y = 0; y < kSide; y++) {
    for (int x = 0; x < kSide; x++) {
      // Each pixel is the mean of four, or the thin lines would break up.
      for (int channel = 0; channel < 3; channel++) {
        int sum = 0;
        for (int i = 0; i < 4; i++) {
          // Counting in half pixels gives the four samples, and the remainder repeats the
          // covering. For a floor, x = 52 gives 104 * 2 / 208 = one width, so the second cell
          // starts there at column 0.
          int column = (2 * x + i % 2) * shown / (2 * kSide) % covering.Width;
          int row = (2 * y + i / 2) * shown / (2 * kSide) % covering.Height;
          sum += covering.Pixels[(row * covering.Width + column) * 4 + channel];
        }
        // The fourth channel is left as the frame has it.
        icon.Pixels[((y + kMargin) * icon.Width + x + kMargin) * 4 + channel] = static_cast<std::uint8_t>(sum / 4);
      }
    }
  }
  return icon;
}

engine::Image PaintWallShade() {
  return Picture(2, 16).Paint(Band(-kTop, kTop), Color::White(), Paint(Mix(kWhite, kStone, 0.5f))).ToImage();
}

// This picture is plain white. Each piece of the floor shows the whole picture, so that any shade on it would look like
// a pattern.
engine::Image PaintFloorShade() { return Picture(2, 2).Paint(Band(-kTop, kTop), Color::White()).ToImage(); }

}  // namespace standins::rooms
