#include "game/net/requests/PondFishingRequests.h"

#include "engine/platform/Log.h"

void NetworkHelper::SendPondFishingContestRewardInfo() {
  engine::Pending("NetworkHelper.SendPondFishingContestRewardInfo");
}
