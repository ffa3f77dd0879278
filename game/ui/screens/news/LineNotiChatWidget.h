#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <string_view>

// What somebody says through a megaphone, in a line at the top of the town. It goes by itself.
class LineNotiChatWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "Line Noti Chat Widget";

  void SetChatInfo(std::string_view nickName, std::string_view message);

  void Start() override;

 private:
  engine::Routine Stay();
};
