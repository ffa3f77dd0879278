/*
 * Copies advert times and counts from the server's changes into the player's lists. Entries are
 * matched by their reference number, so a repeated change updates the existing entry, and an
 * unknown number adds one.
 */
#include "game/jobs/trade/AdvertJobs.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/Lists.h"
#include "schema/wire/Advert.h"

engine::Routine Jobs::ApplyAdvertChange(Changes<Kivra::AdvertChangeBase> changes) {
  for (const auto& change : changes) {
    const auto& state = change->AdvertChangeState();
    // A change without a state carries nothing to copy and is skipped.
    if (!state) continue;
    auto advert =
        FindOrAdd(Me().LastAdverts, &Kivra::Advert::AdvertRef, &Kivra::Advert::SetAdvertRef, state->AdvertRef());
    advert->SetWillAdvertRewardAt(state->WillAdvertRewardAt());
    advert->SetFrequency(state->Frequency());
  }
  // Touched once after the loop, even if no entry was changed, and not once per advert.
  Me().AdvertsChangedAt.Touch();
  co_return;
}

engine::Routine Jobs::ApplyAdvertInterstitialChange(Changes<Kivra::AdvertInterstitialChangeBase> changes) {
  using Kivra::AdvertInterstitial;
  for (const auto& change : changes) {
    // Only changes that carry a count are applied here.
    const auto& count = change->AdvertInterstitialChangeCount();
    if (!count) continue;
    auto advert = FindOrAdd(Me().InterAdverts, &AdvertInterstitial::AdvertInterstitialRef,
                            &AdvertInterstitial::SetAdvertInterstitialRef, count->AdvertInterstitialRef());
    advert->SetLastRewardAt(count->LastRewardAt());
    advert->SetRewardCount(count->RewardCount());
  }
  co_return;
}
