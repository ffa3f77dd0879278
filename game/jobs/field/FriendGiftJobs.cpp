/*
 * Records the gifts in DataManager and shows them in the scene, as two separate steps. On loading,
 * SetFriendGiftData() comes first and ApplyFriendGift() spawns from what it stored. For a list of
 * changes, ApplyFriendGiftChanges() runs the data step and then the scene step, which looks up new
 * gifts in the updated data. Besides adds, the one change that has an effect is the one to
 * Collected.
 */
#include "game/jobs/field/FriendGiftJobs.h"

#include "game/data/social/FriendGiftData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/finds/DailyGiftController.h"
#include "game/world/finds/DailyGiftManager.h"
#include "schema/wire/FriendGift.h"

static void AddFriendGiftData(const Kivra::FriendGift& gift) {
  auto data = TownObjects::AddNew(DataManager::Instance().FriendGifts, gift.FriendGiftNo());
  if (!data) return;
  data->Set(gift.FriendGiftNo(), gift.TownRef(), gift.State(), gift.SenderId(), gift.WillRemoveAt());
  data->SetPos(TownObjects::PlaceOf(gift));
}

void Jobs::SetFriendGiftData(const std::vector<std::shared_ptr<Kivra::FriendGift>>& friendGiftList) {
  for (const auto& gift : friendGiftList) AddFriendGiftData(*gift);
}

void Jobs::ApplyFriendGift() {
  TownObjects::ForEachShown(DataManager::Instance().FriendGifts, [](const std::shared_ptr<FriendGiftData>& gift) {
    // A gift whose time has come, even exactly now, is not spawned, but its entry stays in the
    // data.
    if (gift->WillRemoveAt > ServerNow()) DailyGiftManager::Instance().Spawn(gift);
  });
}

void Jobs::UpdateFriendGiftData(const Changes<Kivra::FriendGiftChangeBase>& changes) {
  auto& all = DataManager::Instance().FriendGifts;
  for (const auto& change : changes) {
    if (const auto& add = change->FriendGiftChangeAdd()) {
      if (add->NewFriendGift()) AddFriendGiftData(*add->NewFriendGift());
    } else if (const auto& state = change->FriendGiftChangeState()) {
      auto data = GetOrNull(all, state->FriendGiftNo());
      // Other states are ignored, as are gifts that the data does not hold. A collected gift keeps
      // its entry and is not erased here.
      if (data && state->State() == Kivra::FriendGiftState::Collected) data->State = state->State();
    }
  }
}

void Jobs::ApplyFriendGift(const Changes<Kivra::FriendGiftChangeBase>& changes) {
  DailyGiftManager& shown = DailyGiftManager::Instance();
  for (const auto& change : changes) {
    if (const auto& add = change->FriendGiftChangeAdd()) {
      auto data = add->NewFriendGift()
                      ? TownObjects::Shown(DataManager::Instance().FriendGifts, add->NewFriendGift()->FriendGiftNo())
                      : nullptr;
      // `data` is null if the change carries no gift or if Shown() returns none.
      if (data) shown.Spawn(data);
    } else if (const auto& state = change->FriendGiftChangeState()) {
      auto gift = shown.Ctrls.Find({IdentifierType::DailyGift, state->FriendGiftNo()});
      // The call passes no state along, so the data must have the new one by now.
      if (gift && state->State() == Kivra::FriendGiftState::Collected) gift->UpdateFriendGiftStatus();
    }
  }
}

engine::Routine Jobs::ApplyFriendGiftChanges(Changes<Kivra::FriendGiftChangeBase> changes) {
  UpdateFriendGiftData(changes);
  ApplyFriendGift(changes);
  co_return;
}
