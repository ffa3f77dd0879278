#include "game/net/requests/RankingRequests.h"

#include "game/data/DataManager.h"
#include "game/data/events/ActivityData.h"
#include "schema/wire/Activity.h"

NetworkHelper::Context NetworkHelper::SeedActivityData() {
  return WithResult<Kivra::ActivityBagAck>(SendToTS(std::make_shared<Kivra::ActivityBagReq>()), [](auto& ack) {
    if (ack->Result() != Kivra::ActivityResult::Success) return;
    JobHelper::Push([ack] {
      const auto& event = ack->ActivityBag() ? ack->ActivityBag()->ActivityEvent() : nullptr;
      DataManager::Instance().ActivityData =
          event ? std::make_shared<ActivityData>(event->Activities()) : std::make_shared<ActivityData>();
    });
  });
}
