#pragma once

#include "game/ui/screens/news/LineNotice.h"

#include <string_view>

// Shows a message that a player sends with a megaphone.
class LineNotiChatWidget final : public LineNotice {
 public:
  static constexpr std::string_view kID = "Line Noti Chat Widget";

  void SetChatInfo(std::string_view nickName, std::string_view message);
};
