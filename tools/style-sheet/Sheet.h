#pragma once

#include "tools/painting/Picture.h"

#include <string>
#include <vector>

namespace style {

using namespace painting;

// Of 0xRRGGBB.
constexpr Color Hex(int rgb, float alpha = 1) {
  return Color::FromBytes(rgb >> 16 & 0xFF, rgb >> 8 & 0xFF, rgb & 0xFF).WithAlpha(alpha);
}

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

// An atlas of a feature's own. It stands in a file of its own, and nothing else has to know of it:
//
//   static const Atlas mill("UI/Mill", 512, [](Sheet& sheet) { sheet.Add("Wheel", DrawWheel()); });
class Atlas {
 public:
  // The width is that of the image, in pixels.
  Atlas(std::string name, int width, void (*draw)(Sheet& sheet));
  static void WriteAll(const std::string& resources);

 private:
  std::string name_;
  int width_;
  void (*draw_)(Sheet&);
};

}  // namespace style
