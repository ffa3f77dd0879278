#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Matrix.h"

#include <vector>

namespace engine {

class Camera;
class Renderer;

// A coarse picture that is made without the graphics card and only tells how much of it solid things fill. With it, a
// camera can look for a good place before it goes there. Use it at once: it refers to renderers that may be
// destroyed later.
class OcclusionBuffer {
 public:
  explicit OcclusionBuffer(const Camera& camera) : camera_(camera) {}

  // Must not be called for renderers that always turn towards the camera.
  void Add(const Renderer& renderer, const Bounds& bounds) { solids_.push_back({&renderer, bounds, false, {}}); }
  // Returns how much of the picture is filled, from 0 to 1, for a camera with the matrix `toClip`. Ignores things that
  // do not reach above the height `floor`.
  float Filled(const Matrix& toClip, float floor);

 private:
  static constexpr int kColumns = 32, kRows = 20;
  // `isClosed` means that the triangle belongs to a closed shape, whose inside is never seen.
  struct Triangle {
    Vector3 corners[3];
    bool isClosed;
  };
  // The triangles are only computed when the solid comes into view, because most never do.
  struct Solid {
    const Renderer* renderer;
    Bounds bounds;
    bool isKnown;
    std::vector<Triangle> triangles;
  };
  struct Corner {
    float x, y, w, depth;  // in clip space
  };
  static bool IsAside(const Corner (&corners)[3]);
  static bool IsTurnedAway(const Corner (&corners)[3]);
  void Find(Solid& solid) const;
  void Fill(const Corner& a, const Corner& b, const Corner& c);

  const Camera& camera_;
  std::vector<Solid> solids_;
  std::vector<bool> filled_;
};

}  // namespace engine
