#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

// Requests about the silo and the barn as buildings. They call `nextFun` and `ackHandler` after every answer.
namespace NetworkHelper {

Context SendWareHouseMove(std::int64_t wareHouseNo, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                          GOAction<bool>::Pointer nextFun);
// `wareHouseRef` is the design of the next grade.
Context SendSiloCapacityIncrease(std::int32_t wareHouseRef, GOAction<>::Pointer ackHandler,
                                 GOAction<>::Pointer successHandler);
Context SendBarnCapacityIncrease(std::int32_t wareHouseRef, GOAction<>::Pointer ackHandler,
                                 GOAction<>::Pointer successHandler);

}  // namespace NetworkHelper
