/*
 * Sends the requests about the hired masters and applies what the answers change. A send function
 * fills a request and gives it to Ask() with a success handler. Most handlers push jobs, and the
 * order of the pushes counts, since later jobs build on what earlier ones have stored. Answers
 * that bring new master records go through ReplaceMasters(), which works at once and not in a job.
 */
#include "game/net/requests/MasterRequests.h"

#include "game/characters/masters/MasterHireDurationTimer.h"
#include "game/characters/masters/MasterManager.h"
#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/MasterJobs.h"
#include "game/jobs/player/SkillJobs.h"
#include "game/jobs/production/MasterWorkJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/OfferCrystals.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/Master.h"
#include "schema/wire/MasterWork.h"

#include <algorithm>

namespace NetworkHelper {

// Puts what a master has gathered into the stores, and counts it as the player's own harvest.
template <class News>
static void AcquireWorkBag(const News& news) {
  Apply(news.AchievementChangeList(), news.GoalItemEventChangeList(), news.GoalAchieveEventChangeList());
  // The result is kept because the log entry below tells of the goods together with the other
  // changes.
  auto assets = AcquireInField(AssetsOf(news), {}, 1, true);
  auto nonAssets = ApplyNonAssets(NonAssetArgs().Set(news.MainQuestChangeList()).Set(news.DailyMissionChangeList()));
  Log(&EventLogManager::OnFarmCropCollect, {assets, nonAssets});
}

// Serves the answer to the player's own request and the server's notice alike, since it uses
// getters that both types have. Moving in ends after the slot change. Moving out goes on to empty
// the bag and store its goods.
template <class News>
static void ChangeHomeOfMaster(std::int64_t masterId, bool movesIn, const News& news) {
  // Without player data nothing of the news is applied, not even the goods from the bag.
  auto player = DataManager::Instance().MyAvatar;
  if (!player) return;
  JobHelper::Push(Jobs::ApplyMasterReadyWorkFlagChange(player->MasterData->Find(masterId), movesIn));
  MasterManager::Instance().Despawn(masterId);
  // Both arguments are evaluated before PushIf() looks at the condition, so the job is also built
  // when the news has no slot change.
  JobHelper::PushIf(news.MasterWorkSlotChangeBase(),
                    Jobs::ApplyMasterWorkHouseSlotChange(news.MasterWorkSlotChangeBase()));
  if (movesIn) return;
  JobHelper::Push(Jobs::ApplyMasterWorkBagSync(masterId, news.MasterWorkStore()));
  // The master's row was drawn before the bag was emptied, so it is drawn again.
  JobHelper::Push([player, masterId] {
    // The job looks the master up by its id when it runs, since the record may have been replaced
    // or removed after the push.
    if (auto master = player->MasterData->Find(masterId)) master->ChangedAt.Touch();
  });
  AcquireWorkBag(news);
}

void ApplyChangesOnRemoveMasterFromSlot(std::int64_t masterId, bool workFlag,
                                        const Kivra::MasterReadyWorkFlagAck& news) {
  ChangeHomeOfMaster(masterId, workFlag, news);
}

void ApplyChangesOnRemoveMasterFromSlot(std::int64_t masterId, bool workFlag,
                                        const Kivra::MasterRecoveryChangeNotice& news) {
  ChangeHomeOfMaster(masterId, workFlag, news);
}

Context SendMasterReadyWorkFlagReq(std::int64_t masterId, bool workFlag, std::int32_t workHouseSlot) {
  auto request = New<Kivra::MasterReadyWorkFlagReq>();
  request->SetMasterId(masterId);
  request->SetWorkFlag(workFlag);
  // The message has 16 bits for the slot, so the number must not exceed 32767: 40000 would arrive
  // as -25536.
  request->SetslotNo(static_cast<std::int16_t>(workHouseSlot));
  return Ask<Kivra::MasterReadyWorkFlagAck>(
      request, [=](auto& ack) { ApplyChangesOnRemoveMasterFromSlot(masterId, workFlag, ack); });
}

// The new slot is queued before the assets of the answer are applied.
Context SendMasterWorkSlotDilatationReq(std::int32_t slotNo) {
  auto request = New<Kivra::MasterWorkSlotDilatationReq>();
  request->SetSlotNo(static_cast<std::int16_t>(slotNo));
  auto onSuccess = [](auto& ack) {
    JobHelper::PushIf(ack.WorkSlotChangeBase(), Jobs::ApplyMasterWorkHouseSlotChange(ack.WorkSlotChangeBase()));
    ApplyAssets(AssetsOf(ack));
  };
  return Ask<Kivra::MasterWorkSlotDilatationAck>(request, onSuccess)->OnUnderflowCrystal(OfferCrystals());
}

Context SendMasterChooseWorkTargetReq(std::int64_t masterId, Kivra::WorkKind workKind, std::int32_t workTarget) {
  auto request = New<Kivra::MasterChooseWorkTargetReq>();
  request->SetMasterId(masterId);
  request->SetWorkKind(workKind);
  request->SetWorkTarget(workTarget);
  // The answer is not read. The job stores the values that were sent, so the handler captures them
  // by value and keeps them until the answer comes.
  return Ask<Kivra::MasterChooseWorkTargetAck>(
      request, [=](auto&) { JobHelper::Push(Jobs::ApplyMasterWorkContent(masterId, workKind, workTarget)); });
}

Context SendMasterSendToWorkReq(std::int64_t masterId, Kivra::WorkKind workKind, std::int64_t posNo,
                                std::int32_t workTarget, std::int32_t payTimes) {
  using Result = Kivra::MasterSendToWorkResult;
  auto request = New<Kivra::MasterSendToWorkReq>();
  request->SetMasterId(masterId);
  request->SetWorkKind(workKind);
  // Positions come as 64-bit numbers but travel as 32-bit ones, so larger values would be cut.
  request->SetPosNo(static_cast<std::int32_t>(posNo));
  request->SetWorkTarget(workTarget);
  request->SetPayTimes(payTimes);
  // The second job judges the masters' work as a whole, so it has to follow the one that records
  // the new work.
  auto onSuccess = [masterId](auto& ack) {
    JobHelper::Push(Jobs::ApplyMasterWorkStart(masterId, ack.MasterWorkInfo()));
    JobHelper::Push(Jobs::JudgmentMasterWorkAndVistNum());
  };
  // The request's own warning is off, so that the two failures below are told once, each in its
  // own way. A new kind of failure needs its own OnCatch() to be told here.
  return Ask<Kivra::MasterSendToWorkAck>(request, onSuccess)
      ->NoAutoWarning()
      ->OnCatch(Result::BadWorkSlot, [] { Warn("BadWorkSlot", nullptr); })
      ->OnCatch(Result::MaterialLack, [] { Alert("Title_BuyResource", AlertMessageType::Prohibition); });
}

Context SendMasterStopWorkReq(std::int64_t masterId) {
  auto request = New<Kivra::MasterStopWorkReq>();
  request->SetMasterId(masterId);
  return Ask<Kivra::MasterStopWorkAck>(request, [=](auto&) { JobHelper::Push(Jobs::ApplyMasterWorkStop(masterId)); });
}

Context SendMasterCollectReq(std::vector<std::shared_ptr<Kivra::MasterCollectData>> data) {
  auto request = New<Kivra::MasterCollectReq>();
  request->SetCollectList(std::move(data));
  return Ask<Kivra::MasterCollectAck>(request, [](auto& ack) {
    // The bags are synchronised before their goods are acquired. An answer without bags skips this
    // step, but its goods are still applied.
    JobHelper::PushIf(!ack.MasterWorkStoreDic().empty(), Jobs::ApplyMasterWorkBagSync(ack.MasterWorkStoreDic()));
    AcquireWorkBag(ack);
    // Queued last, so that whoever watches the list sees the bags as they are after the
    // collection.
    JobHelper::Push([] { Me().MasterData->ListChangedAt.Touch(); });
  });
}

Context SendMasterFeedReq(std::int64_t masterId, std::int32_t stuffRef) {
  auto request = New<Kivra::MasterFeedReq>();
  request->SetMasterId(masterId);
  request->SetStuffRef(stuffRef);
  return Ask<Kivra::MasterFeedAck>(request, [](auto& ack) {
    AcquireInField(AssetsOf(ack), {}, 1, true);
    // The eaten food is already booked at this point, so an answer without a master still changes
    // the stores.
    const auto& fed = ack.MasterInfo();
    if (!fed) return;
    // The answer's strength includes what the master has regained by resting. Without the new time, that would be
    // counted again.
    JobHelper::Push([fed] {
      // The later time wins: with 500 stored and 480 in the answer, 500 stays. An older answer
      // thus cannot move the time back and have the same rest counted twice.
      auto master = Me().MasterData->Find(fed->MasterId());
      if (master)
        master->Data->SetLastRefreshVitAt(std::max(master->Data->LastRefreshVitAt(), fed->LastRefreshVitAt()));
    });
    // Pushed after the job that sets the time, so that the new strength does not meet the old
    // time.
    JobHelper::Push(Jobs::ApplyMasterSupply(fed->MasterId(), fed->Vit()));
  });
}

Context SendMasterSetAutoEatReq(std::int64_t masterId, bool isOpen) {
  auto request = New<Kivra::MasterSetAutoEatReq>();
  request->SetMasterId(masterId);
  request->SetIsOpen(isOpen);
  return Ask<Kivra::MasterSetAutoEatAck>(request, [](auto& ack) {
    // The state is taken from the answer and not from `isOpen`, so the server has the last word.
    // Without a master in the answer, nothing changes.
    const auto& master = ack.MasterInfo();
    if (!master) return;
    JobHelper::Push(Jobs::ApplyMasterAutoFoodState(master->MasterId(), master->IsOpenAutoEat()));
    JobHelper::Push(Jobs::AddMasterBuffer(master));
  });
}

// The server gets the whole list and not the single change. With 3 and 5 listed, adding 7 sends 3,
// 5, 7, and removing 5 sends 3. The work is done on a copy, so the stored list stays as it is
// until the server agrees.
Context SendMasterSetAutoFoodReq(std::int32_t stuffRef, bool isAdd) {
  std::vector<std::int32_t> foods = Me().MasterData->AutoEatItemList();
  if (isAdd) {
    foods.push_back(stuffRef);
  } else if (auto listed = std::ranges::find(foods, stuffRef); listed != foods.end()) {
    // Takes out the first match. If the food is not listed, the list is sent unchanged.
    foods.erase(listed);
  }
  auto request = New<Kivra::MasterSetAutoFoodReq>();
  request->SetItemList(foods);
  return Ask<Kivra::MasterSetAutoFoodAck>(
      request, [foods](auto&) { JobHelper::Push(Jobs::ApplyMasterAutoFoodItemList(foods)); });
}

// Replaces the masters' records. Whoever holds a master's record has to look it up again afterwards.
template <class Update>
static void ReplaceMasters(const Update& update) {
  auto player = DataManager::Instance().MyAvatar;
  if (!player) return;
  update(*player->MasterData);
  // Has to follow the update, so that the characters get the new records and do not keep the
  // replaced ones. Watchers of the list are told after that, when data and characters agree again.
  MasterManager::Instance().TakeOverData();
  player->MasterData->ListChangedAt.Touch();
  // Runs last, so that it checks the new hire times. The timer may not exist, and then there is no
  // check.
  if (auto* timer = MasterHireDurationTimer::Instance()) timer->CheckExpiredMasterAndSendRequest();
}

// Common end of hiring and renewing. The price and the goods are booked before the records change,
// and `update` runs before this returns, so it may hold references to the answer.
template <class Ack, class Update>
static void ConcludeHire(const Ack& ack, const Update& update) {
  Acquire(AssetsOf(ack));
  Apply(ack.MoneyAchieveEventChangeList());
  ReplaceMasters(update);
}

static void MasteHireAckHandler(const Kivra::MasteHireAck& ack) {
  ConcludeHire(ack, [&](MasterData& masters) { masters.UpdateList(ack.AvatarMasterList()); });
}

static void MasteRenewAckHandler(const Kivra::MasteRenewAck& ack) {
  ConcludeHire(ack, [&](MasterData& masters) {
    // A renewal replaces one record, while a hire brings the whole list. Without a record the rest
    // of the conclusion still takes place.
    if (ack.masterInfo()) masters.UpdateMaster(ack.masterInfo());
  });
}

// `onOffer` must not be empty. It is called only if the answer has an offer, and the reference it
// gets belongs to the answer, so it has to copy what it wants to keep.
Context SendMasterHireInfoReq(std::function<void(const Kivra::MasterInfo&)> onOffer) {
  auto onSuccess = [onOffer](auto& ack) {
    if (ack.masterInfo()) onOffer(*ack.masterInfo());
  };
  return AskFreely<Kivra::MasteHireInfoAck>(New<Kivra::MasteHireInfoReq>(), onSuccess)->NoAutoWarning();
}

Context SendMasterHireReq(bool isEg, std::int32_t configId) {
  auto request = New<Kivra::MasteHireReq>();
  request->SetisEg(isEg);
  request->SetconfigId(configId);
  return Ask<Kivra::MasteHireAck>(request, &MasteHireAckHandler)->NoAutoWarning();
}

Context SendMasterRenewReq(std::int64_t masterId, bool isEg, std::int32_t configId) {
  auto request = New<Kivra::MasteRenewReq>();
  request->SetmasterId(masterId);
  request->SetisEg(isEg);
  request->SetconfigId(configId);
  return Ask<Kivra::MasteRenewAck>(request, &MasteRenewAckHandler)->NoAutoWarning();
}

// Goes to ReplaceMasters() directly and not through ConcludeHire(), since nothing is bought here.
Context SendMasterRecoveryReq() {
  auto onSuccess = [](auto& ack) {
    ReplaceMasters([&](MasterData& masters) { masters.UpdateList(ack.AvatarMasterList()); });
  };
  return Ask<Kivra::MasterRecoveryAck>(New<Kivra::MasterRecoveryReq>(), onSuccess)->NoAutoWarning();
}

}  // namespace NetworkHelper
