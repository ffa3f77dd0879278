#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Collider;
}

// A player who steers through their own town with the joystick harvests the plots and trees that they walk into.
// FarmCollider and TreeCollider sit on pooled models, so they look up the plot or tree at each contact.

// Sits on the soil of a plot.
class FarmCollider final : public engine::Component {
 public:
  void OnTriggerEnter(engine::Collider* other);
};

// Sits around the trunk of a tree.
class TreeCollider final : public engine::Component {
 public:
  void OnTriggerEnter(engine::Collider* other);
};

namespace Proximity {

// IsSteering() returns whether the player steers with the joystick through a loaded town; IsSteeringAtHome(), whether
// the player does so in their own town.
bool IsSteering();
bool IsSteeringAtHome();
bool IsPlayer(const engine::Collider* volume);

}  // namespace Proximity
