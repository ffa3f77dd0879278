/*
 * Builds furniture and other things of a room from simple solids, each function filling a new Clay
 * and returning it. Boxes, balls, cylinders and cones are placed by the middle of their base, with
 * y upward and the front toward positive z. Turned, Above and Marked act on the solid added just
 * before them, so their place in a chain matters. Parts overlap a little or lie a few thousandths
 * apart, since faces in the same plane would flicker. Some pieces follow `size` only in part, and
 * the teapot and the clock not at all.
 */
#include "tools/asset-packer/stand-ins/rooms/Pieces.h"

#include <algorithm>
#include <cmath>

namespace standins::rooms::pieces {
namespace {

constexpr float kSides[] = {-1, 1};
constexpr int kDyes[] = {kRed, kBlue, kStraw, kGreen, kViolet, kCream, kOrange};

void Legs(Clay& clay, float width, float depth, float height, float thickness, int color) {
  for (float x : kSides) {
    for (float z : kSides) clay.Box({thickness, height, thickness}, {x * width / 2, 0, z * depth / 2}, color, 0.02f);
  }
}

// Adds a round plate that faces along z. `at` is the middle of its back.
void Dial(Clay& clay, float radius, float thickness, const Vector3& at, int color) {
  clay.Cylinder(radius, thickness, at, color, 18).Turned({90, 0, 0});
}

}  // namespace

Clay Bed(const Vector3& size) {
  float w = size.x - 0.2f, d = size.z - 0.2f, top = kMattressHeight;
  Clay clay;
  clay.Box({w - 0.06f, 0.16f, d - 0.1f}, {0, 0.1f, 0}, kWood)
      .Box({w - 0.16f, 0.2f, d - 0.2f}, {0, top - 0.22f, 0}, kWhite, 0.07f);
  for (float end : kSides) {
    // The head is at the negative end. A ball 0.15 high, sunk 0.02 into its post, brings the head
    // to size.y - 0.01, while the foot stays low at any size.
    float height = end < 0 ? size.y - 0.14f : 0.52f, z = end * (d / 2 - 0.04f);
    clay.Box({w - 0.1f, height - 0.16f, 0.09f}, {0, 0.12f, z}, kWood);
    for (float side : kSides) {
      Vector3 post(side * (w / 2 - 0.04f), 0, z);
      clay.Box({0.14f, height, 0.14f}, post, kDarkWood, 0.03f)
          .Ball({0.16f, 0.15f, 0.16f}, post + Vector3(0, height - 0.02f, 0), kWood, 1);
    }
  }
  for (float side : kSides)
    clay.Box({w * 0.38f, 0.15f, 0.44f}, {side * w * 0.22f, top - 0.04f, 0.45f - d / 2}, kCream, 0.07f);
  // A quilt of squares, turned down at the head.
  float length = d * 0.64f, start = d / 2 - 0.12f - length;
  clay.Box({w - 0.06f, 0.22f, length}, {0, top - 0.2f, start + length / 2}, kBlue, 0.05f)
      .Box({w - 0.04f, 0.24f, 0.26f}, {0, top - 0.19f, start}, kWhite, 0.06f);
  // Four by four squares, of which every other one is drawn, and each row starts one square later
  // than the last: i = 4 gives 4 + 1, which is odd and skipped, and i = 5 is drawn. They lie 0.005
  // above the quilt and begin at start + 0.14, just past the turned-down edge, which ends at start
  // + 0.13.
  Vector2 patch((w - 0.2f) / 4, (length - 0.2f) / 4);
  for (int i = 0; i < 16; i++) {
    if ((i + i / 4) % 2) continue;
    clay.Plane(patch,
               {(static_cast<float>(i % 4) - 1.5f) * patch.x, top + 0.025f,
                start + 0.14f + (static_cast<float>(i / 4) + 0.5f) * patch.y},
               Mix(kBlue, kWhite, 0.55f));
  }
  return clay;
}

Clay Table(const Vector3& size) {
  Clay clay;
  Legs(clay, size.x - 0.5f, size.z - 0.5f, size.y - 0.1f, 0.15f, kDarkWood);
  clay.Box({size.x - 0.44f, 0.1f, size.z - 0.44f}, {0, size.y - 0.2f, 0}, kDarkWood, 0)
      .Box({size.x - 0.14f, 0.1f, size.z - 0.14f}, {0, size.y - 0.11f, 0}, kWood);
  // The cloth is sunk into the board and 0.02 longer than it, so it also shows as a hem at the
  // front and the back. Its stripes lie at exactly size.y, the top of the table.
  clay.Box({size.x * 0.42f, 0.16f, size.z - 0.12f}, {0, size.y - 0.164f, 0}, kCream, 0.02f);
  for (float side : kSides) clay.Plane({0.07f, size.z - 0.18f}, {side * size.x * 0.15f, size.y, 0}, kRed);
  return clay;
}

Clay Chair(const Vector3& size) {
  float height = size.y * 0.85f;
  Clay clay;
  // Only the back follows `size`. The cushion's top is at kSeatHeight - 0.07 + 0.07, so the seat
  // stays where the sitting clip needs it.
  Legs(clay, 0.46f, 0.42f, kSeatHeight - 0.1f, 0.09f, kDarkWood);
  clay.Box({0.62f, 0.07f, 0.56f}, {0, kSeatHeight - 0.12f, 0}, kWood, 0.03f)
      .Box({0.5f, 0.07f, 0.44f}, {0, kSeatHeight - 0.07f, 0.02f}, kRed, 0.03f);
  for (float x : {-0.24f, -0.08f, 0.08f, 0.24f}) {
    float thickness = std::fabs(x) > 0.2f ? 0.08f : 0.05f;
    clay.Box({thickness, height - kSeatHeight, thickness}, {x, kSeatHeight - 0.06f, -0.25f}, kDarkWood, 0);
  }
  return clay.Box({0.64f, 0.17f, 0.1f}, {0, height - 0.17f, -0.25f}, kWood);
}

Clay Stove(const Vector3& size) {
  const int iron = Mix(kGray, kInk, 0.5f);
  Clay clay;
  clay.Box({0.92f, 0.04f, 0.92f}, {}, kBrick, 0.02f);
  Legs(clay, 0.5f, 0.46f, 0.2f, 0.1f, kInk);
  clay.Box({0.72f, 0.62f, 0.64f}, {0, 0.18f, 0}, iron, 0.08f).Box({0.82f, 0.07f, 0.74f}, {0, 0.78f, 0}, kGray, 0.03f);
  clay.Box({0.5f, 0.38f, 0.04f}, {0, 0.3f, 0.32f}, kInk, 0.02f)
      .Box({0.38f, 0.26f, 0.03f}, {0, 0.36f, 0.34f}, kOrange, 0)
      .Above(kYellow)
      .Marked(1);
  for (float x : {-0.07f, 0.07f}) clay.Box({0.03f, 0.28f, 0.02f}, {x, 0.35f, 0.36f}, kInk, 0);
  // The pipe starts on the top plate, at 0.78 + 0.07 = 0.85, and ends at size.y. The stove has to
  // be higher than that, and higher than 1.51 for the gold ring to sit on the pipe.
  clay.Cylinder(0.11f, size.y - 0.85f, {0, 0.85f, -0.2f}, iron, 10)
      .Cylinder(0.13f, 0.06f, {0, 1.45f, -0.2f}, kGold, 10);
  return clay.Cylinder(0.15f, 0.14f, {0.16f, 0.85f, 0.14f}, kRed, 10)
      .Cone(0.16f, 0.03f, 0.07f, {0.16f, 0.99f, 0.14f}, kCream, 10);
}

Clay Shelves(float width, int color) {
  constexpr float kHeight = kLowestShelf + 3 * kShelfGap;
  Clay clay;
  clay.Box({width - 0.16f, kHeight - 0.04f, 0.05f}, {0, 0, -0.42f}, Mix(color, kInk, 0.3f), 0);
  for (float side : kSides)
    clay.Box({0.09f, kHeight - 0.04f, 0.56f}, {side * (width / 2 - 0.12f), 0, -0.18f}, color, 0.02f);
  // `y` is the upper side of a board, where things stand: 0.16, 0.74 and 1.32. The margin of 0.1
  // keeps a rounding error from adding a fourth board at 1.9, where the top goes.
  for (float y = kLowestShelf; y < kHeight - 0.1f; y += kShelfGap) {
    clay.Box({width - 0.24f, 0.07f, 0.52f}, {0, y - 0.07f, -0.18f}, color, 0);
  }
  return clay.Box({width - 0.08f, 0.09f, 0.62f}, {0, kHeight - 0.06f, -0.16f}, color, 0.03f);
}

Clay Bookshelf(const Vector3& size) {
  Clay clay = Shelves(size.x, kWood);
  int book = 0;
  for (int shelf = 0; shelf < 3; shelf++) {
    // The books leave room for a vase, which is on the other side on each shelf.
    float y = kLowestShelf + kShelfGap * static_cast<float>(shelf), side = shelf % 2 ? -1 : 1;
    // With a width of 2, eight books stand from -0.73 to 0.32, and the vase begins at 0.46. `book`
    // runs on over the shelves, so that they do not all start with the same book.
    for (float x = 0.27f - size.x / 2; x < size.x / 2 - 0.65f; x += 0.15f, book++) {
      float height = 0.3f + 0.04f * static_cast<float>(book * 5 % 4);
      // As 3 and 7 have no common factor, seven books in a row have seven different dyes.
      clay.Box({0.13f, height, 0.3f}, {x * side, y, -0.12f}, kDyes[book * 3 % std::size(kDyes)], 0);
    }
    Vector3 vase((size.x / 2 - 0.42f) * side, y, -0.1f);
    // The vases take dyes 5, 3 and 1. A fourth shelf would give -1, outside the table.
    clay.Ball({0.24f, 0.24f, 0.24f}, vase, kDyes[5 - 2 * shelf], 1)
        .Cone(0.04f, 0.08f, 0.1f, vase + Vector3(0, 0.2f, 0), kDyes[5 - 2 * shelf], 8);
  }
  return clay;
}

Clay Wardrobe(const Vector3& size) {
  // `front` is the plane of the body's front face. Doors and drawer are centred on it, so half of
  // their thickness stands out.
  float height = size.y - 0.2f, width = size.x - 0.24f, front = size.z / 2 - 0.16f;
  Clay clay;
  Legs(clay, width - 0.16f, size.z - 0.46f, 0.12f, 0.12f, kDarkWood);
  clay.Box({width, height - 0.12f, size.z - 0.32f}, {0, 0.1f, 0}, kWood)
      .Box({width + 0.14f, 0.12f, size.z - 0.2f}, {0, height - 0.04f, 0}, kDarkWood, 0.03f);
  for (float side : kSides) {
    float door = width / 2 - 0.08f;
    clay.Box({door, height - 0.62f, 0.05f}, {side * (door / 2 + 0.02f), 0.5f, front}, Mix(kWood, kCream, 0.35f), 0.02f)
        .Box({door - 0.24f, height - 0.9f, 0.03f}, {side * (door / 2 + 0.02f), 0.64f, front + 0.03f}, kWood, 0.01f)
        .Ball({0.09f, 0.09f, 0.09f}, {side * 0.11f, height * 0.5f, front + 0.06f}, kGold, 1);
  }
  clay.Box({width - 0.12f, 0.28f, 0.05f}, {0, 0.17f, front}, Mix(kWood, kCream, 0.35f), 0.02f)
      .Ball({0.09f, 0.09f, 0.09f}, {0, 0.27f, front + 0.04f}, kGold, 1);
  return clay;
}

Clay Lamp(const Vector3& size) {
  // The height at which the shade begins. Only the pole grows with the lamp, which has to be
  // higher than 0.7.
  float shade = size.y - 0.7f;
  Clay clay;
  clay.Cone(0.28f, 0.1f, 0.12f, {}, kDarkWood).Cylinder(0.04f, shade, {0, 0.1f, 0}, kDarkWood, 8);
  clay.Ball({0.16f, 0.16f, 0.16f}, {0, shade / 2, 0}, kGold, 1)
      .Cylinder(0.41f, 0.05f, {0, shade - 0.03f, 0}, kOrange, 14);
  clay.Cone(0.4f, 0.22f, 0.5f, {0, shade, 0}, kGlow, 14).Above(kCream).Marked(1);
  return clay.Ball({0.1f, 0.1f, 0.1f}, {0, shade + 0.49f, 0}, kGold, 1);
}

Clay Teapot(const Vector3&) {
  Clay clay;
  clay.Cylinder(0.42f, 0.025f, {}, kStraw, 16).Ball({0.4f, 0.34f, 0.4f}, {0, 0.02f, -0.08f}, kWhite);
  // The band lies around the ball's middle, at 0.19, and is 0.003 wider in radius, just enough to
  // show.
  clay.Cylinder(0.203f, 0.06f, {0, 0.16f, -0.08f}, kBlue)
      .Cone(0.12f, 0.06f, 0.05f, {0, 0.33f, -0.08f}, kBlue)
      .Ball({0.07f, 0.07f, 0.07f}, {0, 0.37f, -0.08f}, kWhite, 1);
  clay.Cone(0.06f, 0.03f, 0.26f, {0.14f, 0.12f, -0.08f}, kWhite, 8).Turned({0, 0, -45});
  for (float y : {0.1f, 0.25f}) clay.Box({0.16f, 0.04f, 0.05f}, {-0.22f, y, -0.08f}, kBlue, 0);
  clay.Box({0.04f, 0.19f, 0.05f}, {-0.3f, 0.1f, -0.08f}, kBlue, 0);
  for (float side : kSides) {
    clay.Cone(0.05f, 0.08f, 0.1f, {0.16f * side, 0.025f, 0.24f}, kWhite, 8)
        .Cylinder(0.06f, 0.004f, {0.16f * side, 0.125f, 0.24f}, kBark, 8);
  }
  return clay;
}

Clay Carpet(Vector2 size, int color) {
  // The layers rise by 0.005 and leave a border of 0.12 and a cream line of 0.08. Rug puts its
  // diamonds above the last one, at 0.035 and 0.04.
  return Clay()
      .Box({size.x, 0.02f, size.y}, {}, color, 0)
      .Plane(size - Vector2(0.24f, 0.24f), {0, 0.025f, 0}, kCream)
      .Plane(size - Vector2(0.4f, 0.4f), {0, 0.03f, 0}, Mix(color, kCream, 0.2f));
}

Clay Rug(const Vector3& size) {
  Clay clay = Carpet({size.x - 0.3f, size.z - 0.16f}, kRed);
  for (float x : {-0.25f, 0.0f, 0.25f}) {
    float diamond = x == 0 ? 0.6f : 0.32f;
    clay.Plane({diamond, diamond}, {x * size.x, 0.035f, 0}, kCream).Turned({0, 45, 0});
    clay.Plane({diamond / 2, diamond / 2}, {x * size.x, 0.04f, 0}, kBlue).Turned({0, 45, 0});
  }
  // Each strip runs under the whole carpet, below its top of 0.02, and sticks out 0.11 at both
  // ends as a tassel.
  for (float z = 0.2f - size.z / 2; z < size.z / 2 - 0.1f; z += 0.16f) {
    clay.Plane({size.x - 0.08f, 0.06f}, {0, 0.01f, z}, kCream);
  }
  return clay;
}

Clay RolledRug() {
  Clay clay = Carpet({1.4f, 1.2f}, kRed);
  // The quarter turn about its base lays the roll toward negative x, from 0.7 to -0.7. The core is
  // 0.04 longer and starts at 0.72, so it shows equally at both ends.
  clay.Cylinder(0.2f, 1.4f, {0.7f, 0.2f, -0.55f}, kRed).Turned({0, 0, 90});
  return clay.Cylinder(0.11f, 1.44f, {0.72f, 0.2f, -0.55f}, kCream).Turned({0, 0, 90});
}

Clay Piano(const Vector3& size) {
  const int lacquer = Mix(kDarkWood, kInk, 0.4f);
  float w = size.x - 0.4f, height = size.y * 0.68f;
  Clay clay;
  clay.Box({w, height, 0.46f}, {0, 0, -0.22f}, lacquer).Box({w + 0.12f, 0.08f, 0.54f}, {0, height, -0.2f}, kDarkWood);
  clay.Box({w, 0.14f, 0.46f}, {0, 0.48f, 0.22f}, lacquer).Box({w - 0.24f, 0.05f, 0.34f}, {0, 0.6f, 0.25f}, kWhite, 0);
  int key = 0;
  for (float x = 0.24f - w / 2; x < w / 2 - 0.2f; x += 0.125f, key++) {
    // Leaving out two of every seven places gives the black keys in groups of two and three. The
    // white keys are one slab.
    if (key % 7 != 2 && key % 7 != 6) clay.Box({0.07f, 0.03f, 0.2f}, {x, 0.65f, 0.18f}, kInk, 0);
  }
  for (float side : kSides) {
    clay.Cone(0.05f, 0.08f, 0.5f, {side * (w / 2 - 0.12f), 0, 0.34f}, lacquer, 8)
        .Box({0.08f, 0.04f, 0.2f}, {side * 0.1f, 0.04f, 0.1f}, kGold, 0)
        .Box({0.3f, 0.38f, 0.02f}, {side * 0.16f, 0.8f, 0.07f}, kPaper, 0)
        .Turned({-8, 0, 0});
    Vector3 candle(side * (w / 2 - 0.3f), height + 0.08f, -0.2f);
    clay.Cone(0.1f, 0.04f, 0.08f, candle, kGold, 8).Cylinder(0.04f, 0.28f, candle, kWhite, 8);
    clay.Ball({0.08f, 0.14f, 0.08f}, candle + Vector3(0, 0.28f, 0), kOrange, 1).Marked(1);
  }
  return clay;
}

Clay Chest(const Vector3& size) {
  Clay clay;
  clay.Box({size.x - 0.2f, size.y - 0.06f, size.z - 0.24f}, {}, kWood)
      .Box({size.x - 0.1f, 0.08f, size.z - 0.14f}, {0, size.y - 0.08f, 0}, kDarkWood, 0.03f);
  // A height of 1 gives two drawers, at 0.1 and 0.48. A chest of 0.45 or less has none.
  for (float y = 0.1f; y < size.y - 0.35f; y += 0.38f) {
    clay.Box({size.x - 0.36f, 0.3f, 0.04f}, {0, y, size.z / 2 - 0.12f}, Mix(kWood, kCream, 0.3f), 0.02f)
        .Ball({0.08f, 0.08f, 0.08f}, {0, y + 0.11f, size.z / 2 - 0.09f}, kGold, 1);
  }
  return clay;
}

Clay Screen(const Vector3& size) {
  float height = size.y * 0.75f;
  Clay clay;
  clay.Box({0.9f, height - 0.2f, 0.03f}, {0, 0.1f, 0}, kPaper, 0).Box({0.9f, 0.4f, 0.06f}, {0, 0.06f, 0}, kWood, 0);
  for (float side : kSides) {
    // The posts end at 0.465 + 0.035 = 0.5, so screens placed 1 apart touch.
    clay.Box({0.07f, height, 0.1f}, {side * 0.465f, 0, 0}, kDarkWood, 0.02f)
        .Box({0.025f, height - 0.5f, 0.05f}, {side * 0.15f, 0.44f, 0}, kWood, 0);
  }
  for (float y = 0.8f; y < height - 0.3f; y += 0.34f) clay.Box({0.9f, 0.025f, 0.055f}, {0, y, 0}, kWood, 0);
  return clay.Box({0.9f, 0.08f, 0.08f}, {0, height - 0.12f, 0}, kDarkWood, 0);
}

Clay Painting(const Vector3& size) {
  float w = size.x - 0.26f;
  Clay clay;
  clay.Box({w + 0.18f, 0.76f, 0.06f}, {0, 0.12f, 0.03f}, kGold, 0.025f);
  // Unlike a box, a picture is placed by its middle. Sky, hills and sea follow at steps of 0.004
  // in depth, and the hills stand on the sea's upper edge, 0.39.
  clay.Picture({w, 0.58f}, {0, 0.5f, 0.064f}, kGlass).Picture({w, 0.18f}, {0, 0.3f, 0.076f}, kBlue);
  clay.Face({{w / 2, 0.39f, 0.068f}, {0.12f, 0.7f, 0.068f}, {-0.15f, 0.39f, 0.068f}}, kLeaf)
      .Face({{0.05f, 0.39f, 0.072f}, {-0.15f, 0.56f, 0.072f}, {-w / 2, 0.39f, 0.072f}}, kYoungLeaf);
  Dial(clay, 0.06f, 0.01f, {-0.22f, 0.68f, 0.064f}, kOrange);
  return clay;
}

Clay Clock(const Vector3&) {
  Clay clay;
  clay.Box({0.54f, 0.5f, 0.18f}, {0, 0.3f, 0.09f}, kWood, 0.02f).Roof({0.74f, 0.22f, 0.26f}, {0, 0.77f, 0.13f}, kRed);
  Dial(clay, 0.21f, 0.02f, {0, 0.54f, 0.18f}, kWhite);
  // Both hands have their base near the dial's middle, so the turn swings the second one about
  // that point.
  clay.Box({0.035f, 0.17f, 0.01f}, {0, 0.53f, 0.21f}, kInk, 0)
      .Box({0.035f, 0.12f, 0.01f}, {0, 0.54f, 0.21f}, kInk, 0)
      .Turned({0, 0, 110});
  clay.Box({0.03f, 0.2f, 0.02f}, {0, 0.12f, 0.08f}, kDarkWood, 0);
  Dial(clay, 0.08f, 0.03f, {0, 0.09f, 0.07f}, kGold);
  return clay;
}

Clay Window(const Vector3& size) {
  float radius = std::min(size.x, size.y) / 2 - 0.06f, middle = size.y / 2;
  Clay clay;
  Dial(clay, radius, 0.06f, {0, middle, 0}, kWood);
  Dial(clay, radius - 0.07f, 0.03f, {0, middle, 0.05f}, kWhite);
  Dial(clay, radius - 0.12f, 0.02f, {0, middle, 0.07f}, kGlass);
  float bar = 2 * radius - 0.2f;
  // The bars end 0.02 beyond the glass, on the white ring. The level bar is 0.004 thicker, which
  // keeps the two fronts apart where they cross.
  return clay.Box({0.04f, bar, 0.03f}, {0, middle - bar / 2, 0.09f}, kWhite, 0)
      .Box({bar, 0.04f, 0.034f}, {0, middle - 0.02f, 0.09f}, kWhite, 0);
}

Clay PottedPlant() {
  Clay clay;
  clay.Cone(0.2f, 0.28f, 0.38f, {}, kBrick, 10).Cylinder(0.31f, 0.08f, {0, 0.34f, 0}, kBrick, 10);
  clay.Disc(0.25f, {0, 0.39f, 0}, kSoil).Cylinder(0.04f, 0.4f, {0, 0.4f, 0}, kBark, 6);
  // The lower crown hides the end of the trunk, at 0.8, and the upper one is sunk 0.16 into it.
  clay.Ball({0.72f, 0.6f, 0.72f}, {0, 0.66f, 0}, kLeaf).Above(kYoungLeaf);
  return clay.Ball({0.44f, 0.4f, 0.44f}, {0.06f, 1.1f, 0}, kLeaf).Above(kYoungLeaf);
}

Clay Easel() {
  Clay clay;
  for (float side : {-1.0f, 1.0f}) clay.Box({0.08f, 1.9f, 0.08f}, {side * 0.36f, 0, -0.12f}, kDarkWood, 0.02f);
  // The board's front is at -0.06 + 0.025 = -0.035. MakeShowpiece uses the same 0.035 to bring a
  // hanging piece's back against it, so the two have to change together.
  return clay.Box({0.96f, 1.46f, 0.05f}, {0, 0.36f, -0.06f}, kWood, 0.02f)
      .Box({0.96f, 0.08f, 0.6f}, {0, 0, -0.1f}, kDarkWood, 0.03f);
}

}  // namespace standins::rooms::pieces
