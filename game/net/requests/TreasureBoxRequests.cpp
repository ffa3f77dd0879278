#include "game/net/requests/TreasureBoxRequests.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/field/TreasureBoxJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/TreasureBox.h"

void NetworkHelper::SendTreasureBoxInfoReq(engine::DateTime now) {
  auto request = std::make_shared<Kivra::TreasureBoxNewReq>();
  request->SetNextAt(now);
  WithAnswer<Kivra::TreasureBoxNewAck>(SendToTS(request), [](auto& ack) {
    DataManager& data = DataManager::Instance();
    if (ack->Result() != Kivra::TreasureBoxNewResult::Success || !data.IsInMyTown()) return;
    data.MyAvatar->TreasureBox = ack->TreasureBoxNew();
    Jobs::ApplyTreasureBox();
  });
}
