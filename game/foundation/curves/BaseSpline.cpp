#include "game/foundation/curves/BaseSpline.h"

#include "game/foundation/curves/SplineIterator.h"

using engine::Vector3;

SplineIterator BaseSpline::GetIterator() const { return GetPartialIterator(0, GetSegmentCount()); }
SplineIterator BaseSpline::GetReverseIterator() const { return GetPartialReverseIterator(0, GetSegmentCount()); }
SplineIterator BaseSpline::GetPartialIterator(int a, int b) const { return {shared_from_this(), false, a, b}; }
SplineIterator BaseSpline::GetPartialReverseIterator(int a, int b) const { return {shared_from_this(), true, a, b}; }

std::vector<Vector3> BaseSpline::GenerateDrawPoints(int steps) const {
  std::vector<Vector3> points;
  if (GetSegmentCount() == 0) return points;
  points.reserve(static_cast<std::size_t>(GetSegmentCount()) * steps + 1);
  points.push_back(GetDrawPosition(0, 0));
  for (int segment = 0; segment < GetSegmentCount(); segment++) {
    for (int step = 1; step <= steps; step++) {
      points.push_back(GetDrawPosition(segment, static_cast<float>(step) / static_cast<float>(steps)));
    }
  }
  return points;
}

float SplineUtil::WrapPosition(BaseSpline::SplineWrapMode mode, float position, float length) {
  if (!(length > 0)) return 0;
  if (mode == BaseSpline::SplineWrapMode::Once) return engine::Clamp(position, 0, length);
  if (position >= 0 && position < length) return position;
  float rounds = position < 0 ? std::trunc(-position / length) + 1 : std::trunc(position / length);
  float wrapped = position < 0 ? position + rounds * length : position - rounds * length;
  bool isOnTheWayBack = mode == BaseSpline::SplineWrapMode::PingPong && std::fmod(rounds, 2.0f) != 0;
  return isOnTheWayBack ? length - wrapped : wrapped;
}
