#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// What the guilds compete in. (The beginning of it.)
class ActivityWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Activity/ActivityWidget";

  std::int32_t currentTab = 0;
};
