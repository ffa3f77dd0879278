/*
 * Holds the resting pose of a person as a table of bones, built on the first call and shared by
 * all later ones.
 */
#include "tools/asset-packer/stand-ins/people/Human.h"

namespace standins::people {

const Skeleton& HumanSkeleton() {
  // Places are measured from the ground between the feet, not from the parent, so moving a bone
  // here does not move its children. A parent is listed before its children.
  static const Skeleton skeleton({
      {"Hips", "", {0, 0.49f, 0}},
      {"Spine", "Hips", {0, 0.56f, 0}},
      {"Neck", "Spine", {0, 0.86f, 0}},
      {"Head", "Neck", {0, 0.92f, 0}},
      {"LeftArm", "Spine", {-0.19f, 0.82f, 0}},
      {"LeftForeArm", "LeftArm", {-0.19f, 0.65f, 0}},
      {"LeftHand", "LeftForeArm", {-0.19f, 0.49f, 0}},
      {"RightArm", "Spine", {0.19f, 0.82f, 0}},
      {"RightForeArm", "RightArm", {0.19f, 0.65f, 0}},
      {"RightHand", "RightForeArm", {0.19f, 0.49f, 0}},
      {"LeftUpLeg", "Hips", {-0.08f, 0.46f, 0}},
      {"LeftLeg", "LeftUpLeg", {-0.08f, 0.26f, 0}},
      {"LeftFoot", "LeftLeg", {-0.08f, 0.07f, 0}},
      {"RightUpLeg", "Hips", {0.08f, 0.46f, 0}},
      {"RightLeg", "RightUpLeg", {0.08f, 0.26f, 0}},
      {"RightFoot", "RightLeg", {0.08f, 0.07f, 0}},
  });
  return skeleton;
}

}  // namespace standins::people
