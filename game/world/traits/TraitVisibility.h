#pragma once

#include "engine/scene/Component.h"

// Knows whether any camera sees its object. (The beginning of it.)
class TraitVisibility : public engine::Component {
 public:
  bool isVisible = false;
};
