#pragma once

#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

// Requests to build, move and remove ranches. They call `nextFun` and `ackHandler` after every answer.
namespace NetworkHelper {

Context SendRanchAdd(std::int32_t ranchRefId, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                     GOAction<bool>::Pointer nextFun, std::shared_ptr<Kivra::AvatarMoneyPay> cost);
Context SendRanchMove(std::int32_t ranchNo, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                      GOAction<bool>::Pointer nextFun);
Context SendRanchRemove(std::int32_t ranchNo, std::int32_t ranchRefID);
Context SendRanchComplete(std::int32_t ranchNo, Core::Action<> ackHandler);
// Completes the ranch at once, for crystals.
Context SendRanchCompleteNow(std::int32_t ranchNo, std::int32_t ranchRefID, std::int32_t costCrystalSum,
                             Core::Action<> ackHandler, Core::Action<> underflowCrystalHandler);

}  // namespace NetworkHelper
