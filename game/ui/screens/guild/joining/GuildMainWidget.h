#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string_view>

// The two ways into a guild, for who is in none: to found one, or to look for one.
class GuildMainWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/GuildMain Widget";

  void OnclickCreateGuild();
  void OnclickJoinGuild();
  void OnClickClose();

  void Start() override;
};
