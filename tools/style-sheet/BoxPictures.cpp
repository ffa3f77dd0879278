#include "tools/style-sheet/Sheet.h"

namespace style {
namespace {

// Draws the card on which a new pet's portrait is shown.
Picture PetCard(int edge, int top, int bottom, int star) {
  Picture card(176, 196);
  card.Paint(Box({}, {172, 192}, 26), Hex(edge)).Paint(Box({}, {162, 182}, 21), Hex(0xFFFDF5));
  card.Paint(Box({0, 6}, {146, 158}, 16), Hex(top), Hex(bottom));
  card.PaintSoft(Circle({0, 10}, 42), Hex(0xFFFFFF, 0.85f), 40);
  for (float x : {-46.0f, 0.0f, 46.0f})
    card.Paint(Star({x, -82}, x == 0 ? 10 : 7, 5, x == 0 ? 5 : 3.5f, 0.6f), Hex(star));
  return card;
}

// Draws one step of a light that spreads from the middle and fades. The first step is 0.
Picture Shine(int step) {
  auto size = static_cast<float>(step) * 13 + 26;
  float strength = 1 - static_cast<float>(step) * 0.14f;
  return Picture(200, 200)
      .PaintSoft(Circle({}, size * 0.6f), Hex(0xFFF3B8, strength), size * 0.5f)
      .Paint(Star({}, size, 8, size * 0.36f), Hex(0xFFFFFF, strength));
}

Picture Dust() {
  Picture picture(56, 56);
  picture.Paint(Star({-4, -4}, 22, 5, 10, 2), Hex(0x2A4E9E))
      .Paint(Star({-4, -4}, 18, 5, 8.4f, 2), Hex(0xBFE0FF), Hex(0x5C8DF0));
  for (Vector2 place : {Vector2(17, 18), Vector2(20, -17), Vector2(-19, 20)}) {
    picture.Paint(Star(place, 8, 4, 3), Hex(0x2A4E9E)).Paint(Star(place, 5.6f, 4, 2.2f), Hex(0xFFF3B8));
  }
  return picture;
}

}  // namespace

// The cards and the light for a new pet that comes out of its carrier, and the stardust that buys rare things.
static const Atlas boxesAtlas("UI/Boxes", 1024, [](Sheet& sheet) {
  sheet.Add("PetCardNormal", PetCard(0x5E8A3A, 0xD8F2B8, 0x9ED06E, 0x7FA35A));
  sheet.Add("PetCardRare", PetCard(0x9A5B08, 0xFFE9A8, 0xF7AE52, 0xF7AE22));
  constexpr int kSteps = 6;
  for (int step = 0; step < kSteps; step++) sheet.Add("PetShine" + std::to_string(step + 1), Shine(step));
  sheet.Add("Stardust", Dust());
});

}  // namespace style
