#pragma once

#include "game/ui/screens/farm/SeedStrip.h"

// What can be sown on the guild's land, out of its silo: everything but star seeds, whatever the player's level.
class GuildCropSeedWidget final : public SeedStrip {
 public:
  static constexpr std::string_view kID = "Association/GuildCrop Seed Widget";

 private:
  Kind GetKind() const override;
  std::vector<ButtonInfo> OfferedSeeds() const override;
};
