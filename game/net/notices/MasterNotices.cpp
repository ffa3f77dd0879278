/*
 * Turns pushed news about hired masters into jobs for the game. Four auto-work notices share
 * OnMasterWork, which gets the notice, its change list and a ready routine that applies this list.
 * The other handlers push their jobs or call the network helper themselves. OnMasterWork relies on
 * the order of its pushes: lock, master data, goods, the master's action, the change, unlock.
 */
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/BufferData.h"
#include "game/jobs/MasterJobs.h"
#include "game/jobs/PetJobs.h"
#include "game/jobs/player/SkillJobs.h"
#include "game/jobs/production/FactoryJobs.h"
#include "game/jobs/production/FarmJobs.h"
#include "game/jobs/production/MasterWorkJobs.h"
#include "game/jobs/production/RanchJobs.h"
#include "game/jobs/production/TreeJobs.h"
#include "game/net/notices/Notices.h"
#include "game/net/requests/MasterRequests.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Elf.h"
#include "schema/wire/Factory.h"
#include "schema/wire/Farm.h"
#include "schema/wire/Livestock.h"
#include "schema/wire/Master.h"
#include "schema/wire/MasterWork.h"
#include "schema/wire/Tree.h"

namespace PayloadJobDispatcher {

// Called when a master has worked, for example at a plot. Locks the plot until the goods have come in and its change
// has been applied.
template <class Notice, class Change>
static void OnMasterWork(Notice& n, const Jobs::Changes<Change>& work, engine::Routine change) {
  // The money lines are discarded at compile time for the other notice types, which therefore need
  // no MoneyChangeList.
  constexpr bool kMayCost = std::is_same_v<Notice, Kivra::TreeMasterAutoWorkNoti>;
  // One flag guards the lock, the action, the change and the unlock, so a lock is not queued
  // without its unlock. Goods and master data are handled even when the list is empty.
  bool hasWorked = !work.empty();
  JobHelper::PushIf(hasWorked, Jobs::ApplyMasterWorkTargetLockState(work, true));
  JobHelper::PushIf(n.MasterInfo(), Jobs::ApplyMasterInfoSync(n.MasterInfo()));
  if constexpr (kMayCost) NetworkHelper::Apply(n.MoneyChangeList(), n.MoneyAchieveEventChangeList());
  NetworkHelper::Acquire(AssetArgs().Set(n.SiloChangeList()).Set(n.BarnChangeList()));
  if constexpr (kMayCost) NetworkHelper::LogMoney(EventSources::TreeFruitBearNow, n.MoneyChangeList());
  JobHelper::PushTownIf(hasWorked, Jobs::ApplyMasterWorkActionSync(n.MasterID(), work));
  // The routine is moved into the queue here and can't be used again below.
  JobHelper::PushTownIf(hasWorked, std::move(change));
  JobHelper::PushIf(hasWorked, Jobs::ApplyMasterWorkTargetLockState(work, false));
  // The buffers are written at once, not in a job, so they can be ahead of the jobs queued above.
  // With nobody signed in, or without master data, they stay as they are.
  auto me = DataManager::Instance().MyAvatar;
  if (me && n.MasterInfo()) me->BufferData->SetMasterBuffersData(*n.MasterInfo());
  if (n.ElfChangeBase()) JobHelper::Push(Jobs::ApplyElfChange({n.ElfChangeBase()}));
}

void RegisterMasterNotices() {
  On<Kivra::FarmMasterAutoWorkNoti>(
      [](auto& n) { OnMasterWork(n, n.FarmChangeList(), Jobs::ApplyFarmChange(n.FarmChangeList(), false)); });
  On<Kivra::TreeMasterAutoWorkNoti>(
      [](auto& n) { OnMasterWork(n, n.TreeChangeList(), Jobs::ApplyTreeChange(n.TreeChangeList())); });
  On<Kivra::FactoryMasterAutoWorkNoti>(
      [](auto& n) { OnMasterWork(n, n.FactoryChangeList(), Jobs::ApplyFactoryChange(n.FactoryChangeList(), 0)); });
  On<Kivra::LivestockMasterAutoWorkNoti>(
      [](auto& n) { OnMasterWork(n, n.LivestockChangeList(), Jobs::ApplyLivestockChanges(n.LivestockChangeList())); });
  // An empty list skips the first two jobs, but the last one is queued regardless.
  On<Kivra::MasterInfosNoti>([](auto& n) {
    JobHelper::PushIf(!n.MasterInfos().empty(), Jobs::ApplyMasterInfoSync(n.MasterInfos()));
    JobHelper::PushIf(!n.MasterInfos().empty(), Jobs::ApplyMasterBuffersSync(n.MasterInfos()));
    JobHelper::Push(Jobs::JudgmentMasterWorkAndVistNum());
  });
  On<Kivra::MasterRecoveryChangeNotice>([](auto& n) {
    NetworkHelper::ApplyChangesOnRemoveMasterFromSlot(n.masterId(), n.WorkFlag(), n);
    NetworkHelper::Apply(n.EquipChangeList());
  });
  // A notice that carries no slot change queues nothing.
  On<Kivra::MasterWorkSlotChangeNoti>([](auto& n) {
    JobHelper::PushIf(n.WorkSlotChangeBase(), Jobs::ApplyMasterWorkHouseSlotChange(n.WorkSlotChangeBase()));
  });
  On<Kivra::ElfChangeNoti>([](auto& n) { NetworkHelper::Apply(n.ElfChangeList()); });
}

}  // namespace PayloadJobDispatcher
