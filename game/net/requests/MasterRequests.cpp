#include "game/net/requests/MasterRequests.h"

#include "engine/platform/Log.h"
#include "game/net/requests/RequestFrame.h"

NetworkHelper::Context NetworkHelper::SendMasterSetAutoFoodReq(std::int32_t, bool) {
  engine::Pending("NetworkHelper.SendMasterSetAutoFoodReq");
  return DroppedRequest();
}
