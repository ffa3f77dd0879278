#include "game/core/InGameTools.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"
#include "game/services/ImageDownloader.h"
#include "game/services/adverts/RewardAds.h"
#include "game/services/native/PhotoSelector.h"
#include "game/services/native/ScreenCapture.h"

static const engine::Declares<InGameTools> declaredInGameTools("InGameTools", [](auto& type) {
  type.Field("imageDownloader", &InGameTools::imageDownloader);
  type.Field("ads", &InGameTools::ads);
  type.Field("screenCapture", &InGameTools::screenCapture);
  type.Field("photoSelector", &InGameTools::photoSelector);
});

void InGameTools::DownloadProfileThumbnail(std::int64_t, GOAction<std::shared_ptr<engine::Texture>>::Pointer) {
  engine::Pending("InGameTools.DownloadProfileThumbnail");
}
