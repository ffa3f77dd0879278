#pragma once

#include "engine/scene/SceneObject.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>
#include <string_view>

// Tells the town that somebody has given roses. (The beginning of it.)
class LineNotiPosyWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "Line Noti Posy Widget";

  void SetPosyInfo(std::string_view sender, std::string_view receiver, std::int32_t ticketRef, std::int32_t count);

  void Start() override { SetupViewTransform(object->Find("Child")); }

  std::int32_t count = 0;
};
