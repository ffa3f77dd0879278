#pragma once

#include "engine/math/Matrix.h"

#include <vector>

namespace engine {

struct Surface;

// A coarse picture that tells only where something is, made without the card.
class Sketch {
 public:
  explicit Sketch(const Matrix& toClip) : toClip_(toClip), filled_(kColumns * kRows) {}

  // The triangles whose indices lie there, but for those that are wholly below the floor. Of what is closed, the inside
  // is not seen.
  void Add(const Surface& surface, std::size_t first, std::size_t end, float floor, bool isClosed);
  // The part of the picture in which something is.
  float Filled() const;

 private:
  static constexpr int kColumns = 32, kRows = 20;
  struct Corner {
    float x, y, w, depth;  // in clip space
  };
  void Fill(Vector2 a, Vector2 b, Vector2 c, bool isClosed);

  Matrix toClip_;
  std::vector<bool> filled_;
};

}  // namespace engine
