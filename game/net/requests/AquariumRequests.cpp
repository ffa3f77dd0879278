/*
 * Sends the player's actions on the aquarium and its fish to the server and brings the answers
 * into the game's state. A sender fills a request and passes it to Ask() with a handler, which
 * applies what the answer holds and often logs the action. Collecting the fish reward also takes
 * the lock of the aquarium's data before sending and gives it back through Unlock().
 */
#include "game/net/requests/AquariumRequests.h"

#include "engine/scene/SceneObject.h"
#include "game/jobs/buildings/AquariumJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/world/buildings/AquariumController.h"
#include "game/world/buildings/BuildingManager.h"
#include "schema/design/Fish.h"
#include "schema/wire/Aquarium.h"

namespace NetworkHelper {
namespace {

// An answer may come without a reward, in which case `till` is null and no job is pushed. Handlers
// can therefore pass on FishRewardInfo() without a check of their own.
void ApplyFishReward(const std::shared_ptr<Kivra::AquariumFishRewardInfo>& till) {
  if (till) JobHelper::Push(Jobs::ApplyAquariumChangeFishReward(till));
}

}  // namespace

Context SendAquariumAdd(std::int32_t aquariumRefID, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                        GOAction<bool>::Pointer ackHandler, std::shared_ptr<Kivra::AvatarMoneyPay> cost) {
  auto request = New<Kivra::AquariumAddReq>();
  request->SetAquariumRef(aquariumRefID);
  SetPlace(*request, std::move(pos), dir);
  request->SetMoneyPay(std::move(cost));
  auto onSuccess = [](auto& ack) {
    // ApplyAssets() applies the assets and also returns what the log entry needs, so it has to
    // come before Log().
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.AquariumChangeList(), ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnAquariumConstruct, ack.AquariumChangeList(), assets);
  };
  return Ask<Kivra::AquariumAddAck>(request, onSuccess)->Then(ackHandler);
}

Context SendAquariumMove(std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                         GOAction<bool>::Pointer ackHandler) {
  auto request = New<Kivra::AquariumMoveReq>();
  // Only the new place is sent. Unlike the request for building, this one names no aquarium.
  SetPlace(*request, std::move(pos), dir);
  return Ask<Kivra::AquariumMoveAck>(request, [](auto& ack) { Apply(ack.AquariumChangeList()); })->Then(ackHandler);
}

Context SendAquariumUpgrade(std::int32_t aquariumRefID) {
  auto request = New<Kivra::AquariumUpgradeReq>();
  request->SetAquariumRef(aquariumRefID);
  return Ask<Kivra::AquariumUpgradeAck>(request, [](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.AquariumChangeList());
    // An upgrade is logged through the same entry as a new aquarium, so a change to
    // OnAquariumConstruct affects both.
    Log(&EventLogManager::OnAquariumConstruct, ack.AquariumChangeList(), assets);
  });
}

Context SendAquariumComplete(Core::Action<> ackHandler) {
  auto onSuccess = [](auto& ack) {
    Apply(ack.AquariumChangeList());
    ApplyFishReward(ack.FishRewardInfo());
  };
  return Ask<Kivra::AquariumCompleteAck>(New<Kivra::AquariumCompleteReq>(), onSuccess)->Then(ackHandler);
}

