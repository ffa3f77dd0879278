#pragma once

#include "game/ui/framework/WidgetBase.h"

// Tells the player why there is no room for another fish. (The beginning of it.)
class FishingMessageWidget final : public WidgetBase {
 public:
  enum class FishingMessage { FishNetFull = 0, AquariumFull = 1 };

  FishingMessage message = FishingMessage::FishNetFull;
};
