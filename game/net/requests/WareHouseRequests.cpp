/*
 * Moves the silo and the barn and raises their capacity. Both kinds of building share one template
 * for the capacity, and the public functions only choose the wire types and the log event for it.
 * The answers bring a list of changed buildings, which is applied to the player's data.
 */
#include "game/net/requests/WareHouseRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Silo.h"
#include "schema/wire/WareHouse.h"

namespace NetworkHelper {
namespace {

// `Request` and `Ack` must be a matching pair with the same fields for silo and barn. `logged`
// points to the EventLogManager method that records this kind of increase.
template <class Request, class Ack>
Context SendCapacityIncrease(std::int32_t wareHouseRef, GOAction<>::Pointer ackHandler,
                             GOAction<>::Pointer successHandler,
                             void (EventLogManager::*logged)(std::int32_t, const AssetArgs&)) {
  auto request = New<Request>();
  request->SetWareHouseRef(wareHouseRef);
  auto onSuccess = [=](auto& ack) {
    auto assets = ApplyAssets(AssetsOf(ack));
    Apply(ack.WareHouseChangeList());
    // Follows the assets and the changed buildings, and belongs to success alone, unlike
    // `ackHandler`, which is attached to the request with Then().
    Follow(successHandler);
    Log(logged, wareHouseRef, assets);
  };
  return Ask<Ack>(request, onSuccess)->Then(ackHandler);
}

}  // namespace

Context SendWareHouseMove(std::int64_t wareHouseNo, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                          GOAction<bool>::Pointer nextFun) {
  auto request = New<Kivra::WareHouseMoveReq>();
  // The wire format has 32 bits for the number, so the caller's value may be 2147483647 at most.
  request->SetWareHouseNo(static_cast<std::int32_t>(wareHouseNo));
  SetPlace(*request, std::move(pos), dir);
  return Ask<Kivra::WareHouseMoveAck>(request, [](auto& ack) { Apply(ack.WareHouseChangeList()); })->Then(nextFun);
}

Context SendSiloCapacityIncrease(std::int32_t wareHouseRef, GOAction<>::Pointer ackHandler,
                                 GOAction<>::Pointer successHandler) {
  return SendCapacityIncrease<Kivra::SiloCapacityIncreaseReq, Kivra::SiloCapacityIncreaseAck>(
      wareHouseRef, ackHandler, successHandler, &EventLogManager::OnSiloCapacityIncrease);
}

Context SendBarnCapacityIncrease(std::int32_t wareHouseRef, GOAction<>::Pointer ackHandler,
                                 GOAction<>::Pointer successHandler) {
  return SendCapacityIncrease<Kivra::BarnCapacityIncreaseReq, Kivra::BarnCapacityIncreaseAck>(
      wareHouseRef, ackHandler, successHandler, &EventLogManager::OnBarnCapacityIncrease);
}

}  // namespace NetworkHelper
