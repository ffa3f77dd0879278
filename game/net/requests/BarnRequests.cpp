#include "game/net/requests/BarnRequests.h"

#include "engine/platform/Log.h"

void NetworkHelper::SendBarnItemGet() { engine::Pending("NetworkHelper.SendBarnItemGet"); }

NetworkHelper::Context NetworkHelper::SendBarnItemDetailGet(std::int32_t) {
  engine::Pending("NetworkHelper.SendBarnItemDetailGet");
  return DroppedRequest();
}
