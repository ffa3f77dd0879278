#pragma once

#include "engine/scene/Component.h"

// Ends a passing effect: its object goes so many seconds after it came.
class SelfDestroy final : public engine::Component {
 public:
  void Start() override;
  void DestroyMe();

  float lifetime = 0;
};
