#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A picture: red, green, blue and opacity of a pixel in a byte each, from left to right and from the top row down.
struct Image {
  // Nothing larger is read, whatever a file says of itself.
  static constexpr int kMaxSide = 16384;
  static constexpr int kMaxPixels = 64 << 20;

  int Width = 0;
  int Height = 0;
  std::vector<std::uint8_t> Pixels;

  // Reads a PNG or a JPEG. Throws std::runtime_error when it is neither, damaged or too large.
  static Image Decode(std::string_view bytes);
  std::string EncodePng() const;
  // Leaves the opacity out. The quality goes from 1 to 100.
  std::string EncodeJpeg(int quality = 75) const;
};

}  // namespace engine
