#include "game/jobs/field/FriendGiftJobs.h"

#include "engine/platform/Log.h"
#include "game/data/social/FriendGiftData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/net/NetworkManager.h"
#include "game/world/finds/DailyGiftManager.h"
#include "schema/wire/FriendGift.h"

void Jobs::SetFriendGiftData(const std::vector<std::shared_ptr<Kivra::FriendGift>>& friendGiftList) {
  for (const auto& gift : friendGiftList) {
    auto data = TownObjects::AddNew(DataManager::Instance().FriendGifts, gift->FriendGiftNo());
    if (!data) continue;
    data->Set(gift->FriendGiftNo(), gift->TownRef(), gift->State(), gift->SenderId(), gift->WillRemoveAt());
    data->SetPos(TownObjects::PlaceOf(*gift));
  }
}

void Jobs::ApplyFriendGift() {
  TownObjects::ForEachShown(DataManager::Instance().FriendGifts, [](const std::shared_ptr<FriendGiftData>& gift) {
    if (gift->WillRemoveAt > NetworkManager::Instance().Now()) DailyGiftManager::Instance().Spawn(gift);
  });
}

engine::Routine Jobs::ApplyFriendGiftChanges(Changes<Kivra::FriendGiftChangeBase>) {
  engine::Pending("Jobs.ApplyFriendGiftChanges");
  co_return;
}
