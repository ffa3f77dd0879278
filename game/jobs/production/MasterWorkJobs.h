#pragma once

#include "engine/thrift/OrderedMap.h"
#include "game/jobs/Changes.h"

class FactoryController;
class FarmController;
class RanchController;
class TreeController;

// Jobs for the work of hired workers. A worker whom the player does not have is ignored.
namespace Jobs {

using MasterBag = std::shared_ptr<Kivra::MasterAutoWorkStore>;

engine::Routine ApplyMasterWorkContent(std::int64_t masterId, Kivra::WorkKind workKind, std::int32_t workTarget);
engine::Routine ApplyMasterWorkStart(std::int64_t masterId, std::shared_ptr<Kivra::MasterWorkInfo> workInfo);
engine::Routine ApplyMasterWorkStop(std::int64_t masterId);
engine::Routine ApplyMasterSupply(std::int64_t masterId, std::int32_t supply);
engine::Routine ApplyMasterAutoFoodState(std::int64_t masterId, bool isOpen);
engine::Routine ApplyMasterAutoFoodItemList(std::vector<std::int32_t> items);
engine::Routine ApplyMasterWorkHouseSlotChange(std::shared_ptr<Kivra::MasterWorkSlotChangeBase> change);
engine::Routine ApplyMasterInfoSync(std::shared_ptr<Kivra::MasterInfo> masterInfo);
engine::Routine ApplyMasterInfoSync(std::vector<std::shared_ptr<Kivra::MasterInfo>> masterInfos);
// Sets the content of the worker's bag, and notes what is new in it.
engine::Routine ApplyMasterWorkBagSync(std::int64_t masterId, MasterBag store);
// Sets what is left in the workers' bags after collecting.
engine::Routine ApplyMasterWorkBagSync(engine::OrderedMap<std::int64_t, MasterBag> storeDic);

// These return the controllers of the things that were worked on, if they are on the shown land.
std::vector<std::shared_ptr<FarmController>> GetChangeCtrlList(const Changes<Kivra::FarmChangeBase>& changes);
std::vector<std::shared_ptr<TreeController>> GetChangeCtrlList(const Changes<Kivra::TreeChangeBase>& changes);
std::vector<std::shared_ptr<FactoryController>> GetChangeCtrlList(const Changes<Kivra::FactoryChangeBase>& changes);
std::vector<std::shared_ptr<RanchController>> GetChangeCtrlList(const Changes<Kivra::LivestockChangeBase>& changes);
// These lock and unlock the things that were worked on, so that the player cannot use them while they change.
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::FarmChangeBase> changes, bool locked);
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::TreeChangeBase> changes, bool locked);
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::FactoryChangeBase> changes, bool locked);
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::LivestockChangeBase> changes, bool locked);
// These show the worker at work on the first thing in `changes` that is on the shown land.
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::FarmChangeBase> changes);
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::TreeChangeBase> changes);
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::FactoryChangeBase> changes);
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::LivestockChangeBase> changes);
// Call these before a change by the player is applied. They stop the workers whose work the change disturbs.
engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::FarmChangeBase> changes);
engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::TreeChangeBase> changes);
engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::FactoryChangeBase> changes);
engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::RanchChangeBase> changes);

}  // namespace Jobs
