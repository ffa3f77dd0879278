#pragma once

#include "engine/scene/SceneObject.h"
#include "game/foundation/curves/BaseSpline.h"

#include <memory>

// A position that moves along a curve, or along some of its segments.
class SplineIterator {
 public:
  SplineIterator() = default;
  SplineIterator(std::shared_ptr<const BaseSpline> spline, bool reverse, int start, int end);

  // Moves by `length`. At an end of the curve its wrap mode applies; with PingPong the rest of this movement is dropped
  // when the direction changes.
  void Iterate(float length);
  void Reset();
  void SetToStart() { SetSegmentIndex(startIndex_); }
  void SetToEnd();
  void SetSegmentIndex(int segment);
  // Set the position as the distance from the curve's start, or as a part of the curve's length.
  void SetOffset(float length);
  void SetOffsetPercent(float part);
  // Call this if the curve lies in the local space of an object: positions are then returned in world space.
  void SetTransform(engine::SceneObject* transform) { transform_ = transform; }

  // Whether the position has moved beyond an end of a curve with the wrap mode Once.
  bool IsOnceOut() const { return isOnceOut_; }
  engine::Vector3 GetPosition() const;
  engine::Vector3 GetTangent() const;
  engine::Vector3 GetNormal() const;
  float GetOffset() const;
  float GetOffsetPercent() const;

 private:
  void WalkBack(float distance);
  void WalkOn(float distance);
  // Called when an end is reached. Returns false if the present movement stops there.
  bool Wrap(bool atStart);

  std::shared_ptr<const BaseSpline> spline_;
  engine::Ref<engine::SceneObject> transform_;
  int startIndex_ = 0, endIndex_ = 0;  // the first segment, and the one after the last
  int segment_ = 0;
  float position_ = 0;  // distance from the start of the segment
  bool isReverse_ = false;
  bool isBack_ = false;  // whether the direction has changed at an end
  bool isOnceOut_ = false;
};
