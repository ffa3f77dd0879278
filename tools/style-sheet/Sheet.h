#pragma once

#include "tools/painting/Picture.h"

#include <string>
#include <vector>

namespace style {

using namespace painting;

// Returns the colour 0xRRGGBB.
constexpr Color Hex(int rgb, float alpha = 1) {
  return Color::FromBytes(rgb >> 16 & 0xFF, rgb >> 8 & 0xFF, rgb & 0xFF).WithAlpha(alpha);
}

// Collects pictures, and writes them into one image with the list that an engine::Atlas reads.
class Sheet {
 public:
  explicit Sheet(int width) : width_(width) {}

  // `border` is the width of the edges that keep their size when the picture is stretched, in points.
  void Add(std::string name, Picture picture, int border = 0) {
    Add(std::move(name), std::move(picture), border, border);
  }
  void Add(std::string name, Picture picture, int sideBorder, int endBorder);
  // Writes the image and its list below the folder `resources`. The game loads them by `name`.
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

// The atlas of one feature. It is defined in a file of its own, and no other file has to name it:
//
//   static const Atlas mill("UI/Mill", 512, [](Sheet& sheet) { sheet.Add("Wheel", DrawWheel()); });
class Atlas {
 public:
  // `width` is the width of the image in pixels.
  Atlas(std::string name, int width, void (*draw)(Sheet& sheet));
  static void WriteAll(const std::string& resources);

 private:
  std::string name_;
  int width_;
  void (*draw_)(Sheet&);
};

}  // namespace style
