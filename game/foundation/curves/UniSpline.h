#pragma once

#include "game/foundation/curves/CubicSpline.h"

// A curve that goes through its points. Its direction at each point is calculated from the neighbouring points, given
// by `Tangents`, or controlled by tension, continuity and bias.
class UniSpline final : public CubicSpline {
 public:
  void Build() override;
  int GetPointCount() const override { return static_cast<int>(Points.size()); }

  UniSplineType Type = UniSplineType::CatmullRom;
  std::vector<engine::Vector3> Points;
  std::vector<engine::Vector3> Tangents;        // for Hermite
  float Tension = 0, Continuity = 0, Bias = 0;  // for KochanekBartels

 private:
  // Returns the direction in which the curve arrives at a point or leaves it.
  engine::Vector3 TangentAt(int point, bool isLeaving) const;
};
