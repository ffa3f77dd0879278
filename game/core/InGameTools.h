#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/scene/GOAction.h"

#include <cstdint>
#include <memory>
#include <string>

class ImageDownloader;
namespace engine {
class Texture;
}

// What lives through all scenes and belongs to no manager. (The beginning of it.)
class InGameTools final : public engine::Component {
 public:
  struct ImageUploader {
    std::string apiUrl;
  };
  // Adverts that bring a reward.
  struct RewardAds {
    void Initialize();
    // The adverts of the design tables.
    void CacheBlueprint();
    bool IsReadyLetterAd() const;
    bool IsReadyTresureBoxAd() const;
  };
  // The small picture that a player has uploaded.
  void DownloadProfileThumbnail(std::int64_t avatarID, GOAction<std::shared_ptr<engine::Texture>>::Pointer action);

  RewardAds ads;
  // The players' pictures of themselves, small and large.
  ImageUploader profileUploader, profileHQUploader;
  std::string profileDownloadUrl;
  // For banners and the like.
  engine::Ref<ImageDownloader> imageDownloader;
};
