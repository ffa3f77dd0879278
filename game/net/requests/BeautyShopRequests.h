#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

namespace Kivra {
enum class BeautyShopResult : std::int32_t;
}

// The beauty shop of a town.
namespace NetworkHelper {

Context SendBeautyShopMove(std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir);
// nextFun follows every answer; ackHandler hears only of a success.
Context SendBeautyShopUpgrade(GOAction<>::Pointer nextFun, Core::Action<Kivra::BeautyShopResult> ackHandler);
// The handler runs after every result.
Context SendBeautyShopComplete(Core::Action<> ackHandler);

}  // namespace NetworkHelper
