#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

// A screen about one avatar. Whoever opens the screen sets these fields.
class AvatarScreen : public PopupBaseType1 {
 public:
  std::int64_t avatarID = 0;
  bool isConnectFromFriend = false;  // opened from the list of friends; closing returns to that list
  bool isExistBackWidget = false;    // another screen stays open below this one
};
