#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string_view>

// Lets a player without a guild choose between founding one and searching for one.
class GuildMainWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/GuildMain Widget";

  void OnclickCreateGuild();
  void OnclickJoinGuild();
  void OnClickClose() { CloseView(); }

  void Start() override;
};
