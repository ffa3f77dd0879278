#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// What the server changes in the events.
namespace Jobs {

engine::Routine ApplyMoneyAchieveEventChanges(std::vector<std::shared_ptr<Kivra::MoneyAchieveEventChangeBase>> changes);
// Lists the player's events anew, for the screens that show them.
void UpdateEventDataAndUI();
// Does that as soon as the next event is over.
engine::Routine InstallEventNotifications();

}  // namespace Jobs
