#pragma once

#include "game/ui/screens/farm/SeedStrip.h"

// Offers all seeds except star seeds for the guild's plots, whatever the player's level. They come from the guild's
// silo.
class GuildCropSeedWidget final : public SeedStrip {
 public:
  static constexpr std::string_view kID = "Association/GuildCrop Seed Widget";

 private:
  Kind GetKind() const override;
  std::vector<ButtonInfo> OfferedSeeds() const override;
};
