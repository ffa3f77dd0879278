/*
 * Stores an owned skin with its design, and picks the skin for a kind of factory from all the
 * skins in the DataManager.
 */
#include "game/data/town/production/FactorySkinData.h"

#include "game/data/DataManager.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Factory.h"

void FactorySkinData::SetSkinData(std::int32_t skinRef, bool apply) {
  FactorySkinID = skinRef;
  Apply = apply;
  FactorySkinRef = Designs().FactorySkin->Item(skinRef);
}

std::shared_ptr<Kivra::Blueprint::FactorySkin> FactorySkinData::FindInUse(std::int32_t factoryRefID) {
  std::shared_ptr<Kivra::Blueprint::FactorySkin> applied, plain;
  // The loop runs to the end even after a default skin is found, because an applied one may come
  // later.
  for (const auto& [id, skin] : DataManager::Instance().FactorySkins) {
    const auto& design = skin->FactorySkinRef;
    if (!design || design->Factory() != factoryRefID) continue;
    // If several skins are applied, the last one wins, whereas the first default one is kept.
    if (skin->Apply) applied = design;
    if (design->Default() && !plain) plain = design;
  }
  return applied ? applied : plain;
}
