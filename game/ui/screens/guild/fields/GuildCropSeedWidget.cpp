/*
 * Tells the shared seed strip which button to use and which seeds to offer for the guild's plots.
 */
#include "game/ui/screens/guild/fields/GuildCropSeedWidget.h"

#include "engine/scene/Declare.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Crop.h"
#include "schema/design/Stuff.h"

static const engine::Declares<GuildCropSeedWidget, SeedStrip> declaredGuildCropSeedWidget("GuildCropSeedWidget");

SeedStrip::Kind GuildCropSeedWidget::GetKind() const {
  // Static, so the variable outlives a single widget and the next one is given the same one.
  static float lastScrollPos = 0;
  return {"Association/GuildStorage Item Choose Button", 5181, lastScrollPos};
}

std::vector<SeedStrip::ButtonInfo> GuildCropSeedWidget::OfferedSeeds() const {
  auto& tables = Designs();
  std::vector<ButtonInfo> seeds;
  for (const auto& [id, crop] : tables.Crop->Records()) {
    auto seed = tables.Stuff->Item(id);
    // Crops and goods share their ids; a crop without a matching goods record is left out.
    if (seed && crop->SeedType() != Kivra::Blueprint::SeedType::Star) seeds.push_back({crop->SeedType(), seed});
  }
  return seeds;
}
