#pragma once

#include "game/foundation/curves/BaseSpline.h"

#include <array>
#include <vector>

// A curve whose segments are cubic: each goes from one point to the next and is drawn towards two more on its way.
class CubicSpline : public BaseSpline {
 public:
  int GetSegmentCount() const override { return static_cast<int>(segments_.size()); }
  float GetSegmentLength(int segment) const override;
  float GetSegmentStartLength(int segment) const override { return segments_.at(segment).start; }
  float GetSegmentEndLength(int segment) const override;
  int FindSegment(float offset) const override;
  engine::Vector3 GetDrawPosition(int segment, float t) const override;
  engine::Vector3 GetPosition(int segment, float distance) const override;
  engine::Vector3 GetTangent(int segment, float distance) const override;
  engine::Vector3 GetNormal(int segment, float distance) const override;

 protected:
  // The four points of each segment.
  void BuildSegments(const std::vector<std::array<engine::Vector3, 4>>& segments);

 private:
  struct Segment {
    std::array<engine::Vector3, 4> points;
    std::vector<float> lengths;  // from the start to each step
    float start = 0;             // the length of what comes before
  };
  // The part of the segment, from 0 to 1, at which so much of its length is done.
  float PartAt(const Segment& segment, float distance) const;

  std::vector<Segment> segments_;
};
