#pragma once

#include "tools/asset-packer/stand-ins/motions/Poses.h"

#include <functional>
#include <string>
#include <vector>

namespace standins::motions {

// Builds a clip in which a person moves from pose to pose, softly out of one and into the next. Times are seconds since
// the start:
//
//   Motion().To(0.4f, Bend(40)).Hold(0.9f).Rest(1.4f).Once("bow01")
class Motion {
 public:
  explicit Motion(Pose start = {});

  Motion& To(float time, const Pose& pose);
  Motion& Hold(float time) { return To(time, Pose(last_)); }
  // Goes back to standing at ease.
  Motion& Rest(float time) { return To(time, {}); }
  // Jumps into the pose, up to `height` above the ground.
  Motion& Hop(float time, const Pose& pose, float height);
  // Moves to another pose and back, `times` times.
  Motion& Repeat(float time, int times, const Pose& other);
  // Sways `times` times: adds the difference to the last pose and then subtracts it.
  Motion& Sway(float time, int times, const Pose& difference);
  // Moves in `steps` steps through the poses that `poseAt` returns for 0 to 1.
  Motion& Follow(float time, int steps, const std::function<Pose(float)>& poseAt);

  Clip Once(std::string name) const;
  Clip Loop(std::string name) const;

 private:
  int StepsUntil(float time) const;

  std::vector<Skeleton::Key> keys_;
  Pose last_;
};

}  // namespace standins::motions
