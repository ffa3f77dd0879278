#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

// Takes the clicks of a button that must not do its work twice: deaf while it is at it, and for so many seconds more.
// The button beside it has the looks.
class TPressGuard final : public engine::Component {
 public:
  engine::Event onClick;
  float duration = 0;

  // Another while each time, so that nobody gets into the rhythm.
  void DrawDuration();
  void OnClick();

 private:
  bool isBusy_ = false;
  double deafUntil_ = 0;
};
