#include "game/net/requests/TreeRequests.h"

#include "engine/platform/Log.h"

void NetworkHelper::SendTreeFruitBearNow(std::int32_t, std::int32_t, std::shared_ptr<LockableBase>,
                                         GOAction<>::Pointer) {
  engine::Pending("NetworkHelper.SendTreeFruitBearNow");
}
