#pragma once

#include "engine/scene/Component.h"

// An effect in the town that handles touches on itself.
class TouchableFX : public engine::Component {
 public:
  virtual void OnClick() = 0;
};
