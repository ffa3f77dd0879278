#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// Requests about the shops that stand in a town, and the goods that they display.
namespace NetworkHelper {

Context SendShopMove(std::int32_t shopNo, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir);
Context SendShopUpgrade(std::int32_t buildingNo);

// These replace the goods on display: when it is time, or at once for crystals.
Context SendShopItemUpdate(std::int32_t buildingNo);
Context SendShopItemUpdateNow(std::int32_t buildingNo, std::int32_t costCrystal,
                              Core::Action<> underflowCrystalHandler);

// No price is sent, because the server knows it.
Context SendShopItemBuy(std::int32_t buildingNo, std::int32_t slotNo, std::int32_t itemRef);
// Collects what a visitor has paid, which flies in from `position`.
Context SendShopItemRewardCollect(std::int32_t buildingNo, std::int32_t slotNo, engine::Vector3 position,
                                  Core::Action<> nextFun);

}  // namespace NetworkHelper
