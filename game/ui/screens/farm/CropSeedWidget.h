#pragma once

#include "game/ui/screens/farm/SeedStrip.h"

// The seeds for the player's own plots, up to those that the player will unlock next.
class CropSeedWidget final : public SeedStrip {
 public:
  static constexpr std::string_view kID = "Crop Seed Widget";

 private:
  Kind GetKind() const override;
  std::vector<ButtonInfo> OfferedSeeds() const override;
};
