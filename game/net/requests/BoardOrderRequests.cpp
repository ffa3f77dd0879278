#include "game/net/requests/BoardOrderRequests.h"

#include "engine/platform/Log.h"
#include "game/net/requests/RequestFrame.h"

NetworkHelper::Context NetworkHelper::SendBoardOrderOpen() {
  engine::Pending("NetworkHelper.SendBoardOrderOpen");
  return DroppedRequest();
}
