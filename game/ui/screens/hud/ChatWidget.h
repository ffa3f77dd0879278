#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideH.h"

// What the players say to each other. (The beginning of it.)
class ChatWidget final : public PopupBaseSlideH {
 public:
  void OnNavigateBack() { Hide(); }
};
