#include "game/net/requests/RankingRequests.h"

#include "game/data/DataManager.h"
#include "game/data/events/ActivityData.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Activity.h"

NetworkHelper::Context NetworkHelper::SeedActivityData() {
  return Ask<Kivra::ActivityBagAck>(New<Kivra::ActivityBagReq>(), [](auto& ack) {
    JobHelper::Push([event = ack.ActivityBag() ? ack.ActivityBag()->ActivityEvent() : nullptr] {
      DataManager::Instance().ActivityData =
          event ? std::make_shared<ActivityData>(event->Activities()) : std::make_shared<ActivityData>();
    });
  });
}
