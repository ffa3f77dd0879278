#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/scene/GOAction.h"

#include <cstdint>
#include <memory>
#include <string>

class ImageDownloader;
class ImageUploader;
class PhotoSelector;
class RewardAds;
class ScreenCapture;
namespace engine {
class Texture;
}

// Tools that live through all scenes and belong to no manager.
class InGameTools final : public engine::Component {
 public:
  // Downloads the picture that a player has uploaded of themselves, in the small or the large version.
  void DownloadProfileThumbnail(std::int64_t avatarID, GOAction<std::shared_ptr<engine::Texture>>::Pointer action);
  void DownloadProfileHQ(std::int64_t avatarID, GOAction<std::shared_ptr<engine::Texture>>::Pointer action);

  engine::Ref<RewardAds> ads;
  engine::Ref<ScreenCapture> screenCapture;
  engine::Ref<PhotoSelector> photoSelector;
  // These upload and download the players' pictures of themselves, in a small and a large version.
  engine::Ref<ImageUploader> profileUploader, profileHQUploader;
  std::string profileDownloadUrl;
  engine::Ref<ImageDownloader> profileDownloader, profileHQDownloader;
  // Downloads other pictures, such as banners.
  engine::Ref<ImageDownloader> imageDownloader;
};
