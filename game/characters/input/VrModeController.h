#pragma once

#include "engine/scene/Component.h"

// Tells the other players where the character is while the player moves it with the joystick.
class VrModeController final : public engine::Component {
 public:
  void FixedUpdate() override;

  bool IsVrMode() const { return _isVrMode; }
  // Switching the mode off tells the other players once more.
  void SetIsVrMode(bool on);

 private:
  void SendRouteTo();

  float _timer = 0;
  bool _isVrMode = false;
};
