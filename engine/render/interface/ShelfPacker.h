#pragma once

#include "engine/math/Vector.h"

#include <optional>
#include <vector>

namespace engine {

// Finds places for many small pictures in a large square one, in rows of pictures with a similar height.
class ShelfPacker {
 public:
  explicit ShelfPacker(int side) : side_(side) {}
  // Returns the upper left corner; an empty optional if there is no room left.
  std::optional<Vector2> Place(int width, int height);
  void Clear() { shelves_.clear(); }

 private:
  struct Shelf {
    int top = 0, height = 0, end = 0;
  };
  int side_;
  std::vector<Shelf> shelves_;
};

}  // namespace engine
