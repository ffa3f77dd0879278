/*
 * Takes computed images through the PNG and JPEG encoders and back, then gives the decoder damaged
 * files. Gradient makes the input: three of its four channels change with the position, each in
 * its own way, so mixed-up channels, rows or columns show. Pixels are stored row by row with four
 * bytes each, and bad input may end only in a std::runtime_error or in an image whose size fits
 * its pixels.
 */
#include "engine/platform/formats/Image.h"

#include "engine/platform/crypto/Hash.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

Image Gradient(int width, int height) {
  Image image{width, height, {}};
  for (int y = 0; y < height; y++) {
    for (int x = 0; x < width; x++) {
      // Dividing by the full width keeps the value below 255: at width 37 the last column gives 36
      // * 255 / 37 = 248. The last channel, 255 - x, fits a byte up to a width of 256.
      for (int value : {x * 255 / width, y * 255 / height, 128, 255 - x}) {
        image.Pixels.push_back(static_cast<std::uint8_t>(value));
      }
    }
  }
  return image;
}

TEST(Image, PngKeepsEveryPixel) {
  Image image = Gradient(37, 21);
  Image again = Image::Decode(image.EncodePng());
  EXPECT_EQ(again.Width, 37);
  EXPECT_EQ(again.Height, 21);
  EXPECT_EQ(again.Pixels, image.Pixels);
}

TEST(Image, JpegKeepsItNearlyAndDropsTheOpacity) {
  Image image = Gradient(64, 48);
  Image again = Image::Decode(image.EncodeJpeg(95));
  ASSERT_EQ(again.Pixels.size(), image.Pixels.size());
  for (std::size_t i = 0; i < image.Pixels.size(); i++) {
    if (i % 4 == 3) {
      // JPEG stores no opacity, so every fourth byte comes back as 255.
      ASSERT_EQ(again.Pixels[i], 255);
    } else {
      ASSERT_NEAR(again.Pixels[i], image.Pixels[i], 12);
    }
  }
}

TEST(Image, WhatIsDamagedOrTooLargeIsRefused) {
  std::string png = Gradient(40, 40).EncodePng(), jpeg = Gradient(40, 40).EncodeJpeg();
  // Returns the PNG file with another size in its header, and the checksum that fits.
  auto claim = [&](std::string width, std::string height) {
    // A PNG starts with 8 bytes of signature and 4 of length. The type follows at 12, width at 16,
    // height at 20, five more header bytes at 24, the checksum at 29 and the next chunk at 33. The
    // checksum covers type and data but not the length.
    std::string head = "IHDR" + width + height + png.substr(24, 5);
    std::string sum;
    // The checksum is stored with its highest byte first.
    for (int shift = 24; shift >= 0; shift -= 8) sum += static_cast<char>(Hash::Crc32(head) >> shift & 255);
    return png.substr(0, 12) + head + sum + png.substr(33);
  };
  using namespace std::string_literals;
  // The claimed sizes are 16385 x 1, 16384 x 16384, which would take 1 GiB of pixels, and
  // 2147483647 squared, which overflows 32 bits. The `s` suffix keeps the zero bytes.
  std::string cases[] = {
      "",
      "GIF89a",
      png.substr(0, 20),
      png.substr(0, png.size() / 2),
      jpeg.substr(0, 20),
      jpeg.substr(0, jpeg.size() / 2),
      claim("\0\0\x40\x01"s, "\0\0\0\x01"s),
      claim("\0\0\x40\0"s, "\0\0\x40\0"s),
      claim("\x7f\xff\xff\xff"s, "\x7f\xff\xff\xff"s),
  };
  for (auto& bytes : cases) EXPECT_THROW(Image::Decode(bytes), std::runtime_error) << Hash::ToHex(bytes.substr(0, 40));
  // 0x28 is 40, the true size. This shows that claim builds valid files, so the ones above are
  // refused for their size and not for a wrong checksum.
  EXPECT_NO_THROW(Image::Decode(claim("\0\0\0\x28"s, "\0\0\0\x28"s)));
  // An image of 2 x 2 needs 16 bytes and has 3.
  EXPECT_THROW((Image{2, 2, {1, 2, 3}}.EncodePng()), std::invalid_argument);
}

// A changed byte must not make the decoder read or write outside its memory, which the sanitizers would find.
TEST(Image, EveryFlippedByteIsHarmless) {
  for (std::string whole : {Gradient(9, 9).EncodePng(), Gradient(9, 9).EncodeJpeg()}) {
    for (std::size_t i = 0; i < whole.size(); i++) {
      std::string changed = whole;
      // Inverts all eight bits, so the byte is sure to differ.
      changed[i] = static_cast<char>(~changed[i]);
      try {
        Image image = Image::Decode(changed);
        EXPECT_EQ(image.Pixels.size(), static_cast<std::size_t>(image.Width * image.Height * 4));
      } catch (const std::runtime_error&) {
      }
    }
  }
}

}  // namespace
}  // namespace engine
