/*
 * Paints the general icons and adds them to a sheet that the caller owns. AddIcons runs two steps:
 * AddSigns paints the shapes from Signs in plain white over a dark, slightly clear edge, and
 * AddThings paints coloured objects through Draw and then adds details on top. Arc, Gear, Heart
 * and Bolt build the shapes that take more than a simple expression.
 */
#include "tools/style-sheet/Icons.h"

#include "tools/style-sheet/Sheet.h"

#include <cmath>
#include <vector>

namespace style {
namespace {

// A canvas reaches 24 from the middle. Edges add up to 2, so shapes should stay within 22; the
// heart comes closest, with 21.6 to each side.
constexpr int kSize = 48;

// Angles are in degrees, clockwise from straight up, because x takes the sine and y the cosine. So
// 50 to 130 is a bow open to the left with its middle at the right, and negative angles lie to the
// upper left. The curve is a path of 24 straight pieces, which for a sweep of 270 degrees turns by
// 11.25 at each point.
Shape Arc(Vector2 center, float radius, float from, float to, float thickness) {
  std::vector<Vector2> points;
  for (int i = 0; i <= 24; i++) {
    float turn = (from + (to - from) * static_cast<float>(i) / 24) / engine::kDegrees;
    points.push_back(center + Vector2{std::sin(turn), std::cos(turn)} * radius);
  }
  return Path(points, thickness);
}

Shape Gear() {
  Shape gear = Circle({}, 11);
  for (int tooth = 0; tooth < 8; tooth++) {
    // A tooth spans 9 to 17 from the middle, so its foot sinks 2 into the disc of radius 11 and
    // leaves no gap. The moved shape is assigned again at once.
    gear = std::move(gear) | Turn(Box({0, 13}, {7, 8}, 2), static_cast<float>(tooth) * 45);
  }
  return std::move(gear) - Circle({}, 5);
}

// All measures are fractions of `size`, which is not the exact width: at 40 the heart is 43.2 wide
// and about 36 high.
Shape Heart(float size) {
  Shape half = Circle({-0.25f * size, 0.16f * size}, 0.29f * size);
  // The sides of the tip touch the circles.
  Shape tip = Polygon(
      {{-0.445f * size, -0.055f * size}, {0, 0.2f * size}, {0.445f * size, -0.055f * size}, {0, -0.46f * size}});
  return Mirror(std::move(half), 0) | std::move(tip);
}

Shape Bolt() { return Polygon({{3, 18}, {-10, -2}, {-2, -2}, {-4, -18}, {10, 4}, {2, 4}}, 1.5f); }

struct Sign {
  const char* name;
  Shape shape;
};

std::vector<Sign> Signs() {
  // Points to the left. The other three arrows are this one turned clockwise, so 90 gives up and
  // -90 gives down.
  Shape arrow = Path({{5, 12}, {-7, 0}, {5, -12}}, 7);
  Shape person = Circle({0, 8}, 7) | (Circle({0, -14}, 14) & Box({0, -8}, {40, 16}));
  // The arc ends at 120 degrees, close to (6, 2.5), where the path for the stem takes over.
  Shape question = Arc({0, 6}, 7, -100, 120, 6) | Path({{6, 2.5f}, {0, -3}, {0, -5}}, 6) | Circle({0, -14}, 3.6f);
  // The arrowhead of Refresh is fitted to its arc, which ends at 330 degrees near (-5.75, 9.96):
  // the tip (1.2, 14) lies 8 further along the tangent. A new radius or end angle needs new
  // points.
  return {
      {"Close", Line({-10, -10}, {10, 10}, 7) | Line({-10, 10}, {10, -10}, 7)},
      {"Back", Path({{-3, 12}, {-14, 1}, {-3, -10}}, 6.5f) | Line({-12, 1}, {14, 1}, 6.5f)},
      {"Ok", Path({{-13, 0}, {-4, -10}, {13, 11}}, 7.5f)},
      {"Plus", Line({-12, 0}, {12, 0}, 7.5f) | Line({0, -12}, {0, 12}, 7.5f)},
      {"Minus", Line({-12, 0}, {12, 0}, 7.5f)},
      {"Info", Circle({0, 13}, 4) | Line({0, 3}, {0, -13}, 7)},
      {"Question", question},
      {"Exclamation", Line({0, 14}, {0, -3}, 7) | Circle({0, -13}, 4)},
      {"ArrowLeft", arrow},
      {"ArrowRight", Turn(arrow, 180)},
      {"ArrowUp", Turn(arrow, 90)},
      {"ArrowDown", Turn(arrow, -90)},
      {"Menu", Line({-12, 10}, {12, 10}, 5.5f) | Line({-12, 0}, {12, 0}, 5.5f) | Line({-12, -10}, {12, -10}, 5.5f)},
      {"Settings", Gear()},
      {"Search", Ring(Circle({-3, 4}, 10), 5.5f) | Line({5, -5}, {14, -14}, 7)},
      {"Refresh", Arc({}, 11.5f, 60, 330, 5.5f) | Polygon({{1.2f, 14}, {-9.2f, 16}, {-2.3f, 3.9f}}, 1.5f)},
      {"Lock", Box({0, -5}, {26, 20}, 5) | (Ring(Circle({0, 6}, 8), 5) & Box({0, 12}, {30, 14}))},
      {"Friend", person},
      {"Home", Polygon({{-16, 1}, {0, 16}, {16, 1}}, 2) | (Box({0, -6}, {22, 16}, 2) - Box({0, -10}, {7, 12}, 1))},
      {"Chat", (Box({0, 3}, {32, 22}, 9) | Polygon({{-9, -4}, {1, -6}, {-9, -15}}, 1)) -
                   (Circle({-8, 3}, 2) | Circle({0, 3}, 2) | Circle({8, 3}, 2))},
      {"Translate", Ring(Circle({}, 14.5f), 4) | Line({-13, 0}, {13, 0}, 3.5f) |
                        Ring(Circle({-9, 0}, 16.5f) & Circle({9, 0}, 16.5f), 3.5f)},
      {"Mail", Box({}, {34, 24}, 5) - Path({{-12, 7}, {0, -2}, {12, 7}}, 2.5f)},
      {"Clock", Ring(Circle({}, 13), 5) | Path({{0, 7}, {0, 0}, {5, -3}}, 4)},
      {"Edit", Turn(Box({0, 3}, {9, 22}, 2) | Polygon({{-4.5f, -9}, {4.5f, -9}, {0, -17}}, 0.5f), 40)},
      {"Trash",
       Polygon({{-11, 7}, {11, 7}, {8, -15}, {-8, -15}}, 2) | Line({-14, 12}, {14, 12}, 5) | Box({0, 15}, {9, 5}, 2)},
      {"Sound", Polygon({{-14, 5}, {-8, 5}, {1, 13}, {1, -13}, {-8, -5}, {-14, -5}}, 1) |
                    Arc({0, 0}, 8, 50, 130, 3.5f) | Arc({0, 0}, 15, 50, 130, 3.5f)},
      {"Camera", (Box({0, -1}, {34, 24}, 5) | Box({0, 12}, {14, 8}, 3)) - Ring(Circle({0, -1}, 7), 3)},
  };
}

void AddSigns(Sheet& sheet) {
  // The loop keeps the returned vector alive until it ends.
  for (Sign& sign : Signs()) {
    sheet.Add(sign.name,
              Picture(kSize, kSize).Paint(Grow(sign.shape, 2), Hex(0x4D2D00, 0.85f)).Paint(sign.shape, Color::White()));
  }
}

// Draws a shape with an edge, lit from above.
Picture Draw(const Shape& shape, int edge, int top, int bottom) {
  // The picture is returned by value, so that callers can go on painting details over it.
  Picture picture(kSize, kSize);
  picture.Paint(Grow(shape, 1.8f), Hex(edge)).Paint(shape, Hex(top), Hex(bottom));
  return picture;
}

void AddThings(Sheet& sheet) {
  Color shine = Hex(0xFFFFFF, 0.55f);
  sheet.Add("Coin", Draw(Circle({}, 19), 0x9A5B08, 0xFFE070, 0xF7AE22)
                        .Paint(Ring(Circle({}, 13.5f), 2.5f), Hex(0xD98A12))
                        .Paint(Star({}, 9, 5, 4.4f, 0.6f), Hex(0xD98A12))
                        .Paint(Arc({}, 16.3f, -70, -20, 2.4f), shine));
  Shape gem = Polygon({{-10, 14}, {10, 14}, {18, 4}, {0, -18}, {-18, 4}}, 1);
  // The facets are flat shapes laid over the gem and kept inside its outline, so that the edge
  // from Draw stays whole.
  sheet.Add("Crystal", Draw(gem, 0x7A2AA0, 0xF2A8FF, 0xB44FE0)
                           .Paint(Polygon({{-6, 5}, {6, 5}, {0, -15}}), Hex(0xE98BFF))
                           .Paint(Polygon({{-10, 13.5f}, {-17, 4.5f}, {-7, 5}}), Hex(0xFBD9FF))
                           .Paint(Polygon({{-9, 14}, {9, 14}, {6, 5.5f}, {-6, 5.5f}}), Hex(0xF7C6FF))
                           .Paint(Polygon({{10, 13.5f}, {17, 4.5f}, {7, 5}}), Hex(0xD883F5)));
  sheet.Add(
      "Heart",
      Draw(Heart(40), 0xA02040, 0xFF8FA8, 0xEE3E63).Paint(Turn(Box({-10, 8}, {9, 5}, 2.5f), -35, {-10, 8}), shine));
  sheet.Add("Energy", Draw(Bolt(), 0xA36A00, 0xFFF07A, 0xFFC21F));
  sheet.Add("Star", Draw(Star({0, -1}, 19, 5, 9, 1.5f), 0xA36A00, 0xFFEB7A, 0xFFB81F));
  // Same star as above in dull colours, so that a full and an empty one cover the same area.
  sheet.Add("StarEmpty", Draw(Star({0, -1}, 19, 5, 9, 1.5f), 0xA08C6C, 0xE3D3B4, 0xCDB78F));
  Shape box = Box({0, -6}, {30, 22}, 3) | Box({0, 6}, {35, 9}, 2.5f);
  // Draw gives an edge to the box alone. The loops of the bow get theirs by being painted twice,
  // first thicker and dark, then thinner and bright.
  sheet.Add("Gift", Draw(box, 0x8E2A2A, 0xFF8A76, 0xE4503B)
                        .Paint(Box({0, -3}, {7, 28}), Hex(0xFFD95A))
                        .Paint(Mirror(Ring(Circle({-6, 14}, 4.5f), 3.5f), 0), Hex(0xC98A10))
                        .Paint(Mirror(Ring(Circle({-6, 14}, 4.5f), 2), 0), Hex(0xFFD95A)));
  Shape crown = Polygon({{-16, 11}, {-8, 1}, {0, 15}, {8, 1}, {16, 11}, {13, -12}, {-13, -12}}, 1.5f);
  sheet.Add("Crown", Draw(crown, 0x9A5B08, 0xFFE070, 0xF7AE22).Paint(Circle({0, -5}, 3), Hex(0xE4503B)));
  // The circles are centred on the short sides, at x -19 and 19, so each cuts a half-round notch,
  // and the edge follows it.
  Shape ticket = Box({}, {38, 24}, 4) - (Circle({-19, 0}, 5) | Circle({19, 0}, 5));
  sheet.Add("Ticket", Draw(ticket, 0x1E6FAD, 0x9ADBFF, 0x4AAEE8).Paint(Star({}, 8, 5, 4, 0.5f), Hex(0xFFFFFF)));
  Shape bag = Box({0, -4}, {30, 27}, 8) | Box({0, 4}, {22, 18}, 6);
  sheet.Add("Bag", Draw(bag | Ring(Circle({0, 13}, 5), 3), 0x5E3A1B, 0xC98F57, 0x9C6534)
                       .Paint(Box({0, -7}, {20, 11}, 4), Hex(0x7C4C24))
                       .Paint(Box({0, -7}, {17, 8}, 3), Hex(0xB47B45)));
}

}  // namespace

void AddIcons(Sheet& sheet) {
  AddSigns(sheet);
  AddThings(sheet);
}

}  // namespace style
