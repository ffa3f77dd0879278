/*
 * Sets the angle around the local z axis from a sine of the clock; one full cycle takes about 19
 * seconds.
 */
#include "game/world/effects/Propeller.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"

static const engine::Declares<Propeller> declaredPropeller("Propeller");

void Propeller::Update() {
  object->SetLocalAngles({0, 0, static_cast<float>(std::sin(engine::Clock::Time() / 3) * 540)});
}
