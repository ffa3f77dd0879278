#pragma once

#include "engine/scene/SceneObject.h"
#include "game/foundation/curves/BaseSpline.h"

#include <memory>

// Somebody on their way along a curve, or along some of its segments.
class SplineIterator {
 public:
  SplineIterator() = default;
  SplineIterator(std::shared_ptr<const BaseSpline> spline, bool reverse, int start, int end);

  // Goes on by a distance. At an end the curve's wrap mode holds; who turns round there first comes to a stop.
  void Iterate(float length);
  void Reset();
  void SetToStart() { SetSegmentIndex(startIndex_); }
  void SetToEnd();
  void SetSegmentIndex(int segment);
  // By the distance from the curve's start, or as a part of its length.
  void SetOffset(float length);
  void SetOffsetPercent(float part);
  // Turns everything that is told into the world of this object.
  void SetTransform(engine::SceneObject* transform) { transform_ = transform; }

  // Went beyond an end of a curve that one walks only once.
  bool IsOnceOut() const { return isOnceOut_; }
  engine::Vector3 GetPosition() const;
  engine::Vector3 GetTangent() const;
  engine::Vector3 GetNormal() const;
  float GetOffset() const;
  float GetOffsetPercent() const;

 private:
  void WalkBack(float distance);
  void WalkOn(float distance);
  // Handles the end that was reached; false when the walk is over.
  bool Wrap(bool atStart);

  std::shared_ptr<const BaseSpline> spline_;
  engine::Ref<engine::SceneObject> transform_;
  int startIndex_ = 0, endIndex_ = 0;  // the first segment, and the one behind the last
  int segment_ = 0;
  float position_ = 0;  // from the start of the segment
  bool isReverse_ = false;
  bool isBack_ = false;  // has turned round at an end
  bool isOnceOut_ = false;
};
