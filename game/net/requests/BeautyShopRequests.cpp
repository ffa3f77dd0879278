/*
 * Sends the move, upgrade and completion of the beauty shop to the server. On success it passes
 * the change list of the answer to Apply, so the shop's local data changes only once the server
 * has agreed.
 */
#include "game/net/requests/BeautyShopRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "schema/wire/BeautyShop.h"

namespace NetworkHelper {

Context SendBeautyShopMove(std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir) {
  auto request = New<Kivra::BeautyShopMoveReq>();
  request->SetPos(std::move(pos));
  request->SetDirection(dir);
  return Ask<Kivra::BeautyShopMoveAck>(request, [](auto& ack) { Apply(ack.BeautyShopChangeList()); });
}

Context SendBeautyShopUpgrade(GOAction<>::Pointer nextFun, Core::Action<Kivra::BeautyShopResult> ackHandler) {
  auto onSuccess = [ackHandler](auto& ack) {
    // Apply comes before the handler, so put nothing ahead of it that needs the shop's new state.
    Apply(ack.BeautyShopChangeList());
    Follow(ackHandler, ack.Result());
    Log(&EventLogManager::OnBeautyShopConstruct, ack.BeautyShopChangeList(), AssetArgs());
  };
  return Ask<Kivra::BeautyShopUpgradeAck>(New<Kivra::BeautyShopUpgradeReq>(), onSuccess)->Then(nextFun);
}

Context SendBeautyShopComplete(Core::Action<> ackHandler) {
  auto onSuccess = [](auto& ack) { Apply(ack.BeautyShopChangeList()); };
  return Ask<Kivra::BeautyShopCompleteAck>(New<Kivra::BeautyShopCompleteReq>(), onSuccess)->Then(ackHandler);
}

}  // namespace NetworkHelper
