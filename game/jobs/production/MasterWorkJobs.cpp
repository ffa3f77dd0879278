/*
 * Keeps the records of the player's workers up to date and makes their figures in the town follow.
 * Routines that change a worker write to the record first, then touch a marker for observers, and
 * some also spawn or despawn the figure. Changes to fields, trees, workshops and livestock are
 * translated into controllers, which can be locked or given to a worker as the place to work. In
 * the other direction, when the player disturbs a place of work, requests are sent to stop the
 * workers concerned.
 */
#include "game/jobs/production/MasterWorkJobs.h"

#include "game/characters/masters/MasterManager.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/MasterJobs.h"
#include "game/net/requests/MasterRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/fields/TreeController.h"
#include "game/world/fields/TreeManager.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/wire/Common.h"
#include "schema/wire/Factory.h"
#include "schema/wire/FactoryProduct.h"
#include "schema/wire/Farm.h"
#include "schema/wire/Livestock.h"
#include "schema/wire/Master.h"
#include "schema/wire/MasterWork.h"
#include "schema/wire/Ranch.h"
#include "schema/wire/Tree.h"

#include <optional>

namespace {

using MasterAction = MasterWorkActionChangeArgs::ActionType;

// Does not test the pointer, so the player's MasterData must be set before any of these routines
// runs.
MasterData& OwnMasters() { return *Me().MasterData; }

// Returns the worker's record of work. Creates it for a worker who has never worked.
Kivra::MasterWorkInfo& WorkOf(const MasterInfo& master) {
  // The reference belongs to the record currently held by the worker. Fetch it again after
  // anything that may call SetWorkInfo(), for instance after a yield.
  if (!master.WorkInfo()) master.Data->SetWorkInfo(std::make_shared<Kivra::MasterWorkInfo>());
  return *master.WorkInfo();
}

// The kind of work is read from the record, so the record has to be up to date before this is
// called.
void TellMaster(const MasterInfo& master, MasterAction action, std::int64_t workplace) {
  MasterManager::Instance().WorkActionChange({master.MasterID(), action, WorkOf(master).WorkKind(), workplace});
}

// Returns the controllers of the workplaces in `changes`. `numberOf` returns 0 for a change that is not about work.
// Such a change is skipped, because 0 is also the number of a thing that is being placed.
template <class Controller, class Change, class Number>
std::vector<std::shared_ptr<Controller>> WorkplacesOf(const KVList<std::int64_t, std::shared_ptr<Controller>>& ctrls,
                                                      const Jobs::Changes<Change>& changes, Number numberOf) {
  std::vector<std::shared_ptr<Controller>> workplaces;
  for (const auto& change : changes) {
    std::int64_t number = numberOf(*change);
    // Workplaces without a controller are left out, and repeated numbers are kept. For the numbers
    // 7, 0, 9 and 7 with a controller only for 7, the result holds that controller twice.
    if (auto ctrl = number != 0 ? ctrls.Find(number) : nullptr) workplaces.push_back(ctrl);
  }
  return workplaces;
}

template <class Change>
engine::Routine LockWorkplaces(Jobs::Changes<Change> changes, bool locked) {
  // The type of the change selects the overload of GetChangeCtrlList(). The result of TryLock() is
  // not used, so a workplace that cannot be locked does not keep the others from being tried.
  for (const auto& ctrl : Jobs::GetChangeCtrlList(changes)) locked ? ctrl->TryLock() : ctrl->Unlock();
  co_return;
}

// Shows one worker at the first workplace in the batch, even if the batch names several. Nothing
// happens if the worker is unknown or none of the workplaces has a controller.
template <class Change>
engine::Routine ShowMasterAtWork(std::int64_t masterId, Jobs::Changes<Change> changes, bool walksThere) {
  auto master = OwnMasters().Find(masterId);
  auto workplaces = Jobs::GetChangeCtrlList(changes);
  if (!master || workplaces.empty()) co_return;
  std::int64_t workplace = workplaces.front()->ID().No();
  if (walksThere) {
    TellMaster(*master, MasterAction::MoveTo, workplace);
    // Leaves two seconds for the walk; without the pause, Make would follow MoveTo at once.
    co_yield engine::WaitForSeconds(2);
  }
  TellMaster(*master, MasterAction::Make, workplace);
}

// A change that the player has made to a place where somebody may work.
struct Disturbance {
  MasterData::TargetChangedType what;
  // Null for a removal, which is identified by its number. CallOffDisturbedMasters() then passes a
  // default GridPos.
  std::shared_ptr<Kivra::GrPos> place;
  // Stays 0 for an addition, which is identified by its place.
  std::int64_t number = 0;
};

// A changed crop state gives no result, so sowing and harvesting do not call a worker off.
std::optional<Disturbance> DisturbanceOf(const Kivra::FarmChangeBase& change) {
  using enum MasterData::TargetChangedType;
  if (const auto& add = change.FarmChangeAdd()) return Disturbance{Add, add->Pos()};
  if (const auto& move = change.FarmChangeMove()) return Disturbance{Move, move->Pos(), move->FarmNo()};
  if (const auto& remove = change.FarmChangeRemove()) return Disturbance{Remove, nullptr, remove->FarmNo()};
  return {};
}

std::optional<Disturbance> DisturbanceOf(const Kivra::TreeChangeBase& change) {
  using enum MasterData::TargetChangedType;
  // An addition without a tree in it matches neither this nor the later tests, and so counts as no
  // disturbance.
  if (const auto& add = change.TreeChangeAdd(); add && add->NewTree()) return Disturbance{Add, add->NewTree()->Pos()};
  if (const auto& move = change.TreeChangeMove()) return Disturbance{Move, move->Pos(), move->TreeNo()};
  if (const auto& remove = change.TreeChangeRemove()) return Disturbance{Remove, nullptr, remove->TreeNo()};
  return {};
}

// Only removal counts for a workshop: moving one or changing its queue leaves the worker alone.
// The same goes for ranches below.
std::optional<Disturbance> DisturbanceOf(const Kivra::FactoryChangeBase& change) {
  if (!change.FactoryChangeRemove()) return {};
  return Disturbance{MasterData::TargetChangedType::Remove, nullptr, change.FactoryChangeRemove()->FactoryNo()};
}

std::optional<Disturbance> DisturbanceOf(const Kivra::RanchChangeBase& change) {
  if (!change.RanchChangeRemove()) return {};
  return Disturbance{MasterData::TargetChangedType::Remove, nullptr, change.RanchChangeRemove()->RanchNo()};
}

// Asks MasterData which workers each disturbance affects and sends a stop request for each of
// them. The records are not changed here; ApplyMasterWorkStop() is the routine that sets the
// status.
template <class Change>
engine::Routine CallOffDisturbedMasters(Kivra::WorkKind workKind, Jobs::Changes<Change> changes) {
  for (const auto& change : changes) {
    auto disturbance = DisturbanceOf(*change);
    if (!disturbance) continue;
    GridPos place = disturbance->place ? GridPos(disturbance->place->X(), disturbance->place->Y()) : GridPos();
    auto masters = OwnMasters().TryGetMastersByTargetChangedLeadToMasterWorkStop(workKind, disturbance->what, place,
                                                                                 disturbance->number);
    for (const auto& master : masters) {
      NetworkHelper::SendMasterStopWorkReq(master->MasterID());
      // Hands back control after each request, so that a long list is not sent in one go.
      co_yield nullptr;
    }
    // The message appears once for each change that stopped somebody, not once for each worker.
    // Two changes that stop 3 and 1 workers send 4 requests and show 2 messages.
    if (masters.empty()) continue;
    WidgetManager::Instance().AlertWithString(AlertMessageType::Info,
                                              StringUtil::GetUIString("Master_ChangeBuildWorkStopTips"));
  }
}

}  // namespace

