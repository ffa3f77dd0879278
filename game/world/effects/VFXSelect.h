#pragma once

#include "engine/scene/Component.h"

// The rim of light around what is selected. (The beginning of it.)
class VFXSelect final : public engine::Component {
 public:
  void Play();
  void PlayOnce();
  void DeselectTargetFX();
};
