#pragma once

#include "engine/scene/Component.h"

// Spares the battery: the game needs no more frames than these.
class FrameController final : public engine::Component {
 public:
  void Start() override { ResetFPS(); }
  void ResetFPS();
};
