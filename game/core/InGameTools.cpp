#include "game/core/InGameTools.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<InGameTools> declared("InGameTools");

bool InGameTools::RewardAds::IsReadyLetterAd() const {
  engine::Pending("RewardAds.IsReadyLetterAd");
  return false;
}
