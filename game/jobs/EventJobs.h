#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// Jobs that apply the server's changes to events.
namespace Jobs {

engine::Routine ApplyMoneyAchieveEventChanges(std::vector<std::shared_ptr<Kivra::MoneyAchieveEventChangeBase>> changes);
// Builds the list of the player's events again, and updates the screens that show it.
void UpdateEventDataAndUI();
// Starts the timers that update the events when the next one ends, and at midnight.
engine::Routine InstallEventNotifications();

}  // namespace Jobs
