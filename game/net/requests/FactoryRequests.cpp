/*
 * Sends purchases, moves and completions of factory buildings, along with their capacity, skins
 * and skills, and applies the accepted answers. A callback applies the paid or changed assets
 * before the factory, skin or skill lists that depend on the payment, except for the purchase of a
 * factory, which applies its lists in one call. Moving and removing also tell the master work
 * about the change. Handlers are chained with Then(), outside the success callbacks.
 */
#include "game/net/requests/FactoryRequests.h"

#include "game/data/town/production/FactoryData.h"
#include "game/jobs/production/MasterWorkJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/design/Factory.h"
#include "schema/wire/Factory.h"

namespace NetworkHelper {

Context SendFactoryAdd(std::int32_t factoryRefId, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                       GOAction<bool>::Pointer nextFun, std::shared_ptr<Kivra::AvatarMoneyPay> cost) {
  auto request = New<Kivra::FactoryAddReq>();
  request->SetFactoryRef(factoryRefId);
  SetPlace(*request, std::move(pos), dir);
  // Set even when `cost` is null, whereas SendFacilityAdd() leaves the field alone in that case.
  request->SetMoneyPay(std::move(cost));
  auto onSuccess = [factoryRefId](auto& ack) {
    Apply(ack.FactoryChangeList(), ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnFactoryAdd, factoryRefId, ack.MoneyChangeList());
  };
  return Ask<Kivra::FactoryAddAck>(request, onSuccess)->Then(nextFun);
}

Context SendFactoryMove(std::int64_t factoryId, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                        GOAction<bool>::Pointer nextFun) {
  auto request = New<Kivra::FactoryMoveReq>();
  request->SetFactoryNo(static_cast<std::int32_t>(factoryId));
  SetPlace(*request, std::move(pos), dir);
  auto onSuccess = [](auto& ack) {
    // The master work hears of the changes before they are applied to the factories.
    // SendFactoryRemove() and the farm requests keep the same order, so do not swap these lines in
    // one place alone.
    JobHelper::Push(Jobs::TryApplyChangedLeadToMasterWorkStop(ack.FactoryChangeList()));
    Apply(ack.FactoryChangeList());
  };
  return Ask<Kivra::FactoryMoveAck>(request, onSuccess)->Then(nextFun);
}

Context SendFactoryRemove(std::int64_t factoryId, std::int32_t factoryRefID) {
  auto request = New<Kivra::FactoryRemoveReq>();
  request->SetFactoryNo(static_cast<std::int32_t>(factoryId));
  return Ask<Kivra::FactoryRemoveAck>(request, [factoryRefID](auto& ack) {
    // A removed factory can have been part of master work just like a moved one, so the same job
    // gets the change list first.
    JobHelper::Push(Jobs::TryApplyChangedLeadToMasterWorkStop(ack.FactoryChangeList()));
    Apply(ack.FactoryChangeList());
    Log(&EventLogManager::OnFactoryRemove, factoryRefID);
  });
}

Context SendFactoryComplete(std::int64_t factoryId, Core::Action<> ackHandler) {
  auto request = New<Kivra::FactoryCompleteReq>();
  request->SetFactoryNo(static_cast<std::int32_t>(factoryId));
  auto onSuccess = [](auto& ack) {
    // The non-assets are applied first and their result is kept, because the log entry needs it
    // after the factory and the achievements have been updated.
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.FactoryChangeList(), ack.AchievementChangeList());
    Log(&EventLogManager::OnFactoryComplete, nonAssets);
  };
  return Ask<Kivra::FactoryCompleteAck>(request, onSuccess)->Then(std::move(ackHandler));
}

// `factoryRefID` is not sent; it is captured for the log. Since this way costs crystals, the
// callback also applies assets and the event about money, which SendFactoryComplete() does not.
Context SendFactoryCompleteNow(std::int64_t factoryId, std::int32_t factoryRefID, std::int32_t costCrystalSum) {
  auto request = New<Kivra::FactoryCompleteNowReq>();
  request->SetFactoryNo(static_cast<std::int32_t>(factoryId));
  request->SetCostCrystalSum(costCrystalSum);
  return Ask<Kivra::FactoryCompleteNowAck>(request, [factoryRefID](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.FactoryChangeList(), ack.AchievementChangeList(), ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnFactoryCompleteNow, factoryRefID, {assets, nonAssets});
  });
}

Context SendFactoryCapacityUpgrade(const FactoryData& data, std::int16_t capacity) {
  auto request = New<Kivra::FactoryCapacityUpgradeReq>();
  request->SetFactoryNo(static_cast<std::int32_t>(data.FactoryID));
  request->SetCapacity(capacity);
  // Captures the pointer to the design instead of `data`, which may be gone when the answer comes.
  // The design can be null; then the upgrade is applied all the same and just the log entry is
  // left out.
  return Ask<Kivra::FactoryCapacityUpgradeAck>(request, [design = data.FactoryRef](auto& ack) {
    // The result is not kept, because this log entry takes the answer's money changes directly.
    ApplyAssets(AssetsOf(ack));
    Apply(ack.MoneyAchieveEventChangeList(), ack.FactoryChangeList());
    if (design) Log(&EventLogManager::OnFactoryCapacityUpgrade, design->ID(), ack.MoneyChangeList());
  });
}

// Buys the skin without putting it on; that takes SendFactorySkinApply(). Neither request names a
// factory, so the skin's id has to be enough for the server to know what it belongs to.
Context SendFactorySkinBuy(std::int32_t skinRef) {
  auto request = New<Kivra::FactorySkinBuyReq>();
  request->SetSkinRef(skinRef);
  return Ask<Kivra::FactorySkinBuyAck>(request, [skinRef](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.FactorySkinChangeList());
    Log(&EventLogManager::OnFactorySkinBuy, skinRef, assets);
  });
}

// Putting on a skin costs nothing that would have to be applied here, so the skin list is the
// whole change.
Context SendFactorySkinApply(std::int32_t skinRef) {
  auto request = New<Kivra::FactorySkinApplyReq>();
  request->SetSkinRef(skinRef);
  return Ask<Kivra::FactorySkinApplyAck>(request, [skinRef](auto& ack) {
    Apply(ack.FactorySkinChangeList());
    Log(&EventLogManager::OnFactorySkinApply, skinRef);
  });
}

// Works like the purchase of a skin: the price is taken from the answer's assets, then the skill
// list is applied, and both the skill and the assets are logged.
Context SendFactorySkillAdd(std::int32_t skillRef) {
  auto request = New<Kivra::FactorySkillAddReq>();
  request->SetSkillRef(skillRef);
  return Ask<Kivra::FactorySkillAddAck>(request, [skillRef](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.FactorySkillChangeList());
    Log(&EventLogManager::OnFactorySkillAdd, skillRef, assets);
  });
}

}  // namespace NetworkHelper
