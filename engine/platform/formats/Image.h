#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A picture. A pixel has one byte each for red, green, blue and opacity. Pixels go from left to right, and from the top
// row down.
struct Image {
  // Decode() refuses larger pictures.
  static constexpr int kMaxSide = 16384;
  static constexpr int kMaxPixels = 64 << 20;

  int Width = 0;
  int Height = 0;
  std::vector<std::uint8_t> Pixels;

  // Reads a PNG or a JPEG. Throws std::runtime_error for anything else, and if the picture is damaged or too large.
  static Image Decode(std::string_view bytes);
  // Reads only the size, which takes hardly any time, and returns an image without pixels. Throws like Decode(), but
  // does not notice damaged pixels.
  static Image DecodeSize(std::string_view bytes);
  std::string EncodePng() const;
  // Leaves out the opacity. `quality` goes from 1 to 100.
  std::string EncodeJpeg(int quality = 75) const;
};

}  // namespace engine
