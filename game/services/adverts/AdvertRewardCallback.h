#pragma once

#include "game/foundation/Action.h"

#include <memory>

namespace Kivra {
class AdvertRewardCollectAck;
}
class AssetArgs;

namespace NetworkHelper {

// Called with the rewards of an advert, in place of the usual handling. The callback has to show them and apply them.
using AdvertRewardCallback = Core::Action<std::shared_ptr<Kivra::AdvertRewardCollectAck>, const AssetArgs&>;

}  // namespace NetworkHelper
