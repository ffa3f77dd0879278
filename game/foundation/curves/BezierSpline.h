#pragma once

#include "game/foundation/curves/CubicSpline.h"

// A curve that is drawn by hand: its points stand in order, each with the two that bend the way to the next.
class BezierSpline final : public CubicSpline {
 public:
  void Build() override;
  int GetPointCount() const override { return static_cast<int>(Points.size()); }

  std::vector<engine::Vector3> Points;
};
