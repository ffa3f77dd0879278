#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

// A screen about one avatar: its opener says whose, and from where it was opened.
class AvatarScreen : public PopupBaseType1 {
 public:
  std::int64_t avatarID = 0;
  bool isConnectFromFriend = false;  // from the list of friends, to which closing leads back
  bool isExistBackWidget = false;    // another screen lies below, and stays
};
