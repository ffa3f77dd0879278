#include "game/data/events/RoseItemEventData.h"

#include "game/net/NetworkManager.h"
#include "schema/wire/RoseEvent.h"

RoseItemEventData::RoseItemEventData(std::shared_ptr<Kivra::RoseItemEvent> info)
    : RoseItemEventRefID(info->RoseItemEventRef()), Info(std::move(info)) {}

void RoseItemEventData::UpdateBuyCount() {
  if (BuyResetAt > NetworkManager::Instance().Now()) return;
  BuyResetAt = engine::DateTime::MinValue();
  BuyCount = 0;
}
