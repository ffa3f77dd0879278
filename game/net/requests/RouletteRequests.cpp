#include "game/net/requests/RouletteRequests.h"

#include "engine/platform/Log.h"

NetworkHelper::Context NetworkHelper::SendRouletteStatusCheckReq(Core::Action<>) {
  engine::Pending("NetworkHelper.SendRouletteStatusCheckReq");
  return DroppedRequest();
}
