/*
 * Paints shapes into a grid of colours and turns the grid into image bytes. Paint and PaintSoft
 * differ in the function that turns a distance into a cover from 0 to 1; Cover_ applies it to each
 * pixel and blends the paint over what is there, so later calls lie on top. Colours are kept
 * without being multiplied by their alpha.
 */
#include "tools/painting/Picture.h"

#include <cmath>

namespace painting {

Picture::Picture(int width, int height)
    : width_(width * kPixelsPerPoint),
      height_(height * kPixelsPerPoint),
      pixels_(static_cast<std::size_t>(width_) * height_, Color::Clear()) {}

template <class Cover>
Picture& Picture::Cover_(const Shape& shape, const Color& top, const Color& bottom, Cover cover) {
  constexpr float kPoint = 1.0f / kPixelsPerPoint;
  for (int y = 0; y < height_; y++) {
    float way = (static_cast<float>(y) + 0.5f) / static_cast<float>(height_);
    Color paint = Lerp(top, bottom, way);
    for (int x = 0; x < width_; x++) {
      // Samples the pixel's centre. Rows run down but y runs up: at a height of 4 pixels, row 0
      // gives (2 - 0 - 0.5) * 0.5 = 0.75.
      Vector2 point{(static_cast<float>(x) + 0.5f - static_cast<float>(width_) / 2) * kPoint,
                    (static_cast<float>(height_) / 2 - static_cast<float>(y) - 0.5f) * kPoint};
      float distance = shape(point), part = cover(distance) * paint.a;
      Color& pixel = pixels_[static_cast<std::size_t>(y) * width_ + x];
      // Transparent pixels beside a shape get its colour, too: otherwise a dark seam shows when the picture is drawn
      // smaller.
      if (pixel.a == 0 && distance < 2) pixel = paint.WithAlpha(0);
      if (part <= 0) continue;
      float all = part + pixel.a * (1 - part);
      pixel = Lerp(pixel, paint, part / all).WithAlpha(all);
    }
  }
  return *this;
}

Picture& Picture::Paint(const Shape& shape, const Color& top, const Color& bottom) {
  // The edge blurs over one pixel: distance 0 gives 0.5, and 0.25 points outside gives 0.
  return Cover_(shape, top, bottom, [](float distance) { return engine::Clamp01(0.5f - distance * kPixelsPerPoint); });
}

Picture& Picture::PaintSoft(const Shape& shape, const Color& color, float softness) {
  return Cover_(shape, color, color, [softness](float distance) {
    float part = engine::Clamp01(1 - distance / softness);
    return part * part;
  });
}

engine::Image Picture::ToImage() const {
  engine::Image image{width_, height_, {}};
  image.Pixels.reserve(pixels_.size() * 4);
  for (const Color& pixel : pixels_) {
    for (float part : {pixel.r, pixel.g, pixel.b, pixel.a}) {
      image.Pixels.push_back(static_cast<std::uint8_t>(std::lround(part * 255)));
    }
  }
  return image;
}

}  // namespace painting
