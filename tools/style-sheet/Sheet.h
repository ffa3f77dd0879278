#pragma once

#include "engine/platform/Image.h"
#include "tools/style-sheet/Shapes.h"

#include <string>
#include <vector>

namespace style {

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

// All pictures of the style in one image, and the list that an Atlas reads.
class Sheet {
 public:
  explicit Sheet(int width) : width_(width) {}

  // The border is what keeps its size when the picture is stretched; in points.
  void Add(std::string name, Picture picture, int border = 0) {
    Add(std::move(name), std::move(picture), border, border);
  }
  void Add(std::string name, Picture picture, int sideBorder, int endBorder);
  // The name is the one by which it is loaded.
  void Write(const std::string& resources, const std::string& name) const;

 private:
  struct Entry {
    std::string name;
    Picture picture;
    int sideBorder, endBorder;
  };
  int width_;
  std::vector<Entry> entries_;
};

}  // namespace style
