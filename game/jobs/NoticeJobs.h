#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for what the operators tell all players while the game runs.
namespace Jobs {

// Sets the notice that is shown. Removes it if `notice` is nullptr or is meant for other versions of the client.
void SetRealTimeNoticeData(const std::shared_ptr<Kivra::RealTimeNotice>& notice);
// Shows the notice now or when its time begins, and hides one that is over.
void ApplyRealTimeNotice();
// Warns the player before the servers close, and ends the game when they do.
engine::Routine ApplyMaintenance();

engine::Routine ApplyRealTimeNoticeChanges(std::vector<std::shared_ptr<Kivra::RealTimeNoticeChangeBase>> changeList);
engine::Routine ApplyMaintenanceChange(std::vector<std::shared_ptr<Kivra::MaintenanceChangeBase>> changeList);

}  // namespace Jobs
