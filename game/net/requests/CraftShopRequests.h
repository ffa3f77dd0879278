#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

namespace NetworkHelper {

// The first request buys the item that is made from a design. The second buys the design itself; `pos` is the place of
// its button on the screen.
Context SendCraftShopItemBuy(std::int32_t craftDesignRefID);
Context SendCraftShopDesignBuy(std::int32_t craftDesignRefID, engine::Vector2 pos);

// Players cannot build a craft shop, so these send nothing and never call their handlers.
inline void SendCraftShopAdd(std::int32_t /*craftShopRefId*/, std::shared_ptr<Kivra::GrPos>,
                             Kivra::Blueprint::Direction, GOAction<>::Pointer /*ackHandler*/) {}
inline void SendCraftShopMove(std::shared_ptr<Kivra::GrPos>, Kivra::Blueprint::Direction,
                              GOAction<>::Pointer /*ackHandler*/) {}
inline void SendCraftShopComplete(Core::Action<> /*ackHandler*/) {}
inline void SendCraftShopCompleteNow(std::int32_t /*costCrystal*/, Core::Action<> /*ackHandler*/,
                                     Core::Action<> /*underflowCrystalHandler*/) {}

}  // namespace NetworkHelper
