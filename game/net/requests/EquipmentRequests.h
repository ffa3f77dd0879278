#pragma once

#include "engine/math/Vector.h"
#include "game/net/requests/Context.h"

#include <vector>

// Requests about equipment, and the chips of which it is made.
namespace NetworkHelper {

Context SendEquipFragmentSynthesisReq(std::int32_t chipRefId, std::int32_t count);
// Puts a piece on the player or a worker, or takes it off. Failures are not shown to the player.
Context SendEquipUpdateAllReq(bool isEquip, std::int64_t equipId, Kivra::EquipOwner owner, std::int64_t ownerId);
// SendEquipSellReq() sells these pieces. The coins fly in from `targetPos` on the screen.
Context SendEquipSellReq(std::vector<std::int64_t> equipIdList, engine::Vector2 targetPos);
Context SendEquipmentFragmentBuyReq(std::int32_t skinShopRef);

}  // namespace NetworkHelper
