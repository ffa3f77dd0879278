/*
 * Packs the pictures of each atlas into one PNG and writes an XML list of their places beside it.
 * Atlas objects enter themselves in a shared list when they are constructed. WriteAll later goes
 * through that list, gives each atlas a fresh Sheet to fill through Add, and then calls Write, so
 * it has to run after the static atlases exist.
 */
#include "tools/style-sheet/Sheet.h"

#include "engine/platform/files/Files.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace style {
namespace {

constexpr int kGap = 2;  // pixels between two pictures, so that they don't run into each other

// The list is a static inside a function, so that it is constructed on first use. Atlases in other
// source files may be constructed before the globals of this one.
std::vector<const Atlas*>& AllAtlases() {
  static std::vector<const Atlas*> all;
  return all;
}

}  // namespace

Atlas::Atlas(std::string name, int width, void (*draw)(Sheet& sheet))
    : name_(std::move(name)), width_(width), draw_(draw) {
  // Only the pointer is kept, so an atlas has to live until WriteAll has run, as static objects
  // do.
  AllAtlases().push_back(this);
}

void Atlas::WriteAll(const std::string& resources) {
  for (const Atlas* atlas : AllAtlases()) {
    Sheet sheet(atlas->width_);
    atlas->draw_(sheet);
    sheet.Write(resources, atlas->name_);
  }
}

void Sheet::Add(std::string name, Picture picture, int sideBorder, int endBorder) {
  entries_.push_back({std::move(name), std::move(picture), sideBorder, endBorder});
}

void Sheet::Write(const std::string& resources, const std::string& name) const {
  // Places the pictures in rows, the highest first.
  std::vector<const Entry*> order;
  for (const Entry& entry : entries_) order.push_back(&entry);
  // The sort is stable: pictures of equal height keep the order in which they were added, and the
  // same input gives the same layout.
  std::ranges::stable_sort(order, std::greater(), [](auto* entry) { return entry->picture.Height(); });
  int x = kGap, y = kGap, row = 0;
  std::vector<std::pair<int, int>> places;
  for (const Entry* entry : order) {
    // In a sheet 512 pixels wide, pictures of 100 pixels start at 2, 104, 206, 308 and 410. The
    // fifth needs exactly 512 and fits; a sixth starts a new row. The sheet must be wide enough
    // for its widest picture and two gaps.
    if (x + entry->picture.Width() + kGap > width_) {
      x = kGap;
      // The finished row's height is added and reset in one step, so that the next row measures
      // only its own pictures.
      y += std::exchange(row, 0) + kGap;
    }
    places.emplace_back(x, y);
    x += entry->picture.Width() + kGap;
    row = std::max(row, entry->picture.Height());
  }

  engine::Image image{width_, y + row + kGap, {}};
  // The new values are zero, so the gaps and the unused ends of rows stay fully transparent.
  image.Pixels.resize(static_cast<std::size_t>(image.Width) * image.Height * 4);
  std::vector<std::string> lines;
  for (std::size_t i = 0; i < order.size(); i++) {
    const Entry& entry = *order[i];
    auto [left, top] = places[i];
    engine::Image picture = entry.picture.ToImage();
    for (int row = 0; row < picture.Height; row++) {
      auto line = picture.Pixels.begin() + static_cast<std::ptrdiff_t>(row) * picture.Width * 4;
      std::copy_n(line, picture.Width * 4,
                  image.Pixels.begin() + (static_cast<std::ptrdiff_t>(top + row) * image.Width + left) * 4);
    }
    int side = entry.sideBorder * Picture::kPixelsPerPoint, end = entry.endBorder * Picture::kPixelsPerPoint;
    // The sprite has no border attribute if both widths are zero. Otherwise the side and end
    // widths alternate, in pixels like the place.
    std::string border = side || end ? fmt::format(" border=\"{0} {1} {0} {1}\"", side, end) : "";
    lines.push_back(fmt::format("  <sprite name=\"{}\" place=\"{} {} {} {}\"{}/>\n", entry.name, left, top,
                                entry.picture.Width(), entry.picture.Height(), border));
  }
  // Each line begins with the sprite's name, so sorting makes the order of the list independent of
  // the packing.
  std::ranges::sort(lines);
  std::string list = fmt::format("<!-- Made by tools/style-sheet. -->\n<atlas texture=\"{}\" pixelsPerPoint=\"{}\">\n",
                                 name, Picture::kPixelsPerPoint);
  for (const std::string& line : lines) list += line;
  engine::Files::Write(resources + "/" + name + ".xml", list + "</atlas>\n");
  engine::Files::Write(resources + "/" + name + ".png", image.EncodePng());
}

}  // namespace style
