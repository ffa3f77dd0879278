#pragma once

#include "engine/scene/Component.h"

#include <string>

class ImageDownloader;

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
  RewardAds ads;
  // The players' pictures of themselves, small and large.
  ImageUploader profileUploader, profileHQUploader;
  std::string profileDownloadUrl;
  // For banners and the like.
  engine::Ref<ImageDownloader> imageDownloader;
};
