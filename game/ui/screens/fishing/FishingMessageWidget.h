#pragma once

#include "game/ui/framework/WidgetBase.h"

// Tells the player why there is no room for another fish.
class FishingMessageWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Fishing Message Widget";

  enum class FishingMessage { FishNetFull = 0, AquariumFull = 1 };

  void Start() override;
  // Opens the net or the aquarium, where the player can make room.
  void OnClickViewKeepnet();
  void OnClickClose();

  FishingMessage message = FishingMessage::FishNetFull;
};
