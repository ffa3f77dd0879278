#pragma once

#include "engine/scene/Component.h"

// Something that a factory can make. (The beginning of it.)
class FactoryRecipeSlot final : public engine::Component {
 public:
  // Only the picture is left.
  void SwitchToDragView();
};
