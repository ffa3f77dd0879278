#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

namespace Kivra {
class WorshipReward;
}

// Requests about the statues that can be worshipped.
namespace NetworkHelper {

// Fetches which statues the player owns, and which of them are tokens.
Context SendGetWorShipStatueSbtReq();

Context SendActivityBuildingBuyReq(std::int32_t buildingRef, GOAction<>::Pointer nextFun, GOAction<>::Pointer failFun,
                                   std::shared_ptr<Kivra::AvatarMoneyPay> cost);
// These two call `nextFun` after every answer.
Context SendAvatarActivityBuildingAddReq(std::int32_t buildingRef, std::shared_ptr<Kivra::GrPos> pos,
                                         Kivra::Blueprint::Direction dir, GOAction<bool>::Pointer nextFun);
Context SendActivityBuildingMoveReq(std::int64_t buildingNo, std::shared_ptr<Kivra::GrPos> pos,
                                    Kivra::Blueprint::Direction dir, GOAction<bool>::Pointer nextFun);
Context SendActivityBuildingRemoveReq(std::int64_t buildingNo, std::int32_t buildingRef);

// Worships a statue. After the ceremony, the rewards fly in from `pos` on the screen.
Context SendGetWorShipStatueReq(std::int32_t buildingRef, engine::Vector2 pos);
// Asks whether and when the player can worship the statue.
Context SendAvatarWorshipStatueQueryReq(std::int32_t buildingRef, Core::Action<> ac);
// The rewards that worshipping may bring.
using WorshipRewards = std::vector<std::shared_ptr<Kivra::WorshipReward>>;
Context SendWorshipStatueRewardQueryReq(std::int32_t buildingRef, GOAction<WorshipRewards>::Pointer nextFun);

}  // namespace NetworkHelper
