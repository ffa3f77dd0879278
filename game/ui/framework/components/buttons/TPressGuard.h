#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

// Keeps a button from doing its work twice: ignores further clicks while onClick runs and for `duration` seconds after
// it. How the button looks is up to the button component on the same object.
class TPressGuard final : public engine::Component {
 public:
  engine::Event onClick;
  float duration = 0;

  // Sets a random duration, so that players cannot click in a fixed rhythm.
  void DrawDuration();
  void OnClick();

 private:
  bool isBusy_ = false;
  double deafUntil_ = 0;
};
