#pragma once

#include "engine/platform/formats/Image.h"
#include "tools/painting/Shapes.h"

#include <vector>

namespace painting {

// A small picture that shapes are painted on, one over the other. Its middle is at 0, lengths are in points.
class Picture {
 public:
  static constexpr int kPixelsPerPoint = 2;

  Picture(int width, int height);

  Picture& Paint(const Shape& shape, const Color& color) { return Paint(shape, color, color); }
  // From the upper end of the picture to the lower one.
  Picture& Paint(const Shape& shape, const Color& top, const Color& bottom);
  // Fades out over so many points.
  Picture& PaintSoft(const Shape& shape, const Color& color, float softness);

  int Width() const { return width_; }
  int Height() const { return height_; }
  engine::Image ToImage() const;

 private:
  template <class Cover>
  Picture& Cover_(const Shape& shape, const Color& top, const Color& bottom, Cover cover);

  int width_, height_;  // in pixels
  std::vector<Color> pixels_;
};

}  // namespace painting
