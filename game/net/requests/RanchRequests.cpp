/*
 * Builds, moves, completes and removes ranches in the shown town. The success handlers apply the
 * ranch changes first or after the assets, and log what was done, except for a move. Callbacks are
 * attached with Then() outside these handlers, so they do not depend on success. All requests go
 * through Ask(), so a repeated touch is dropped while the first one waits.
 */
#include "game/net/requests/RanchRequests.h"

#include "game/jobs/production/MasterWorkJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Ranch.h"

namespace NetworkHelper {

// Masters stop working at a ranch that is moved or removed.
static void ApplyRanchDeparture(const Changes<Kivra::RanchChangeBase>& changes) {
  // Must be queued before the changes are applied, so that its job still finds the ranch as it was
  // before the move or removal.
  JobHelper::Push(Jobs::TryApplyChangedLeadToMasterWorkStop(changes));
  Apply(changes);
}

Context SendRanchAdd(std::int32_t ranchRefId, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                     GOAction<bool>::Pointer nextFun, std::shared_ptr<Kivra::AvatarMoneyPay> cost) {
  auto request = New<Kivra::RanchAddReq>();
  request->SetRanchRef(ranchRefId);
  // Adds the shown town to the cell and direction. A town must therefore be loaded when this is
  // called.
  SetPlace(*request, std::move(pos), dir);
  // Without a cost the field stays unset in the record.
  if (cost) request->SetMoneyPay(std::move(cost));
  auto onSuccess = [=](auto& ack) {
    Apply(ack.RanchChangeList(), ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnRanchAdd, ranchRefId, ack.MoneyChangeList());
  };
  return Ask<Kivra::RanchAddAck>(request, onSuccess)->Then(nextFun);
}

Context SendRanchMove(std::int32_t ranchNo, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                      GOAction<bool>::Pointer nextFun) {
  auto request = New<Kivra::RanchMoveReq>();
  request->SetRanchNo(ranchNo);
  SetPlace(*request, std::move(pos), dir);
  return Ask<Kivra::RanchMoveAck>(request, [](auto& ack) { ApplyRanchDeparture(ack.RanchChangeList()); })
      ->Then(nextFun);
}

// The server gets only `ranchNo`. `ranchRefID` is used for the log alone, as in
// SendRanchCompleteNow().
Context SendRanchRemove(std::int32_t ranchNo, std::int32_t ranchRefID) {
  auto request = New<Kivra::RanchRemoveReq>();
  request->SetRanchNo(ranchNo);
  return Ask<Kivra::RanchRemoveAck>(request, [=](auto& ack) {
    ApplyRanchDeparture(ack.RanchChangeList());
    Log(&EventLogManager::OnRanchRemove, ranchRefID);
  });
}

Context SendRanchComplete(std::int32_t ranchNo, Core::Action<> ackHandler) {
  auto request = New<Kivra::RanchCompleteReq>();
  request->SetRanchNo(ranchNo);
  auto onSuccess = [](auto& ack) {
    Apply(ack.RanchChangeList());
    // The non-assets are queued after the ranch change above and before the log entry, because the
    // argument is evaluated first.
    Log(&EventLogManager::OnRanchComplete, ApplyNonAssets(NonAssetsOf(ack)));
  };
  return Ask<Kivra::RanchCompleteAck>(request, onSuccess)->Then(ackHandler);
}

Context SendRanchCompleteNow(std::int32_t ranchNo, std::int32_t ranchRefID, std::int32_t costCrystalSum,
                             Core::Action<> ackHandler, Core::Action<> underflowCrystalHandler) {
  auto request = New<Kivra::RanchCompleteNowReq>();
  request->SetRanchNo(ranchNo);
  request->SetCostCrystalSum(costCrystalSum);
  auto onSuccess = [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.RanchChangeList(), ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnRanchCompleteNow, ranchRefID, {assets, nonAssets});
  };
  // A lack of crystals goes to its own handler. `ackHandler` is called as well, so it must not
  // take the call as a sign of success.
  return Ask<Kivra::RanchCompleteNowAck>(request, onSuccess)
      ->OnUnderflowCrystal(underflowCrystalHandler)
      ->Then(ackHandler);
}

}  // namespace NetworkHelper
