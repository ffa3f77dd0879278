#include "game/core/InGameTools.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"
#include "game/services/ImageDownloader.h"

static const engine::Declares<InGameTools> declaredInGameTools("InGameTools", [](auto& type) {
  type.Field("imageDownloader", &InGameTools::imageDownloader);
});

bool InGameTools::RewardAds::IsReadyLetterAd() const {
  engine::Pending("RewardAds.IsReadyLetterAd");
  return false;
}

void InGameTools::RewardAds::Initialize() { engine::Pending("RewardAds.Initialize"); }

bool InGameTools::RewardAds::IsReadyTresureBoxAd() const {
  engine::Pending("RewardAds.IsReadyTresureBoxAd");
  return false;
}
void InGameTools::RewardAds::CacheBlueprint() { engine::Pending("RewardAds.CacheBlueprint"); }
void InGameTools::DownloadProfileThumbnail(std::int64_t, GOAction<std::shared_ptr<engine::Texture>>::Pointer) {
  engine::Pending("InGameTools.DownloadProfileThumbnail");
}
