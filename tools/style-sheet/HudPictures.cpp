/*
 * Paints small icons and the plates behind them, and stores them in one atlas. An icon is data: a
 * Thing with a name and a list of layers, each a shape with its colours. Features, Belongings and
 * Relations return such lists, and the loop at the end of the lambda paints every Thing on a
 * canvas of its own. Plates and the pill are painted directly, since they need shadows or clear
 * colours that a Paint cannot hold.
 */
#include "tools/style-sheet/Sheet.h"

#include <vector>

namespace style {
namespace {

// The colours of a shape: its edge, and its fill from the upper to the lower end.
struct Paint {
  int edge, top, bottom;
};
// Shared by the things below, so a change here recolours every icon that uses the paint. A colour
// needed only once is written in braces at its layer.
constexpr Paint kGold{0x9A5B08, 0xFFE070, 0xF7AE22}, kRed{0x8E2A2A, 0xFF8A76, 0xE4503B},
    kGreen{0x2E6B18, 0xA6E065, 0x5FAF35}, kBlue{0x1E6FAD, 0x9ADBFF, 0x4AAEE8}, kTimber{0x5E3A1B, 0xD9A268, 0xA86E38},
    kPaper{0x8A5B35, 0xFFFFFF, 0xFBF0D9}, kSteel{0x55606C, 0xF2F6FA, 0xA9B6C4}, kPink{0x8A2E7A, 0xFFC4EE, 0xE57AC9},
    kJade{0x11694A, 0x8CF0C4, 0x22B57E}, kSkin{0x9A6234, 0xFFE3C2, 0xF8C99A};

// One shape and its colours. When it is painted, the edge reaches 1.6 beyond the shape, and the
// canvas ends 26 from the middle, so a shape should stay within 24.4 of the middle on each axis.
struct Layer {
  Shape shape;
  Paint paint;
};

// A picture that is painted in layers, from the back to the front.
struct Thing {
  // Points to a string literal and is not owned; a name built at run time would have to outlive
  // the Thing.
  const char* name;
  std::vector<Layer> layers;
};

// These two cut a shape along a level line: `shape & Below(12)` keeps what lies under y 12. The
// box is only 60 high, from -48 to 12 in this case, yet it covers that whole part of an icon,
// since icons reach no further than 26 from the middle.
Shape Below(float y) { return Box({0, y - 30}, {80, 60}); }
Shape Above(float y) { return Box({0, y + 30}, {80, 60}); }

std::vector<Thing> Features() {
  // A trapezium with four scallops: the circles at x -15 and -5 are mirrored to 15 and 5. The shop
  // lays it twice, the second time cut to a strip 9 wide for the pale stripe.
  Shape awning =
      Polygon({{-16, 19}, {16, 19}, {21, 5}, {-21, 5}}, 1) | Mirror(Circle({-15, 5}, 6) | Circle({-5, 5}, 6), 0);
  // The bowl is the circle below y 12. The box takes over near its widest point, where both are
  // about 13 wide to each side, so the wall goes on straight up.
  Shape cup = (Circle({0, 8}, 13) & Below(12)) | Box({0, 14}, {26, 10}, 1) | Box({0, -9}, {6, 12});
  // The two blades are triangles with their tips at the hub, each about 59 degrees wide, and they
  // reach beyond the rim so that `wheel &` can trim them. One pair is turned by 45 degrees and the
  // other by -45, and the pale wheel shows in the gaps of about 31 degrees between them.
  Shape wheel = Circle({0, -1}, 19), blades = Mirror(Polygon({{0, -1}, {-30, 16}, {-30, -18}}), 0);
  Shape spokes = Turn(blades, 45, {0, -1});
  return {
      {"Shop",
       {{Box({0, -8}, {34, 22}, 2), kPaper},
        {Box({7, -11}, {9, 16}, 1), kTimber},
        {Box({-7, -9}, {10, 7}, 1), kBlue},
        {awning, kRed},
        {awning & Box({}, {9, 60}), kPaper}}},
      {"Events",
       {{Box({0, -2}, {36, 34}, 5), kPaper},
        {Box({0, -2}, {36, 34}, 5) & Above(7), kRed},
        {Mirror(Line({-9, 13}, {-9, 19}, 3), 0), kSteel},
        {Star({0, -7}, 8, 5, 4, 0.6f), kGold}}},
      {"Missions",
       {{Box({0, -1}, {32, 38}, 4), kTimber},
        {Box({0, -2}, {22, 27}, 1), kPaper},
        {Box({0, 16}, {13, 6}, 2), kSteel},
        {Path({{-6, -3}, {-2, -8}, {7, 4}}, 3.5f), kGreen}}},
      {"Trophy",
       {{Mirror(Ring(Circle({-14, 10}, 5.5f), 2.5f), 0), kGold}, {cup, kGold}, {Box({0, -16}, {22, 7}, 2), kTimber}}},
      {"Roulette",
       {{wheel, kPaper},
        {wheel & spokes, kRed},
        {wheel & Turn(blades, -45, {0, -1}), kBlue},
        {Ring(wheel, 2), kGold},
        {Circle({0, -1}, 4), kGold}}},
      {"Flag",
       {{Polygon({{-11, 17}, {18, 17}, {11, 8}, {18, -1}, {-11, -1}}, 1), kBlue},
        {Line({-13, 19}, {-13, -19}, 4), kTimber}}},
      {"Gacha",
       {{Circle({}, 18) & Below(0), kPaper}, {Circle({}, 18) & Above(0), kPink}, {Star({}, 8, 5, 4, 0.6f), kGold}}},
      {"Map",
       {{Polygon({{-19, 13}, {-6, 16}, {6, 12}, {19, 16}, {19, -14}, {6, -18}, {-6, -14}, {-19, -17}}, 1), kGreen},
        {Path({{-15, -10}, {-6, -6}, {5, -11}, {15, -7}}, 3), kBlue},
        {(Circle({2, 12}, 7) | Polygon({{-4, 9}, {8, 9}, {2, -3}})) - Circle({2, 12}, 3.4f), kRed}}},
      {"Notice",
       {{Line({-8, -4}, {-5, -16}, 6), kTimber},
        {Polygon({{-17, 7}, {-6, 7}, {13, 17}, {13, -13}, {-6, -4}, {-17, -4}}, 2), kRed},
        {Box({15, 2}, {6, 36}, 3), kPaper}}},
      // Offers: a sale, and goods that only the first buyers get.
      {"HUD_InterfaceButton_15",
       {{Turn(Polygon({{-19, 10}, {10, 10}, {19, 0}, {10, -10}, {-19, -10}}, 2) - Circle({11, 0}, 2.5f), 40), kRed},
        {Line({-8, -11}, {2, 3}, 2.5f), kPaper}}},
      {"W_FirstCome",
       {{Circle({0, -2}, 17), kGold},
        {Circle({0, -2}, 12), kPaper},
        {Path({{0, 7}, {0, -2}, {6, -6}}, 3), kRed},
        {Box({0, 18}, {10, 5}, 2), kGold}}},
      {"Compass",
       {{Polygon({{-7, 0}, {7, 0}, {0, -20}}, 0.5f), kSteel},
        {Polygon({{-7, 0}, {7, 0}, {0, 20}}, 0.5f), kRed},
        {Circle({}, 2.5f), kGold}}},
      {"Joystick_Entry",
       {{Box({0, -13}, {34, 11}, 5), kBlue}, {Line({0, -7}, {4, 8}, 4), kSteel}, {Circle({5, 11}, 9), kRed}}},
      {"Smile",
       {{Circle({}, 18), kGold},
        {Mirror(Line({-6, 7}, {-6, 4}, 1), 0), {0x6B3E08, 0x6B3E08, 0x6B3E08}},
        {Circle({0, -3}, 8) & Below(-4), kRed}}},
  };
}

std::vector<Thing> Belongings() {
  // A double arrow lying level. Move joins it with a copy turned by 90 degrees to point in four
  // directions.
  Shape arrows = Line({-12, 0}, {12, 0}, 5) | Mirror(Polygon({{-20, 0}, {-12, 6}, {-12, -6}}, 1), 0);
  // Two toes on the left, mirrored to make four. They are joined with the pad into one layer, so
  // no edge is drawn where they overlap.
  Shape toes = Mirror(Circle({-15, 3}, 4.5f) | Circle({-6, 13}, 5), 0);
  Shape crown = Circle({-9, 4}, 10) | Circle({9, 4}, 10) | Circle({0, 11}, 10);
  // Neighbouring layers may share a paint and still stand apart, because the later one brings its
  // own dark edge. The parcel relies on this: its body and its lid are both kTimber, and the edge
  // of the lid draws the line between them.
  return {
      {"Build", {{Line({-13, -15}, {6, 7}, 6), kTimber}, {Turn(Box({6, 8}, {28, 13}, 3), 41, {6, 8}), kSteel}}},
      {"Chair",
       {{Mirror(Line({-12, -10}, {-12, -17}, 4), 0), kTimber},
        {Box({0, 5}, {28, 26}, 8), kRed},
        {Box({0, -7}, {26, 10}, 3), kPaper},
        {Mirror(Box({-16, -4}, {8, 17}, 4), 0), kRed}}},
      // The icons for furnishing a room: the bare room, an eye that hides the furniture, and furniture.
      {"HUD_InterfaceButton_26",
       {{Box({0, 6}, {34, 22}, 2), kPaper}, {Polygon({{-17, -5}, {17, -5}, {21, -17}, {-21, -17}}, 1), kTimber}}},
      {"HUD_InterfaceButton_27", {{Box({}, {40, 22}, 11), kPaper}, {Circle({}, 8), kBlue}}},
      {"HUD_InterfaceButton_29",
       {{Mirror(Line({-12, 0}, {-12, -15}, 5), 0), kTimber}, {Box({0, 5}, {38, 10}, 3), kRed}}},
      {"Move", {{arrows | Turn(arrows, 90), kBlue}}},
      {"Barn",
       {{Polygon({{-18, -17}, {-18, 3}, {-12, 14}, {0, 19}, {12, 14}, {18, 3}, {18, -17}}, 1), kRed},
        {Box({0, -8}, {16, 18}, 1), kPaper},
        {Line({-6, -15}, {6, -1}, 0.2f) | Line({6, -15}, {-6, -1}, 0.2f), kTimber},
        {Circle({0, 10}, 2.5f), kPaper}}},
      {"Letter",
       {{Box({}, {38, 27}, 3), kPaper},
        {Polygon({{-18, 12.5f}, {18, 12.5f}, {0, -3}}, 0.5f), kPaper},
        {Circle({0, -3}, 4), kRed}}},
      {"Book",
       {{Box({1, -2}, {30, 36}, 3), kPaper},
        {Box({-1, 2}, {30, 34}, 3), kBlue},
        {Star({-1, 2}, 9, 5, 4.5f, 0.6f), kGold}}},
      {"Shirt",
       {{Polygon({{-8, 16}, {-20, 8}, {-15, 0}, {-11, 2}, {-11, -17}, {11, -17}, {11, 2}, {15, 0}, {20, 8}, {8, 16}},
                 1) -
             Circle({0, 18}, 7),
         kPink}}},
      {"Paw", {{toes | Box({0, -9}, {22, 17}, 8), kTimber}}},
      {"Worker",
       {{Circle({0, -6}, 13), kSkin},
        {Mirror(Circle({-5, -7}, 0.4f), 0), {0x4D2D00, 0x4D2D00, 0x4D2D00}},
        {Circle({0, 7}, 12) & Above(4), kGold},
        {Box({0, 3}, {40, 6}, 3), kGold}}},
      {"Basket",
       {{Circle({-7, 6}, 7), kRed},
        {Circle({7, 7}, 8), kGreen},
        {Polygon({{-17, 0}, {17, 0}, {12, -17}, {-12, -17}}, 2), kTimber},
        {Box({0, 1}, {40, 5}, 2.5f), kTimber}}},
      {"Parcel",
       {{Box({0, -3}, {34, 29}, 2), kTimber}, {Box({0, 11}, {38, 9}, 2), kTimber}, {Box({0, 7}, {8, 17}), kPaper}}},
      {"Chest",
       {{Box({0, -8}, {38, 18}, 2), kTimber},
        {Box({0, 4}, {38, 24}, 10) & Above(1), kTimber},
        {Mirror(Box({-12, -1}, {3, 31}), 0), kGold},
        {Box({0, 0}, {7, 9}, 2), kGold}}},
      {"Fish",
       {{Polygon({{8, 0}, {20, 10}, {20, -10}}, 1.5f), kBlue},
        {Circle({-3, -8}, 20) & Circle({-3, 8}, 20), kBlue},
        {Circle({-11, 2}, 2), kPaper}}},
      {"Drop", {{Circle({0, -6}, 13) | Polygon({{-11, 1}, {11, 1}, {0, 20}}, 0.5f), kBlue}}},
      {"Sprout",
       {{Line({0, 0}, {0, -14}, 3), kGreen},
        {Mirror(Circle({-5, 1}, 14) & Circle({-15, 13}, 14), 0), kGreen},
        {Circle({0, -26}, 16) & Above(-19), kTimber}}},
      {"Tree",
       {{Box({0, -11}, {8, 18}, 2), kTimber},
        {crown, kGreen},
        {Circle({-8, 4}, 2) | Circle({8, 2}, 2) | Circle({2, 13}, 2), kRed}}},
      {"Flask",
       {{Polygon({{-4, 16}, {4, 16}, {4, 4}, {15, -16}, {-15, -16}, {-4, 4}}, 2), kSteel},
        {Polygon({{-7, -5}, {7, -5}, {12, -14}, {-12, -14}}, 1), kPink},
        {Box({0, 17}, {14, 5}, 2), kTimber}}},
      {"Factory",
       {{Box({12, 7}, {8, 24}, 1), kRed},
        {Polygon({{-19, -17}, {-19, 9}, {-7, 0}, {-7, 9}, {5, 0}, {19, 0}, {19, -17}}, 1), kTimber},
        {Box({-10, -9}, {5, 6}) | Box({0, -9}, {5, 6}) | Box({10, -9}, {5, 6}), kGold}}},
      {"Emerald",
       {{Polygon({{-8, 19}, {8, 19}, {15, 11}, {15, -11}, {8, -19}, {-8, -19}, {-15, -11}, {-15, 11}}, 1), kJade},
        {Box({}, {14, 22}, 2), {0x22A070, 0xD5FFEA, 0x6BE2B0}}}},
  };
}

// Returns the marks for another player's relation to the player: a friend, a follower, or both.
std::vector<Thing> Relations() {
  // The head ends at y 1 and the shoulders at y -1. Their edges, 1.6 each, close this gap of 2
  // with a dark line.
  Shape person = Circle({0, 9}, 8) | (Circle({0, -16}, 15) & Above(-16));
  return {{"Main_Friend_Mark_02", {{person, kGreen}}},
          {"Main_Friend_Mark_03", {{person, kBlue}}},
          {"Main_Friend_Mark", {{Move(person, {7, 2}), kBlue}, {Move(person, {-7, -2}), kGreen}}}};
}

// Draws a square plate with a soft shadow, a brown rim 3.5 wide and a fill that runs from `top` to
// `bottom`.
Picture Plate(int size, float roundness, int top, int bottom) {
  // Leaves room for the shadow. At size 108 the side is 100 and the plate spans y -49 to 51, while
  // its shadow, 2 lower, ends at -51 before softening; the canvas ends at -54.
  auto side = static_cast<float>(size - 8);
  Shape plate = Box({0, 1}, {side, side}, roundness);
  Picture picture(size, size);
  picture.PaintSoft(Move(plate, {0, -2}), Hex(0x3A2412, 0.4f), 3)
      .Paint(plate, Hex(0xC98F57), Hex(0x8A5B35))
      .Paint(Grow(plate, -3.5f), Hex(top), Hex(bottom));
  return picture;
}

}  // namespace

// The buttons and signs of the HUD, and the frames of the buttons around a thing of the town.
static const Atlas hudAtlas("UI/Hud", 1024, [](Sheet& sheet) {
  // Slots 1 and 2 share one outline, and 3 and 4 share a rounder one, so that within a pair only
  // the fill changes.
  sheet.Add("Frame_FactorySlots_1", Plate(108, 18, 0xF6E6C3, 0xFFF8E6));
  sheet.Add("Frame_FactorySlots_2", Plate(108, 18, 0xA98F6C, 0xC2AB88));
  sheet.Add("Frame_FactorySlots_4", Plate(108, 26, 0xFFFDF5, 0xF8E7C4));
  sheet.Add("Frame_FactorySlots_3", Plate(108, 26, 0xDCD5C8, 0xBDB3A0));
  // The side is 88 - 8 = 80, so a roundness of 40 turns this plate into a disc.
  sheet.Add("Plate", Plate(88, 40, 0xFFFDF5, 0xF8E7C4));
  sheet.Add("Tile", Plate(88, 20, 0xFFFDF5, 0xF8E7C4), 28);
  sheet.Add("Portrait", Plate(108, 22, 0xCDEBFA, 0x9CD2F0));
  // The roundness is half the height, which makes both ends half circles.
  Shape pill = Box({}, {46, 32}, 16);
  sheet.Add("Pill",
            Picture(48, 34).Paint(pill, Hex(0x3A2412, 0.62f)).Paint(Ring(Grow(pill, -1), 1.5f), Hex(0xFFF3DC, 0.75f)),
            18, 16);

  // The braced list keeps the three vectors alive for the whole loop. Its elements are const, so
  // the things can only be read here.
  for (auto& things : {Features(), Belongings(), Relations()}) {
    for (const Thing& thing : things) {
      Picture picture(52, 52);
      for (auto& [shape, paint] : thing.layers) {
        // Edge and fill are painted layer by layer, not all edges first, so that each layer also
        // covers the edges of those behind it.
        picture.Paint(Grow(shape, 1.6f), Hex(paint.edge)).Paint(shape, Hex(paint.top), Hex(paint.bottom));
      }
      sheet.Add(thing.name, std::move(picture));
    }
  }
});

}  // namespace style
