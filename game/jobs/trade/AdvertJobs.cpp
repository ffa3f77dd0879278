#include "game/jobs/trade/AdvertJobs.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/Lists.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/shop/NewAllShopWidget.h"
#include "schema/wire/Advert.h"

engine::Routine Jobs::ApplyAdvertChange(Changes<Kivra::AdvertChangeBase> changes) {
  for (const auto& change : changes) {
    const auto& state = change->AdvertChangeState();
    if (!state) continue;
    auto advert = FindOrAdd(DataManager::Instance().MyAvatar->LastAdverts, &Kivra::Advert::AdvertRef,
                            &Kivra::Advert::SetAdvertRef, state->AdvertRef());
    advert->SetWillAdvertRewardAt(state->WillAdvertRewardAt());
    advert->SetFrequency(state->Frequency());
  }
  constexpr int kAdvertsPage = 2;
  WidgetManager::Instance().TryWith<NewAllShopWidget>([](auto* shop) { shop->SetTapPage(kAdvertsPage, false); });
  co_return;
}
