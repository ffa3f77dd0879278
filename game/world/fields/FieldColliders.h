#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Collider;
}

// Whoever steers through their own town with the joystick harvests what they walk into. These sit on pooled models, so
// they ask each time whose model that is.

// On the soil of a plot.
class FarmCollider final : public engine::Component {
 public:
  void OnTriggerEnter(engine::Collider* other);
};

// Around the trunk of a tree.
class TreeCollider final : public engine::Component {
 public:
  void OnTriggerEnter(engine::Collider* other);
};

namespace Proximity {

// The player steers through a town that is loaded; and it is their own.
bool IsSteering();
bool IsSteeringAtHome();
bool IsPlayer(const engine::Collider* volume);

}  // namespace Proximity
