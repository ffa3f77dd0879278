#pragma once

#include "engine/math/Vector.h"
#include "game/net/requests/Context.h"

#include <cstdint>
#include <memory>

class BoardOrderItemData;

// The orders on the board. Callers lock the board's data first.
namespace NetworkHelper {

// Has the first orders pinned up.
Context SendBoardOrderOpen();
Context SendBoardOrderRefuse(const BoardOrderItemData& order);
// The board is busy with the order until its delivery has been shown, or has come to nothing.
Context SendBoardOrderSupply(std::shared_ptr<BoardOrderItemData> order);
// The reward flies in from that place in the town. The advert is the one that was watched for it, or 0.
Context SendBoardOrderRewardCollect(const BoardOrderItemData& order, engine::Vector3 position,
                                    std::int32_t advertInterstitialRef);
Context SendBoardOrderSkipCoolTime(const BoardOrderItemData& order);

}  // namespace NetworkHelper
