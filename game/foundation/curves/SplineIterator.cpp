/*
 * Moves a position along a range of a curve's segments, kept as a segment and a distance within
 * it. Iterate() chooses a direction and hands the distance to WalkOn() or WalkBack(), which cross
 * segments until it is used up and call Wrap() at an end of the range. The getters ask the curve
 * for the current place and apply the transform, if one is set. The curve must be set before
 * moving or reading.
 */
#include "game/foundation/curves/SplineIterator.h"

#include <cmath>

using engine::Vector3;

SplineIterator::SplineIterator(std::shared_ptr<const BaseSpline> spline, bool reverse, int start, int end)
    : spline_(std::move(spline)),
      startIndex_(std::min(start, end)),
      endIndex_(std::max(start, end)),
      isReverse_(reverse) {
  Reset();
}

void SplineIterator::Reset() {
  isReverse_ ? SetToEnd() : SetToStart();
  // Only this clears the two flags; setting a position leaves them as they are.
  isBack_ = isOnceOut_ = false;
}

void SplineIterator::SetToEnd() {
  // An empty range has no last segment whose length could be asked for.
  if (endIndex_ == startIndex_) return SetToStart();
  segment_ = endIndex_ - 1;
  position_ = spline_->GetSegmentLength(segment_);
}

void SplineIterator::SetSegmentIndex(int segment) {
  segment_ = segment;
  position_ = 0;
}

void SplineIterator::SetOffset(float length) {
  float offset = SplineUtil::WrapPosition(spline_->WrapMode, length, spline_->Length());
  segment_ = spline_->FindSegment(offset);
  position_ = offset - spline_->GetSegmentStartLength(segment_);
}

void SplineIterator::SetOffsetPercent(float part) {
  SetOffset(SplineUtil::WrapPosition(spline_->WrapMode, part, 1) * spline_->Length());
}

Vector3 SplineIterator::GetPosition() const {
  Vector3 position = spline_->GetPosition(segment_, position_);
  return transform_ ? transform_->PointToWorld(position) : position;
}

Vector3 SplineIterator::GetTangent() const {
  Vector3 tangent = spline_->GetTangent(segment_, position_);
  if (isReverse_) tangent = -tangent;
  // A tangent is a direction, so it is rotated but not shifted.
  return transform_ ? transform_->LocalRotation() * tangent : tangent;
}

Vector3 SplineIterator::GetNormal() const {
  Vector3 normal = spline_->GetNormal(segment_, position_);
  return transform_ ? transform_->LocalRotation() * normal : normal;
}

float SplineIterator::GetOffset() const { return spline_->GetSegmentStartLength(segment_) + position_; }

float SplineIterator::GetOffsetPercent() const {
  float part = spline_->Length() > 0 ? GetOffset() / spline_->Length() : 0;
  return isReverse_ ? 1 - part : part;
}

void SplineIterator::Iterate(float length) {
  // Without this test, a range of no length would repeat forever, since crossing it uses up no
  // distance. The negated comparison also catches NaN.
  bool isEmpty = startIndex_ == endIndex_ ||
                 !(spline_->GetSegmentEndLength(endIndex_ - 1) > spline_->GetSegmentStartLength(startIndex_));
  if (isEmpty || !std::isfinite(length)) return;
  if (isReverse_) length = -length;
  // Two reversals cancel out: after a PingPong turn, a negative length walks on again.
  isBack_ != (length < 0) ? WalkBack(std::abs(length)) : WalkOn(std::abs(length));
}

void SplineIterator::WalkBack(float distance) {
  // With position_ 2, distance 5 and a previous segment of length 4, 3 is left over and the
  // position ends at 1 in that segment.
  while (distance > position_) {
    distance -= position_;
    if (segment_ > startIndex_) {
      segment_--;
      position_ = spline_->GetSegmentLength(segment_);
    } else if (!Wrap(true)) {
      return;
    }
  }
  position_ -= distance;
}

void SplineIterator::WalkOn(float distance) {
  for (float rest; position_ + distance > spline_->GetSegmentLength(segment_); distance -= rest) {
    // Must be taken before the segment changes, since the loop subtracts it afterwards.
    rest = spline_->GetSegmentLength(segment_) - position_;
    if (segment_ + 1 < endIndex_) {
      SetSegmentIndex(segment_ + 1);
    } else if (!Wrap(false)) {
      return;
    }
  }
  position_ += distance;
}

// For the modes that do not go on, the position is put exactly on the end it reached.
bool SplineIterator::Wrap(bool atStart) {
  using enum BaseSpline::SplineWrapMode;
  bool goesOn = spline_->WrapMode == Repeat || spline_->WrapMode == Loop;
  if (spline_->WrapMode == Once) isOnceOut_ = true;
  if (spline_->WrapMode == PingPong) isBack_ = !isBack_;
  // With Repeat and Loop, the movement goes on from the other end.
  atStart == goesOn ? SetToEnd() : SetToStart();
  return goesOn;
}
