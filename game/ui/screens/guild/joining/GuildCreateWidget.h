#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <string_view>

enum class GuildResult : std::int32_t { CreatSuccess = 0, JoinSuccess = 1 };

// Tells the player that they have founded or joined a guild. Opens by itself when a guild has accepted the player.
class GuildCreateWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/GuildCreateSucccess Widget";

  static void Open(GuildResult result);

  void ShowType(GuildResult result);
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnUpdateView() override { ShowType(curOpenType); }

 private:
  GuildResult curOpenType = GuildResult::JoinSuccess;
};
