#pragma once

#include "engine/thrift/OrderedMap.h"
#include "game/jobs/Changes.h"

class FactoryController;
class FarmController;
class RanchController;
class TreeController;

// What the server tells of the masters' work. A master whom the player does not have is passed over.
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
// Notes what is new in the bag.
engine::Routine ApplyMasterWorkBagSync(std::int64_t masterId, MasterBag store);
// What is left after collecting.
engine::Routine ApplyMasterWorkBagSync(engine::OrderedMap<std::int64_t, MasterBag> storeDic);

// What was worked on, as far as the town that is shown has it.
std::vector<std::shared_ptr<FarmController>> GetChangeCtrlList(const Changes<Kivra::FarmChangeBase>& changes);
std::vector<std::shared_ptr<TreeController>> GetChangeCtrlList(const Changes<Kivra::TreeChangeBase>& changes);
std::vector<std::shared_ptr<FactoryController>> GetChangeCtrlList(const Changes<Kivra::FactoryChangeBase>& changes);
std::vector<std::shared_ptr<RanchController>> GetChangeCtrlList(const Changes<Kivra::LivestockChangeBase>& changes);
// The player keeps off it while it changes.
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::FarmChangeBase> changes, bool locked);
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::TreeChangeBase> changes, bool locked);
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::FactoryChangeBase> changes, bool locked);
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::LivestockChangeBase> changes, bool locked);
// The master is seen to work on the first of it.
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::FarmChangeBase> changes);
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::TreeChangeBase> changes);
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::FactoryChangeBase> changes);
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::LivestockChangeBase> changes);
// The player has changed a workplace: who works there is called off. For before the change itself is applied.
engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::FarmChangeBase> changes);
engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::TreeChangeBase> changes);
engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::FactoryChangeBase> changes);
engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::RanchChangeBase> changes);

}  // namespace Jobs
