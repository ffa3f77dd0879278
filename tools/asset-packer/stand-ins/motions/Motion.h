#pragma once

#include "tools/asset-packer/stand-ins/motions/Poses.h"

#include <functional>
#include <string>
#include <vector>

namespace standins::motions {

// A person's way from pose to pose, softly out of one and into the next. Times are seconds since the start:
//
//   Motion().To(0.4f, Bend(40)).Hold(0.9f).Rest(1.4f).Once("bow01")
class Motion {
 public:
  explicit Motion(Pose start = {});

  Motion& To(float time, const Pose& pose);
  Motion& Hold(float time) { return To(time, Pose(last_)); }
  // Back to standing at ease.
  Motion& Rest(float time) { return To(time, {}); }
  // Through the air.
  Motion& Hop(float time, const Pose& pose, float height);
  // So many times to another pose and back.
  Motion& Repeat(float time, int times, const Pose& other);
  // The same by a difference, which is added and taken away in turn.
  Motion& Sway(float time, int times, const Pose& difference);
  // Through the poses that the function gives for 0 to 1, in so many steps.
  Motion& Follow(float time, int steps, const std::function<Pose(float)>& poseAt);

  Clip Once(std::string name) const;
  Clip Loop(std::string name) const;

 private:
  int StepsUntil(float time) const;

  std::vector<Skeleton::Key> keys_;
  Pose last_;
};

}  // namespace standins::motions
