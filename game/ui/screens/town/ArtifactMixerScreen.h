#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>

class ArtifactMixerData;

// What the mixer's three screens share: for filling it, for its wait, and for its reward. (The beginning of it.)
class ArtifactMixerScreen : public PopupBaseType1 {
 public:
  std::shared_ptr<ArtifactMixerData> mixerData;
};
