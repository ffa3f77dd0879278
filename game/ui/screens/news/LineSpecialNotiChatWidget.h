#pragma once

#include "game/ui/screens/news/LineNotice.h"

#include <cstdint>
#include <string_view>

// Shows a message that a player sends with a special megaphone, together with the player's picture.
class LineSpecialNotiChatWidget final : public LineNotice {
 public:
  static constexpr std::string_view kID = "Line Special Noti Chat Widget";

  void SetChatInfo(std::int64_t userID, std::string_view nickName, std::string_view message);
  void OnClickInfo();

  std::int64_t speakerID = 0;
};
