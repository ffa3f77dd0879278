#include "game/net/requests/TreasureBoxRequests.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/field/TreasureBoxJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/TreasureBox.h"

void NetworkHelper::SendTreasureBoxInfoReq(engine::DateTime now) {
  auto request = New<Kivra::TreasureBoxNewReq>();
  request->SetNextAt(now);
  auto onSuccess = [](auto& ack) {
    DataManager& data = DataManager::Instance();
    if (!data.IsInMyTown()) return;
    data.MyAvatar->TreasureBox = ack.TreasureBoxNew();
    Jobs::ApplyTreasureBox();
  };
  Tell<Kivra::TreasureBoxNewAck>(request, onSuccess, Outcome().Silent());
}
