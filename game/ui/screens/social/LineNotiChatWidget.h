#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <string_view>

// What somebody says through a megaphone, in a line at the top of the town. (The beginning of it.)
class LineNotiChatWidget final : public PopupBaseTooltip {
 public:
  void SetChatInfo(std::string_view nickName, std::string_view message);
};
