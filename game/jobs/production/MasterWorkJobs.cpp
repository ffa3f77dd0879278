#include "game/jobs/production/MasterWorkJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyMasterInfoSync(std::shared_ptr<Kivra::MasterInfo>) {
  engine::Pending("Jobs.ApplyMasterInfoSync");
  co_return;
}

engine::Routine Jobs::ApplyMasterInfoSync(std::vector<std::shared_ptr<Kivra::MasterInfo>>) {
  engine::Pending("Jobs.ApplyMasterInfoSync");
  co_return;
}

engine::Routine Jobs::ApplyMasterWorkHouseSlotChange(std::shared_ptr<Kivra::MasterWorkSlotChangeBase>) {
  engine::Pending("Jobs.ApplyMasterWorkHouseSlotChange");
  co_return;
}

engine::Routine Jobs::ApplyMasterWorkTargetLockState(Changes<Kivra::FarmChangeBase>, bool) {
  engine::Pending("Jobs.ApplyMasterWorkTargetLockState");
  co_return;
}

engine::Routine Jobs::ApplyMasterWorkTargetLockState(Changes<Kivra::TreeChangeBase>, bool) {
  engine::Pending("Jobs.ApplyMasterWorkTargetLockState");
  co_return;
}

engine::Routine Jobs::ApplyMasterWorkTargetLockState(Changes<Kivra::FactoryChangeBase>, bool) {
  engine::Pending("Jobs.ApplyMasterWorkTargetLockState");
  co_return;
}

engine::Routine Jobs::ApplyMasterWorkTargetLockState(Changes<Kivra::LivestockChangeBase>, bool) {
  engine::Pending("Jobs.ApplyMasterWorkTargetLockState");
  co_return;
}

engine::Routine Jobs::ApplyMasterWorkActionSync(std::int64_t, Changes<Kivra::FarmChangeBase>) {
  engine::Pending("Jobs.ApplyMasterWorkActionSync");
  co_return;
}

engine::Routine Jobs::ApplyMasterWorkActionSync(std::int64_t, Changes<Kivra::TreeChangeBase>) {
  engine::Pending("Jobs.ApplyMasterWorkActionSync");
  co_return;
}

engine::Routine Jobs::ApplyMasterWorkActionSync(std::int64_t, Changes<Kivra::FactoryChangeBase>) {
  engine::Pending("Jobs.ApplyMasterWorkActionSync");
  co_return;
}

engine::Routine Jobs::ApplyMasterWorkActionSync(std::int64_t, Changes<Kivra::LivestockChangeBase>) {
  engine::Pending("Jobs.ApplyMasterWorkActionSync");
  co_return;
}

engine::Routine Jobs::TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::FarmChangeBase>) {
  engine::Pending("Jobs.TryApplyChangedLeadToMasterWorkStop");
  co_return;
}

engine::Routine Jobs::TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::TreeChangeBase>) {
  engine::Pending("Jobs.TryApplyChangedLeadToMasterWorkStop");
  co_return;
}

engine::Routine Jobs::TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::FactoryChangeBase>) {
  engine::Pending("Jobs.TryApplyChangedLeadToMasterWorkStop");
  co_return;
}

engine::Routine Jobs::TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::RanchChangeBase>) {
  engine::Pending("Jobs.TryApplyChangedLeadToMasterWorkStop");
  co_return;
}
