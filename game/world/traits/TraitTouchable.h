#pragma once

#include "engine/scene/Component.h"

// Marks what the player can touch. Switched off, a touch finds nothing there.
class TraitTouchable : public engine::Component {
 public:
  bool IsTouchable() const { return touchable; }
  void SetTouchable(bool value) { touchable = value; }

  bool touchable = true;
};
