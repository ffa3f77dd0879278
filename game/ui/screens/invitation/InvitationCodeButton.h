#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Label;
}

// The button on the HUD that opens the invitation screen. Shows the time that a new player has left to enter a code.
class InvitationCodeButton final : public engine::Component {
 public:
  static constexpr int DurationInHours = 72;

  void CheckAndShowButton();
  void OnEnable() override;

  engine::Ref<engine::Label> timerLabel;
};
