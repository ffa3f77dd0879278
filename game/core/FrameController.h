#pragma once

#include "engine/scene/Component.h"

// Limits the frame rate to what the game needs, to save the battery.
class FrameController final : public engine::Component {
 public:
  void Start() override { ResetFPS(); }
  void ResetFPS();
};
