/*
 * Chooses the seeds that the strip offers for the player's own plots, by going through the crop
 * table once and then dropping what lies too far ahead. Star seeds have their own condition, and
 * the level limit does not apply to them.
 */
#include "game/ui/screens/farm/CropSeedWidget.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Crop.h"
#include "schema/design/Stuff.h"

#include <algorithm>
#include <limits>

static const engine::Declares<CropSeedWidget, SeedStrip> declaredCropSeedWidget("CropSeedWidget");

// Star seeds are offered only if the player has them and they suit the land. Those for all lands are offered only while
// stars are falling.
static bool IsStarSeedOffered(const Kivra::Blueprint::Crop& crop) {
  DataManager& game = DataManager::Instance();
  if (Me().Seed->FindItemByRefID(crop.ID()) < 1) return false;
  return crop.IsBothLand() ? Me().OpenDrop : crop.IsNFT() == game.Town->IsNftLand();
}

SeedStrip::Kind CropSeedWidget::GetKind() const {
  static float lastScrollPos = 0;
  return {"Storage Item Choose Button", 5180, lastScrollPos};
}

// The first pass finds the lowest level limit above the player's level, which is known only at its
// end, so the second pass drops the seeds beyond it. At level 10, limits of 8, 12, 12 and 15 give
// 12, and only the last seed goes.
std::vector<SeedStrip::ButtonInfo> CropSeedWidget::OfferedSeeds() const {
  using Kivra::Blueprint::SeedType;
  auto& tables = Designs();
  std::int32_t level = Me().Level, nextLevel = std::numeric_limits<std::int32_t>::max();
  std::vector<ButtonInfo> seeds;
  for (const auto& [id, crop] : tables.Crop->Records()) {
    auto seed = tables.Stuff->Item(id);
    bool isStar = crop->SeedType() == SeedType::Star;
    if (!seed || (isStar && !IsStarSeedOffered(*crop))) continue;
    seeds.push_back({crop->SeedType(), seed});
    if (!isStar && seed->LevLimit() > level) nextLevel = std::min<std::int32_t>(nextLevel, seed->LevLimit());
  }
  std::erase_if(seeds, [&](const ButtonInfo& info) {
    return info.SeedType != SeedType::Star && info.StuffRef->LevLimit() > nextLevel;
  });
  return seeds;
}
