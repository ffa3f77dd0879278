/*
 * Makes the component's tools known to the engine by name, and turns an avatar's ID into the
 * address of the player's picture. The base address is not among the declared fields, so other
 * code must set it before the first download.
 */
#include "game/core/InGameTools.h"

#include "engine/scene/Declare.h"
#include "game/services/ImageDownloader.h"
#include "game/services/ImageUploader.h"
#include "game/services/adverts/RewardAds.h"
#include "game/services/native/PhotoSelector.h"
#include "game/services/native/ScreenCapture.h"

#include <fmt/format.h>

static const engine::Declares<InGameTools> declaredInGameTools("InGameTools", [](auto& type) {
  type.Field("imageDownloader", &InGameTools::imageDownloader);
  type.Field("profileDownloader", &InGameTools::profileDownloader);
  type.Field("profileHQDownloader", &InGameTools::profileHQDownloader);
  type.Field("profileUploader", &InGameTools::profileUploader);
  type.Field("profileHQUploader", &InGameTools::profileHQUploader);
  type.Field("ads", &InGameTools::ads);
  type.Field("screenCapture", &InGameTools::screenCapture);
  type.Field("photoSelector", &InGameTools::photoSelector);
});

void InGameTools::DownloadProfileThumbnail(std::int64_t avatarID, ImageDownloader::Answer::Pointer action) {
  // Without a downloader, `action` is dropped and never called, so a caller must not depend on an
  // answer.
  if (!profileDownloader) return;
  profileDownloader->Download(avatarID, fmt::format("{}/{}.jpg", profileDownloadUrl, avatarID), std::move(action));
}

void InGameTools::DownloadProfileHQ(std::int64_t avatarID, ImageDownloader::Answer::Pointer action) {
  if (!profileHQDownloader) return;
  // The large version differs by an "h": the ID 42 leads to "42h.jpg" here and to "42.jpg" for the
  // thumbnail.
  profileHQDownloader->Download(avatarID, fmt::format("{}/{}h.jpg", profileDownloadUrl, avatarID), std::move(action));
}
