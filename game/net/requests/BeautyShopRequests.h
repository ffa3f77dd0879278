#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

namespace Kivra {
enum class BeautyShopResult : std::int32_t;
}

// Requests about a town's beauty shop.
namespace NetworkHelper {

Context SendBeautyShopMove(std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir);
// Calls `nextFun` after every answer, but `ackHandler` only after success.
Context SendBeautyShopUpgrade(GOAction<>::Pointer nextFun, Core::Action<Kivra::BeautyShopResult> ackHandler);
// Calls `ackHandler` after every answer.
Context SendBeautyShopComplete(Core::Action<> ackHandler);

}  // namespace NetworkHelper
