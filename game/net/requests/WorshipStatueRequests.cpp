#include "game/net/requests/WorshipStatueRequests.h"

#include "game/data/DataManager.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/jobs/buildings/WorshipStatueJobs.h"
#include "schema/wire/ActivityBuilding.h"

void NetworkHelper::SendGetWorShipStatueSbtReq() {
  auto request = std::make_shared<Kivra::AvatarWorshipStatueSbtReq>();
  WithAnswer<Kivra::AvatarWorshipStatueSbtAck>(SendToTS(request), [](auto& ack) {
    if (ack->Result() != Kivra::ActivityBuildingResult::Success) return;
    JobHelper::PushIf(ack->isset.AvatarActBuildingList, [list = ack->AvatarActBuildingList()] {
      DataManager::Instance().WorShipStatueSaveData->avatarActBuildings = list;
    });
    JobHelper::PushIf(ack->isset.ContractAddressList, Jobs::ApplyWorShipData(ack->ContractAddressList()));
  });
}
