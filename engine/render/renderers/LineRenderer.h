#pragma once

#include "engine/math/Color.h"
#include "engine/render/renderers/Renderer.h"

#include <vector>

namespace engine {

// A band along `points`, such as a fishing line. It always turns its full width to the camera.
class LineRenderer final : public Renderer {
 public:
  std::vector<Vector3> points;
  bool isInWorld = true;  // if false, the points are in the object's space
  float startWidth = 0.1f, endWidth = 0.1f;
  Color startColor, endColor;

  Bounds WorldBounds() const override;

 private:
  void BuildGeometry(Geometry& geometry, const Camera& camera) const override;
  std::uint64_t ShapeVersion() const override { return 0; }
  bool FacesCamera() const override { return true; }
};

}  // namespace engine
