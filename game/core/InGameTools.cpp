#include "game/core/InGameTools.h"

#include "engine/platform/Log.h"

bool InGameTools::RewardAds::IsReadyLetterAd() const {
  engine::Pending("RewardAds.IsReadyLetterAd");
  return false;
}