namespace Jobs {

engine::Routine ApplyMasterWorkContent(std::int64_t masterId, Kivra::WorkKind workKind, std::int32_t workTarget) {
  auto master = OwnMasters().Find(masterId);
  if (!master) co_return;
  // WorkOf() creates the record if needed, so this also works for a worker's first job.
  WorkOf(*master).SetWorkKind(workKind);
  WorkOf(*master).SetWorkTarget(workTarget);
  master->ChangedAt.Touch();
}

engine::Routine ApplyMasterWorkStart(std::int64_t masterId, std::shared_ptr<Kivra::MasterWorkInfo> workInfo) {
  auto master = OwnMasters().Find(masterId);
  if (!master || !workInfo) co_return;
  // Replaces the whole record, and does so before the yield, because TellMaster() reads the kind
  // of work from it afterwards.
  master->Data->SetWorkInfo(workInfo);
  master->ChangedAt.Touch();
  co_yield SpawnActiveMaster(master);
  // The worker heads for the first place in the list, so 12 and 15 lead to 12. An empty list
  // passes 0, which stands for no particular place.
  TellMaster(*master, MasterAction::MoveTo, workInfo->ManPosNoList().empty() ? 0 : workInfo->ManPosNoList().front());
}

engine::Routine ApplyMasterWorkStop(std::int64_t masterId) {
  auto master = OwnMasters().Find(masterId);
  if (!master) co_return;
  // The status is written before the figure is dealt with, so that TryDespawnActiveMaster() finds
  // the work stopped.
  WorkOf(*master).SetWorkStatus(Kivra::WorkStatus::Stop);
  master->ChangedAt.Touch();
  co_yield TryDespawnActiveMaster(master);
}

engine::Routine ApplyMasterSupply(std::int64_t masterId, std::int32_t supply) {
  auto master = OwnMasters().Find(masterId);
  if (!master) co_return;
  // `supply` replaces the old value and is not added to it.
  master->Data->SetVit(supply);
  master->ChangedAt.Touch();
}

engine::Routine ApplyMasterAutoFoodState(std::int64_t masterId, bool isOpen) {
  auto master = OwnMasters().Find(masterId);
  if (!master) co_return;
  master->Data->SetIsOpenAutoEat(isOpen);
  master->ChangedAt.Touch();
}

// The list belongs to all of the player's workers together, so it has a marker of its own and no
// worker's ChangedAt is touched.
engine::Routine ApplyMasterAutoFoodItemList(std::vector<std::int32_t> items) {
  OwnMasters().SetAutoEatItemList(std::move(items));
  OwnMasters().AutoEatItemListChangedAt.Touch();
  co_return;
}

engine::Routine ApplyMasterWorkHouseSlotChange(std::shared_ptr<Kivra::MasterWorkSlotChangeBase> change) {
  OwnMasters().SetWorkSlotData(change);
  OwnMasters().WorkSlotDataChangedAt.Touch();
  co_return;
}

// `masterInfo` must not be null. Its work details are merged into the existing record: status,
// last position and bag are taken over, while kind, target and list of places stay as they are.
engine::Routine ApplyMasterInfoSync(std::shared_ptr<Kivra::MasterInfo> masterInfo) {
  auto master = OwnMasters().Find(masterInfo->MasterId());
  if (!master) co_return;
  master->SetLevel(masterInfo->Level());
  master->Data->SetExp(masterInfo->Exp());
  master->Data->SetVit(masterInfo->Vit());
  master->Data->SetLastRefreshVitAt(masterInfo->LastRefreshVitAt());
  if (auto work = masterInfo->WorkInfo()) {
    WorkOf(*master).SetWorkStatus(work->WorkStatus());
    WorkOf(*master).SetLastPosId(work->LastPosId());
    co_yield ApplyMasterWorkBagSync(masterInfo->MasterId(), work->WorkStore());
  }
  co_yield TryDespawnActiveMaster(master);
  // Touched last, so that observers see the new bag too.
  master->ChangedAt.Touch();
}

engine::Routine ApplyMasterInfoSync(std::vector<std::shared_ptr<Kivra::MasterInfo>> masterInfos) {
  for (const auto& masterInfo : masterInfos) co_yield ApplyMasterInfoSync(masterInfo);
}

// Stores the new bag and works out what has been gained since the last one. Unlike WorkOf(), it
// creates no record: a worker without one is skipped.
engine::Routine ApplyMasterWorkBagSync(std::int64_t masterId, MasterBag store) {
  auto master = OwnMasters().Find(masterId);
  if (!master || !master->WorkInfo()) co_return;
  // Emptied each time, so that it holds the gains of the latest sync only.
  master->DaltaWorkBag = {};
  if (MasterBag before = master->WorkInfo()->WorkStore(); before && store) {
    for (auto [item, count] : store->ReapItemDic()) {
      const std::int64_t* had = before->ReapItemDic().Find(item);
      // Only gains are noted. If an item goes from 3 to 5, 2 is added; a new item counts in full;
      // one that falls from 4 to 1 is left out.
      if (!had || count > *had) master->DaltaWorkBag.Add(item, had ? count - *had : count);
    }
  }
  // Has to come after the comparison, which needs the old bag.
  master->WorkInfo()->SetWorkStore(store);
  if (!master->DaltaWorkBag.empty()) master->WorkBagChangedAt.Touch();
  HudNews::SubMenu = true;
}

// Replaces the bags of several workers without working out gains, so DaltaWorkBag and
// WorkBagChangedAt are left alone.
engine::Routine ApplyMasterWorkBagSync(engine::OrderedMap<std::int64_t, MasterBag> storeDic) {
  for (auto [masterId, store] : storeDic) {
    auto master = OwnMasters().Find(masterId);
    if (!master) continue;
    if (master->WorkInfo()) master->WorkInfo()->SetWorkStore(store);
    // The worker's row in the list shows whether there is something to collect.
    master->ChangedAt.Touch();
    HudNews::SubMenu = true;
    co_yield TryDespawnActiveMaster(master);
  }
}

std::vector<std::shared_ptr<FarmController>> GetChangeCtrlList(const Changes<Kivra::FarmChangeBase>& changes) {
  return WorkplacesOf(FarmManager::Instance().Ctrls, changes, [](const auto& change) {
    return change.FarmChangeCropState() ? change.FarmChangeCropState()->FarmNo() : 0;
  });
}

std::vector<std::shared_ptr<TreeController>> GetChangeCtrlList(const Changes<Kivra::TreeChangeBase>& changes) {
  return WorkplacesOf(TreeManager::Instance().Ctrls, changes, [](const auto& change) {
    return change.TreeChangeState() ? change.TreeChangeState()->TreeNo() : 0;
  });
}

// A product that is queued or updated counts as work; time skips, reorders and changes to the
// building itself give 0. Both returns must have the same type, since the lambda's type is deduced
// from them.
std::vector<std::shared_ptr<FactoryController>> GetChangeCtrlList(const Changes<Kivra::FactoryChangeBase>& changes) {
  return WorkplacesOf(FactoryManager::Instance().Ctrls, changes, [](const auto& change) {
    if (change.FactoryProductChangeAdd()) return change.FactoryProductChangeAdd()->FactoryNo();
    return change.FactoryProductChangeUpdate() ? change.FactoryProductChangeUpdate()->FactoryNo() : 0;
  });
}

// An animal leads to the ranch it lives in. Changes to three animals of one ranch therefore list
// that ranch three times.
std::vector<std::shared_ptr<RanchController>> GetChangeCtrlList(const Changes<Kivra::LivestockChangeBase>& changes) {
  return WorkplacesOf(RanchManager::Instance().Ctrls, changes, [](const auto& change) {
    return change.LivestockChangeState() ? change.LivestockChangeState()->RanchNo() : 0;
  });
}

// These overloads are not coroutines themselves. They move the changes into the routine of the
// template, which then owns them.
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::FarmChangeBase> changes, bool locked) {
  return LockWorkplaces(std::move(changes), locked);
}
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::TreeChangeBase> changes, bool locked) {
  return LockWorkplaces(std::move(changes), locked);
}
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::FactoryChangeBase> changes, bool locked) {
  return LockWorkplaces(std::move(changes), locked);
}
engine::Routine ApplyMasterWorkTargetLockState(Changes<Kivra::LivestockChangeBase> changes, bool locked) {
  return LockWorkplaces(std::move(changes), locked);
}

