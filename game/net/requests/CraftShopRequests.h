#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

namespace NetworkHelper {

// Has the thing of a design made; buys the design, at a button in that place of the screen.
Context SendCraftShopItemBuy(std::int32_t craftDesignRefID);
Context SendCraftShopDesignBuy(std::int32_t craftDesignRefID, engine::Vector2 pos);

// The craft shop is no building that players put up: these send nothing, and call nobody.
inline void SendCraftShopAdd(std::int32_t /*craftShopRefId*/, std::shared_ptr<Kivra::GrPos>,
                             Kivra::Blueprint::Direction, GOAction<>::Pointer /*ackHandler*/) {}
inline void SendCraftShopMove(std::shared_ptr<Kivra::GrPos>, Kivra::Blueprint::Direction,
                              GOAction<>::Pointer /*ackHandler*/) {}
inline void SendCraftShopComplete(Core::Action<> /*ackHandler*/) {}
inline void SendCraftShopCompleteNow(std::int32_t /*costCrystal*/, Core::Action<> /*ackHandler*/,
                                     Core::Action<> /*underflowCrystalHandler*/) {}

}  // namespace NetworkHelper
