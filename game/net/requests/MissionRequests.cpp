#include "game/net/requests/MissionRequests.h"

#include "engine/platform/Log.h"
#include "game/data/NonAssetArgs.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/DailyMission.h"

NetworkHelper::Context NetworkHelper::SendDailyMissionAdd() {
  return Ask<Kivra::DailyMissionAddAck>(New<Kivra::DailyMissionAddReq>(), [](auto& ack) {
    if (auto changes = NonAssetsOf(ack); !changes.IsEmpty()) ApplyNonAssets(changes);
    JobHelper::Push([] { engine::Pending("MissionCenterWidget.SetupView"); });
  });
}

NetworkHelper::Context NetworkHelper::SendDailyMissionAction(Kivra::Blueprint::DailyMissionAction dailyMissionAction) {
  auto request = New<Kivra::DailyMissionActionReq>();
  request->SetDailyMissionAction(dailyMissionAction);
  return Ask<Kivra::DailyMissionActionAck>(request, [=](auto& ack) {
    auto changes = NonAssetsOf(ack);
    if (!changes.IsEmpty()) ApplyNonAssets(changes);
    Log(&EventLogManager::OnDailyMissionAction, static_cast<std::int32_t>(dailyMissionAction), changes);
  });
}
