#pragma once

#include "sandbox/Act.h"

// A round of the lemur game in the town where the player is.
namespace sandbox {

// Whether players can join a round, or one has started and its result is not counted yet.
bool IsLemurRoundOn(Act& act);
// Opens a round. The player hosts it and is its first participant.
void OpenLemurRound(Act& act);
void StartLemurRound(Act& act);
// Adds the gem's score to the miner's own and to the total of the round.
void BreakGem(Act& act, Json& miner, const Json& gem);
// Starts a round some time after the player has come home, if Operators.json says so. Players can only open one
// themselves where there is a lemur to touch.
void PlanLemurRound(Act& act);

}  // namespace sandbox
