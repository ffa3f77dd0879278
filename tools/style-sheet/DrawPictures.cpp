/*
 * Paints four card faces, a wheel of rays, a chest in two parts and a tied bag, and stores them in
 * one atlas. The card faces are built with CardFace, which paints the frame and sky first and then
 * takes layers in a chain of calls, each over the earlier ones. The other pictures are painted
 * straight onto a Picture. The lambda at the end collects the finished pictures under their names.
 */
#include "tools/style-sheet/Sheet.h"

namespace style {
namespace {

// The face of a card: a scene under a sky, inside a frame.
class CardFace {
 public:
  CardFace(int skyTop, int skyBottom) : picture_(212, 150) {
    // This box fills the whole canvas, and the inner one is 8 smaller each way, which leaves a
    // frame 4 wide.
    picture_.Paint(Box({}, {212, 150}, 16), Hex(0x5E3A1B));
    picture_.Paint(kInside, Hex(skyTop), Hex(skyBottom));
  }
  // Paints a shape with an edge 2 wide. Both are clipped to kInside, so a shape may be wider than
  // the card: a box 240 wide simply runs up to the frame, and no edge shows there.
  CardFace& Lay(const Shape& shape, int edge, int top, int bottom) {
    picture_.Paint(Grow(shape, 2) & kInside, Hex(edge)).Paint(shape & kInside, Hex(top), Hex(bottom));
    return *this;
  }
  // Adds soft light. Unlike Lay, it does not clip to kInside, so a light near the border can spill
  // onto the frame.
  CardFace& Shine(const Shape& shape, int rgb, float alpha, float softness) {
    picture_.PaintSoft(shape, Hex(rgb, alpha), softness);
    return *this;
  }
  CardFace& Dots(std::initializer_list<Vector2> places, float size, int rgb) {
    for (Vector2 place : places) picture_.Paint(Star(place, size, 4, size * 0.35f), Hex(rgb));
    return *this;
  }
  // Lets a chain of calls end in a plain return. The picture is copied here, while a temporary
  // CardFace at the start of the chain is still alive; a reference kept from such a chain would
  // dangle.
  operator Picture() const { return picture_; }

