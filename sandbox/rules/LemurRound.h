#pragma once

#include "sandbox/Act.h"

// A round of the lemur game in the town where the player is.
namespace sandbox {

// From its opening until its result is counted.
bool IsLemurRoundOn(Act& act);
// The player hosts it, and is its first player.
void OpenLemurRound(Act& act);
void StartLemurRound(Act& act);
// It scores for the player of the round and for all together.
void BreakGem(Act& act, Json& miner, const Json& gem);
// Nobody can host a round without a lemur to touch. So the operators may hold one for whoever has come home.
void PlanLemurRound(Act& act);

}  // namespace sandbox
