#pragma once

#include "engine/scene/Component.h"

// Tells the other players where the character is while the player steers it with the joystick. (The beginning of it.)
class VrModeController final : public engine::Component {
 public:
  // Switching it off tells them once more.
  void SetIsVrMode(bool on);
};
