#include "game/foundation/curves/CubicSpline.h"

#include <algorithm>

using engine::Vector3;

namespace {

using Points = std::array<Vector3, 4>;

Vector3 PointAt(const Points& p, float t) {
  float u = 1 - t;
  return p[0] * (u * u * u) + p[1] * (3 * u * u * t) + p[2] * (3 * u * t * t) + p[3] * (t * t * t);
}

// Returns the derivative. Its length is the speed with which the position moves as `t` grows.
Vector3 VelocityAt(const Points& p, float t) {
  float u = 1 - t;
  return ((p[1] - p[0]) * (u * u) + (p[2] - p[1]) * (2 * u * t) + (p[3] - p[2]) * (t * t)) * 3;
}

}  // namespace

void CubicSpline::BuildSegments(const std::vector<Points>& segments) {
  segments_.clear();
  length_ = 0;
  buildNum_++;
  for (const Points& points : segments) {
    Segment segment{points, {0}, length_};
    Vector3 last = points[0];
    for (int step = 1; step <= StepCount(); step++) {
      Vector3 next = PointAt(points, static_cast<float>(step) / static_cast<float>(StepCount()));
      segment.lengths.push_back(segment.lengths.back() + Distance(last, next));
      last = next;
    }
    length_ += segment.lengths.back();
    segments_.push_back(std::move(segment));
  }
}

float CubicSpline::GetSegmentLength(int segment) const { return segments_.at(segment).lengths.back(); }
float CubicSpline::GetSegmentEndLength(int segment) const {
  return GetSegmentStartLength(segment) + GetSegmentLength(segment);
}

int CubicSpline::FindSegment(float offset) const {
  auto behind = std::ranges::upper_bound(segments_, offset, {}, &Segment::start);
  return behind == segments_.begin() ? 0 : static_cast<int>(behind - segments_.begin()) - 1;
}

Vector3 CubicSpline::GetDrawPosition(int segment, float t) const { return PointAt(segments_.at(segment).points, t); }

Vector3 CubicSpline::GetPosition(int segment, float distance) const {
  return GetDrawPosition(segment, PartAt(segments_.at(segment), distance));
}

Vector3 CubicSpline::GetTangent(int segment, float distance) const {
  const Segment& found = segments_.at(segment);
  float part = PartAt(found, distance);
  Vector3 tangent = VelocityAt(found.points, part).Normalized();
  // If an end of the segment coincides with its control point, the derivative there is zero, so one nearby is used.
  return tangent != Vector3() ? tangent : VelocityAt(found.points, engine::Clamp(part, 0.01f, 0.99f)).Normalized();
}

// Returns the direction that is as far upwards as possible at a right angle to the curve.
Vector3 CubicSpline::GetNormal(int segment, float distance) const {
  Vector3 tangent = GetTangent(segment, distance);
  Vector3 normal = (Vector3::Up() - tangent * Dot(tangent, Vector3::Up())).Normalized();
  return normal != Vector3() ? normal : Vector3::Forward();
}

float CubicSpline::PartAt(const Segment& segment, float distance) const {
  const std::vector<float>& lengths = segment.lengths;
  float length = lengths.back();
  if (!(distance > 0) || length <= 0) return 0;
  if (distance >= length) return 1;
  switch (ReparamType) {
    case SplineReparamType::None:
      return distance / length;
    case SplineReparamType::Simple: {
      auto behind = std::ranges::upper_bound(lengths, distance);
      float before = *(behind - 1);
      auto steps = static_cast<float>(behind - lengths.begin() - 1) + (distance - before) / (*behind - before);
      return steps / static_cast<float>(lengths.size() - 1);
    }
    case SplineReparamType::RungeKutta: {
      float part = 0, step = distance / static_cast<float>(StepCount());
      auto slope = [&](float t) { return 1 / std::max(VelocityAt(segment.points, t).Length(), 1e-4f * length); };
      for (int i = 0; i < StepCount(); i++) {
        float k1 = slope(part), k2 = slope(part + step * k1 / 2), k3 = slope(part + step * k2 / 2);
        part += step * (k1 + 2 * k2 + 2 * k3 + slope(part + step * k3)) / 6;
      }
      return engine::Clamp01(part);
    }
  }
  return 0;
}
