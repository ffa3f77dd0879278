#include "game/net/requests/BarnRequests.h"

#include "engine/platform/Log.h"
#include "game/jobs/AssetJobs.h"
#include "schema/wire/Barn.h"

void NetworkHelper::SendBarnItemGet() {
  WithResult<Kivra::BarnItemGetAck>(SendToTS(std::make_shared<Kivra::BarnItemGetReq>()), [](auto& ack) {
    if (ack->Result() == Kivra::BarnResult::Success) JobHelper::Push(Jobs::ApplyBarnItemSync(ack->Barn()));
  });
}

NetworkHelper::Context NetworkHelper::SendBarnItemDetailGet(std::int32_t) {
  engine::Pending("NetworkHelper.SendBarnItemDetailGet");
  return DroppedRequest();
}
