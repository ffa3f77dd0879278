#include "game/net/requests/PondFishingRequests.h"

#include "engine/platform/Log.h"
#include "game/net/requests/RequestFrame.h"

void NetworkHelper::SendPondFishingContestRewardInfo() {
  engine::Pending("NetworkHelper.SendPondFishingContestRewardInfo");
}
