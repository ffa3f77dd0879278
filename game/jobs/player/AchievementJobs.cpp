/*
 * Applies changes to the achievements, rose event purchases and item collections in the player's
 * data. Each job finds entries by a key and overwrites their values, without suspending on the
 * way. Achievements and events that are not found are skipped, whereas a missing collection entry
 * is added.
 */
#include "game/jobs/player/AchievementJobs.h"

#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/avatar/ItemCollectionData.h"
#include "game/data/events/RoseItemEventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/Lists.h"
#include "schema/wire/Achievement.h"
#include "schema/wire/Collection.h"
#include "schema/wire/RoseEvent.h"

namespace Jobs {

engine::Routine ApplyAchievementChange(Changes<Kivra::AchievementChangeBase> changes) {
  MyAvatarData& me = Me();
  // Matches by group because a step change replaces the achievement's own reference, while the
  // group stays the same.
  auto groupOf = [&me](const auto& part) {
    return FindBy(me.Achievements, &Kivra::Achievement::GroupRef, part->GroupRef());
  };
  for (const auto& change : changes) {
    if (const auto& state = change->AchievementChangeState()) {
      if (auto achievement = groupOf(state)) {
        achievement->SetState(state->State());
        HudNews::NewIcon = true;
      }
    } else if (const auto& step = change->AchievementChangeStep()) {
      if (auto achievement = groupOf(step)) {
        achievement->SetState(step->State());
        achievement->SetAchivementRef(step->AchivementRef());
      }
    } else if (const auto& value = change->AchievementChangeValue()) {
      if (auto achievement = groupOf(value)) achievement->SetValue(value->NewValue());
    }
  }
  // Touched once after the loop, whether or not an entry matched.
  me.AchievementUpdatedAt.Touch();
  co_return;
}

engine::Routine ApplyRoseItemEventChanges(Changes<Kivra::RoseItemEventChangeBase> changes) {
  for (const auto& change : changes) {
    // Without a purchase part `event` stays null, so the single check below covers both a
    // different kind of change and an unknown event.
    const auto& buy = change->RoseItemEventChangeBuy();
    auto event =
        buy ? FindBy(Me().RoseItemEvents, &RoseItemEventData::RoseItemEventRefID, buy->RoseItemEventRef()) : nullptr;
    if (!event) continue;
    event->BuyResetAt = buy->BuyResetAt();
    event->BuyCount = buy->BuyCount();
    // Called after both fields are set, so that it works with the new values.
    event->UpdateBuyCount();
  }
  co_return;
}

engine::Routine ApplyItemCountCollectionChange(Changes<Kivra::ItemCountCollectionChangeBase> changes) {
  using Entry = Kivra::ItemCountCollection;
  for (const auto& change : changes) {
    const auto& rewarded = change->ItemCountCollectionChangeRewarded();
    if (!rewarded) continue;
    // The first reward of a type creates its entry, and later ones overwrite the collection
    // reference in it.
    FindOrAdd(Me().ItemCollection->Counts, &Entry::Type, &Entry::SetType, rewarded->Type())
        ->SetCollectionRef(rewarded->CollectionRef());
  }
  HudNews::NewIcon = true;
  co_return;
}

}  // namespace Jobs
