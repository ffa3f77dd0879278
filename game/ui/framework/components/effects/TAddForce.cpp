/*
 * Turns the flag into a single impulse; the flag is cleared in the same step, even if the object
 * has no rigid body.
 */
#include "game/ui/framework/components/effects/TAddForce.h"

#include "engine/physics/RigidBody2D.h"
#include "engine/scene/Declare.h"

#include <utility>

static const engine::Declares<TAddForce> declaredTAddForce("TAddForce", [](auto& type) {
  type.Field("force", &TAddForce::force);
  type.Field("impluseNow", &TAddForce::impluseNow);
});

void TAddForce::FixedUpdate() {
  if (!std::exchange(impluseNow, false)) return;
  if (auto* body = GetComponent<engine::RigidBody2D>()) body->AddImpulse(force);
}
