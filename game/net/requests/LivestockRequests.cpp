/*
 * Buys, feeds and harvests animals, and ends their wait for crystals. Requests about existing
 * animals name them by ranch number and animal number. Feeding and collecting also take a basket,
 * which is joined with the changes in the answer before the assets are acquired.
 * `SendLivestockProductFinishNow` holds a lock from before the request until its answer.
 * Collecting goes through `WithAnswer` instead of `Ask`, since its caller wants to know the result
 * of a refusal as well.
 */
#include "game/net/requests/LivestockRequests.h"

#include "game/data/town/production/LivestockData.h"
#include "game/jobs/AssetJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/framework/OfferCrystals.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/ranches/LivestockController.h"
#include "game/world/ranches/LivestockManager.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Livestock.h"
#include "schema/wire/Ranch.h"

namespace NetworkHelper {

// Both numbers are needed: `PlaceOfFirstAnimal` uses the same pair to find the animal again.
std::shared_ptr<Kivra::RanchLiveStock> AddressOf(const LivestockData& animal) {
  auto address = New<Kivra::RanchLiveStock>();
  address->SetRanchNo(animal.RanchNo);
  address->SetLivestockNo(animal.AnimalNo);
  return address;
}

Context SendLivestockBuy(std::int32_t livestockRef, std::int32_t ranchNo, GOAction<bool>::Pointer ackHandler,
                         std::shared_ptr<Kivra::AvatarMoneyPay> cost) {
  auto request = New<Kivra::LivestockBuyReq>();
  request->SetLivestockRef(livestockRef);
  request->SetRanchNo(ranchNo);
  // The payment is optional; when `cost` is null, the request goes out without one.
  if (cost) request->SetMoneyPay(std::move(cost));
  auto onSuccess = [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.LivestockChangeList());
    Log(&EventLogManager::OnLivestockBuy, livestockRef, {assets, nonAssets});
  };
  return Ask<Kivra::LivestockBuyAck>(request, onSuccess)->Then(ackHandler);
}

Context SendLivestockFeedPut(std::shared_ptr<AssetBasketData> assetBasket, LivestockList targetList,
                             Core::Action<> ackHandler) {
  auto request = New<Kivra::LivestockFeedPutReq>();
  request->SetRanchLiveStockList(std::move(targetList));
  auto onSuccess = [=](auto& ack) {
    Apply(ack.LivestockChangeList());
    // The basket is handed over only together with barn changes. If the answer has none, `Acquire`
    // is skipped for both.
    if (!ack.BarnChangeList().empty()) Acquire(AssetArgs().Set(assetBasket).Set(ack.BarnChangeList()));
    auto nonAssets = ApplyNonAssets(NonAssetArgs().Set(ack.MainQuestChangeList()));
    Follow(ackHandler);
    Log(&EventLogManager::OnLivestockFeed, {AssetArgs().Set(ack.BarnChangeList()), nonAssets});
  };
  // The HUD has already shown less feed, but the feed is still in the barn.
  auto takeBack = [] { AssetChangesetManager::Instance().Flush(); };
  return Ask<Kivra::LivestockFeedPutAck>(request, onSuccess)->OnFailure(takeBack);
}

// Selects the ranch again after a wait was ended, so that the player can go on there. It runs as a
// job after the answer. By then the ranch may have lost its object or another screen may be open,
// and in such cases the selection is left alone.
static void OfferRanchAgain(std::int32_t ranchNo) {
  UIManager& ui = UIManager::Instance();
  auto ranch = RanchManager::Instance().Ctrls.Find(ranchNo);
  if (!ranch || !ranch->GetSceneObject() || ui.IsTutorialMode() || ui.GetCurrentState() != UIState::Normal) return;
  ui.SelectTarget(ranch->GetSceneObject());
}

