#include "game/net/requests/PackageRequests.h"

#include "engine/platform/Log.h"
#include "game/net/requests/RequestFrame.h"

namespace NetworkHelper {

Context SendPackageRead(std::int32_t) {
  engine::Pending("NetworkHelper.SendPackageRead");
  return DroppedRequest();
}

}  // namespace NetworkHelper
