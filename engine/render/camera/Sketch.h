#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Matrix.h"

#include <vector>

namespace engine {

class Camera;
class Renderer;

// A coarse picture that is made without the card and tells only how much of it solid things fill. A camera can look for
// a good place with it before it goes there. It is good for the call that makes it.
class Sketch {
 public:
  explicit Sketch(const Camera& camera) : camera_(camera) {}

  // Nothing that faces the camera.
  void Add(const Renderer& renderer, const Bounds& bounds) { solids_.push_back({&renderer, bounds, false, {}}); }
  // The part of such a picture in which something is, without what does not reach above the floor.
  float Filled(const Matrix& toClip, float floor);

 private:
  static constexpr int kColumns = 32, kRows = 20;
  // Of what is closed, the inside is not seen.
  struct Triangle {
    Vector3 corners[3];
    bool isClosed;
  };
  // Most are never before the eye, and need no triangles.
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
