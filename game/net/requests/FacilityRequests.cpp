/*
 * Sends what the player does with facilities on the map and in the storage, and applies the
 * answers. A facility that stands on the map is named by its number, while one that is bought or
 * taken out of the storage is named by its design and a place. The success callback applies the
 * change lists and writes the log, and the caller's handler is chained behind it with Then().
 * Design ids that are passed next to a facility number serve the log and the field points, not the
 * request.
 */
#include "game/net/requests/FacilityRequests.h"

#include "game/foundation/grid/InstanceID.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Facility.h"

namespace NetworkHelper {

Context SendFacilityAdd(std::int32_t facilityRefId, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                        GOAction<bool>::Pointer nextFun, std::shared_ptr<Kivra::AvatarMoneyPay> cost) {
  auto request = New<Kivra::FacilityAddReq>();
  SetPlace(*request, pos, dir);
  request->SetFacilityRef(facilityRefId);
  // `cost` may be null. The payment field then stays unset in the request.
  if (cost) request->SetMoneyPay(cost);
  auto onSuccess = [=](auto& ack) {
    Apply(ack.FacilityChangeList(), ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    Log(&EventLogManager::OnFacilityAdd, facilityRefId, ack.MoneyChangeList());
  };
  return Ask<Kivra::FacilityAddAck>(request, onSuccess)->Then(nextFun);
}

Context SendFacilityMove(std::int64_t facilityNo, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                         GOAction<bool>::Pointer nextFun) {
  auto request = New<Kivra::FacilityMoveReq>();
  SetPlace(*request, pos, dir);
  // The wire format holds facility numbers in 32 bits. A larger number would silently become
  // another one: 4294967297 would be sent as 1.
  request->SetFacilityNo(static_cast<std::int32_t>(facilityNo));
  auto onSuccess = [](auto& ack) {
    Apply(ack.FacilityChangeList());
    // The non-asset changes are applied while the argument of Log() is evaluated, so this line is
    // needed even where the log is not.
    Log(&EventLogManager::OnFacilityMove, ApplyNonAssets(NonAssetsOf(ack)));
  };
  return Ask<Kivra::FacilityMoveAck>(request, onSuccess)->Then(nextFun);
}

Context SendFacilityComplete(std::int64_t facilityNo, std::int32_t facilityRefId, Core::Action<> ackHandler) {
  auto request = New<Kivra::FacilityCompleteReq>();
  request->SetFacilityNo(static_cast<std::int32_t>(facilityNo));
  auto onSuccess = [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    // The field points are applied together with the facility's design id and kind, which name the
    // source of the change. They go before the facility's own changes.
    Apply(ack.FieldPointChangeList(), facilityRefId, IdentifierType::Facility);
    Apply(ack.FacilityChangeList());
    Log(&EventLogManager::OnFacilityComplete, facilityRefId, {assets, nonAssets});
  };
  return Ask<Kivra::FacilityCompleteAck>(request, onSuccess)->Then(ackHandler);
}

// `costCrystalSum` is the price that the caller has worked out, and it is sent along with the
// claim. What is applied and logged afterwards comes from the answer's money changes, not from
// this number.
Context SendFacilityTimeSkip(std::int64_t facilityNo, std::int32_t faclityRefID, std::int32_t costCrystalSum,
                             Core::Action<> ackHandler, Core::Action<> underflowCrystalHandler) {
  auto request = New<Kivra::FacilityTimeSkipReq>();
  request->SetFacilityNo(static_cast<std::int32_t>(facilityNo));
  request->SetCostCrystalSum(costCrystalSum);
  auto onSuccess = [=](auto& ack) {
    Apply(ack.FacilityChangeList(), ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    LogMoney(EventSources::FacilityTimeSkip, ack.MoneyChangeList(),
             EventLog::WithData(EventKeys::FacilityRef, faclityRefID));
  };
  // The handler for too few crystals is registered besides `ackHandler`, not instead of it.
  return Ask<Kivra::FacilityTimeSkipAck>(request, onSuccess)
      ->OnUnderflowCrystal(underflowCrystalHandler)
      ->Then(ackHandler);
}

Context SendFacilityInvenAdd(std::int64_t facilityNo, std::int32_t facilityRefId) {
  auto request = New<Kivra::FacilityInvenAddReq>();
  request->SetFacilityNo(static_cast<std::int32_t>(facilityNo));
  return Ask<Kivra::FacilityInvenAddAck>(request, [=](auto& ack) {
    Apply(ack.FacilityChangeList());
    // Passes 0 in place of a design id, unlike SendFacilityComplete() and
    // SendFacilityInvenRemove(), although `facilityRefId` is at hand.
    Apply(ack.FieldPointChangeList(), 0, IdentifierType::Facility);
    Apply(ack.FacilityInvenChangeList());
    Log(&EventLogManager::OnFacilityInvenAdd, facilityRefId);
  });
}

// Takes the design and a place, like a purchase in SendFacilityAdd(), because the caller has no
// number for a stored facility. There is no payment.
Context SendFacilityInvenRemove(std::int32_t facilityRefId, std::shared_ptr<Kivra::GrPos> pos,
                                Kivra::Blueprint::Direction dir, GOAction<bool>::Pointer nextFun) {
  auto request = New<Kivra::FacilityInvenRemoveReq>();
  SetPlace(*request, pos, dir);
  request->SetFacilityRef(facilityRefId);
  auto onSuccess = [=](auto& ack) {
    // The result is kept for the log, as three more change lists are applied before the entry is
    // written: the facility, the field points and the storage.
    auto nonAssets = ApplyNonAssets(NonAssetsOf(ack));
    Apply(ack.FacilityChangeList());
    Apply(ack.FieldPointChangeList(), facilityRefId, IdentifierType::Facility);
    Apply(ack.FacilityInvenChangeList());
    Log(&EventLogManager::OnFacilityInvenRemove, facilityRefId, nonAssets);
  };
  return Ask<Kivra::FacilityInvenRemoveAck>(request, onSuccess)->Then(nextFun);
}

}  // namespace NetworkHelper
