#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

#include <cstdint>

// The orders that have to be filled before their time is up. The callers take the order's lock.
namespace NetworkHelper {

// Asks for another one. The handler runs before it is written down that it has come.
Context SendTimeOrderAdd(Core::Action<> beforeAddLogHandler = {});
// For another reward, before it is accepted.
Context SendTimeOrderSwitchReward(std::int32_t timeOrderRef);
Context SendTimeOrderAccept(std::int32_t timeOrderRef);
Context SendTimeOrderSupply(std::int32_t timeOrderRef, std::int16_t boxNo);
Context SendTimeOrderExtend(std::int32_t timeOrderRef);
Context SendTimeOrderClose(std::int32_t timeOrderRefID);
Context SendTimeOrderDrop(std::int32_t timeOrderRef);

Context SendWillowOrderBuy(std::int32_t willowOrderRef);
Context SendWillowOrderSupply(std::int32_t willowOrderRef, std::int16_t boxNo);
Context SendWillowOrderExtend(std::int32_t willowOrderRef);
Context SendWillowOrderClose(const Kivra::WillowOrder& willowOrder);
Context SendWillowOrderDrop(std::int32_t willowOrderRef);

}  // namespace NetworkHelper
