/*
 * Keeps a shop offer and clears its purchase count on request once the reset time is reached.
 */
#include "game/data/events/RoseItemEventData.h"

#include "game/foundation/ServerTime.h"
#include "schema/wire/RoseEvent.h"

// RoseItemEventRefID must stay declared before Info, as it reads `info` before the move empties
// it.
RoseItemEventData::RoseItemEventData(std::shared_ptr<Kivra::RoseItemEvent> info)
    : RoseItemEventRefID(info->RoseItemEventRef()), Info(std::move(info)) {}

void RoseItemEventData::UpdateBuyCount() {
  if (BuyResetAt > ServerNow()) return;
  BuyResetAt = engine::DateTime::MinValue();
  BuyCount = 0;
}
