#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Collider;
}

// Belongs on a factory's model. Collects the finished products when the player walks into the factory with the
// joystick.
class FactoryCollider final : public engine::Component {
 public:
  void OnTriggerEnter(engine::Collider* other);
};
