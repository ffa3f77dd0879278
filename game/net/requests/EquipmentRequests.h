#pragma once

#include "engine/math/Vector.h"
#include "game/net/requests/Context.h"

#include <vector>

// Equipment, and the chips that it is made of.
namespace NetworkHelper {

Context SendEquipFragmentSynthesisReq(std::int32_t chipRefId, std::int32_t count);
// Puts a piece on the player or a worker, or takes it off. The player is told of no failure.
Context SendEquipUpdateAllReq(bool isEquip, std::int64_t equipId, Kivra::EquipOwner owner, std::int64_t ownerId);
// The coins fly in from that place of the screen.
Context SendEquipSellReq(std::vector<std::int64_t> equipIdList, engine::Vector2 targetPos);
Context SendEquipmentFragmentBuyReq(std::int32_t skinShopRef);

}  // namespace NetworkHelper
