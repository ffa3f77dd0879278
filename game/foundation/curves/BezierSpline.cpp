#include "game/foundation/curves/BezierSpline.h"

void BezierSpline::Build() {
  std::vector<std::array<engine::Vector3, 4>> segments;
  for (std::size_t i = 0; i + 3 < Points.size(); i += 3) {
    segments.push_back({Points[i], Points[i + 1], Points[i + 2], Points[i + 3]});
  }
  BuildSegments(segments);
}
