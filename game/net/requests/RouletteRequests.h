#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"

namespace Kivra {
class GachaNewPickAck;
}
class AssetArgs;
using GachaPickCallback =
    std::function<void(std::shared_ptr<Kivra::GachaNewPickAck>, bool succeeded, const AssetArgs&)>;

// Requests about lottery cards and the wheel of fortune.
namespace NetworkHelper {

Context SendGachaRead();
Context SendRouletteStatusCheckReq(Core::Action<> callback, Core::Action<> maintenanceCalllBack);
// Calls `callback` unless the wheel is under maintenance.
Context SendRouletteStatusCheckReq(Core::Action<> callback);
// The callback gets the goods that the player has won. For a wheel, it has to give them to the player. For a card, the
// player already has them.
Context SendGachaPickRead(std::int32_t id, std::int16_t order, bool isFree, bool isContinuous, bool status,
                          std::int32_t paymentItemId, GachaPickCallback onGetAckCallback);

}  // namespace NetworkHelper
