#pragma once

#include "game/foundation/curves/CubicSpline.h"

// A curve that is drawn by hand. `Points` has a point of the curve, two control points, the next point of the curve,
// and so on.
class BezierSpline final : public CubicSpline {
 public:
  void Build() override;
  int GetPointCount() const override { return static_cast<int>(Points.size()); }

  std::vector<engine::Vector3> Points;
};
