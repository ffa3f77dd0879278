/*
 * Sends the work on farm plots: buying and moving them, planting, watering and harvesting, also on
 * the land of an association. Requests made with Ask() have a callback for success, while those
 * made with WithAnswer() see each result and must check it themselves, because a refusal matters
 * to them or to the caller's handler. Harvesting has the longest path: the plots change at once,
 * but the rewards sit in a closure that may wait for the star seed display.
 * TakeBackWhatDidNotCome() then corrects what the HUD had counted too early.
 */
#include "game/net/requests/FarmRequests.h"

#include "game/data/DataManager.h"
#include "game/data/player/AssetBasketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/player/FishingJobs.h"
#include "game/jobs/production/FarmJobs.h"
#include "game/jobs/production/MasterWorkJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "schema/design/Crop.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Artifact.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationLand.h"
#include "schema/wire/Farm.h"
#include "schema/wire/FarmCrop.h"
#include "schema/wire/Silo.h"
#include "schema/wire/StarProduct.h"
#include "schema/wire/Ticket.h"

namespace NetworkHelper {

// Call this before applying the same change list, as the three callers do. The job is built even
// for an empty list, since arguments are evaluated before the call, but then it is not pushed.
static void StopMastersAtPlots(const Changes<Kivra::FarmChangeBase>& changes) {
  JobHelper::PushIf(!changes.empty(), Jobs::TryApplyChangedLeadToMasterWorkStop(changes));
}

Context SendFarmAdd(std::int32_t farmRefId, std::shared_ptr<Kivra::GrPos> pos, GOAction<bool>::Pointer nextFun,
                    std::shared_ptr<Kivra::AvatarMoneyPay> cost) {
  auto request = New<Kivra::FarmAddReq>();
  request->SetFarmRef(farmRefId);
  request->SetPos(pos);
  // The plot goes into the town that is on the screen at the moment of sending. The other plot
  // requests name an existing plot by its number and need no town.
  request->SetTownRef(ShownTownRef());
  if (cost) request->SetMoneyPay(cost);
  auto apply = [](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    StopMastersAtPlots(ack.FarmChangeList());
    Apply(ack.FarmChangeList(), true);
    Apply(ack.AchievementChangeList(), ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnFarmAdd, {assets, nonAssets});
  };
  return Ask<Kivra::FarmAddAck>(request, apply)->Then(nextFun);
}

// Needs neither a town nor a payment, and the answer brings nothing but plot changes.
Context SendFarmMove(std::int32_t farmNo, std::shared_ptr<Kivra::GrPos> pos, GOAction<bool>::Pointer nextFun) {
  auto request = New<Kivra::FarmMoveReq>();
  request->SetFarmNo(farmNo);
  request->SetPos(pos);
  auto apply = [](auto& ack) {
    StopMastersAtPlots(ack.FarmChangeList());
    Apply(ack.FarmChangeList());
  };
  return Ask<Kivra::FarmMoveAck>(request, apply)->Then(nextFun);
}

Context SendFarmRemove(std::int32_t farmNo) {
  auto request = New<Kivra::FarmRemoveReq>();
  request->SetFarmNo(farmNo);
  return Ask<Kivra::FarmRemoveAck>(request, [](auto& ack) {
    StopMastersAtPlots(ack.FarmChangeList());
    Apply(ack.FarmChangeList());
    Log(&EventLogManager::OnFarmRemove);
  });
}

Context SendArtifactItemBuy(std::int32_t artifactRefId, GOAction<>::Pointer nextFun, GOAction<>::Pointer failFun,
                            std::shared_ptr<Kivra::AvatarMoneyPay> cost) {
  auto request = New<Kivra::ArtifactItemBuyReq>();
  request->SetArtifactRef(artifactRefId);
  if (cost) request->SetMoneyPay(cost);
  // `nextFun` is followed inside the success callback and `failFun` is registered for failure, so
  // one answer does not lead to both. This differs from SendFarmAdd(), where Then() gets a single
  // handler.
  auto apply = [nextFun](auto& ack) {
    auto assets =
        ApplyAssets(AssetArgs().Set(ack.MoneyChangeList()).Set(ack.TicketChangeList()).Set(ack.ArtifactChangeList()));
    Apply(ack.MoneyAchieveEventChangeList());
    Follow(nextFun);
    Log(&EventLogManager::OnArtifactItemBuy, assets);
  };
  return Ask<Kivra::ArtifactItemBuyAck>(request, apply)->OnFailure(failFun);
}

// Plants one crop on all plots of `targetList`. The weather the client believes in is sent along,
// and the server can refuse because of it; hence WithAnswer() and the checks in the callback.
Context SendFarmCropAdd(std::shared_ptr<AssetBasketData> assetBasket, std::int32_t cropRefID, FarmNumbers targetList,
                        Kivra::Blueprint::GoldenSeedWeatherType weatherType) {
  using Weather = Kivra::Blueprint::GoldenSeedWeatherType;
  auto request = New<Kivra::FarmCropAddReq>();
  request->SetCropRef(cropRefID);
  request->SetFarmNoList(std::move(targetList));
  request->SetWeatherType(weatherType);
  return WithAnswer<Kivra::FarmCropAddAck>(request, [=](auto& ack) {
    if (ack.Result() == Kivra::FarmResult::DifferentWeather) {
      // The refusal shows that the weather sent was wrong, and the other one is stored: after
      // Clear it is Rainy, after any other value it is Clear. Nothing is sent again here, so the
      // player's next attempt can use the corrected value.
      DataManager::Instance().WeatherType = weatherType == Weather::Clear ? Weather::Rainy : Weather::Clear;
    }
    if (ack.Result() != Kivra::FarmResult::Success) return;
    // The plots show the crop before the assets are settled. `assetBasket` is captured as a shared
    // pointer, so it still exists when the answer comes.
    Apply(ack.FarmChangeList());
    auto assets = Acquire(AssetsOf(ack).Set(assetBasket));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Log(&EventLogManager::OnFarmCropAdd, {assets, nonAssets});
  });
}

// Plants a single plot and, unlike SendFarmCropAdd(), sends no weather, so it needs no handling of
// a wrong one and can use Ask().
Context SendFarmCropAddByDia(std::int32_t cropRefID, std::int32_t farmNo) {
  auto request = New<Kivra::FarmCropAddNowReq>();
  request->SetCropRef(cropRefID);
  request->SetFarmNo(farmNo);
  auto apply = [](auto& ack) {
    Apply(ack.FarmChangeList());
    auto assets = Acquire(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnFarmCropAddNow, {assets, nonAssets});
  };
  return Ask<Kivra::FarmCropAddNowAck>(request, apply);
}

// The crop is named besides the plot, and its id is captured again for the log entry about the
// money.
Context SendFarmCropFinishNow(std::int32_t farmNo, std::int32_t cropRef, std::int32_t crystalCost) {
  auto request = New<Kivra::FarmCropFinishNowReq>();
  request->SetFarmNo(farmNo);
  request->SetCropRef(cropRef);
  request->SetCostCrystalSum(crystalCost);
  return Ask<Kivra::FarmCropFinishNowAck>(request, [cropRef](auto& ack) {
    Apply(ack.FarmChangeList(), ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    LogMoney(EventSources::FarmCropFinishNow, ack.MoneyChangeList(), EventLog::WithData(EventKeys::CropRef, cropRef));
  });
}

// Corrects the silo's count on the HUD. A harvested star seed was counted in advance as itself, but becomes another
// product, which is counted too.
static void TakeBackWhatDidNotCome(const AssetBasketData& shown,
                                   const std::vector<std::shared_ptr<Kivra::SiloChangeBase>>& changes) {
  // If the basket has not been shown, nothing was counted in advance and there is nothing to take
  // back.
  if (!AssetChangesetManager::Instance().IsShown(shown)) return;
  auto sum = [](const auto& list) {
    std::int64_t all = 0;
    for (const auto& change : list) {
      // Changes without a count are skipped. They add nothing to the sum.
      if (const auto& count = change->SiloItemChangeCount()) all += count->DeltaItemCount();
    }
    return all;
  };
  // The inner difference is the part of the answer that the basket had foreseen. If the basket
  // showed 5 items, the changes add up to 5, and 1 of them is left after the basket's items are
  // eliminated, then 5 - 1 = 4 came as shown. The surplus is 5 - 4 = 1, and the HUD gets a
  // correction of -1.
  std::int64_t surplus = shown.GetSiloItemCount() - (sum(changes) - sum(shown.EliminateSiloItemsFrom(changes)));
  // At zero the count is right already. A negative surplus is ignored too, so this function can
  // lower the count but not raise it.
  if (surplus <= 0) return;
  auto correction = New<Kivra::SiloChangeBase>();
  correction->SetSiloItemChangeCount(New<Kivra::SiloItemChangeCount>());
  correction->SiloItemChangeCount()->SetDeltaItemCount(-surplus);
  // Pushed as a job after the rewards have been acquired. The closure holds the shared pointer,
  // which keeps the correction alive until then.
  JobHelper::Push([correction] { AssetChangesetManager::Instance().EnqueueSiloFX(*correction, 0); });
}

static void TellSiloIsFull() {
  JobHelper::PushUI(false, [] { UIManager::Instance().StorageFull(Kivra::Blueprint::StuffType::Silo); });
}

// Harvests the plots of `targetList`. `products` are the star products to present, and may be
// empty. `ackHandler` gets the result of success and refusal alike, while a full silo also brings
// up its own screen.
Context SendFarmCropCollect(std::shared_ptr<AssetBasketData> assetBasket, FarmNumbers targetList, StarProducts products,
                            engine::Vector3 position, Core::Action<Kivra::FarmResult> ackHandler) {
  auto request = New<Kivra::FarmCropCollectReq>();
  request->SetFarmNoList(std::move(targetList));
  auto apply = [=](auto& ack, auto kept) {
    Apply(ack.FarmChangeList(), true);
    Apply(ack.AchievementChangeList(), ack.GoalItemEventChangeList(), ack.GoalAchieveEventChangeList());
    // May run long after the callback, so it reads the answer through `kept`, which it captures by
    // value, and not through the reference `ack`.
    auto reward = [=] {
      auto assets = AcquireInField(AssetsOf(*kept).Set(assetBasket), position, 1, true);
      // Must follow AcquireInField(), which gets the same basket. Without a basket nothing was
      // shown early, and the correction is skipped.
      if (assetBasket) TakeBackWhatDidNotCome(*assetBasket, kept->SiloChangeList());
      auto nonAssets = ApplyNonAssets(NonAssetsOf(*kept));
      Log(&EventLogManager::OnFarmCropCollect, {assets, nonAssets});
    };
    // The display needs both a product to show and the player's OpenDrop setting. It receives
    // `reward` to carry on with; otherwise the rewards are given right here. Giving them in both
    // branches would count the harvest twice.
    if (!products.empty() && Me().OpenDrop) {
      JobHelper::Push(Jobs::ShowStarSeedCollect(products, ack.AvatarMoneyChangeList(), reward));
    } else {
      reward();
    }
  };
  auto onAnswer = [=](auto& ack, auto kept) {
    if (ack.Result() == Kivra::FarmResult::Success) apply(ack, kept);
    // On success the plots have been passed on by now, but with a star seed display the rewards
    // may still be outstanding. The handler must not rely on them.
    Follow(ackHandler, ack.Result());
  };
  return WithAnswer<Kivra::FarmCropCollectAck>(request, onAnswer)
      ->OnCatch(Kivra::FarmResult::OverflowStorage, TellSiloIsFull);
}

// Harvests many plots without a basket, a position or star products, so the rewards need neither a
// delay nor a correction. It writes the same kind of log entry as the single harvest.
Context SendFarmCropCollectMulti(FarmNumbers targetList) {
  auto request = New<Kivra::FarmCropCollectMultiReq>();
  request->SetFarmNoList(std::move(targetList));
  auto apply = [](auto& ack) {
    auto assets = Acquire(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.FarmChangeList(), ack.AchievementChangeList(), ack.GoalItemEventChangeList(),
          ack.GoalAchieveEventChangeList());
    Log(&EventLogManager::OnFarmCropCollect, {assets, nonAssets});
  };
  return Ask<Kivra::FarmCropCollectMultiAck>(request, apply);
}

Context SendFarmCropWater(std::int32_t farmNo, engine::Vector3 position, Core::Action<Kivra::FarmResult> ackHandler) {
  // Read now and not in the callback, so that the log names the resident of the moment when the
  // player watered, even if that changes before the answer.
  std::int64_t residentID = ResidentID();
  // The plot is locked before the request goes out, so that it is already marked while the answer
  // is pending. If no controller exists for this number, the request is sent all the same.
  if (auto plot = FarmManager::Instance().Ctrls.Find(farmNo)) plot->TryLock();
  auto request = New<Kivra::FarmCropWaterReq>();
  request->SetFarmNo(farmNo);
  return WithAnswer<Kivra::FarmCropWaterAck>(request, [=](auto& ack) {
    if (ack.Result() == Kivra::FarmResult::Success) {
      Apply(ack.FarmChangeList());
      // ApplyFarmWaterChange() is called even when the bucket info is null, because arguments are
      // evaluated first. The condition just decides whether the resulting job is pushed.
      JobHelper::PushIf(ack.FarmWaterBucketInfo(), Jobs::ApplyFarmWaterChange(ack.FarmWaterBucketInfo()));
      auto assets = AcquireInField(AssetsOf(ack), position, 1);
      auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
      Log(&EventLogManager::OnFarmCropWater, residentID, {assets, nonAssets});
    }
    // Outside the check, so the handler hears of refusals too. On success it comes after the
    // changes have been handed over.
    Follow(ackHandler, ack.Result());
  });
}

// Changes nothing but the plots: no assets are settled and no log entry is written.
Context SendStarProductPreCaculate(std::int32_t farmId) {
  auto request = New<Kivra::StarProductPreCaculateReq>();
  request->SetFarmId(farmId);
  return Ask<Kivra::StarProductPreCaculateAck>(request, [](auto& ack) { Apply(ack.FarmChangeList()); });
}

// The three association requests name the association besides the plots. Their answer is an
// AssociationAck, from which nothing is applied here, so the callback is empty.
Context SendAssociationFarmCropAdd(std::shared_ptr<AssetBasketData>, std::int32_t cropRefID, FarmNumbers targetList,
                                   std::int32_t assid) {
  auto request = New<Kivra::AssociationFarmCropAddReq>();
  request->SetCropRef(cropRefID);
  request->SetFarmNoList(std::move(targetList));
  request->SetAssociationId(assid);
  return Ask<Kivra::AssociationAck>(request, [](auto&) {});
}

Context SendGuildFarmCropCollect(FarmNumbers targetList, std::int32_t assId) {
  auto request = New<Kivra::AssociationFarmCropCollectReq>();
  request->SetFarmNoList(std::move(targetList));
  request->SetAssociationId(assId);
  // Answers any failure in the same way, whatever the result was: a notice with a fixed text key,
  // and a return to the basic state, which ends the harvesting.
  auto giveUp = [] {
    WidgetManager::Instance().Alert(AlertMessageType::Info, "Permission_Change_01");
    UIManager::Instance().ChangeToBasicState();
  };
  // The automatic warning is switched off because `giveUp` shows its own message; otherwise the
  // player would get two.
  return Ask<Kivra::AssociationAck>(request, [](auto&) {})->NoAutoWarning()->OnFailure(giveUp);
}

// Passes each result to `ackHandler` and switches off the automatic warning, so it is up to the
// handler to tell the player about a refusal.
Context SendGuildFarmCropWater(std::int32_t farmNo, std::int32_t assId,
                               Core::Action<Kivra::AssociationResult> ackHandler) {
  auto request = New<Kivra::AssociationFarmCropWaterReq>();
  request->SetFarmNo(farmNo);
  request->SetAssociationId(assId);
  return WithAnswer<Kivra::AssociationAck>(request, [=](auto& ack) { Follow(ackHandler, ack.Result()); })
      ->NoAutoWarning();
}

Context SendMultiCollectBuy(std::int32_t multiCollectRef) {
  auto request = New<Kivra::MultiCollectBuyReq>();
  request->SetMultiCollectRef(multiCollectRef);
  auto apply = [=](auto& ack) {
    // The purchase is settled with tickets alone, so the argument is built from that one list. Its
    // result goes into the log after the new MultiCollect state has been applied.
    auto assets = ApplyAssets(AssetArgs().Set(ack.TicketChangeList()));
    Apply(ack.MultiCollectChangeList());
    Log(&EventLogManager::OnMultiCollectBuy, multiCollectRef, assets);
  };
  return Ask<Kivra::MultiCollectBuyAck>(request, apply);
}

}  // namespace NetworkHelper
