#pragma once

#include "game/foundation/Action.h"

#include <memory>

namespace Kivra {
class AdvertRewardCollectAck;
}
class AssetArgs;

namespace NetworkHelper {

// Whoever gives one shows the rewards of an advert, and has them applied.
using AdvertRewardCallback = Core::Action<std::shared_ptr<Kivra::AdvertRewardCollectAck>, const AssetArgs&>;

}  // namespace NetworkHelper
