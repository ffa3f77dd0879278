#pragma once

#include "engine/math/Vector.h"
#include "game/net/requests/Context.h"

#include <cstdint>
#include <memory>

class BoardOrderItemData;

// Requests about the orders on the board. Lock the board's data before calling them.
namespace NetworkHelper {

// SendBoardOrderOpen() asks for the first orders of a new board.
Context SendBoardOrderOpen();
Context SendBoardOrderRefuse(const BoardOrderItemData& order);
// `order` is the board's DeliveringOrder until the town has shown the delivery or the request has failed.
Context SendBoardOrderSupply(std::shared_ptr<BoardOrderItemData> order);
// The reward flies in from `position` in the town. `advertInterstitialRef` is the advert that was watched for it, or 0.
Context SendBoardOrderRewardCollect(const BoardOrderItemData& order, engine::Vector3 position,
                                    std::int32_t advertInterstitialRef);
Context SendBoardOrderSkipCoolTime(const BoardOrderItemData& order);

}  // namespace NetworkHelper
