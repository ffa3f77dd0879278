/*
 * Sends the player's work on trees and applies what the server answers: changed trees, money,
 * goods and goals, followed in most cases by an entry in the event log. Requests made with Ask()
 * carry a handler for success. Removing trees and picking fruit use WithAnswer() instead, check
 * the result themselves and pass the whole answer on to the caller. A tree's number says which
 * tree the server is to change, while its reference is used for a new tree and for the log.
 */
#include "game/net/requests/TreeRequests.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/foundation/LockableBase.h"
#include "game/jobs/production/MasterWorkJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/OfferCrystals.h"
#include "game/ui/framework/UIManager.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Tree.h"

namespace NetworkHelper {

// Adding, moving and removing trees call this before they apply the same list, so the masters'
// work is dealt with ahead of the trees. The job is built even for an empty list, as C++ evaluates
// the argument first, but it is queued only if something has changed.
static void StopMastersAtTrees(const Changes<Kivra::TreeChangeBase>& changes) {
  JobHelper::PushIf(!changes.empty(), Jobs::TryApplyChangedLeadToMasterWorkStop(changes));
}

Context SendTreeAdd(std::int32_t treeRef, std::shared_ptr<Kivra::GrPos> pos, GOAction<bool>::Pointer nextFun,
                    std::shared_ptr<Kivra::AvatarMoneyPay> cost) {
  auto request = New<Kivra::TreeAddReq>();
  request->SetTreeRef(treeRef);
  request->SetPos(pos);
  request->SetTownRef(ShownTownRef());
  // Without a `cost` the payment field stays unset, which is different from sending an empty
  // payment.
  if (cost) request->SetMoneyPay(cost);
  auto apply = [treeRef](auto& ack) {
    StopMastersAtTrees(ack.TreeChangeList());
    Apply(ack.TreeChangeList(), ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnTreeAdd, treeRef, ack.MoneyChangeList());
  };
  return Ask<Kivra::TreeAddAck>(request, apply)->Then(nextFun);
}

Context SendTreeMove(std::int32_t treeNo, std::shared_ptr<Kivra::GrPos> pos) {
  auto request = New<Kivra::TreeMoveReq>();
  request->SetTreeNo(treeNo);
  request->SetPos(pos);
  return Ask<Kivra::TreeMoveAck>(request, [](auto& ack) {
    StopMastersAtTrees(ack.TreeChangeList());
    Apply(ack.TreeChangeList());
  });
}

Context SendTreeRemove(std::vector<std::int32_t> treeNoList, std::vector<std::int32_t> treeRefList,
                       Core::Action<std::shared_ptr<Kivra::TreeRemoveAck>> ackHandler, bool callerRemoves) {
  auto request = New<Kivra::TreeRemoveReq>();
  request->SetTreeNoList(std::move(treeNoList));
  // `treeRefList` is copied into the handler for the log only. The server gets `treeNoList`, which
  // has been moved into the request and must not be read from here on.
  return WithAnswer<Kivra::TreeRemoveAck>(request, [=](auto& ack, auto kept) {
    if (ack.Result() == Kivra::TreeResult::Success) {
      StopMastersAtTrees(ack.TreeChangeList());
      // With `callerRemoves` the trees stay in the town's data until the caller takes them out.
      // The masters are stopped and the goods are given in either case.
      if (!callerRemoves) Apply(ack.TreeChangeList());
      Acquire(AssetsOf(ack));
      Apply(ack.MoneyAchieveEventChangeList());
      Log(&EventLogManager::OnTreeRemove, treeRefList, {});
    }
    // Stands outside the check, so `ackHandler` also receives answers that report a failure and
    // has to look at the result itself.
    Follow(ackHandler, kept);
  });
}

Context SendTreePickFruit(std::vector<std::int32_t> targetList,
                          Core::Action<std::shared_ptr<Kivra::TreeFruitCollectAck>> ackHandler) {
  auto request = New<Kivra::TreeFruitCollectReq>();
  request->SetTreeNoList(std::move(targetList));
  auto onAnswer = [=](auto& ack, auto kept) {
    if (ack.Result() == Kivra::TreeResult::Success) {
      Apply(ack.AchievementChangeList(), ack.GoalItemEventChangeList(), ack.GoalAchieveEventChangeList());
      auto* player = AvatarManager::Instance().GetPlayerCharacter();
      // The goods appear where the player's character stands when the answer arrives, not where it
      // stood when the request was sent. Without a character, a default position is used. The
      // returned assets go into the log entry below.
      auto assets = AcquireInField(AssetsOf(ack), player ? player->object->Position() : engine::Vector3(), 1, true);
      auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
      Log(&EventLogManager::OnTreeFruitCollect, {assets, nonAssets});
    }
    Follow(ackHandler, kept);
  };
  // Fruit is kept in the silo.
  auto tellSiloIsFull = [] {
    JobHelper::PushUI(true, [] { UIManager::Instance().StorageFull(Kivra::Blueprint::StuffType::Silo); });
  };
  return WithAnswer<Kivra::TreeFruitCollectAck>(request, onAnswer)
      ->OnCatch(Kivra::TreeResult::OverflowStorage, tellSiloIsFull);
}

Context SendTreeFruitBearNow(std::int32_t treeNo, std::int32_t crystalSum, std::shared_ptr<LockableBase> data,
                             GOAction<>::Pointer underflowCrystalHandler) {
  // The lock is taken before anything is built, so a second tap during a running request gets a
  // dropped request and costs no crystals. Each path after this line must lead to Unlock() below,
  // or the tree would stay locked.
  if (!data->TryLock()) return DroppedRequest();
  auto request = New<Kivra::TreeFruitBearNowReq>();
  request->SetTreeNo(treeNo);
  request->SetCostCrystalSum(crystalSum);
  auto apply = [](auto& ack) {
    Apply(ack.TreeChangeList(), ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    LogMoney(EventSources::TreeFruitBearNow, ack.MoneyChangeList());
  };
  // The caller's own handler for missing crystals is registered ahead of the general offer to get
  // more.
  return Ask<Kivra::TreeFruitBearNowAck>(request, apply)
      ->OnUnderflowCrystal(underflowCrystalHandler)
      ->OnUnderflowCrystal(OfferCrystals())
      ->Unlock(data);
}

Context SendTreeRevive(std::int32_t treeNo, std::int32_t treeRef) {
  auto request = New<Kivra::TreeReviveReq>();
  request->SetTreeNo(treeNo);
  // `treeRef` is not sent. It is kept for the log entry, while the server finds the tree by
  // `treeNo`.
  return Ask<Kivra::TreeReviveAck>(request, [treeRef](auto& ack) {
    Apply(ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList(), ack.TreeChangeList());
    Log(&EventLogManager::OnTreeRevive, treeRef, ack.MoneyChangeList());
  });
}

Context SendTreeFruitWater(std::int32_t treeId, engine::Vector3 position) {
  // Read when the request is sent, so that the log names the resident of that moment even if the
  // player has moved on before the answer arrives.
  std::int64_t residentID = ResidentID();
  auto request = New<Kivra::TreeFruitWaterReq>();
  request->SetTreeNo(treeId);
  return Ask<Kivra::TreeFruitWaterAck>(request, [=](auto& ack) {
    Apply(ack.TreeChangeList(), ack.TokenChangeList());
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    auto assets = AcquireInField(AssetsOf(ack), position, 1);
    Log(&EventLogManager::OnTreeFruitWater, residentID, {assets, nonAssets});
  });
}

}  // namespace NetworkHelper