 private:
  // Defined above drawsAtlas, so it is initialized before the atlas is.
  static inline const Shape kInside = Box({}, {204, 142}, 13);
  Picture picture_;
};

Picture WishCard() {
  // The light is laid first and so shines from behind the chest. The body ends at y -5, where the
  // lid begins, and the lock spans -19 to 3 to cover that seam.
  return CardFace(0xFFD48A, 0xFFF3D0)
      .Shine(Circle({0, 6}, 34), 0xFFFFFF, 0.9f, 34)
      .Lay(Box({0, -62}, {240, 40}), 0x7FA35A, 0xB8DC84, 0x8FC060)
      .Lay(Box({0, -28}, {92, 46}, 7), 0x5E3A1B, 0xD9A066, 0xA86E38)
      .Lay(Box({0, 8}, {100, 26}, 9), 0x5E3A1B, 0xE8B67C, 0xC98F57)
      .Lay(Box({0, -8}, {18, 22}, 4), 0x9A5B08, 0xFFE070, 0xF7AE22)
      .Dots({{-62, 34}, {58, 42}, {-30, 54}, {76, 4}, {-80, 2}}, 10, 0xFFFFFF);
}

Picture LakeCard() {
  // The circle gives the net its round bottom, and the box cuts it off flat at y 16.
  Shape net = Circle({0, 0}, 44) & Box({0, -14}, {100, 60});
  CardFace card(0x8FD8F5, 0xE6FAFF);
  card.Lay(Box({0, -44}, {240, 80}), 0x2F86B8, 0x6CC8EE, 0x3A9BD0).Lay(net, 0x5E3A1B, 0xF4E2B8, 0xD8BB80);
  for (int line = -2; line <= 2; line++) {
    // Gives x from -32 to 32 in steps of 16. Two threads with opposite slants cross at each x, and
    // `& net` cuts off what would hang outside.
    auto x = static_cast<float>(line) * 16;
    card.Lay(Line({x - 10, 14}, {x + 10, -40}, 1.5f) & net, 0x9C7A45, 0x9C7A45, 0x9C7A45);
    card.Lay(Line({x + 10, 14}, {x - 10, -40}, 1.5f) & net, 0x9C7A45, 0x9C7A45, 0x9C7A45);
  }
  // The rim spans y 13 to 21, so it hides the cut top of the net and must come after the threads.
  // The fish rests on it: its lowest point is 34 - 13 = 21.
  return card.Lay(Box({0, 17}, {96, 8}, 4), 0x5E3A1B, 0xC98F57, 0x9C6534)
      .Lay(Circle({-16, 34}, 13) | Polygon({{-4, 34}, {10, 44}, {10, 24}}, 1), 0xB8551A, 0xFFB468, 0xF28A2E)
      .Dots({{66, 46}, {-72, 44}}, 8, 0xFFFFFF);
}

Picture NightCard() {
  CardFace card(0x2A2358, 0x6B4FA0);
  card.Dots({{-78, 48}, {-40, 56}, {12, 50}, {50, 56}, {84, 38}, {-90, 18}}, 7, 0xFFF3B0);
  // Taking away a circle shifted to the upper right leaves a crescent that is thickest at the
  // lower left.
  card.Lay(Circle({70, 30}, 15) - Circle({77, 35}, 13), 0xE0C060, 0xFFF3B0, 0xFFE27A);
  for (int lantern = 0; lantern < 4; lantern++) {
    auto x = static_cast<float>(lantern * 46 - 69);
    float y = lantern % 2 == 0 ? 8.0f : 0.0f;
    card.Shine(Circle({x, y}, 12), 0xFFB050, 0.8f, 22);
    card.Lay(Box({x, y}, {24, 28}, 10), 0x7A2A1A, 0xFFD27A, 0xF2803A);
  }
  for (int stripe = 0; stripe < 7; stripe++) {
    // Seven stripes, each 30 wide and 30 apart, reach from -105 to 105 and so fill the inside,
    // which ends at 102 on either side. The circle sits on the lower end of the box, at y -51, and
    // forms the scallop.
    auto x = static_cast<float>(stripe * 30 - 90);
    bool isRose = stripe % 2 == 0;
    card.Lay(Box({x, -38}, {30, 26}) | Circle({x, -51}, 15), 0x3A2450, isRose ? 0xF07AB0 : 0xFFF1F7,
             isRose ? 0xC84A8A : 0xE8CFE0);
  }
  return card;
}

Picture HeartCard() {
  // The lower sides of the polygon touch the circles near x 32.5 and -32.5 as tangents, so that
  // the outline has no corner there. Change the circles and the polygon together.
  Shape heart = Circle({-17, 12}, 21) | Circle({17, 12}, 21) |
                Polygon({{-32.5f, -2}, {-17, 12}, {17, 12}, {32.5f, -2}, {0, -38}});
  Shape quilt = Box({0, -60}, {250, 44});
  CardFace card(0xFFC2D8, 0xFFF0F5);
  card.Lay(quilt, 0xB05A7A, 0xF5A0BE, 0xE07AA0).Shine(Circle({0, 0}, 38), 0xFFFFFF, 0.8f, 26);
  for (int patch = 0; patch < 5; patch++) {
    card.Lay(Box({static_cast<float>(patch * 46 - 92), -58}, {32, 26}, 3), 0xB05A7A, 0xFFF1D6, 0xFFD9A8);
  }
  return card.Lay(heart, 0x8E1F3F, 0xFF7A94, 0xE4405F)
      .Lay(Line({-52, 44}, {44, -24}, 4), 0x5A5F6E, 0xE8EDF5, 0xB8C2D0)
      .Dots({{-72, 30}, {70, 40}, {62, -4}}, 8, 0xFFFFFF);
}

// Draws the rays that turn behind a rare prize.
Picture Rays() {
  Picture picture(200, 200);
  picture.PaintSoft(Circle({}, 30), Hex(0xFFF3B0, 0.9f), 50);
  for (int ray = 0; ray < 8; ray++) {
    // Each beam starts 30 from the middle and widens outwards. Its far corners are about 93 away,
    // so they stay on the canvas, which reaches 100, at every turn.
    Shape beam = Turn(Polygon({{-5, 30}, {5, 30}, {15, 92}, {-15, 92}}), static_cast<float>(ray) * 45);
    picture.PaintSoft(beam, Hex(0xFFE27A, 0.55f), 6);
  }
  return picture;
}

Picture ChestBody() {
  Picture picture(300, 170);
  Shape wood = Box({0, -4}, {284, 150}, 18), inside = Box({0, 56}, {262, 34}, 12);
  picture.Paint(Grow(wood, 4), Hex(0x4A2A12)).Paint(wood, Hex(0xE0A468), Hex(0x9C6534));
  for (float y : {-42.0f, -6.0f, 30.0f}) picture.Paint(Box({0, y}, {280, 3}), Hex(0x7A4A22, 0.6f));
  picture.Paint(inside, Hex(0x3A2010), Hex(0x6B4424));
  // ChestLid has bands at the same x and of the same widths, so that they line up when the lid
  // sits on the body. They come after the opening and run across it.
  for (float x : {-104.0f, 104.0f}) {
    picture.Paint(Box({x, -4}, {30, 152}, 4), Hex(0x9A5B08))
        .Paint(Box({x, -4}, {24, 148}, 3), Hex(0xFFE070), Hex(0xE89A1A));
  }
  return picture.Paint(Box({0, 10}, {56, 60}, 10), Hex(0x9A5B08))
      .Paint(Box({0, 10}, {48, 52}, 8), Hex(0xFFE070), Hex(0xF7AE22))
      .Paint(Circle({0, 16}, 8) | Box({0, 2}, {8, 20}, 2), Hex(0x5E3A1B));
}

Picture ChestLid() {
  Picture picture(320, 110);
  // The second box fills in the lower corners, so that only the top of the lid is strongly
  // rounded.
  Shape wood = Box({0, -8}, {304, 84}, 36) | Box({0, -32}, {304, 36}, 8);
  picture.Paint(Grow(wood, 4), Hex(0x4A2A12)).Paint(wood, Hex(0xF0BC84), Hex(0xB87A42));
  for (float x : {-104.0f, 104.0f}) {
    // The band reaches down to y -54 but the wood only to -50, so it is clipped to the wood.
    picture.Paint(Box({x, -10}, {30, 88}, 4) & wood, Hex(0x9A5B08))
        .Paint(Box({x, -10}, {24, 86}, 3) & wood, Hex(0xFFE070), Hex(0xE89A1A));
  }
  return picture.Paint(Star({0, 2}, 24, 5, 11, 1), Hex(0x9A5B08))
      .Paint(Star({0, 2}, 20, 5, 9, 1), Hex(0xFFF3B0), Hex(0xF7AE22));
}

Picture LuckyBag() {
  Picture picture(110, 136);
  Shape sack = Circle({0, -22}, 42) | Polygon({{-37, -2.4f}, {37, -2.4f}, {18, 34}, {-18, 34}}),
        frill = Polygon({{-26, 58}, {-12, 50}, {0, 58}, {12, 50}, {26, 58}, {14, 32}, {-14, 32}}, 2);
  // Sack and frill share one edge, painted from their union, so that no dark line parts them. The
  // band painted later covers the place where they meet.
  picture.Paint(Grow(sack | frill, 3), Hex(0x7A1F2E))
      .Paint(frill, Hex(0xFF9AA8), Hex(0xE4506A))
      .Paint(sack, Hex(0xFF7A8C), Hex(0xD23A55));
  return picture.Paint(Box({0, 31}, {44, 11}, 5), Hex(0x9A5B08))
      .Paint(Box({0, 31}, {40, 8}, 4), Hex(0xFFE070), Hex(0xF7AE22))
      .Paint(Circle({0, -20}, 23), Hex(0xFFF3D0))
      .Paint(Star({0, -20}, 17, 5, 8, 1), Hex(0xF7AE22));
}

}  // namespace

// Card bags, the chest from which prizes fly, and lucky bags.
static const Atlas drawsAtlas("UI/Draws", 1024, [](Sheet& sheet) {
  sheet.Add("CardBag_Wish", WishCard());
  sheet.Add("CardBag_Lake", LakeCard());
  sheet.Add("CardBag_Night", NightCard());
  sheet.Add("CardBag_Heart", HeartCard());
  sheet.Add("Rays", Rays());
  sheet.Add("ChestBody", ChestBody());
  sheet.Add("ChestLid", ChestLid());
  sheet.Add("LuckyBag", LuckyBag());
});

}  // namespace style
