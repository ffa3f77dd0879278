#include "game/net/requests/AssociationRequests.h"

#include "engine/platform/Log.h"

void NetworkHelper::SeedAssociationStorage() { engine::Pending("NetworkHelper.SeedAssociationStorage"); }

void NetworkHelper::SendAssociationApplyRecordReq(std::int32_t) {
  engine::Pending("NetworkHelper.SendAssociationApplyRecordReq");
}
