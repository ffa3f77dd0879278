/*
 * Asks the server to take workers back when the earliest end of hire has passed. Each call of
 * CheckExpiredMasterAndSendRequest replaces the running Watch, which looks again every three
 * seconds and ends when no hired worker is listed. askedAt_ is a member so that the time of the
 * last request survives these restarts.
 */
#include "game/characters/masters/MasterHireDurationTimer.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/MasterRequests.h"
#include "schema/wire/Master.h"

static const engine::Declares<MasterHireDurationTimer> declaredMasterHireDurationTimer("MasterHireDurationTimer");

// Returns an empty optional if no worker is hired.
static std::optional<engine::DateTime> FirstEndOfHire() {
  std::optional<engine::DateTime> first;
  const auto& player = DataManager::Instance().MyAvatar;
  if (!player || !player->MasterData) return first;
  for (const auto& master : player->MasterData->List) {
    if (master->Data->masterType() != Kivra::MasterType::MasterHire) continue;
    if (!first || master->Data->expireTimer() < *first) first = master->Data->expireTimer();
  }
  return first;
}

void MasterHireDurationTimer::CheckExpiredMasterAndSendRequest() {
  // Without this, each call would leave one more Watch running, and each would send its own
  // requests.
  StopAllRoutines();
  StartRoutine(Watch());
}

engine::Routine MasterHireDurationTimer::Watch() {
  constexpr double kPause = 3;
  // Each answer restarts the watch, even if it still lists the worker. The pause keeps the requests apart.
  if (askedAt_ && engine::Clock::Time() < *askedAt_ + kPause) {
    // A request at 100 s and a restart at 101 s leave a wait of 100 + 3 - 101 = 2 s.
    co_yield engine::WaitForSeconds(*askedAt_ + kPause - engine::Clock::Time());
  }
  while (auto end = FirstEndOfHire()) {
    if (*end <= ServerNow()) {
      askedAt_ = engine::Clock::Time();
      NetworkHelper::SendMasterRecoveryReq();
    }
    co_yield engine::WaitForSeconds(kPause);
  }
}
