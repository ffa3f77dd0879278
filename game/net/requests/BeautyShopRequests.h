#pragma once

#include "game/foundation/scene/GOAction.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

// The beauty shop of a town.
namespace NetworkHelper {

void SendBeautyShopMove(std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir);
// nextFun follows every answer; ackHandler hears only of a success.
void SendBeautyShopUpgrade(GOAction<>::Pointer nextFun, Core::Action<Kivra::BeautyShopResult> ackHandler);
// The handler runs after every result.
void SendBeautyShopComplete(Core::Action<> ackHandler);

}  // namespace NetworkHelper
