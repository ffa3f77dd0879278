#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>

class LemurGameData;

// The lemur game. It is played in the lemurs' town; in the others the player only hears of it.
namespace Jobs {

void SetLemurGameData(const std::shared_ptr<Kivra::LemurSchedule>& lemurSchedule,
                      const std::shared_ptr<Kivra::LemurGame>& lemurGame);
// The town follows the game's states from now on.
engine::Routine PrepareLemurGame();
// Brings the game to where it must be by now. Whether the player takes part in it at this moment.
bool InstallLemurGame();
// The same on arrival in a room. Who was on the way in when the game began is called out again.
bool ApplyLemurGameStateAfterEnteringBuilding();
// The game went on while the player was in a room.
void ApplyLemurGameStateAfterLeavingBuilding();

// What each state brings.
void UpdateLemurGameStateInLemursTown();
void UpdateLemurGameStateInNonLemursTown();
void UpdateLemurGameStateReady(LemurGameData& game);
void UpdateLemurGameStatePlaying(LemurGameData& game);
void UpdateLemurGameStateFinished(LemurGameData& game);
void UpdateLemurGameStateRewardable(const std::shared_ptr<LemurGameData>& game);
engine::Routine ApplyLemurGameChanges(Changes<Kivra::LemurGameChangeBase> changes);
engine::Routine ApplyLemurGameSchedule(std::shared_ptr<Kivra::LemurSchedule> schedule);

}  // namespace Jobs
