#pragma once

#include "engine/math/Vector.h"

#include <memory>
#include <vector>

class SplineIterator;

// A curve in space, such as a path for fish. It consists of segments, and a position on it is given as the distance
// from the start of the curve or of a segment. A curve must be held by std::shared_ptr.
class BaseSpline : public std::enable_shared_from_this<BaseSpline> {
 public:
  // What happens at the ends of the curve.
  enum class SplineWrapMode { Once = 0, Repeat = 1, PingPong = 2, Loop = 3 };
  // How a distance is converted to a position on a segment: in proportion, with a table, or by following the curve step
  // by step.
  enum class SplineReparamType { None = 0, Simple = 1, RungeKutta = 2 };
  enum class UniSplineType { CatmullRom = 0, Hermite = 1, KochanekBartels = 2 };
  enum class SplinePointType { Corner = 0, Smooth = 1, Bezier = 2, BezierCorner = 3 };
  enum class SplineSegmentType { Linear = 0, Curve = 1 };
  using SplineIterator = ::SplineIterator;

  virtual ~BaseSpline() = default;

  // Call this after changing the points or other properties of the curve.
  virtual void Build() = 0;
  virtual int GetPointCount() const = 0;
  virtual int GetSegmentCount() const = 0;
  virtual float GetSegmentLength(int segment) const = 0;
  virtual float GetSegmentStartLength(int segment) const = 0;
  virtual float GetSegmentEndLength(int segment) const = 0;
  virtual int FindSegment(float offset) const = 0;
  // Here `t` is the part of the segment, from 0 to 1.
  virtual engine::Vector3 GetDrawPosition(int segment, float t) const = 0;
  virtual engine::Vector3 GetPosition(int segment, float distance) const = 0;
  virtual engine::Vector3 GetTangent(int segment, float distance) const = 0;
  virtual engine::Vector3 GetNormal(int segment, float distance) const = 0;

  // The partial iterators cover the segments from `a` up to, but excluding, `b`.
  SplineIterator GetIterator() const;
  SplineIterator GetReverseIterator() const;
  SplineIterator GetPartialIterator(int a, int b) const;
  SplineIterator GetPartialReverseIterator(int a, int b) const;
  // Returns the start of the curve and `steps` points for each segment.
  std::vector<engine::Vector3> GenerateDrawPoints(int steps) const;

  float Length() const { return length_; }
  int BuildNum() const { return buildNum_; }
  int StepCount() const { return stepCount_; }
  void SetStepCount(int count) {
    if (count >= 2) stepCount_ = count;
  }

  SplineWrapMode WrapMode = SplineWrapMode::Once;
  SplineReparamType ReparamType = SplineReparamType::None;

 protected:
  float length_ = 0;
  int buildNum_ = 0;

 private:
  int stepCount_ = 8;  // steps in which the length of a segment is measured
};

namespace SplineUtil {

// Brings `position` back into the range from 0 to `length` if it lies outside, in the way that `mode` says.
float WrapPosition(BaseSpline::SplineWrapMode mode, float position, float length);

}  // namespace SplineUtil
