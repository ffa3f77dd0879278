#pragma once

#include "engine/scene/Component.h"

// Marks what the player can touch. (The beginning of it.)
class TraitTouchable : public engine::Component {
 public:
  bool touchable = true;
};
