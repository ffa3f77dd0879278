#pragma once

#include "game/foundation/Action.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

class AssetArgs;

// What adverts bring.
namespace NetworkHelper {

// Whoever gives one shows the rewards, and has them applied.
using AdvertRewardCallback = Core::Action<std::shared_ptr<Kivra::AdvertRewardCollectAck>, const AssetArgs&>;

void SendAdvertRewardCollect(std::int32_t advertRefID, AdvertRewardCallback resCallback = {});
void SendAdvertAbandon(std::int32_t advertRefID);
// The consolation when there was nothing to watch.
void SendAdvertFailRewardCollect(std::int32_t advertRefID);

}  // namespace NetworkHelper
