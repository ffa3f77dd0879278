#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <memory>

namespace engine {
class Texture;
}

// What another player tells about themselves. (The beginning of it.)
class SocialInfoWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "SocialInfo Widget";

  void UpdateMyProfileThumbnail(const std::shared_ptr<engine::Texture>& picture);

  std::int64_t avatarID = 0;
  bool isConnectFromFriend = false;  // opened from the list of friends
  bool isExistBackWidget = false;    // closing it leads back to another screen
};
