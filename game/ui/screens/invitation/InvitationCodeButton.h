#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Label;
}

// On the HUD, with the time that is left, for as long as a new player can still name the one who invited them.
class InvitationCodeButton final : public engine::Component {
 public:
  static constexpr int DurationInHours = 72;

  void CheckAndShowButton();
  void OnEnable() override;

  engine::Ref<engine::Label> timerLabel;
};
