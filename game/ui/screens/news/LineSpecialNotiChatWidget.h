#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>
#include <string_view>

// What somebody says through a special megaphone: the speaker is seen, too. (The beginning of it.)
class LineSpecialNotiChatWidget final : public PopupBaseTooltip {
 public:
  void SetChatInfo(std::int64_t userID, std::string_view nickName, std::string_view message);
};
