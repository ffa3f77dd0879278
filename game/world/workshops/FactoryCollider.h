#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Collider;
}

// On a factory's model: whoever steers into it with the joystick collects what is finished there.
class FactoryCollider final : public engine::Component {
 public:
  void OnTriggerEnter(engine::Collider* other);
};
