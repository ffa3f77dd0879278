#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideH.h"

// The gestures that the player can make. (The beginning of it.)
class EmotionWidget final : public PopupBaseSlideH {
 public:
  void OnNavigateBack() { Hide(); }
};
