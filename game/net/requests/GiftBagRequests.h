#pragma once

#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

// The gift bags of the day and of the month: how often the player has bought each.
namespace NetworkHelper {

Context SendDailyGiftBag();
Context SendMonthGiftBag();
// Ask again when a bag that the player has bought before is among what was granted.
void DailyGidtIsSendReq(const std::vector<std::shared_ptr<Kivra::BillingChangeBase>>& billingChanges);
void MonthGidtIsSendReq(const std::vector<std::shared_ptr<Kivra::BillingChangeBase>>& billingChanges);

}  // namespace NetworkHelper
