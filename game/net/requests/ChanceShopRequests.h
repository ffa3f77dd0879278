#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

namespace Kivra {
enum class ChanceShopResult : std::int32_t;
enum class GoalItemEventResult : std::int32_t;
enum class LevelChanceShopResult : std::int32_t;
}  // namespace Kivra

// Requests about offers that open on certain occasions, and about paid goods that wait to be collected.
namespace NetworkHelper {

Context SendChanceShopOpen(std::int32_t chanceShopRef);
// SendChanceShopOpenLogin() is called at the login. Its failures are only logged.
Context SendChanceShopOpenLogin(std::int32_t chanceShopRef);
Context SendSpecialItemEventBuy(std::int32_t saleItemRef);
// The next three requests call `ackHandler` with the result, also after a failure. With `retry`, the player is told if
// the purchase succeeds.
Context SendGoalItemEventBuy(std::int32_t saleItemRef, Core::Action<Kivra::GoalItemEventResult> ackHandler, bool retry);
Context SendChanceShopBuy(std::int32_t saleItemRef, Core::Action<Kivra::ChanceShopResult> ackHandler, bool retry);
Context SendLevelChanceShopBuy(std::int32_t saleItemRef, Core::Action<Kivra::LevelChanceShopResult> ackHandler,
                               bool retry);
Context SendBillingCollect(std::int32_t billingNo, std::int32_t saleItemRef, bool thirdParty, engine::Vector2 pos);
Context SendOfferwallRewardCollect(std::string orderID, engine::Vector2 fxPos);
Context SendPeriodItemEventRewardCollect(std::int32_t saleItemRef, engine::Vector2 pos);
Context SendLuckyBagItemEventBuy(std::int32_t saleItemRefID);

}  // namespace NetworkHelper
