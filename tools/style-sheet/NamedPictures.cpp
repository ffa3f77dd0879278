/*
 * Draws the pictures of AddNamedPictures, which Main.cpp puts on its main atlas together with the
 * badges. Each Add function composes shapes around the picture's middle, then paints a shadow or a
 * grown copy as the edge before the shape itself, because later paint covers earlier paint. The
 * names passed to Sheet::Add are what the rest of the program looks up, so several of them are
 * built from a rank or a letter.
 */
#include "tools/style-sheet/NamedPictures.h"

#include "tools/style-sheet/Sheet.h"

#include <fmt/format.h>

#include <cmath>
#include <vector>

namespace style {
namespace {

constexpr Color kWhite = Hex(0xFFFFFF), kWood = Hex(0x8A5B35), kDark = Hex(0x4D2D00, 0.85f);

// Approximates a part of a circle by 24 straight pieces. The angles are in degrees and run
// clockwise from the top, since x takes the sine and y the cosine: from 0 to 30 the path leads
// from (0, radius) to (radius / 2, 0.87 * radius).
Shape Arc(float radius, float from, float to, float thickness) {
  std::vector<Vector2> points;
  for (int i = 0; i <= 24; i++) {
    float turn = (from + (to - from) * static_cast<float>(i) / 24) / engine::kDegrees;
    points.push_back(Vector2{std::sin(turn), std::cos(turn)} * radius);
  }
  return Path(points, thickness);
}

// Adds the ring that turns while the player waits.
void AddWait(Sheet& sheet) {
  Picture wait(44, 44);
  constexpr int kParts = 12;
  // The dark ring is 9 thick and the arcs on it are 5, so 2 units of dark stay visible on either
  // side.
  wait.Paint(Ring(Circle({}, 15), 9), kDark);
  for (int part = 0; part < kParts; part++) {
    float from = static_cast<float>(part) * 360 / kParts, share = static_cast<float>(part + 1) / kParts;
    // Each arc begins where the last one ended, so the ring has no gaps. Squaring the share keeps
    // the tail faint: part 5 has a share of 0.5 and an opacity of 0.25, and only part 11 is fully
    // white.
    wait.Paint(Arc(15, from, from + 360.0f / kParts, 5), Hex(0xFFFFFF, share * share));
  }
  sheet.Add("Loading2_01", std::move(wait));
}

struct Metal {
  int edge, top, bottom;
};
// Ordered by rank: AddCrowns reads the entry at rank - 1, so there must be one for each rank it
// draws.
constexpr Metal kMetals[] = {
    {0x9A5B08, 0xFFE070, 0xF7AE22}, {0x66707C, 0xF2F6FA, 0xB4C0CC}, {0x7A3F14, 0xF3B27A, 0xC97A3C}};

// Knows only the digits 1 to 3; any other value gives a 3. The strokes lie around the origin, so
// the caller can move the digit into place.
Shape Digit(int digit) {
  if (digit == 1) return Path({{-2.5f, 3}, {0.5f, 5.5f}, {0.5f, -5.5f}}, 2.6f);
  if (digit == 2) return Path({{-3, 3}, {-1, 5.5f}, {2, 5}, {2.8f, 2.5f}, {-3, -5.5f}, {3.2f, -5.5f}}, 2.4f);
  return Path({{-3, 5.5f}, {2.8f, 5.5f}, {-0.2f, 1.2f}, {2.8f, -1}, {2.2f, -4.5f}, {-0.5f, -5.7f}, {-3.2f, -4}}, 2.4f);
}

void AddCrowns(Sheet& sheet) {
  Shape crown = Polygon({{-17, 12}, {-8.5f, 4}, {0, 15}, {8.5f, 4}, {17, 12}, {14, -14}, {-14, -14}}, 1.5f);
  for (int rank = 1; rank <= 3; rank++) {
    const Metal& metal = kMetals[rank - 1];
    // The edge of the crown is the same shape grown by 2. The digit sits 6 below the middle, on
    // the crown's broad part, and gets an edge of the same metal so that the white stays readable.
    sheet.Add(fmt::format("CrownNo{}S", rank), Picture(44, 40)
                                                   .Paint(Grow(crown, 2), Hex(metal.edge))
                                                   .Paint(crown, Hex(metal.top), Hex(metal.bottom))
                                                   .Paint(Grow(Move(Digit(rank), {0, -6}), 1.2f), Hex(metal.edge))
                                                   .Paint(Move(Digit(rank), {0, -6}), kWhite));
  }
}

// Adds the signs of the tiers of fame: a lantern, a sail and a star.
void AddFame(Sheet& sheet) {
  Shape lantern = Box({0, -1}, {12, 14}, 4) | Box({0, 8}, {8, 3}, 1) | Ring(Circle({0, 10}, 2.5f), 1.5f);
  Shape sail = Polygon({{-1, 13}, {-1, -3}, {-11, -3}}) | Polygon({{2, 9}, {2, -3}, {10, -3}}) |
               Polygon({{-12, -7}, {12, -7}, {7, -13}, {-7, -13}}, 1);
  struct {
    char letter;
    Shape shape;
    int edge, top, bottom;
  } signs[] = {{'A', lantern, 0x9A5B08, 0xFFF0A0, 0xF7A022},
               {'B', sail, 0x1E5F96, 0xE6F6FF, 0x6CBDEE},
               {'C', Star({}, 12, 5, 5.5f, 1), 0x8A2E7A, 0xFFD9F6, 0xE57AC9}};
  for (auto& sign : signs) {
    sheet.Add(fmt::format("Fame{}_30", sign.letter), Picture(30, 30)
                                                         .Paint(Grow(sign.shape, 1.6f), Hex(sign.edge))
                                                         .Paint(sign.shape, Hex(sign.top), Hex(sign.bottom)));
    // A shape is a function from a point to a distance. Sampling it at 0.6 of the point enlarges
    // it by 1 / 0.6, just as 30 pixels become 50, and dividing the result by 0.6 turns it back
    // into distances of the large picture. Without that, Grow would add too thick an edge. The
    // lambda refers to sign, so it must not outlive the table.
    Shape large = [&sign](Vector2 point) { return sign.shape(point * 0.6f) / 0.6f; };
    sheet.Add(fmt::format("Fame{}_50", sign.letter),
              Picture(50, 50).Paint(Grow(large, 2.2f), Hex(sign.edge)).Paint(large, Hex(sign.top), Hex(sign.bottom)));
  }
}

// Adds the hand that points at what the player is to touch. The pressing finger's tip is the middle of the picture; the
// lifted one is a little above.
void AddFinger(Sheet& sheet) {
  // All parts hang on the tip, so moving it moves the whole hand. The finger's round end has a
  // radius of 6.5 and the edge adds 2.5; together they just reach the tip, which lies about 8.9
  // from the line's end.
  auto hand = [](float down) {
    Vector2 tip{0, -down};
    Shape finger = Line(tip + Vector2{4, -8}, tip + Vector2{16, -34}, 13);
    Shape fist = Turn(Box(tip + Vector2{24, -44}, {34, 30}, 12), -20, tip + Vector2{24, -44});
    Shape thumb = Line(tip + Vector2{8, -44}, tip + Vector2{-1, -33}, 10);
    return finger | fist | thumb;
  };
  for (bool isPressed : {false, true}) {
    // A negative value lifts the hand: -6 puts the tip 6 above the middle.
    Shape shape = hand(isPressed ? 0 : -6);
    Picture picture(120, 140);
    // The rings are painted before the hand, so they appear to lie on the surface beneath the
    // finger. They stay around the middle of the picture, the point to touch.
    if (isPressed)
      picture.Paint(Ring(Circle({}, 17), 4), Hex(0xFFC93C)).Paint(Ring(Circle({}, 25), 2.5f), Hex(0xFFC93C, 0.6f));
    picture.PaintSoft(Move(shape, {2, -4}), Hex(0x3A2412, 0.35f), 5)
        .Paint(Grow(shape, 2.5f), kWood)
        .Paint(shape, kWhite, Hex(0xF3E6CF));
    sheet.Add(isPressed ? "FingerPress" : "FingerNormal", std::move(picture));
  }
}

void AddPointers(Sheet& sheet) {
  // A large arrow that points down.
  Shape arrow = Polygon({{-14, 34}, {14, 34}, {14, 2}, {30, 2}, {0, -34}, {-30, 2}, {-14, 2}}, 4);
  sheet.Add("TouchArrow", Picture(76, 84)
                              .PaintSoft(Move(arrow, {0, -3}), Hex(0x3A2412, 0.35f), 5)
                              .Paint(Grow(arrow, 3), kWhite)
                              .Paint(arrow, Hex(0xFFCB57), Hex(0xF0861A)));
  sheet.Add("TouchRing", Picture(96, 96).Paint(Ring(Circle({}, 40), 6), Hex(0xFFF3B0)));
  // The frame around a face at the edge of the screen. Its tip points to the character or house that is out of sight.
  Shape pin = Circle({}, 40) | Polygon({{-16, -34}, {16, -34}, {0, -56}}, 3);
  sheet.Add("Pointer", Picture(96, 124)
                           .PaintSoft(Move(pin, {0, -2}), Hex(0x3A2412, 0.35f), 4)
                           .Paint(pin, kWood)
                           .Paint(Grow(pin, -3), kWhite, Hex(0xFBF0D9)));
}

// Adds the large cards from which the player chooses a ranking or a part of the shop.
void AddCategories(Sheet& sheet) {
  // The emblems are drawn around the origin and only moved when a card is painted. Subtracted
  // shapes become openings through which the card shows, such as the groove in the coin and the
  // notches at the ends of the ticket.
  Shape crown = Polygon({{-46, 32}, {-23, 6}, {0, 42}, {23, 6}, {46, 32}, {38, -34}, {-38, -34}}, 4);
  Shape star = Star({}, 50, 5, 23, 4);
  Shape cup = Polygon({{-32, 40}, {32, 40}, {24, -2}, {8, -14}, {-8, -14}, {-24, -2}}, 4) | Box({0, -24}, {12, 24}, 2) |
              Box({0, -38}, {48, 12}, 4) | Ring(Circle({-34, 24}, 12), 7) | Ring(Circle({34, 24}, 12), 7);
  Shape box = Box({0, -12}, {76, 52}, 6) | Box({0, 18}, {88, 20}, 5);
  Shape house = Polygon({{-48, 4}, {0, 46}, {48, 4}}, 4) | Box({0, -18}, {70, 48}, 4);
  Shape coin = Circle({}, 44) - Ring(Circle({}, 32), 4);
  Shape flag = Line({-32, 46}, {-32, -46}, 8) | Polygon({{-30, 42}, {44, 28}, {-30, 4}}, 3);
  Shape screen = Box({0, 6}, {92, 62}, 8) | Box({0, -36}, {46, 10}, 4);
  Shape ticket = Box({}, {96, 58}, 8) - (Circle({-48, 0}, 12) | Circle({48, 0}, 12));
  struct {
    const char* name;
    Shape shape;
    int top, bottom;
  } cards[] = {{"Category_Title_01", star, 0xFFD976, 0xF39A20},   {"Category_Title_02", crown, 0xF2A8E8, 0xC05AC4},
               {"Category_Title_03", cup, 0x9ADBFF, 0x3C93D6},    {"Category_Title_04", box, 0xFFAB94, 0xE0553F},
               {"Category_Title_05", house, 0xB5E88A, 0x5FAF35},  {"Category_Title_06", flag, 0xFFAB94, 0xE0553F},
               {"Category_Title_07", coin, 0xFFD976, 0xF39A20},   {"Category_Title_10", screen, 0x9ADBFF, 0x3C93D6},
               {"Regular_Rewards_01", ticket, 0xF2A8E8, 0xC05AC4}};
  Shape card = Box({}, {216, 236}, 22);
  for (auto& one : cards) {
    // The emblem moves up by 8 to the centre of the pale disc, and its shadow by only 3, so the
    // shadow falls 5 below it.
    sheet.Add(one.name, Picture(220, 240)
                            .Paint(card, kWhite)
                            .Paint(Grow(card, -5), Hex(one.top), Hex(one.bottom))
                            .Paint(Circle({0, 8}, 78), Hex(0xFFFFFF, 0.22f))
                            .PaintSoft(Move(one.shape, {0, 3}), Hex(0x3A2412, 0.3f), 7)
                            .Paint(Move(one.shape, {0, 8}), kWhite, Hex(0xFFF3DC)));
  }
}

}  // namespace

void AddNamedPictures(Sheet& sheet) {
  AddCategories(sheet);
  AddFinger(sheet);
  AddPointers(sheet);
  AddWait(sheet);
  AddCrowns(sheet);
  AddFame(sheet);
}

}  // namespace style
