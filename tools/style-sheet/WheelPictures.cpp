/*
 * Draws the parts of a wheel of fortune as separate pictures for the atlas UI/Wheels: rim, disc,
 * hub, plate, pointer and the light of a lamp. Each function builds its part from the largest
 * shape to the smallest, so that what remains visible of the lower ones forms edges and bands. The
 * static atlas registers itself at startup and calls these functions when Atlas::WriteAll runs.
 */
#include "tools/style-sheet/Sheet.h"

#include <cmath>
#include <numbers>

namespace style {
namespace {

// The rim and the disc are shown at twice their size: they are large and have no small details.
Picture Rim() {
  constexpr int kLamps = 34;
  Picture picture(254, 254);
  // The circles are filled to the centre, not cut out. The innermost gold one has a radius of 106
  // and the disc one of 103, so a disc laid on top leaves 3 points of gold around it.
  picture.PaintSoft(Circle({0, -3}, 122), Hex(0x3A2010, 0.45f), 6)
      .Paint(Circle({}, 124), Hex(0x5E2A12))
      .Paint(Circle({}, 122), Hex(0xFFE070), Hex(0xE89A1A))
      .Paint(Circle({}, 119), Hex(0xC8402E), Hex(0x8E1F2B))
      .Paint(Circle({}, 110), Hex(0xA82C30), Hex(0x74182A))
      .Paint(Circle({}, 106), Hex(0xFFE070), Hex(0xE89A1A));
  for (int lamp = 0; lamp < kLamps; lamp++) {
    // The angle starts at the top and grows clockwise, since x is the sine and y the cosine.
    // Subtracting half a step puts the top between two lamps: with 34 lamps the step is about 10.6
    // degrees, and lamps 0 and 1 stand 5.3 degrees to either side.
    float place = 2 * std::numbers::pi_v<float> * (static_cast<float>(lamp) - 0.5f) / kLamps;
    Vector2 center = Vector2{std::sin(place), std::cos(place)} * 115;
    picture.Paint(Circle(center, 4.6f), Hex(0x5E1420)).Paint(Circle(center, 3.8f), Hex(0xF4E2B8, 0.55f));
  }
  return picture;
}

Picture Disc() {
  Picture picture(208, 208);
  picture.Paint(Circle({}, 103), Hex(0x9A5B08)).Paint(Circle({}, 101.5f), Hex(0xFFF6DE), Hex(0xF9DFA8));
  picture.PaintSoft(Ring(Circle({}, 98), 5), Hex(0xE8B060, 0.5f), 6);
  for (int ray = 0; ray < 24; ray++) {
    // The 24 beams are turned by 15 degrees each and so fill the circle exactly. A different
    // number of beams needs a different angle.
    Shape beam = Turn(Polygon({{-1.5f, 22}, {1.5f, 22}, {5.5f, 98}, {-5.5f, 98}}), static_cast<float>(ray) * 15);
    picture.PaintSoft(beam, Hex(0xFFD27A, 0.28f), 2);
  }
  return picture;
}

Picture Hub() {
  return Picture(100, 100)
      .Paint(Circle({}, 48), Hex(0x7A3A08))
      .Paint(Circle({}, 45), Hex(0xFFE988), Hex(0xEE9A1A))
      .Paint(Circle({}, 36), Hex(0xD8503A), Hex(0x9C2430))
      .Paint(Star({0, 1}, 29, 5, 13, 2), Hex(0x7A3A08))
      .Paint(Star({0, 1}, 25, 5, 11, 2), Hex(0xFFF3B0), Hex(0xF7AE22));
}

Picture Plate() {
  return Picture(92, 92)
      .PaintSoft(Circle({0, -2}, 41), Hex(0x8A5B35, 0.4f), 5)
      .Paint(Circle({}, 41), Hex(0xD9A05A))
      .Paint(Circle({}, 38), Hex(0xFFFFFF), Hex(0xFFF1D0));
}

Picture Pointer() {
  // The tip is at y = -32, so the pointer points down. Together with the edge of 2 points it stays
  // within the 38 points below the centre.
  Shape arrow = Polygon({{-22, 30}, {22, 30}, {0, -32}}, 3);
  return Picture(60, 76)
      .PaintSoft(Move(arrow, {0, -2}), Hex(0x3A2010, 0.5f), 4)
      .Paint(Grow(arrow, 2), Hex(0x7A3A08))
      .Paint(arrow, Hex(0xFFE988), Hex(0xEE9A1A))
      .Paint(Circle({0, 17}, 9), Hex(0x9C2430))
      .Paint(Circle({0, 17.5f}, 7), Hex(0xFF8A74), Hex(0xD8402E));
}

// Draws the light of a lamp. It is white, because each lamp gives it a colour of its own.
Picture Light() {
  // The radius of 8 and the softness of 9 add up to 17, half the picture's width. If either grows,
  // the picture should grow too, or the glow may be cut off.
  return Picture(34, 34).PaintSoft(Circle({}, 8), Hex(0xFFFFFF, 0.75f), 9).Paint(Circle({}, 8), Hex(0xFFFFFF));
}

}  // namespace

// The wheel of fortune.
static const Atlas wheelsAtlas("UI/Wheels", 1024, [](Sheet& sheet) {
  sheet.Add("Rim", Rim());
  sheet.Add("Disc", Disc());
  sheet.Add("Hub", Hub());
  sheet.Add("Plate", Plate());
  sheet.Add("Pointer", Pointer());
  sheet.Add("Light", Light());
});

}  // namespace style
