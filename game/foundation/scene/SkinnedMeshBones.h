#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

// The names of the bones that a piece of clothing is bound to, in the order of its mesh. With these it can be bound to
// the skeleton of the character who wears it.
class SkinnedMeshBones final : public engine::Component {
 public:
  std::string rootBone;
  std::vector<std::string> bones;
};
