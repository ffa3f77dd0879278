#pragma once

#include "engine/platform/formats/Image.h"
#include "tools/painting/Shapes.h"

#include <vector>

namespace painting {

// A small picture on which shapes are painted, one over the other. (0, 0) is its middle, and lengths are in points.
class Picture {
 public:
  static constexpr int kPixelsPerPoint = 2;

  Picture(int width, int height);

  Picture& Paint(const Shape& shape, const Color& color) { return Paint(shape, color, color); }
  // Paints a shape in colours that change from `top` at the picture's upper end to `bottom` at its lower end.
  Picture& Paint(const Shape& shape, const Color& top, const Color& bottom);
  // Paints a shape that fades out over `softness` points around its edge.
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
