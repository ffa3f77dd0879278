/*
 * Turns the points and their tangents into cubic segments with two control points each, which
 * BuildSegments() takes over. Build() must run again after a change to the public fields for the
 * segments to reflect it.
 */
#include "game/foundation/curves/UniSpline.h"

using engine::Vector3;

void UniSpline::Build() {
  std::vector<std::array<Vector3, 4>> segments;
  // With fewer than two points the list stays empty.
  for (int i = 0; i + 1 < GetPointCount(); i++) {
    segments.push_back(
        {Points[i], Points[i] + TangentAt(i, true) / 3, Points[i + 1] - TangentAt(i + 1, false) / 3, Points[i + 1]});
  }
  BuildSegments(segments);
}

Vector3 UniSpline::TangentAt(int point, bool isLeaving) const {
  if (Type == UniSplineType::Hermite) {
    return point < static_cast<int>(Tangents.size()) ? Tangents[point] : Vector3();
  }
  // At an end of the curve the missing side counts as zero: for points at 0, 2 and 6, CatmullRom
  // gives 1, 3 and 2.
  Vector3 before = point > 0 ? Points[point] - Points[point - 1] : Vector3();
  Vector3 after = point + 1 < GetPointCount() ? Points[point + 1] - Points[point] : Vector3();
  if (Type == UniSplineType::CatmullRom) return (before + after) / 2;
  // The opposite signs make the arriving and leaving directions differ, which forms a corner.
  float continuity = isLeaving ? Continuity : -Continuity;
  return (before * ((1 + Bias) * (1 + continuity)) + after * ((1 - Bias) * (1 - continuity))) * ((1 - Tension) / 2);
}
