#pragma once

#include "game/foundation/curves/BaseSpline.h"

#include <array>
#include <vector>

// A curve of cubic segments. Each segment has a start, two control points and an end.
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
  // Each segment is given by its start, two control points and end.
  void BuildSegments(const std::vector<std::array<engine::Vector3, 4>>& segments);

 private:
  struct Segment {
    std::array<engine::Vector3, 4> points;
    std::vector<float> lengths;  // lengths from the segment's start to each step
    float start = 0;             // total length of the segments before this one
  };
  // Returns the part of the segment, from 0 to 1, that lies within `distance` of its start.
  float PartAt(const Segment& segment, float distance) const;

  std::vector<Segment> segments_;
};
