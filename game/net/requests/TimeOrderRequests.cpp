#include "game/net/requests/TimeOrderRequests.h"

#include "engine/platform/Log.h"
#include "game/net/requests/RequestFrame.h"

NetworkHelper::Context NetworkHelper::SendTimeOrderAdd(Core::Action<>) {
  engine::Pending("NetworkHelper.SendTimeOrderAdd");
  return DroppedRequest();
}

NetworkHelper::Context NetworkHelper::SendWillowOrderDrop(std::int32_t) {
  engine::Pending("NetworkHelper.SendWillowOrderDrop");
  return DroppedRequest();
}
