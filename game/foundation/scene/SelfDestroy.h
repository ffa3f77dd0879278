#pragma once

#include "engine/scene/Component.h"

// Destroys its object `lifetime` seconds after the start. Used for short effects.
class SelfDestroy final : public engine::Component {
 public:
  void Start() override;
  void DestroyMe();

  float lifetime = 0;
};
