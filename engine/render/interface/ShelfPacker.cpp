#include "engine/render/interface/ShelfPacker.h"

namespace engine {
namespace {

constexpr int kMostWaste = 8;  // pixels by which a row may be higher than a picture in it

}  // namespace

std::optional<Vector2> ShelfPacker::Place(int width, int height) {
  if (width > side_ || height > side_) return std::nullopt;
  for (Shelf& shelf : shelves_) {
    if (shelf.height < height || shelf.height > height + kMostWaste || shelf.end + width > side_) continue;
    shelf.end += width;
    return Vector2{static_cast<float>(shelf.end - width), static_cast<float>(shelf.top)};
  }
  int top = shelves_.empty() ? 0 : shelves_.back().top + shelves_.back().height;
  if (top + height > side_) return std::nullopt;
  shelves_.push_back({top, height, width});
  return Vector2{0, static_cast<float>(top)};
}

}  // namespace engine
