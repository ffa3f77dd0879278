#pragma once

#include "schema/design/Forward.h"

#include <memory>

// A decoration that stands in the town. (The beginning of it.)
class ArtifactData {
 public:
  std::shared_ptr<Kivra::Blueprint::Artifact> ArtifactRef;
};
