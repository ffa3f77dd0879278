#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideH.h"

// The gestures that the player can make. (The beginning of it.)
class EmotionWidget final : public PopupBaseSlideH {
 public:
  static constexpr std::string_view kID = "Emotion Widget";

  void OnNavigateBack() { Hide(); }
};
