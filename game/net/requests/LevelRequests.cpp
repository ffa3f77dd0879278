/*
 * Collects rewards for levels, the level guide, achievements, collections and store ratings, and
 * opens sites. The senders fill a request and give `Ask` a success handler, which applies the
 * changes in the answer and logs them. Values returned by `ApplyAssets`, `ApplyNonAssets` and
 * `Acquire` are kept for the log and, for levels, for the celebration. Level rewards are fetched
 * one level at a time: `SendLevelRewardCollect` calls itself through the interface's queue until
 * the new level is reached.
 */
#include "game/net/requests/LevelRequests.h"

#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/log/EventLogNames.h"
#include "game/data/player/AssetChanges.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/AssetJobs.h"
#include "game/jobs/UIJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/OfferCrystals.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "game/world/ground/GroundDeco.h"
#include "schema/wire/Achievement.h"
#include "schema/wire/Billing.h"
#include "schema/wire/Collection.h"
#include "schema/wire/Furniture.h"
#include "schema/wire/Landmark.h"
#include "schema/wire/Level.h"

namespace NetworkHelper {
namespace {

// Only builds the routine; the celebration starts when the caller's queue gets to it. Coins,
// crystals and hearts are all read from the same money changes, and items are gathered from silos,
// barns and furniture together.
engine::Routine CelebrationOf(std::int32_t level, const AssetArgs& gifts) {
  return UIJobs::LevelUp(
      level, DataHelper::GetCoinDelta(gifts.Money), DataHelper::GetCrystalDelta(gifts.Money),
      DataHelper::GetHeartDelta(gifts.Money), DataHelper::GetAcquiredItems(gifts.Silos, gifts.Barns, gifts.Furnitures),
      DataHelper::GetAcquiredArtifacts(gifts.Artifacts), DataHelper::GetAcquiredTickets(gifts.Tickets));
}

// Updates the bridge, the railway crossing and the areas beyond the crossing, which open at certain levels.
void OpenWaysOfLevel() {
  // The ground and its surroundings are fetched and tested separately, so if one is missing from
  // the scene, the other is still updated.
  if (Ground* ground = GameManager::Scene->GetGround()) {
    ground->UpdateBridge();
    ground->UpdateRailroad();
  }
  if (GroundDeco* surroundings = GameManager::Scene->GetGroundDeco()) {
    surroundings->UpdateUptown();
    surroundings->UpdateLeftTown();
  }
}

}  // namespace

// Collects a single level and then goes on with the rest. From 4 to 6, it asks for level 5, and
// the answer queues a call from 5 to 6, which asks for level 6. There 6 < 6 is false, so the chain
// ends. If the old level is not below the new one, nothing is sent.
Context SendLevelRewardCollect(std::int32_t oldLevel, std::int32_t newLevel) {
  if (oldLevel >= newLevel) return DroppedRequest();
  std::int32_t level = oldLevel + 1;
  auto request = New<Kivra::LevelRewardCollectReq>();
  request->SetLevel(static_cast<std::int16_t>(level));
  auto onSuccess = [=](auto& ack) {
    // The order board is left before the reward level changes. `RewardLevel` becomes the level
    // just collected, not `newLevel`, so a chain that stops halfway records only the levels that
    // were really collected.
    JobHelper::Push([level] {
      if (WidgetManager::Instance().IsActive("Board Order Widget")) UIManager::Instance().ChangeToBasicState();
      Me().RewardLevel = static_cast<std::int16_t>(level);
    });
    auto assets = ApplyAssets(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    // Uses what `ApplyAssets` returned, so the assets have to be applied before the celebration is
    // built.
    JobHelper::PushUI(false, CelebrationOf(level, assets));
    Apply(ack.GoalItemEventChangeList(), ack.LevelChanceShopChangeList(), ack.FactoryChangeList(), ack.FarmChangeList(),
          ack.LivestockChangeList(), ack.TreeChangeList());
    Log(&EventLogManager::OnLevelChanged, level, {assets, nonAssets});
    // Queued with the interface's jobs, so that the next level's reward waits until the screen for this level is
    // closed.
    JobHelper::PushIf(level < newLevel,
                      [=] { JobHelper::PushUI(true, [=] { SendLevelRewardCollect(level, newLevel); }); });
    // Queued for each level of the chain, so that a way which opens at a level in between does not
    // wait for the last one.
    JobHelper::Push(OpenWaysOfLevel);
  };
  // A failure ends the chain, because the call for the next level is queued by the success handler
  // alone.
  return Ask<Kivra::LevelRewardCollectAck>(request, onSuccess)->NoAutoWarning();
}

// Sends the request, in spite of the `Ack` in its name.
Context SendLevelGuideRewardCollectAck(std::int32_t levelGuideRef) {
  auto request = New<Kivra::LevelGuideRewardCollectReq>();
  request->SetLevelGuideRef(levelGuideRef);
  auto onSuccess = [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack));
    // The answer is not asked for the new guide position: the number that was sent is stored, and
    // only after success.
    JobHelper::Push([=] { Me().LevelGuideRef = levelGuideRef; });
    Log(&EventLogManager::OnLevelGuideRewardCollect, levelGuideRef, assets);
  };
  return Ask<Kivra::LevelGuideRewardCollectAck>(request, onSuccess);
}

