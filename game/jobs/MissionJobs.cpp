/*
 * Keeps the daily missions up to date: it applies the server's changes to MissionCenterData and
 * requests new missions when the present ones run out. DailyMissionAddJob() plans Renew() for the
 * end of a mission, or calls it at once for a type that has no lines. Renew() sends the request
 * and plans a later check, which calls it again if a mission is still over. The lock and
 * IsBeingRenewed, both kept in the mission data, hold back a second request while one is running.
 */
#include "game/jobs/MissionJobs.h"

#include "game/core/jobs/JobHelper.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/MissionCenterData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/MissionRequests.h"
#include "schema/design/Level.h"
#include "schema/wire/DailyMission.h"

#include <algorithm>

// A mission without lines does not count here. The comparison is strict, so a mission that ends at
// 12:00:00 is not yet over at exactly that time.
static bool IsAnyOver(const MissionCenterData& missions) {
  return std::ranges::any_of(missions.Missions, [](const auto& each) {
    const auto& mission = each.second;
    return mission && !mission->LineList().empty() && mission->ExpireAt() < ServerNow();
  });
}

static void Renew();

static void RenewLater(double seconds) {
  // The pointer is copied into the timer, so the data stays alive until the check has run.
  TimerManager::Instance().RunAfter(seconds, [missions = Me().MissionData] {
    if (IsAnyOver(*missions)) Renew();
  });
}

// Requests new missions. One request renews all of them.
static void Renew() {
  constexpr double kSecondsBetweenTries = 600;
  DataManager& data = DataManager::Instance();
  // Outside the player's own town the chain of tries ends here, and DailyMissionAddJob() has to
  // start it again.
  if (!data.MyAvatar || !data.IsInMyTown()) return;
  const auto& missions = Me().MissionData;
  if (missions->IsBeingRenewed) return;
  // The missions are locked while a reward is collected, so this tries again.
  if (!missions->TryLock()) return RenewLater(1);
  // The flag is set after the lock has been taken. Set earlier, it would stay true when the lock
  // fails, and later tries would return at once.
  missions->IsBeingRenewed = true;
  NetworkHelper::Guard end([missions] { missions->IsBeingRenewed = false; });
  NetworkHelper::SendDailyMissionAdd()->Unlock(missions)->Releasing(end)->NoAutoWarning();
  RenewLater(kSecondsBetweenTries);  // the request may fail
}

engine::Routine Jobs::DailyMissionAddJob() {
  DataManager& data = DataManager::Instance();
  int level = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::MissionCenter);
  // Below this level no missions are requested.
  if (Me().Level < level || !data.IsInMyTown()) co_return;
  for (const auto& [type, mission] : Me().MissionData->Missions) {
    if (mission && !mission->LineList().empty()) {
      TimerManager::Instance().LazyRunAt(mission->ExpireAt(), Renew);
    } else {
      // This may be reached for several types in one loop. While the first request runs,
      // IsBeingRenewed makes the other calls return.
      Renew();
    }
  }
}

void Jobs::ApplyDailyMissionChange(const Changes<Kivra::DailyMissionChangeBase>& changes) {
  DataManager& data = DataManager::Instance();
  if (!data.IsInMyTown()) return;
  MissionCenterData& missions = *Me().MissionData;
  bool needsRefresh = false;
  for (const auto& change : changes) {
    if (const auto& add = change->DailyMissionChangeAdd()) {
      missions.SetData(add->NewDailyMission());
      if (add->NewDailyMission()) JobHelper::Run(DailyMissionAddJob());
      needsRefresh = true;
    } else if (const auto& states = change->DailyMissionChangeLineState()) {
      for (const auto& line : states->DailyMissionLineList()) {
        missions.SetLineState(line->DailyMissionLineRef(), line->LineState(), states->Type());
        missions.SetMissionPoint(states->MissionPoint(), states->Type());
        // A line closes when its reward has been collected. The screen redraws itself then, so it needs no refresh.
        needsRefresh = line->LineState() != Kivra::DailyMissionLineState::Closed;
      }
    } else if (const auto& value = change->DailyMissionChangeLineValue()) {
      missions.SetLineValue(value->DailyMissionLineRef(), value->LineValue(), value->Type());
      needsRefresh = true;
    } else if (const auto& step = change->DailyMissionChangeStepState()) {
      missions.SetRewardedStep(step->RewardedStepRef(), step->Type());
      needsRefresh = true;
    } else if (const auto& line = change->DailyMissionChangeLineAdd()) {
      if (line->NewLine()) missions.AddLine(line->NewLine(), line->Type());
      // The added line may come with a mission whose end has not been planned yet, so the job goes
      // through the missions again.
      JobHelper::Run(DailyMissionAddJob());
      needsRefresh = true;
    }
  }
  if (!needsRefresh) return;
  missions.ChangedAt.Touch();
  HudNews::NewIcon = true;
}
