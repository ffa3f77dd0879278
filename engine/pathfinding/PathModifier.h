#pragma once

#include "engine/scene/Component.h"

namespace engine {

class Path;

// Improves the paths that are found for the PathSeeker on the same object.
class PathModifier : public Component {
 public:
  virtual void Apply(Path& path) = 0;
};

}  // namespace engine