Context SendAchievementRewardCollect(std::int32_t achievementRef, std::int32_t groupRef,
                                     Kivra::Blueprint::StuffType stuffType, engine::Vector2 pos,
                                     GOAction<>::Pointer ackHandler) {
  using Result = Kivra::AchievementResult;
  auto request = New<Kivra::AchievementRewardCollectReq>();
  request->SetAchievementRef(achievementRef);
  request->SetGroupRef(groupRef);
  auto onSuccess = [=](auto& ack) {
    Apply(ack.AchievementChangeList());
    auto assets = Acquire(AssetsOf(ack), pos);
    // The mail changes are set as the second argument and the first is left empty, so mail is the
    // one kind of change beyond assets that is handled here.
    auto nonAssets = ApplyNonAssets(NonAssetArgs().Set({}, ack.MailChangeList()));
    Log(&EventLogManager::OnAchievementRewardCollect, achievementRef, {assets, nonAssets});
  };
  // A full cloth bag only gets an alert, while other full storage leads to the offer for
  // `stuffType`. The caller must therefore pass the storage that this achievement's reward goes
  // to. `ackHandler` follows in both cases.
  return Ask<Kivra::AchievementRewardCollectAck>(request, onSuccess)
      ->OnCatch(Result::OverflowClothBag, [] { Alert("Alert_OverflowClothBag", AlertMessageType::Prohibition); })
      ->OnCatch(Result::OverflowStuff, OfferStorage(stuffType))
      ->Then(ackHandler);
}

// The request names the collection by type and reference together; the log gets only the
// reference.
Context SendItemCountCollectionRewardCollect(Kivra::Blueprint::ItemCountCollectionType collectionType,
                                             std::int32_t collectionRefID, engine::Vector2 pos) {
  auto request = New<Kivra::ItemCountCollectionRewardCollectReq>();
  request->SetType(collectionType);
  request->SetCollectionRef(collectionRefID);
  return Ask<Kivra::ItemCountCollectionRewardCollectAck>(request, [=](auto& ack) {
    auto assets = Acquire(AssetsOf(ack), pos);
    Apply(ack.ItemCountCollectionChangeList());
    Log(&EventLogManager::OnItemCountCollectionRewardCollect, collectionRefID, assets);
  });
}

Context SendFurnitureCollectionReward(std::int32_t collectionRefID, GOAction<>::Pointer equipHandler) {
  auto request = New<Kivra::FurnitureCollectionRewardCollectReq>();
  request->SetCollectionRef(collectionRefID);
  return Ask<Kivra::FurnitureCollectionRewardCollectAck>(request, [=](auto& ack) {
    AssetArgs assets = AssetsOf(ack);
    // An answer without assets starts no job, but the collection's changes are still applied and
    // `equipHandler` is still called.
    if (!assets.IsEmpty()) JobHelper::Run(Jobs::AcquireAssets({}, assets, false));
    Apply(ack.FurnitureCollectionChangeList());
    Log(&EventLogManager::OnFurnitureCollectionReward, collectionRefID, assets);
    // Comes last, after the furniture and the collection's changes have been handed on.
    Follow(equipHandler);
  });
}

// The answer is read for money alone, so a reward of another kind would need more lists here.
Context SendMarketReviewRewardCollect(Kivra::MarketType marketType) {
  auto request = New<Kivra::MarketReviewRewardCollectReq>();
  request->SetType(marketType);
  return Ask<Kivra::MarketReviewRewardCollectAck>(request, [](auto& ack) {
    Apply(ack.MoneyChangeList());
    LogMoney(EventSources::MarketReviewRewardCollect, ack.MoneyChangeList());
  });
}

Context SendSiteOpen(std::int32_t slotId, GOAction<>::Pointer nextFun) {
  auto request = New<Kivra::SiteOpenReq>();
  // The slot is sent along with the town on show at the moment of sending, so this must be called
  // while the site's own town is shown.
  request->SetTownRef(ShownTownRef());
  request->SetFieldSlotRef(slotId);
  auto onSuccess = [=](auto& ack) {
    // Only level and barn changes count as assets here. The site's own changes are applied
    // separately and are not part of `assets` in the log.
    auto assets = ApplyAssets(AssetArgs().Set(ack.LevelChangeList()).Set(ack.BarnChangeList()));
    Apply(ack.SiteChangeList(), ack.AchievementChangeList());
    Log(&EventLogManager::OnSiteOpen, slotId, assets);
  };
  // A site that is already open is caught without a handler, so nothing is shown for it here.
  // `nextFun` runs after that answer too.
  return Ask<Kivra::SiteOpenAck>(request, onSuccess)->OnCatch(Kivra::SiteResult::AlreadyOpened)->Then(nextFun);
}

}  // namespace NetworkHelper
