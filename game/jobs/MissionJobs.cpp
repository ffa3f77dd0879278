#include "game/jobs/MissionJobs.h"

#include "engine/platform/Log.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/MissionCenterData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/MissionRequests.h"
#include "schema/design/Level.h"
#include "schema/wire/DailyMission.h"

// One request renews all missions.
static void Renew() {
  DataManager& data = DataManager::Instance();
  if (!data.MyAvatar || !data.IsInMyTown()) return;
  const auto& missions = data.MyAvatar->MissionData;
  if (missions->TryLock()) NetworkHelper::SendDailyMissionAdd()->Unlock(missions);
}

engine::Routine Jobs::DailyMissionAddJob() {
  DataManager& data = DataManager::Instance();
  int level = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::MissionCenter);
  if (data.MyAvatar->Level < level || !data.IsInMyTown()) co_return;
  for (const auto& [type, mission] : data.MyAvatar->MissionData->Missions) {
    if (mission && !mission->LineList().empty()) {
      TimerManager::Instance().LazyRunAt(mission->ExpireAt(), Renew);
    } else {
      Renew();
    }
  }
}

void Jobs::ApplyDailyMissionChange(const Changes<Kivra::DailyMissionChangeBase>&) {
  engine::Pending("Jobs.ApplyDailyMissionChange");
}
