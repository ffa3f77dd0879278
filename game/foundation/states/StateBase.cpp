/*
 * Measures a state's time as the difference between the game clock and a stored start.
 */
#include "game/foundation/states/StateBase.h"

#include "engine/platform/time/Clock.h"
#include "game/foundation/states/StateManager.h"

float StateBase::StateTime() const { return static_cast<float>(engine::Clock::Time() - stateBeginAt_); }

void StateBase::ResetTime() { stateBeginAt_ = engine::Clock::Time(); }
