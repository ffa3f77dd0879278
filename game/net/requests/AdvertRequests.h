#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"

#include <cstdint>
#include <memory>

namespace Kivra {
class AdvertRewardCollectAck;
}
class AssetArgs;

// What adverts bring.
namespace NetworkHelper {

// Whoever gives one shows the rewards, and has them applied.
using AdvertRewardCallback = Core::Action<std::shared_ptr<Kivra::AdvertRewardCollectAck>, const AssetArgs&>;

Context SendAdvertRewardCollect(std::int32_t advertRefID, AdvertRewardCallback resCallback = {});
Context SendAdvertAbandon(std::int32_t advertRefID);
// The consolation when there was nothing to watch.
Context SendAdvertFailRewardCollect(std::int32_t advertRefID);

}  // namespace NetworkHelper
