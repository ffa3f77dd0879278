#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for the treasure box that appears in the player's town now and then, on one of the field slots. It can be opened
// several times and vanishes after a while. The server says when the next one comes.
namespace Jobs {

// ApplyTreasureBox() shows or removes the player's box, if there is one, and starts the timer for the next box.
void ApplyTreasureBox();
void ApplyTreasureBoxPlace(const std::shared_ptr<Kivra::TreasureBoxNew>& treasureBox);
void RemoveAllBoxs();
// Called when the box has been opened.
engine::Routine ApplyTreasureBoxChanges(std::vector<std::shared_ptr<Kivra::TreasureBoxNewChangeBase>> changes);

// These request the next box when it is due.
engine::Routine NextBoxRefreshTimer(engine::DateTime nextAt);
void NextBoxRefreshTimerAgain(engine::DateTime nextAt);
// Removes the box when its time is over.
engine::Routine NowBoxRefreshTimer(engine::DateTime expirationAt);

}  // namespace Jobs
