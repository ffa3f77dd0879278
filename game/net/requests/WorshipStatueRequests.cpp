#include "game/net/requests/WorshipStatueRequests.h"

#include "game/data/DataManager.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/jobs/buildings/WorshipStatueJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/ActivityBuilding.h"

void NetworkHelper::SendGetWorShipStatueSbtReq() {
  auto onSuccess = [](auto& ack) {
    JobHelper::PushIf(ack.isset.AvatarActBuildingList, [list = ack.AvatarActBuildingList()] {
      DataManager::Instance().WorShipStatueSaveData->avatarActBuildings = list;
    });
    JobHelper::PushIf(ack.isset.ContractAddressList, Jobs::ApplyWorShipData(ack.ContractAddressList()));
  };
  Tell<Kivra::AvatarWorshipStatueSbtAck>(New<Kivra::AvatarWorshipStatueSbtReq>(), onSuccess, Outcome().Silent());
}
