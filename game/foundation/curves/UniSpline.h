#pragma once

#include "game/foundation/curves/CubicSpline.h"

// A curve that finds its own way through its points: as a matter of course, by given tangents, or by how tight it is to
// be at each.
class UniSpline final : public CubicSpline {
 public:
  void Build() override;
  int GetPointCount() const override { return static_cast<int>(Points.size()); }

  UniSplineType Type = UniSplineType::CatmullRom;
  std::vector<engine::Vector3> Points;
  std::vector<engine::Vector3> Tangents;        // for Hermite
  float Tension = 0, Continuity = 0, Bias = 0;  // for KochanekBartels

 private:
  // The curve's direction where it comes to a point and where it leaves it.
  engine::Vector3 TangentAt(int point, bool isLeaving) const;
};
