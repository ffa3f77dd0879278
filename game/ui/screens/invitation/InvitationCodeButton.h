#pragma once

#include "engine/scene/Component.h"

// On the HUD, for as long as a new player can still name the one who invited them. (The beginning of it.)
class InvitationCodeButton final : public engine::Component {
 public:
  void CheckAndShowButton();
};
