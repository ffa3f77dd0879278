#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

enum class UILetterType : std::int32_t { Letter = 0, Package = 1, Posy = 2, DailyGift = 3 };

// Offers to walk the player to a place where something can be left. (The beginning of it.)
class LetterGuideWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Letter Guide Widget";

  void SetMode(UILetterType) { engine::Pending("LetterGuideWidget.SetMode"); }
};
