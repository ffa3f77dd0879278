#pragma once

#include "engine/routine/Routine.h"

#include <cstdint>
#include <memory>

class MasterInfo;
namespace engine::thrift {
class Record;
}

// Jobs that show the hired workers in the town: those who work there, and those whose bags wait to be collected. Their
// elves appear and disappear with them.
namespace Jobs {

engine::Routine SpawnActiveMasters();
engine::Routine SpawnActiveMaster(std::shared_ptr<MasterInfo> master);
engine::Routine DespawnActiveMaster(std::shared_ptr<MasterInfo> master);
// Removes the worker from the town, unless they are still working or have something in their bag.
engine::Routine TryDespawnActiveMaster(std::shared_ptr<MasterInfo> master);
// Called when the worker has moved into the work house or out of it. In both cases the worker leaves the town.
engine::Routine ApplyMasterReadyWorkFlagChange(std::int64_t masterId, bool workFlag);
engine::Routine ApplyMasterReadyWorkFlagChange(std::shared_ptr<MasterInfo> master, bool workFlag);
// Lets hair and cloth swing, or stops that if there are too many workers and visitors in the town.
engine::Routine JudgmentMasterWorkAndVistNum();

// Returns false if `ack` answers an order that the player has given to a hired worker.
bool IsMasterAllient(const engine::thrift::Record* ack);

}  // namespace Jobs
