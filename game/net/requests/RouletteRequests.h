#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"

namespace Kivra {
class GachaNewPickAck;
}
class AssetArgs;
using GachaPickCallback =
    std::function<void(std::shared_ptr<Kivra::GachaNewPickAck>, bool succeeded, const AssetArgs&)>;

// Lottery cards, and the wheel of fortune.
namespace NetworkHelper {

Context SendGachaRead();
Context SendRouletteStatusCheckReq(Core::Action<> callback, Core::Action<> maintenanceCalllBack);
// The callback runs unless the wheel is under maintenance.
Context SendRouletteStatusCheckReq(Core::Action<> callback);
// What the wheel wins is left to the callback to give, when it has stopped.
Context SendGachaPickRead(std::int32_t id, std::int16_t order, bool isFree, bool isContinuous, bool status,
                          std::int32_t paymentItemId, GachaPickCallback onGetAckCallback);

}  // namespace NetworkHelper
