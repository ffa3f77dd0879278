#pragma once

#include "game/ui/screens/farm/SeedStrip.h"

// The player's own seeds, up to those that the next level brings.
class CropSeedWidget final : public SeedStrip {
 public:
  static constexpr std::string_view kID = "Crop Seed Widget";

 private:
  Kind GetKind() const override;
  std::vector<ButtonInfo> OfferedSeeds() const override;
};
