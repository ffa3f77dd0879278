#pragma once

#include "engine/scene/Component.h"

// Lets a renderer vanish little by little. (The beginning of it.)
class VFXFadeOut final : public engine::Component {
 public:
  void StartVFX(float seconds);
};
