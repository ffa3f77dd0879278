/*
 * Draws simple signs, such as a coin, a house or a fish, from a few shapes each, and finds them by
 * a plain word. FindSign looks the word up in kSigns and passes an empty drawing to the function
 * beside it, which adds its layers. Shapes lie around the middle at {0, 0}, with y pointing up,
 * and reach a little under 30 to each side. Later layers cover earlier ones, so the order of calls
 * within a function matters. Some shapes, such as the speech bubble and the arrow, are shared by
 * several signs.
 */
#include "tools/asset-packer/stand-ins/pictures/Signs.h"

#include "tools/asset-packer/stand-ins/craft/Palette.h"

#include <algorithm>

namespace standins::pictures {
namespace {

using namespace painting;

// The colours of money are those in the interface's style.
constexpr int kCoin = 0xF7B62E, kCoinMark = 0xD98A12, kCrystal = 0xB85AE2, kLove = 0xEE4E6E;

// -- money and prizes

void Coin(Drawing& d) {
  d.Body(Circle({}, 26), kCoin).Mark(Ring(Circle({}, 19), 3) | Star({}, 12, 5, 6, 0.8f), kCoinMark);
  // Angles of arcs run clockwise from the top, so -70 to -20 is a gleam at the upper left.
  d.Mark(Arc({}, 23, -70, -20, 3), kCream);
}
void Crystal(Drawing& d) {
  d.Body(Polygon({{-15, 21}, {15, 21}, {27, 6}, {0, -26}, {-27, 6}}, 1), kCrystal)
      .Mark(Polygon({{-9, 7}, {9, 7}, {0, -22}}) | Polygon({{15, 20}, {25, 7}, {10, 8}}), Mix(kCrystal, kWhite, 0.4f))
      .Mark(Polygon({{-15, 20}, {-25, 7}, {-10, 8}}) | Polygon({{-13, 21}, {13, 21}, {8, 8}, {-8, 8}}),
            Mix(kCrystal, kWhite, 0.7f));
}
void Heart(Drawing& d) { d.Body(HeartShape({}, 54), kLove).Mark(Line({-19, 11}, {-14, 16}, 5), kWhite); }
void Experience(Drawing& d) { d.Body(Star({0, -2}, 26, 5, 14, 3), kYellow); }
void Clover(Drawing& d) {
  d.Body(Path({{0, 3}, {3, -16}, {10, -27}}, 4), kStem);
  // Each heart is made above the point {0, 4} and turned around it. Starting at 45 puts the four
  // leaves on the diagonals, and the stem, added before them, shows between the lower two.
  for (float turn : {45.0f, 135.0f, 225.0f, 315.0f}) d.Body(Turn(HeartShape({0, 16}, 26), turn, {0, 4}), kLeaf);
}
void Bolt(Drawing& d) { d.Body(Polygon({{5, 27}, {-15, -3}, {-3, -3}, {-6, -27}, {15, 6}, {3, 6}}, 2), kGold); }
void Bonus(Drawing& d) {
  d.Body(Star({}, 28, 10, 22, 1), kRed).Mark(Line({-11, 0}, {11, 0}, 7) | Line({0, -11}, {0, 11}, 7), kWhite);
}
void Film(Drawing& d) {
  d.Body(Box({}, {54, 42}, 8), kViolet).Mark(Polygon({{-7, 11}, {11, 0}, {-7, -11}}, 2), kWhite);
}
void Gift(Drawing& d) {
  // The loops of the bow go in first, so that the lid hides their lower ends.
  d.Body(Mirror(Ring(Circle({-8, 19}, 6), 4), 0), kGold)
      .Body(Box({0, -10}, {42, 32}, 3), kRed)
      .Body(Box({0, 8}, {50, 12}, 3), kRed);
  // The ribbon reaches from -26 to 14, which is exactly from the bottom of the box to the top of
  // the lid. It must follow both to be seen on them.
  d.Mark(Box({0, -6}, {9, 40}), kGold);
}
void Chest(Drawing& d) {
  // The lid reaches down to -9 and the box up to 3. The box comes second, so its straight edge
  // covers the lid's rounded lower corners.
  d.Body(Box({0, 6}, {52, 30}, 12), kWood).Body(Box({0, -10}, {52, 26}, 2), kWood);
  d.Mark(Mirror(Box({-16, -1}, {6, 43}), 0), kGold).Body(Box({0, 1}, {10, 13}, 3), kGold);
}
void Cup(Drawing& d) {
  // The bowl is a tall rounded box cut off at y = 25: the first box reaches from -5 to 37, the
  // second from -5 to 25. This leaves the bottom round and the rim straight.
  d.Body(Mirror(Ring(Circle({-18, 13}, 7), 4), 0) | Box({0, -11}, {7, 16}), kGold)
      .Body(Box({0, 16}, {34, 42}, 16) & Box({0, 10}, {40, 30}), kGold)
      .Body(Box({0, -22}, {30, 10}, 3), kDarkWood)
      .Mark(Star({0, 12}, 8, 5, 4, 0.5f), kWhite);
}

// -- people

void Person(Drawing& d) {
  // The shoulders are a circle cut off at y = -26. The hair is the part of the head that a second
  // circle, moved down and to the right, leaves uncovered.
  d.Body(Circle({0, -25}, 23) & Box({0, -13}, {60, 26}), kBlue)
      .Body(Circle({0, 11}, 14), kSkin)
      .Mark(Circle({0, 11}, 14) - Circle({4, 2}, 16), kBark);
}
// Draws one person and adds it twice. The second is larger and further down, so it stands in
// front.
void Friends(Drawing& d) {
  Drawing person;
  Person(person);
  d.Add(person, {11, 4}, 0.72f).Add(person, {-9, -5}, 0.8f);
}
// The middle of the bubble is at y = 5, not at 0, because the tail takes the room below. Marks on
// it have to be placed around that height.
Shape Bubble() { return Box({0, 5}, {54, 40}, 15) | Polygon({{-16, -10}, {0, -13}, {-16, -26}}, 1); }
Shape QuestionMark() {
  // The arc goes from the left over the top to 130 degrees. With a radius of 6.5 around {0, 11},
  // it ends at about {5, 6.8}, where the path goes on towards the dot. If the arc changes, the
  // first point of the path must change too.
  return Arc({0, 11}, 6.5f, -90, 130, 5) | Path({{5, 6.8f}, {0, 3}, {0, 0.5f}}, 5) | Circle({0, -8}, 3.2f);
}
void Talk(Drawing& d) { d.Body(Bubble(), kWhite).Mark(Circle({0, 5}, 4) | Mirror(Circle({-13, 5}, 4), 0), kBlue); }
void Quest(Drawing& d) { d.Body(Bubble(), kYellow).Mark(Line({0, 17}, {0, 4}, 6.5f) | Circle({0, -7}, 3.6f), kRed); }
void SignsQuestion(Drawing& d) { d.Body(Bubble(), kWhite).Mark(QuestionMark(), kBlue); }
void Info(Drawing& d) {
  d.Body(Circle({}, 25), kBlue).Mark(Circle({0, 13}, 4.4f) | Line({0, 2}, {0, -14}, 7.5f), kWhite);
}
void Ban(Drawing& d) { d.Body(Ring(Circle({}, 21), 8) | Line({-14, 14}, {14, -14}, 8), kRed); }
void Letter(Drawing& d) {
  d.Body(Box({}, {54, 38}, 4), kPaper)
      .Mark(Path({{-24, 16}, {0, -3}, {24, 16}}, 2), kRope)
      .Mark(HeartShape({0, -3}, 15), kLove);
}
void Shirt(Drawing& d) {
  // The outline runs from the neck round both sleeves. The neckline is cut out afterwards, and the
  // stripes are as wide as the body between the sleeves.
  Shape shirt = Polygon(
      {{-12, 22}, {12, 22}, {27, 10}, {20, 0}, {14, 4}, {14, -23}, {-14, -23}, {-14, 4}, {-20, 0}, {-27, 10}}, 1);
  d.Body(shirt - Circle({0, 25}, 8), kPink).Mark(Box({0, -4}, {29, 5}) | Box({0, -14}, {29, 5}), kWhite);
}

// -- actions and tools

Shape ArrowUp() { return Polygon({{0, 25}, {22, 0}, {9, 0}, {9, -24}, {-9, -24}, {-9, 0}, {-22, 0}}, 2); }
void Upgrade(Drawing& d) { d.Body(ArrowUp(), kLeaf); }
void Swap(Drawing& d) {
  // Each arrow gets a drawing of its own, because Add can place and shrink a whole drawing.
  d.Add(Drawing().Body(Turn(ArrowUp(), 90), kOrange), {6, 13}, 0.68f)
      .Add(Drawing().Body(Turn(ArrowUp(), -90), kBlue), {-6, -13}, 0.68f);
}
// The arc leaves a gap at the top, from 330 to 60 degrees. It ends near {-9, 16}, which is the
// middle of the arrowhead's base, from {-15, 26} to {-4, 6}. The tip at {3, 22} points onwards
// into the gap.
void Refresh(Drawing& d) { d.Body(Arc({}, 18, 60, 330, 8) | Polygon({{3, 22}, {-15, 26}, {-4, 6}}, 2), kLeaf); }
void Look(Drawing& d) {
  d.Body(Line({8, -8}, {22, -22}, 9), kWood)
      .Body(Circle({-6, 6}, 20), kMetal)
      .Body(Circle({-6, 6}, 14), kWater)
      .Mark(Arc({-6, 6}, 9, -80, -10, 3), kWhite);
}
void Door(Drawing& d) {
  // The corner radius is half the width, which makes the top a half circle. Both boxes reach below
  // the sign, and the second shape cuts them off at y = -27 to give them a flat foot.
  d.Body(Box({0, -8}, {42, 70}, 21) & Box({}, {60, 54}), kStone)
      .Body(Box({0, -8}, {30, 58}, 15) & Box({}, {60, 54}), kWood);
  d.Mark(Circle({8, -7}, 3), kGold).Body(Circle({0, 9}, 5), kGlass);
}
void Hammer(Drawing& d) {
  d.Body(Line({-18, -22}, {8, 12}, 7), kWood).Body(Turn(Box({8, 13}, {34, 16}, 3), 37, {8, 13}), kGray);
}
void Axe(Drawing& d) {
  d.Body(Line({-17, -24}, {8, 23}, 7), kWood)
      .Body(Polygon({{-3, 20}, {-8, 11}, {3, 6}, {13, -7}, {22, 1}, {25, 13}, {8, 15}}, 1.5f), kMetal);
}
void Scissors(Drawing& d) {
  // Draws one half after the other instead of mirroring a single shape, so that the second blade
  // lies visibly across the first. `side` flips every x.
  for (float side : {-1.0f, 1.0f}) {
    d.Body(Polygon({{-16 * side, 27}, {6 * side, -2}, {8 * side, -11}, {-6 * side, 3}}, 1), kMetal)
        .Body(Ring(Circle({12 * side, -17}, 8), 5), kViolet);
  }
}
void Wand(Drawing& d) {
  d.Body(Line({-22, -23}, {6, 6}, 6), kViolet).Body(Turn(Star({9, 10}, 17, 5, 8, 1.5f), 15, {9, 10}), kGold);
}
void Drop(Drawing& d) {
  // The sides of the tip touch the circle without a corner. From the tip, 35 above the centre of a
  // circle with radius 18, the touching points lie at y = -8 + 18 * 18 / 35, about 1.3, and x of
  // about 15.4.
  d.Body(Circle({0, -8}, 18) | Polygon({{0, 27}, {15.4f, 1.3f}, {-15.4f, 1.3f}}), kWater)
      .Mark(Arc({0, -8}, 11, 200, 265, 4), kWhite);
}
void Book(Drawing& d) {
  d.Body(Box({0, -2}, {56, 40}, 3), kBlue).Body(Mirror(Box({-12.5f, 2}, {23, 38}, 3), 0), kPaper);
  for (float y : {11.0f, 3.0f, -5.0f}) d.Mark(Mirror(Line({-19, y}, {-6, y}, 2), 0), kRope);
}
void Order(Drawing& d) {
  d.Body(Box({0, -2}, {42, 52}, 4), kWood)
      .Mark(Box({0, -3}, {34, 42}, 1), kPaper)
      .Body(Box({0, 22}, {18, 9}, 3), kMetal);
  // Each row is a tick and a line placed from the same y, so a row moves as a whole.
  for (float y : {8.0f, -3.0f, -14.0f})
    d.Mark(Path({{-12, y}, {-9, y - 3}, {-5, y + 3}}, 2.4f), kLeaf).Mark(Line({0, y}, {12, y}, 2.4f), kRope);
}
void Map(Drawing& d) {
  d.Body(Polygon({{-26, 18}, {-9, 23}, {9, 18}, {26, 23}, {26, -18}, {9, -23}, {-9, -18}, {-26, -23}}, 1), kSand);
  d.Mark(Circle({-17, -11}, 2) | Circle({-12, -3}, 2) | Circle({-4, -3}, 2) | Circle({3, 1}, 2), kBark)
      .Mark(Line({9, 3}, {19, 13}, 3.5f) | Line({9, 13}, {19, 3}, 3.5f), kRed);
}
void Flag(Drawing& d) {
  d.Body(Polygon({{-16, 25}, {25, 12}, {-16, -3}}, 1), kRed)
      .Body(Line({-18, 26}, {-18, -26}, 5), kWood)
      .Mark(Star({-2, 11}, 6, 5, 3), kWhite);
}
void Puzzle(Drawing& d) {
  // The brackets matter: the knobs at the top and right are joined to the square first, then the
  // notches at the left and bottom are cut out of the whole.
  d.Body((Box({-5, -5}, {40, 40}, 3) | Circle({-5, 20}, 7.5f) | Circle({20, -5}, 7.5f)) -
             (Circle({-21, -5}, 7) | Circle({-5, -21}, 7)),
         kOrange);
}
void Wheel(Drawing& d) {
  d.Body(Circle({0, -2}, 26), kCream);
  for (float turn = 0; int color : {kRed, kBlue, kGold, kGreen}) {
    // The triangle cuts a wedge of about 44 degrees out of the circle. Four of them at steps of 90
    // leave cream gaps of about the same width between the colours.
    d.Mark(Turn(Circle({0, -2}, 23) & Polygon({{0, -2}, {-12, 28}, {12, 28}}), turn, {0, -2}), color);
    turn += 90;
  }
  // The pointer comes last and lies over the edge of the wheel. It doesn't belong to the wedges
  // that are turned.
  d.Body(Circle({0, -2}, 4), kGold).Body(Polygon({{-5, 29}, {5, 29}, {0, 18}}), kWhite);
}

// -- the town

void Sprout(Drawing& d) {
  // The overlap of two circles makes a pointed leaf, about 32 long and 17 wide. Mirroring it gives
  // the pair, and the soil covers the foot of the stem.
  Shape leaf = Circle({-7, 2}, 19) & Circle({-19, 19}, 19);
  d.Body(Line({0, -16}, {0, 4}, 4), kStem).Body(Mirror(leaf, 0), kLeaf).Body(Box({0, -20}, {44, 14}, 7), kSoil);
}
void Tree(Drawing& d) {
  d.Body(Box({0, -16}, {10, 24}, 2), kBark).Body(Circle({0, 12}, 16) | Mirror(Circle({-12, 1}, 14), 0), kLeaf);
  d.Mark(Circle({-13, 1}, 4) | Circle({2, 15}, 4) | Circle({12, -1}, 4), kRed);
}
void Flower(Drawing& d) {
  // Steps of 72 degrees give five petals. The loop stops before 360, which would repeat the first
  // one.
  for (float turn = 0; turn < 360; turn += 72) d.Body(Turn(Circle({0, 15}, 11), turn), kPink);
  d.Body(Circle({}, 9), kGold);
}
void Fish(Drawing& d) {
  // The tail and the fin reach into the body and are added before it, so the body hides where they
  // join. The body is the overlap of two circles, 48 long and 32 high.
  d.Body(Polygon({{10, 0}, {27, 13}, {27, -13}}, 1) | Polygon({{-8, 12}, {6, 21}, {8, 8}}, 1), kOrange)
      .Body(Circle({-5, -10}, 26) & Circle({-5, 10}, 26), kBlue);
  d.Mark(Circle({-17, 3}, 2.6f), kInk).Mark(Arc({-17, 0}, 11, 50, 130, 2), kWhite);
}
void Paw(Drawing& d) {
  d.Body(Circle({0, -7}, 11) | Box({0, -15}, {32, 16}, 8), kWood)
      .Body(Mirror(Circle({-8, 16}, 6.5f) | Circle({-21, 4}, 6), 0), kWood);
}
void Cow(Drawing& d) {
  d.Body(Mirror(Line({-10, 18}, {-15, 25}, 5), 0), kSand)
      .Body(Mirror(Line({-16, 11}, {-24, 9}, 9), 0), kGray)
      .Body(Box({0, 1}, {36, 40}, 15), kWhite);
  // The patch is cut with the same box as the head, so it can't stick out. If the head changes,
  // this box must change with it. The muzzle follows and covers the lower part.
  d.Mark(Box({0, 1}, {36, 40}, 15) & Circle({13, 16}, 12), kGray).Body(Box({0, -15}, {38, 20}, 10), kPink);
  d.Mark(Mirror(Circle({-8, 3}, 2.6f) | Circle({-7, -14}, 2), 0), kInk);
}
void Produce(Drawing& d) {
  d.Body(Box({-10, -6}, {26, 40}, 7) | Box({-10, 14}, {14, 18}), kWhite)
      .Body(Box({-10, 24}, {18, 7}, 2), kBlue)
      .Mark(Box({-10, -5}, {26, 11}), kBlue);
  // Three circles that get smaller towards the top form an egg, from y = -27 up to 4.
  d.Body(Circle({13, -14}, 13) | Circle({13, -6}, 10) | Circle({13, -10}, 11.8f), kSkin);
}
void House(Drawing& d) {
  d.Body(Box({0, -10}, {40, 30}, 1), kWall).Body(Polygon({{-27, 3}, {0, 25}, {27, 3}}, 1.5f), kRed);
  d.Body(Box({-8, -15}, {10, 19}, 1), kWood).Body(Box({9, -9}, {9, 9}, 1), kWater);
}
void Barn(Drawing& d) {
  d.Body(Polygon({{-23, -24}, {-23, 6}, {0, 23}, {23, 6}, {23, -24}}), kRed)
      .Body(Path({{-26, 4}, {-16, 17}, {0, 25}, {16, 17}, {26, 4}}, 6), kGray);
  d.Mark(Ring(Box({0, -11}, {22, 22}), 3) | Mirror(Line({-10, -21}, {10, -1}, 3), 0) | Line({10, -21}, {-10, -1}, 3) |
             Circle({0, 10}, 4),
         kWhite);
}
void Workshop(Drawing& d) {
  d.Body(Box({17, 10}, {10, 32}, 1), kBrick)
      .Body(Polygon({{-26, -24}, {-26, 4}, {-9, 14}, {-9, 4}, {8, 14}, {8, 2}, {26, 2}, {26, -24}}, 1), kStraw);
  d.Body(Box({0, -10}, {9, 11}, 1) | Mirror(Box({-16, -10}, {9, 11}, 1), 0), kWater);
}
void Shop(Drawing& d) {
  d.Body(Box({0, -8}, {44, 34}, 1), kWall)
      .Body(Box({-7, -10}, {20, 13}, 1), kWater)
      .Body(Box({13, -14}, {9, 21}, 1), kWood);
  // Five strips stand 10.4 apart, from -20.8 to 20.8, with red ones at both ends. Together they
  // reach 25.8 to each side, a little beyond the wall, which reaches 22.
  for (int i = 0; i < 5; i++) d.Body(Box({10.4f * static_cast<float>(i - 2), 14}, {10, 22}, 4), i % 2 ? kWhite : kRed);
}
void Chair(Drawing& d) {
  d.Body(Mirror(Box({-16, -21}, {6, 10}, 1), 0), kDarkWood)
      .Body(Box({0, 7}, {38, 34}, 10), kGreen)
      .Body(Box({0, -11}, {40, 15}, 4), kGreen)
      .Body(Mirror(Box({-21, -6}, {11, 25}, 5), 0), kLeaf);
}
void Boat(Drawing& d) {
  d.Body(Polygon({{-2, 27}, {-2, -6}, {-23, -6}}), kWhite).Body(Polygon({{3, 19}, {3, -6}, {20, -6}}), kBlue);
  d.Body(Polygon({{-26, -12}, {26, -12}, {16, -25}, {-16, -25}}, 1), kWood);
}
void Lantern(Drawing& d) {
  d.Body(Ring(Circle({0, 22}, 5), 3), kDarkWood)
      .Body(Box({0, -4}, {34, 38}, 13), kOrange)
      .Mark(Box({0, -4}, {14, 28}, 7), kYellow);
  d.Body(Box({0, 15}, {20, 6}, 2) | Box({0, -24}, {20, 6}, 2), kDarkWood);
}
void PinkStar(Drawing& d) { d.Body(Star({0, -2}, 27, 5, 13, 2), 0xE57AC9); }

// Ties a word to the function that adds the layers of its sign. The function only adds, so the
// caller decides what the drawing holds before.
struct Sign {
  std::string_view word;
  void (*draw)(Drawing& drawing);
};
// Other code asks for these words, not for the functions' names, which differ in places: "Exp" is
// Experience and "Star" is PinkStar. A function has no effect until it is listed here. If a word
// stood here twice, the first would win.
constexpr Sign kSigns[] = {
    {"Coin", Coin},       {"Crystal", Crystal},   {"Heart", Heart},     {"Exp", Experience},
    {"Clover", Clover},   {"Bolt", Bolt},         {"Bonus", Bonus},     {"Film", Film},
    {"Gift", Gift},       {"Chest", Chest},       {"Cup", Cup},         {"Person", Person},
    {"Friends", Friends}, {"Talk", Talk},         {"Quest", Quest},     {"Question", SignsQuestion},
    {"Info", Info},       {"Ban", Ban},           {"Letter", Letter},   {"Shirt", Shirt},
    {"Upgrade", Upgrade}, {"Swap", Swap},         {"Refresh", Refresh}, {"Look", Look},
    {"Door", Door},       {"Hammer", Hammer},     {"Axe", Axe},         {"Scissors", Scissors},
    {"Wand", Wand},       {"Drop", Drop},         {"Book", Book},       {"Order", Order},
    {"Map", Map},         {"Flag", Flag},         {"Puzzle", Puzzle},   {"Wheel", Wheel},
    {"Sprout", Sprout},   {"Tree", Tree},         {"Flower", Flower},   {"Fish", Fish},
    {"Paw", Paw},         {"Cow", Cow},           {"Produce", Produce}, {"House", House},
    {"Barn", Barn},       {"Workshop", Workshop}, {"Shop", Shop},       {"Chair", Chair},
    {"Boat", Boat},       {"Lantern", Lantern},   {"Star", PinkStar},
};

}  // namespace

// Compares whole words, including their case. Every call draws the sign anew, so callers may
// change or move what they get.
Drawing FindSign(std::string_view word) {
  Drawing drawing;
  if (auto sign = std::ranges::find(kSigns, word, &Sign::word); sign != std::end(kSigns)) sign->draw(drawing);
  return drawing;
}

}  // namespace standins::pictures