// Workers walk to fields and trees before they start. For workshops and livestock, the overloads
// below pass false, so Make is sent without MoveTo or the pause.
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::FarmChangeBase> changes) {
  return ShowMasterAtWork(masterId, std::move(changes), true);
}
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::TreeChangeBase> changes) {
  return ShowMasterAtWork(masterId, std::move(changes), true);
}
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::FactoryChangeBase> changes) {
  return ShowMasterAtWork(masterId, std::move(changes), false);
}
engine::Routine ApplyMasterWorkActionSync(std::int64_t masterId, Changes<Kivra::LivestockChangeBase> changes) {
  return ShowMasterAtWork(masterId, std::move(changes), false);
}

engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::FarmChangeBase> changes) {
  return CallOffDisturbedMasters(Kivra::WorkKind::Farm, std::move(changes));
}
engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::TreeChangeBase> changes) {
  return CallOffDisturbedMasters(Kivra::WorkKind::Tree, std::move(changes));
}
engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::FactoryChangeBase> changes) {
  return CallOffDisturbedMasters(Kivra::WorkKind::Factory, std::move(changes));
}
// Takes changes to the ranch itself, whereas locking and showing work take changes to its
// livestock.
engine::Routine TryApplyChangedLeadToMasterWorkStop(Changes<Kivra::RanchChangeBase> changes) {
  return CallOffDisturbedMasters(Kivra::WorkKind::Ranch, std::move(changes));
}

}  // namespace Jobs
