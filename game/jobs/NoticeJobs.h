#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// What the operators tell everybody while the game runs.
namespace Jobs {

// A notice for other versions of the client counts as none.
void SetRealTimeNoticeData(const std::shared_ptr<Kivra::RealTimeNotice>& notice);
// Shows it while it is good, now or from its beginning on.
void ApplyRealTimeNotice();
// Warns the player before the servers close, and ends the game when they do.
engine::Routine ApplyMaintenance();

engine::Routine ApplyRealTimeNoticeChanges(std::vector<std::shared_ptr<Kivra::RealTimeNoticeChangeBase>> changeList);
engine::Routine ApplyMaintenanceChange(std::vector<std::shared_ptr<Kivra::MaintenanceChangeBase>> changeList);

}  // namespace Jobs