// `costCrystalSum` is sent to the server, while `aquariumRefID` is not and only marks the log
// entry.
Context SendAquariumCompleteNow(std::int32_t aquariumRefID, std::int32_t costCrystalSum, Core::Action<> ackHandler,
                                Core::Action<> underflowCrystalHandler) {
  auto request = New<Kivra::AquariumCompleteNowReq>();
  request->SetCostCrystalSum(costCrystalSum);
  auto onSuccess = [=](auto& ack) {
    Apply(ack.AquariumChangeList());
    ApplyFishReward(ack.FishRewardInfo());
    Apply(ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    LogMoney(EventSources::AquariumCompleteNow, ack.MoneyChangeList(),
             EventLog::WithData(EventKeys::AquariumRef, aquariumRefID));
  };
  return Ask<Kivra::AquariumCompleteNowAck>(request, onSuccess)
      ->OnUnderflowCrystal(underflowCrystalHandler)
      ->Then(ackHandler);
}

Context SendAquariumFishAdd(std::int32_t fishRefID, std::int16_t fishGrade, std::int32_t fishSize) {
  auto request = New<Kivra::AquariumFishAddReq>();
  request->SetFishRef(fishRefID);
  request->SetFishGrade(fishGrade);
  request->SetFishSize(fishSize);
  auto onSuccess = [=](auto& ack) {
    Apply(ack.AquariumChangeList(), ack.FishKeepnetChangeList());
    ApplyFishReward(ack.FishRewardInfo());
    // ApplyNonAssets() runs as an argument of Log(), and nothing else here applies this part of
    // the answer. It has to stay even if the log entry goes.
    Log(&EventLogManager::OnAquariumFishAdd, fishRefID, ApplyNonAssets(NonAssetsOf(ack)));
  };
  return Ask<Kivra::AquariumFishAddAck>(request, onSuccess);
}

// `fishNo` picks the fish to remove. `fishRefID` is not sent and serves only the log entry.
Context SendAquariumFishSell(std::int32_t fishNo, std::int32_t fishRefID, GOAction<>::Pointer ackHandler) {
  auto request = New<Kivra::AquariumFishRemoveReq>();
  request->SetFishNo(fishNo);
  return Ask<Kivra::AquariumFishRemoveAck>(request, [=](auto& ack) {
    Apply(ack.AquariumChangeList());
    ApplyFishReward(ack.FishRewardInfo());
    // Called from the success handler and not through Then(), so that a refused sale does not
    // reach `ackHandler`.
    Follow(ackHandler);
    Log(&EventLogManager::OnAquariumFishSell, fishRefID);
  });
}

Context SendAquariumFishRewardCollect(std::int32_t reward, engine::Ref<engine::SceneObject> target) {
  auto aquarium = BuildingManager::Instance().FindAquarium();
  // The order of the tests matters, because TryLock() may only be reached if there is an aquarium.
  // Once it succeeds the lock is held, so a new early return below this line would have to release
  // it.
  if (!aquarium || !aquarium->Data->TryLock()) return DroppedRequest();
  auto request = New<Kivra::AquariumFishRewardCollectReq>();
  request->SetReward(reward);
  auto onSuccess = [target](auto& ack) {
    ApplyFishReward(ack.FishRewardInfo());
    // `target` is tested when the answer comes, not when the request is sent, because the object
    // may have left the scene by then. In that case the assets are acquired without a position.
    target ? AcquireInField(AssetsOf(ack), target->Position(), 1) : Acquire(AssetsOf(ack));
    Log(&EventLogManager::OnAquariumFishRewardCollect, ack.MoneyChangeList());
  };
  return Ask<Kivra::AquariumFishRewardCollectAck>(request, onSuccess)->Unlock(aquarium->Data);
}

Context SendAquariumFishFeed(Kivra::Blueprint::FishHabitat habitat) {
  // Read before sending, so that the log entry names the resident of that moment even if another
  // one is current when the answer comes.
  std::int64_t residentID = ResidentID();
  auto request = New<Kivra::AquariumFishFeedReq>();
  request->SetHabitat(habitat);
  return Ask<Kivra::AquariumFishFeedAck>(request, [=](auto& ack) {
    if (const auto& feed = ack.AquariumFishFeedInfo()) JobHelper::Push(Jobs::ApplyAquariumFishFeedChange(feed));
    Apply(ack.AquariumChangeList());
    // River is logged as 0 and any other habitat as 1. Acquire() is evaluated as an argument here,
    // so this statement also hands over the assets.
    Log(&EventLogManager::OnAquariumFishFeed, residentID, habitat == Kivra::Blueprint::FishHabitat::River ? 0 : 1,
        Acquire(AssetsOf(ack)));
  });
}

Context SendAquariumFishFeedRewardCollect(Kivra::Blueprint::FishHabitat habitat) {
  auto request = New<Kivra::AquariumFishFeedRewardCollectReq>();
  request->SetHabitat(habitat);
  return Ask<Kivra::AquariumFishFeedRewardCollectAck>(request, [](auto& ack) { Apply(ack.AquariumChangeList()); });
}

}  // namespace NetworkHelper
