#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

#include <cstdint>

// Requests about orders that have to be filled before their time is up. If there is an order already, lock it first.
namespace NetworkHelper {

// Asks for another order. Calls `beforeAddLogHandler` before the new order is written to the event log.
Context SendTimeOrderAdd(Core::Action<> beforeAddLogHandler = {});
// Exchanges the order's reward for another, before the order is accepted.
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
