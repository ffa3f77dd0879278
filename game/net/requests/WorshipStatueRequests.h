#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

namespace Kivra {
class WorshipReward;
}

// The statues that can be worshipped.
namespace NetworkHelper {

// Which ones the player owns, and which are tokens.
Context SendGetWorShipStatueSbtReq();

Context SendActivityBuildingBuyReq(std::int32_t buildingRef, GOAction<>::Pointer nextFun, GOAction<>::Pointer failFun,
                                   std::shared_ptr<Kivra::AvatarMoneyPay> cost);
// For these two nextFun follows every answer.
Context SendAvatarActivityBuildingAddReq(std::int32_t buildingRef, std::shared_ptr<Kivra::GrPos> pos,
                                         Kivra::Blueprint::Direction dir, GOAction<bool>::Pointer nextFun);
Context SendActivityBuildingMoveReq(std::int64_t buildingNo, std::shared_ptr<Kivra::GrPos> pos,
                                    Kivra::Blueprint::Direction dir, GOAction<bool>::Pointer nextFun);
Context SendActivityBuildingRemoveReq(std::int64_t buildingNo, std::int32_t buildingRef);

// The player worships, and then the rewards fly in from that place of the screen.
Context SendGetWorShipStatueReq(std::int32_t buildingRef, engine::Vector2 pos);
// Whether and when that can be done.
Context SendAvatarWorshipStatueQueryReq(std::int32_t buildingRef, Core::Action<> ac);
// What it may bring.
using WorshipRewards = std::vector<std::shared_ptr<Kivra::WorshipReward>>;
Context SendWorshipStatueRewardQueryReq(std::int32_t buildingRef, GOAction<WorshipRewards>::Pointer nextFun);

}  // namespace NetworkHelper
