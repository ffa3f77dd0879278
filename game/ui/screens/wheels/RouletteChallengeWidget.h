#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string_view>

namespace engine {
class Toggle;
}

// Invites the player to the wheel of crops. A checkbox turns the invitation off for a day.
class RouletteChallengeWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Roulette/RouletteChallengeWidget";

  void OnClickAccept();
  void OnClickDeny() { Hide(); }
  void OnToggleChange();

  void Start() override;

  engine::Ref<engine::Toggle> toggle;
};

namespace ShowProcessRouletteChallengeWidget {

// Shows the invitation, unless the player has turned it off or the wheels are under maintenance.
void TryShow();

}  // namespace ShowProcessRouletteChallengeWidget
