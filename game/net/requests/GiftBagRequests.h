#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"
#include "game/net/requests/Guard.h"
#include "schema/wire/Forward.h"

// What the player may buy only so often: the offers, and the gift bags of the day and of the month.
namespace NetworkHelper {

Context SendDailyGiftBag();
Context SendMonthGiftBag();
// Ask again when a bag that the player has bought before is among what was granted.
void DailyGidtIsSendReq(const std::vector<std::shared_ptr<Kivra::BillingChangeBase>>& billingChanges);
void MonthGidtIsSendReq(const std::vector<std::shared_ptr<Kivra::BillingChangeBase>>& billingChanges);

// Asks whether the player may buy another one. The guard is released before the action, or without an answer.
void SendPurchaseLimit(std::vector<std::int32_t> itemIDList, Guard guard, Core::Action<> onCanBuy);

}  // namespace NetworkHelper
