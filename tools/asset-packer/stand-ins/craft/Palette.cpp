/*
 * Blends colours packed as 0xRRGGBB integers channel by channel, picks one from a fixed list by
 * hashing a name, and unpacks one for the painting code.
 */
#include "tools/asset-packer/stand-ins/craft/Palette.h"

#include <iterator>

namespace standins {

int Mix(int from, int to, float part) {
  int mixed = 0;
  for (int shift : {0, 8, 16}) {
    auto a = static_cast<float>(from >> shift & 0xFF), b = static_cast<float>(to >> shift & 0xFF);
    // A part from 0 to 1 keeps the channel within its eight bits; beyond that it can spill into
    // its neighbours.
    mixed |= static_cast<int>(a + (b - a) * part) << shift;
  }
  return mixed;
}

int ColorOf(std::string_view name) {
  constexpr int kColors[] = {0xE58A74, 0xF2B263, 0xF3D275, 0xA9CF7A, 0x7FC6A4, 0x7DBBDD, 0x9AA8E6, 0xC99BDB, 0xEBA0BC};
  // Unsigned arithmetic wraps, so long names are fine. An empty name keeps 7 and gets entry 7 of
  // the 9. Changing the list's length or order recolours names.
  unsigned sum = 7;
  for (char letter : name) sum = sum * 31 + static_cast<unsigned char>(letter);
  return kColors[sum % std::size(kColors)];
}

engine::Color Paint(int color, float alpha) {
  return engine::Color::FromBytes(color >> 16 & 0xFF, color >> 8 & 0xFF, color & 0xFF, 0xFF).WithAlpha(alpha);
}

}  // namespace standins
