/*
 * Draws two small pictures, a pile of planks and a wallet, by putting edged and shaded shapes on
 * top of each other, and hands them to one atlas.
 */
#include "tools/style-sheet/Sheet.h"

namespace style {
namespace {

// Returns the picture it was given, so further paint can be chained to it.
Picture& Put(Picture& picture, const Shape& shape, int rgb) {
  return picture.Paint(Grow(shape, 1.6f), Lerp(Hex(rgb), Hex(0x2A1808), 0.55f))
      .Paint(shape, Lerp(Hex(rgb), Hex(0xFFFFFF), 0.3f), Hex(rgb));
}

Picture DrawPlanks() {
  Picture picture(56, 56);
  // The planks lie 13 apart and are tilted by different angles; a later one covers the one below
  // where they meet.
  Put(picture, Turn(Box({0, -14}, {46, 11}, 2), 6), 0xA86E38);
  Put(picture, Turn(Box({1, -1}, {44, 11}, 2), -8), 0xC98F57);
  Put(picture, Turn(Box({0, 12}, {46, 11}, 2), 4), 0xB87D45);
  return picture;
}

Picture DrawWallet() {
  Picture picture(56, 56);
  // The note comes first, so the wallet hides all but its top 6 units.
  Put(picture, Box({2, 10}, {36, 18}, 3), 0x8ED56B);
  Put(picture, Box({0, -3}, {46, 32}, 7), 0xA86E38);
  Put(picture, Box({17, -3}, {18, 13}, 5), 0xC98F57);
  picture.Paint(Circle({14, -3}, 3), Hex(0xFFE27A));
  return picture;
}

}  // namespace

// The wood that packing costs, and the wallet that holds the tokens.
static const Atlas packingAtlas("UI/Packing", 128, [](Sheet& sheet) {
  sheet.Add("Wood", DrawPlanks());
  sheet.Add("Wallet", DrawWallet());
});

}  // namespace style
