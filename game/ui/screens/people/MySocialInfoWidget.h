#pragma once

#include "engine/scene/Ref.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

// What the player tells others about themselves. (The beginning of it.)
class MySocialInfoWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "MySocialInfoWidget";

  std::int64_t avatarID = 0;
  bool isConnectFromFriend = false;  // opened from the list of friends
  bool isExistBackWidget = false;    // closing it leads back to another screen
  engine::Ref<engine::SceneObject> ZhuangBeiRoot;  // what the player wears, a place for each part of the body
};
