#pragma once

#include "engine/routine/Routine.h"

#include <cstdint>
#include <memory>

class MasterInfo;
namespace engine::thrift {
class Record;
}

// Which of the hired workers are seen in the town: those who work there, and those whose bags wait to be collected.
// Their elves come and go with them.
namespace Jobs {

engine::Routine SpawnActiveMasters();
engine::Routine SpawnActiveMaster(std::shared_ptr<MasterInfo> master);
engine::Routine DespawnActiveMaster(std::shared_ptr<MasterInfo> master);
// Unless it works, or has something in its bag.
engine::Routine TryDespawnActiveMaster(std::shared_ptr<MasterInfo> master);
// It has moved into the work house, or out of it. Either way it leaves the town.
engine::Routine ApplyMasterReadyWorkFlagChange(std::int64_t masterId, bool workFlag);
engine::Routine ApplyMasterReadyWorkFlagChange(std::shared_ptr<MasterInfo> master, bool workFlag);
// In a crowd of workers and visitors, hair and cloth no longer swing.
engine::Routine JudgmentMasterWorkAndVistNum();

// False for the answers to what the player has a master do.
bool IsMasterAllient(const engine::thrift::Record* ack);

}  // namespace Jobs
