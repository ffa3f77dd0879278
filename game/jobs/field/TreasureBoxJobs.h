#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The treasure box that appears in the player's town now and then, on one of the field slots. It can be opened so many
// times, and vanishes after a while; the server tells when the next one comes.
namespace Jobs {

// Puts the player's box on its place or takes it away, and waits for what comes next.
void ApplyTreasureBox();
void ApplyTreasureBoxPlace(const std::shared_ptr<Kivra::TreasureBoxNew>& treasureBox);
void RemoveAllBoxs();
// The box has been opened.
engine::Routine ApplyTreasureBoxChanges(std::vector<std::shared_ptr<Kivra::TreasureBoxNewChangeBase>> changes);

// Asks for the next box when it is due.
engine::Routine NextBoxRefreshTimer(engine::DateTime nextAt);
void NextBoxRefreshTimerAgain(engine::DateTime nextAt);
// Takes the box away when its time is over.
engine::Routine NowBoxRefreshTimer(engine::DateTime expirationAt);

}  // namespace Jobs
