#include "game/net/requests/LivestockRequests.h"

#include "engine/platform/Log.h"

void NetworkHelper::SendLivestockProductFinishNow(std::int16_t, std::int32_t, std::int32_t,
                                                  std::shared_ptr<LockableBase>, GOAction<>::Pointer) {
  engine::Pending("NetworkHelper.SendLivestockProductFinishNow");
}
