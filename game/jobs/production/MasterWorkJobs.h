#pragma once

#include "game/jobs/Changes.h"

// What the server tells of the masters' work. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyMasterInfoSync(std::shared_ptr<Kivra::MasterInfo> masterInfo);
engine::Routine ApplyMasterInfoSync(std::vector<std::shared_ptr<Kivra::MasterInfo>> masterInfos);
engine::Routine ApplyMasterWorkHouseSlotChange(std::shared_ptr<Kivra::MasterWorkSlotChangeBase> change);
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::FarmChangeBase> changes, bool locked);
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::TreeChangeBase> changes, bool locked);
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::FactoryChangeBase> changes, bool locked);
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::LivestockChangeBase> changes, bool locked);
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::FarmChangeBase> changes);
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::TreeChangeBase> changes);
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::FactoryChangeBase> changes);
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::LivestockChangeBase> changes);
engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::FarmChangeBase> changes);
engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::TreeChangeBase> changes);
engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::FactoryChangeBase> changes);
engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::RanchChangeBase> changes);

}  // namespace Jobs
