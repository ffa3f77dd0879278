#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>

class LemurGameData;

// Jobs for the lemur game. It is played on the lemurs' land of the town; on the other lands, the player only sees a tip
// about it.
namespace Jobs {

void SetLemurGameData(const std::shared_ptr<Kivra::LemurSchedule>& lemurSchedule,
                      const std::shared_ptr<Kivra::LemurGame>& lemurGame);
// From now on, the town reacts to each new state of the game, if its lemurs' land is open.
engine::Routine PrepareLemurGame();
// Sets the game to the state that it must have by now. Returns whether the player takes part in it at this moment.
bool InstallLemurGame();
// Called when the player has entered a building: does the same as InstallLemurGame(). If the player takes part in the
// game, they leave the building again.
bool ApplyLemurGameStateAfterEnteringBuilding();
// Called when the player has left a building: lets the player take part in the game that has gone on meanwhile.
void ApplyLemurGameStateAfterLeavingBuilding();

// The functions whose names begin with "Update" are called when the game has a new state.
void UpdateLemurGameStateInLemursTown();
void UpdateLemurGameStateInNonLemursTown();
void UpdateLemurGameStateReady(LemurGameData& game);
void UpdateLemurGameStatePlaying(LemurGameData& game);
void UpdateLemurGameStateFinished(LemurGameData& game);
void UpdateLemurGameStateRewardable(const std::shared_ptr<LemurGameData>& game);
engine::Routine ApplyLemurGameChanges(Changes<Kivra::LemurGameChangeBase> changes);
engine::Routine ApplyLemurGameSchedule(std::shared_ptr<Kivra::LemurSchedule> schedule);

}  // namespace Jobs
