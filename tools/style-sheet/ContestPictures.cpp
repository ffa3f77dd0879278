/*
 * Paints a pond with a leaping carp, a box with a bow, a lemur's face, a round token and a single
 * carp, and stores them in one atlas. Each function starts a Picture, paints it from back to front
 * and returns it, and the lambda at the end adds each result to the sheet under its name.
 * Coordinates count from the middle of a picture, with y upwards.
 */
#include "tools/style-sheet/Sheet.h"

namespace style {
namespace {

// Paints a shape that is lit from above, with a darker edge.
void Draw(Picture& picture, const Shape& shape, int rgb) {
  // The grown copy goes first, so that 2 units of it stay visible around the shape as its edge.
  picture.Paint(Grow(shape, 2), Lerp(Hex(rgb), Hex(0x2A1808), 0.5f))
      .Paint(shape, Lerp(Hex(rgb), Hex(0xFFFFFF), 0.25f), Hex(rgb));
}

// Draws a carp that looks to the left. It is turned clockwise about `at`, by `turn` degrees.
void DrawCarp(Picture& picture, Vector2 at, float turn) {
  // Shapes are given around the origin, moved to `at` and only then turned about it, so that the
  // whole fish turns as one piece.
  auto place = [=](const Shape& shape) { return Turn(Move(shape, at), turn, at); };
  Draw(picture, place(Polygon({{38, 0}, {72, 26}, {64, 0}, {72, -26}}, 3)), 0xE86A2C);
  Draw(picture, place(Polygon({{-16, 20}, {14, 42}, {26, 16}}, 3)), 0xE86A2C);
  // Two circles of radius 64 with centres 76 apart overlap in a body 52 high and about 103 long.
  // It covers the roots of the fins, which are painted before it.
  Draw(picture, place(Circle({0, -38}, 64) & Circle({0, 38}, 64)), 0xF5913B);
  picture.Paint(place(Circle({-6, -42}, 60) & Circle({0, 34}, 50)), Hex(0xFFE2B8));
  picture.Paint(place(Path({{-18, 14}, {-10, 0}, {-18, -14}}, 3)), Hex(0xB4501E));
  picture.Paint(place(Circle({-32, 6}, 6)), Hex(0xFFFFFF)).Paint(place(Circle({-33, 6}, 3.4f)), Hex(0x2A1808));
}

Picture Pond() {
  Picture picture(400, 200);
  Shape water = Box({0, -42}, {370, 96}, 48);
  picture.Paint(Grow(water, 8), Hex(0x6DB04A), Hex(0x4E8A34)).Paint(water, Hex(0x9BE0F5), Hex(0x3F9FD6));
  for (float x : {-120.0f, 10.0f, 118.0f}) picture.Paint(Box({x, -62 + x / 12}, {54, 5}, 2.5f), Color(1, 1, 1, 0.5f));
  for (float x : {-172.0f, -158.0f, 150.0f, 166.0f, 180.0f}) {
    picture.Paint(Line({x, -40}, {x + 4, 34}, 5), Hex(0x3F7D2C));
    picture.Paint(Box({x + 4, 42}, {11, 34}, 5.5f), Hex(0x8A5B35));
  }
  // The turn lifts the left end of the body from y 30 to about 51, while the tail hangs down over
  // the water, whose surface is at y 6.
  DrawCarp(picture, {0, 30}, 24);
  for (Vector2 drop : {Vector2(72, 24), Vector2(88, 2), Vector2(30, -14)})
    picture.Paint(Circle(drop, 5), Hex(0xD8F4FF), Hex(0x6FC3EA));
  return picture;
}

Picture RandomBox() {
  Picture picture(130, 130);
  // The loops come first, so that the lid, which reaches up to y 36, hides their lower ends.
  Draw(picture, Mirror(Circle({-17, 44}, 14) - Circle({-17, 44}, 6), 0), 0xF7B733);
  Draw(picture, Box({0, -18}, {96, 76}, 6), 0xE57AC9);
  Draw(picture, Box({0, 24}, {110, 24}, 6), 0xF08FD6);
  Draw(picture, Box({0, -6}, {18, 92}, 3), 0xF7B733);
  return picture;
}

Picture Lemur() {
  Picture picture(130, 120);
  Draw(picture, Mirror(Circle({-40, 30}, 19), 0), 0xB9B4AE);
  Draw(picture, Circle({0, -2}, 46), 0xD8D3CC);
  picture.Paint(Mirror(Circle({-18, 4}, 17), 0), Hex(0x3A322C));
  picture.Paint(Mirror(Circle({-18, 4}, 10), 0), Hex(0xF7B733)).Paint(Mirror(Circle({-17, 4}, 5), 0), Hex(0x2A1808));
  picture.Paint(Circle({0, -24}, 15), Hex(0xFFFFFF)).Paint(Box({0, -17}, {13, 9}, 4), Hex(0x3A322C));
  return picture;
}

Picture Token() {
  Picture picture(64, 64);
  Draw(picture, Circle({}, 28), 0x4AAEE8);
  picture.Paint(Ring(Circle({}, 23), 2.5f), Hex(0xD8F4FF));
  picture.Paint(Polygon({{7, 0}, {18, 10}, {18, -10}}, 1) | (Circle({-3, -10}, 18) & Circle({-3, 10}, 18)),
                Hex(0xFFFFFF));
  picture.Paint(Circle({-10, 2}, 2), Hex(0x2A6FA8));
  return picture;
}

}  // namespace

// The pictures of a town's two contests: who catches most at the pond, and who breaks most of the lemur's gems.
static const Atlas contestsAtlas("UI/Contests", 1024, [](Sheet& sheet) {
  sheet.Add("Pond", Pond());
  sheet.Add("RandomBox", RandomBox());
  sheet.Add("Lemur", Lemur());
  sheet.Add("Token", Token());
  Picture carp(160, 110);
  // The tail reaches 72 to the right but the head only about 52 to the left, so a shift by -8
  // roughly centres the fish.
  DrawCarp(carp, {-8, 0}, 0);
  sheet.Add("Carp", carp);
});

}  // namespace style
