#pragma once

#include "engine/scene/Component.h"

// Marks an object that the player can touch. While `touchable` is false, touches ignore the object.
class TraitTouchable : public engine::Component {
 public:
  bool IsTouchable() const { return touchable; }
  void SetTouchable(bool value) { touchable = value; }

  bool touchable = true;
};
