#pragma once

#include "engine/scene/Component.h"

// The button of the platform's sign-in, which turns green once the player is connected.
class GoogleLoginButton final : public engine::Component {
 public:
  void Update() override;

  bool isLogin = false;
};
