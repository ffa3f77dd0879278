#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// Players who might become friends. (The beginning of it.)
class FriendRecommendWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Friend Recommend Widget";

  bool IsMainHudeOpen = false;
  std::int32_t currentTab = 0;
};
