#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"
#include "game/net/requests/Guard.h"
#include "schema/wire/Forward.h"

// Requests about goods that the player may buy only a limited number of times: offers, and the gift bags of the day and
// of the month.
namespace NetworkHelper {

Context SendDailyGiftBag();
Context SendMonthGiftBag();
// An answer updates the event screen if it raises ReqGiftTimes above 1. ReqMonthTag is true while that screen asks again
// for the month's purchases.
extern int ReqGiftTimes;
extern bool ReqMonthTag;
// These ask again which gift bags the player has bought, if the changes include a bag that they had bought before.
void DailyGidtIsSendReq(const std::vector<std::shared_ptr<Kivra::BillingChangeBase>>& billingChanges);
void MonthGidtIsSendReq(const std::vector<std::shared_ptr<Kivra::BillingChangeBase>>& billingChanges);

// Asks whether the player may buy these items. Releases the guard in any case, and then calls `onCanBuy` if they may.
void SendPurchaseLimit(std::vector<std::int32_t> itemIDList, Guard guard, Core::Action<> onCanBuy);

}  // namespace NetworkHelper
