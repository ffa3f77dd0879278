#pragma once

#include "engine/math/Vector.h"

#include <memory>
#include <vector>

class SplineIterator;

// A curve through the world, along which fish swim. It is made of segments, one after the other, and places on it are
// given by their distance from its start or from the start of a segment. Held by std::shared_ptr.
class BaseSpline : public std::enable_shared_from_this<BaseSpline> {
 public:
  // What becomes of those who go on at an end.
  enum class SplineWrapMode { Once = 0, Repeat = 1, PingPong = 2, Loop = 3 };
  // How a distance becomes a place on a segment: in proportion, by a table, or by following the curve.
  enum class SplineReparamType { None = 0, Simple = 1, RungeKutta = 2 };
  enum class UniSplineType { CatmullRom = 0, Hermite = 1, KochanekBartels = 2 };
  enum class SplinePointType { Corner = 0, Smooth = 1, Bezier = 2, BezierCorner = 3 };
  enum class SplineSegmentType { Linear = 0, Curve = 1 };
  using SplineIterator = ::SplineIterator;

  virtual ~BaseSpline() = default;

  // To be called after a change of what the curve is made from.
  virtual void Build() = 0;
  virtual int GetPointCount() const = 0;
  virtual int GetSegmentCount() const = 0;
  virtual float GetSegmentLength(int segment) const = 0;
  virtual float GetSegmentStartLength(int segment) const = 0;
  virtual float GetSegmentEndLength(int segment) const = 0;
  virtual int FindSegment(float offset) const = 0;
  // At a part of the segment, from 0 to 1.
  virtual engine::Vector3 GetDrawPosition(int segment, float t) const = 0;
  virtual engine::Vector3 GetPosition(int segment, float distance) const = 0;
  virtual engine::Vector3 GetTangent(int segment, float distance) const = 0;
  virtual engine::Vector3 GetNormal(int segment, float distance) const = 0;

  // Of the whole curve, or of the segments from the one up to before the other.
  SplineIterator GetIterator() const;
  SplineIterator GetReverseIterator() const;
  SplineIterator GetPartialIterator(int a, int b) const;
  SplineIterator GetPartialReverseIterator(int a, int b) const;
  // So many steps in each segment, and the start.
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
  int stepCount_ = 8;  // how finely a segment is measured
};

namespace SplineUtil {

// Where one is who has gone so far on something of that length.
float WrapPosition(BaseSpline::SplineWrapMode mode, float position, float length);

}  // namespace SplineUtil
