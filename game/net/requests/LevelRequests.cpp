#include "game/net/requests/LevelRequests.h"

#include "engine/platform/Log.h"

void NetworkHelper::SendLevelRewardCollect(std::int32_t, std::int32_t) {
  engine::Pending("NetworkHelper.SendLevelRewardCollect");
}
