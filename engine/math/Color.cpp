/*
 * Reads a color from hexadecimal digits by way of one 32-bit number, with red in the highest byte.
 */
#include "engine/math/Color.h"

#include <charconv>
#include <cstdint>

namespace engine {

std::optional<Color> Color::FromHex(std::string_view digits) {
  if (digits.size() != 6 && digits.size() != 8) return std::nullopt;
  std::uint32_t value = 0;
  if (std::from_chars(digits.data(), digits.data() + digits.size(), value, 16).ptr != digits.data() + digits.size()) {
    return std::nullopt;
  }
  // Without opacity digits the color is opaque: FF8000 becomes FF8000FF.
  if (digits.size() == 6) value = value << 8 | 0xFF;
  auto byte = [&](int shift) { return static_cast<int>(value >> shift & 0xFF); };
  return FromBytes(byte(24), byte(16), byte(8), byte(0));
}

}  // namespace engine
