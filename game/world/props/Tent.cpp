/*
 * Keeps the tent's bird in step with tickets and season events. A change of tickets and a timer
 * for the next start or end of a season both raise ViewIsDirty, which leads to CheckActionMark().
 */
#include "game/world/props/Tent.h"

#include "engine/scene/Declare.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/foundation/ServerTime.h"
#include "schema/wire/Common.h"
#include "schema/wire/SeasonShop.h"

#include <algorithm>

static const engine::Declares<Tent> declaredTent("Tent");

void Tent::OnTownLoaded() {
  Watch(Me().Ticket->FxChangedAt);
  InstallSeasonEventTimer();
}

void Tent::CheckActionMark() {
  const MyAvatarData& me = Me();
  auto season = IsInMyTown() ? me.FindOpenedSeasonEvent() : nullptr;
  UpdateBird(season && std::ranges::any_of(season->SlotList(), [&](const auto& slot) {
               const auto& cost = slot->CostTicket();
               // A slot without a cost, or with item 0 as its cost, does not keep the bird.
               return cost && cost->ItemRef() != 0 && me.Ticket->GetCount(cost->ItemRef()) >= cost->Count();
             }));
}

engine::DateTime Tent::GetUpcomingSeasonEventTime() {
  engine::DateTime now = ServerNow();
  std::optional<engine::DateTime> next;
  for (const auto& season : Me().SeasonShopEvents) {
    for (engine::DateTime time : {season->StartAt(), season->EndAt()}) {
      if (time > now && (!next || time < *next)) next = time;
    }
  }
  // MinValue stands for no coming change; InstallSeasonEventTimer() sees it as past and sets no
  // timer.
  return next.value_or(engine::DateTime::MinValue());
}

void Tent::InstallSeasonEventTimer() {
  // Ended first, so that loading another town does not leave two timers.
  timer_.End();
  engine::DateTime next = GetUpcomingSeasonEventTime();
  if (next <= ServerNow()) return;
  Core::Action<> onTime = [this] {
    if (IsActiveAndEnabled()) ViewIsDirty = true;
    // Runs also while the tent is switched off, to keep the chain of timers going.
    InstallSeasonEventTimer();
  };
  timer_ = TimerManager::Instance().LazyRunAt(next, onTime).AsSubscription();
}
