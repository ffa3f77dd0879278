/*
 * Measures a state's age from stateBeginAt_, which ResetTime() moves to the present.
 */
#include "game/foundation/StateBase.h"

#include "engine/platform/Clock.h"
#include "game/foundation/StateManager.h"

float StateBase::StateTime() const { return static_cast<float>(engine::Clock::Time() - stateBeginAt_); }

void StateBase::ResetTime() { stateBeginAt_ = engine::Clock::Time(); }
