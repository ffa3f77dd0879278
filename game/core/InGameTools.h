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

// What lives through all scenes and belongs to no manager.
class InGameTools final : public engine::Component {
 public:
  // The picture that a player has uploaded, small and large.
  void DownloadProfileThumbnail(std::int64_t avatarID, GOAction<std::shared_ptr<engine::Texture>>::Pointer action);
  void DownloadProfileHQ(std::int64_t avatarID, GOAction<std::shared_ptr<engine::Texture>>::Pointer action);

  engine::Ref<RewardAds> ads;
  engine::Ref<ScreenCapture> screenCapture;
  engine::Ref<PhotoSelector> photoSelector;
  // The players' pictures of themselves, small and large.
  engine::Ref<ImageUploader> profileUploader, profileHQUploader;
  std::string profileDownloadUrl;
  engine::Ref<ImageDownloader> profileDownloader, profileHQDownloader;
  // For banners and the like.
  engine::Ref<ImageDownloader> imageDownloader;
};
