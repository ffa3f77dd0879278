#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

// The bones that a piece of clothing hangs on, by name and in the order of its mesh, so that it can be bound to the
// skeleton of whoever wears it.
class SkinnedMeshBones final : public engine::Component {
 public:
  std::string rootBone;
  std::vector<std::string> bones;
};
