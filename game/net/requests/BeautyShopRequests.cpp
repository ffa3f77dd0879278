#include "game/net/requests/BeautyShopRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "schema/wire/BeautyShop.h"

namespace NetworkHelper {

void SendBeautyShopMove(std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir) {
  auto request = New<Kivra::BeautyShopMoveReq>();
  request->SetPos(std::move(pos));
  request->SetDirection(dir);
  Tell<Kivra::BeautyShopMoveAck>(request, [](auto& ack) { Apply(ack.BeautyShopChangeList()); });
}

void SendBeautyShopUpgrade(GOAction<>::Pointer nextFun, Core::Action<Kivra::BeautyShopResult> ackHandler) {
  auto onSuccess = [ackHandler](auto& ack) {
    Apply(ack.BeautyShopChangeList());
    Follow(ackHandler, ack.Result());
    Log(&EventLogManager::OnBeautyShopConstruct, ack.BeautyShopChangeList(), AssetArgs());
  };
  Tell<Kivra::BeautyShopUpgradeAck>(New<Kivra::BeautyShopUpgradeReq>(), onSuccess, Outcome().Then(nextFun));
}

void SendBeautyShopComplete(Core::Action<> ackHandler) {
  Tell<Kivra::BeautyShopCompleteAck>(
      New<Kivra::BeautyShopCompleteReq>(), [](auto& ack) { Apply(ack.BeautyShopChangeList()); },
      Outcome().Then(ackHandler));
}

}  // namespace NetworkHelper
