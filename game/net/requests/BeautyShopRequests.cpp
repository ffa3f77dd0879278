#include "game/net/requests/BeautyShopRequests.h"

#include "game/net/requests/RequestFrame.h"
#include "schema/wire/BeautyShop.h"

namespace NetworkHelper {

void SendBeautyShopComplete(Core::Action<> ackHandler) {
  Tell<Kivra::BeautyShopCompleteAck>(
      New<Kivra::BeautyShopCompleteReq>(), [](auto& ack) { Apply(ack.BeautyShopChangeList()); },
      Outcome().Then(ackHandler));
}

}  // namespace NetworkHelper