Context SendLivestockProductFinishNow(std::int16_t livestockNo, std::int32_t ranchNo, std::int32_t crystalCost,
                                      std::shared_ptr<LockableBase> ctrl, GOAction<>::Pointer underflowCrystalHandler) {
  // The lock is taken before anything is sent. On a quick double tap the second call finds it
  // taken and is dropped, so the crystals are not offered twice. A null `ctrl` is dropped as well.
  if (!ctrl || !ctrl->TryLock()) return DroppedRequest();
  auto request = New<Kivra::LivestockProductFinishNowReq>();
  request->SetLivestockNo(livestockNo);
  request->SetRanchNo(ranchNo);
  request->SetCostCrystalSum(crystalCost);
  auto onSuccess = [=](auto& ack) {
    Apply(ack.LivestockChangeList(), ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    JobHelper::Push([=] { OfferRanchAgain(ranchNo); });
    LogMoney(EventSources::LivestockProductFinishNow, ack.MoneyChangeList());
  };
  // `Unlock` gives back the lock taken above; without it, later calls for this animal would all be
  // dropped. When crystals are short, the caller's handler is attached ahead of the general offer
  // of crystals.
  return Ask<Kivra::LivestockProductFinishNowAck>(request, onSuccess)
      ->OnUnderflowCrystal(underflowCrystalHandler)
      ->OnUnderflowCrystal(OfferCrystals())
      ->Unlock(ctrl);
}

// Gives the place where the collected goods appear. The zero vector is returned if the list is
// empty, or if the first animal is not found or has no object; the other animals are not tried.
static engine::Vector3 PlaceOfFirstAnimal(const LivestockList& targets) {
  if (targets.empty()) return {};
  auto animal = LivestockManager::Instance().Find(targets.front()->RanchNo(), targets.front()->LivestockNo());
  return animal && animal->Object ? animal->GetSceneObject()->Position() : engine::Vector3();
}

Context SendLivestockProductCollect(std::shared_ptr<AssetBasketData> assetBasket, LivestockList targetList,
                                    Core::Action<Kivra::LivestockResult> ackHandler) {
  auto request = New<Kivra::LivestockProductCollectReq>();
  // The list is copied, not moved as for feeding, because the job in the handler still needs it to
  // find the first animal.
  request->SetRanchLiveStockList(targetList);
  auto onAnswer = [=](auto& ack) {
    // This handler also runs for refusals, so changes are applied only after success, while
    // `ackHandler` gets the result either way.
    if (ack.Result() == Kivra::LivestockResult::Success) {
      Apply(ack.LivestockChangeList(), ack.AchievementChangeList(), ack.GoalItemEventChangeList(),
            ack.GoalAchieveEventChangeList());
      auto goods = AssetArgs().Set(ack.BarnChangeList()).Set(ack.SiloChangeList());
      // `goods` stays as it is for the log, with barn and silo only. The copy `all` adds the
      // basket, levels and skills for the display.
      auto all = AssetArgs(goods).Set(assetBasket).Set(ack.LevelChangeList()).Set(ack.SkillChangeList());
      // The animal's place is looked up when the job runs, not when the answer arrives.
      JobHelper::Push(
          [=] { JobHelper::Run(Jobs::AcquireAssetsInField(PlaceOfFirstAnimal(targetList), 1, all, true)); });
      auto nonAssets = ApplyNonAssets(NonAssetArgs().Set(ack.MainQuestChangeList()).Set(ack.DailyMissionChangeList()));
      Log(&EventLogManager::OnLivestockProductCollect, {goods, nonAssets});
    }
    Follow(ackHandler, ack.Result());
  };
  return WithAnswer<Kivra::LivestockProductCollectAck>(request, onAnswer)
      ->OnCatch(Kivra::LivestockResult::OverflowStorage, [] {
        JobHelper::PushUI(false, [] { UIManager::Instance().StorageFull(Kivra::Blueprint::StuffType::Barn); });
      });
}

}  // namespace NetworkHelper
