/*
 * Swaps the player's gacha list for one built from the server's changes and touches GachaChangedAt
 * to mark it changed.
 */
#include "game/jobs/trade/GachaJobs.h"

#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/MyGacha.h"
#include "game/data/player/MyAvatarData.h"
#include "schema/wire/Gacha.h"

namespace Jobs {

engine::Routine ApplyGachaList(Changes<Kivra::GachaNewChangeBase> changes) {
  MyAvatarData& me = Me();
  me.GachaList = GachaController::NewMyGachaList(changes);
  me.GachaChangedAt.Touch();
  co_return;
}

engine::Routine ApplyGachaViewChange() {
  // Me() is looked up when the timer fires, not now.
  TimerManager::Instance().RunAfter(2, [] { Me().GachaChangedAt.Touch(); });
  co_return;
}

}  // namespace Jobs
