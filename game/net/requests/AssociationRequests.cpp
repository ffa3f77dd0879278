#include "game/net/requests/AssociationRequests.h"

#include "game/data/DataManager.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/social/AssoicationData.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationLand.h"
#include "schema/wire/AssociationMember.h"
#include "schema/wire/AssociationStorage.h"

// What they ask for comes as notifications.

void NetworkHelper::SeedAssociationStorage() {
  auto request = New<Kivra::AssociationBarnFreshReq>();
  request->SetAssociationId(DataManager::Instance().AssoicationData->AssociationId());
  request->SetUpdateTime(StorageStuffData::AssUpdateTime);
  SendToTS(request);
}

void NetworkHelper::SendAssociationApplyRecordReq(std::int32_t associationId) {
  auto request = New<Kivra::AssociationApplyRecordReq>();
  request->SetAssociationId(associationId);
  request->SetPageNum(1);
  request->SetPageSize(10);
  SendToTS(request);
}

void NetworkHelper::SendGuildFarmCropWaterRecordReq(std::int32_t farmNo, std::int32_t assId) {
  auto request = New<Kivra::AssociationFarmCropWaterRecordReq>();
  request->SetFarmNo(farmNo);
  request->SetAssociationId(assId);
  WithAnswer<Kivra::AssociationAck>(SendToTS(request), [](auto&) {});
}
