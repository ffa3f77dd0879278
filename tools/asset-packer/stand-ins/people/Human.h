#pragma once

#include "tools/asset-packer/stand-ins/craft/Skeleton.h"

namespace standins::people {

// The skeleton of all people, who are about 1.5 high and have large heads. At rest they look along z, their right side
// is where x is larger, and arms and legs hang straight down:
//
//   Hips - Spine - Neck - Head
//     |      +-- LeftArm - LeftForeArm - LeftHand     (and the right ones)
//     +-- LeftUpLeg - LeftLeg - LeftFoot
const Skeleton& HumanSkeleton();

}  // namespace standins::people
