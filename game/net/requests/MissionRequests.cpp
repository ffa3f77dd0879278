#include "game/net/requests/MissionRequests.h"

#include "engine/platform/Log.h"
#include "game/data/NonAssetArgs.h"
#include "schema/wire/DailyMission.h"

NetworkHelper::Context NetworkHelper::SendDailyMissionAdd() {
  return WithResult<Kivra::DailyMissionAddAck>(SendToTS(std::make_shared<Kivra::DailyMissionAddReq>()), [](auto& ack) {
    if (ack->Result() != Kivra::DailyMissionResult::Success) return;
    NonAssetArgs changes = NonAssetArgs::New().Set(ack->DailyMissionChangeList());
    if (!changes.IsEmpty()) ApplyNonAssets(changes);
    JobHelper::Push([] { engine::Pending("MissionCenterWidget.SetupView"); });
  });
}
