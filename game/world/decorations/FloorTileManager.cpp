/*
 * Holds the tiles of the shown town by number, and the templates from which they are copied.
 * Spawn() adds one piece and SpawnAll() a whole town. Since the shape of a tile depends on the
 * tiles around it, the ChangeFloorGrid() functions are run after pieces have been added or
 * removed.
 */
#include "game/world/decorations/FloorTileManager.h"

#include "game/core/assets/ResourceHelper.h"
#include "game/data/town/ArtifactData.h"
#include "game/world/decorations/Decorations.h"
#include "game/world/decorations/FloorTileController.h"
#include "schema/design/Artifact.h"

FloorTileManager::FloorTileManager() {
  Controllers::ResetPhysicsOutdoors(Ctrls);
  auto rejoin = [this] { ChangeAllFloorGrid(); };
  WorldEventManager::Instance().OnResetPhysicsOutdoorsAsObservable().Subscribe(rejoin).ForTheProcess();
}

std::shared_ptr<engine::Template> FloorTileManager::GetTemplate(const Kivra::Blueprint::Artifact& design) {
  auto [entry, isNew] = templates_.try_emplace(design.ID());
  // A failed load leaves a null entry, which is kept too, so a missing prefab is not looked up
  // again until the town is unloaded.
  if (isNew)
    entry->second = ResourceHelper::LoadPrefab(E_BUNDLE_TYPE::FieldDeco, design.BundleNumber(), design.Exterior());
  return entry->second;
}

std::shared_ptr<FloorTileController> FloorTileManager::Spawn(const std::shared_ptr<ArtifactData>& data) {
  // The design is tested here because GetTemplate() needs it before Decorations::Spawn() can make
  // its own test.
  return data->ArtifactRef ? Decorations::Spawn(Ctrls, data, GetTemplate(*data->ArtifactRef)) : nullptr;
}

// Does each step for all pieces before the next step. A town has thousands of pieces, and this is faster because the
// code of one step fits into the processor's cache.
void FloorTileManager::SpawnAll(const std::vector<std::shared_ptr<ArtifactData>>& pieces) {
  std::vector<std::shared_ptr<FloorTileController>> tiles;
  for (const auto& piece : pieces) {
    if (!piece->ArtifactRef) continue;
    tiles.push_back(std::make_shared<FloorTileController>(piece, GetTemplate(*piece->ArtifactRef)));
    Ctrls.Add(piece->ArtifactID, tiles.back());
  }
  // The pieces belong to one town, so the first tile answers for all. When that town is not shown,
  // the controllers stay in Ctrls without scene objects.
  if (tiles.empty() || !tiles.front()->IsInCurrentWorld()) return;
  for (const auto& tile : tiles) tile->OnLoad();
  // A fence joins only the neighbours marked so far, so the complete town still needs
  // ChangeAllFloorGrid() afterwards.
  for (const auto& tile : tiles) tile->OnPlace();
}

void FloorTileManager::Despawn(std::int64_t artifactID) { Controllers::Despawn(Ctrls, artifactID); }

void FloorTileManager::ClearAllByRefID(std::int32_t artifactRefID, std::int32_t townRef) {
  Decorations::DespawnIf(Ctrls, [=](const ArtifactData& tile) {
    return tile.ArtifactRef->ID() == artifactRefID && tile.TownRefID == townRef;
  });
}

void FloorTileManager::ClearAllByTownRef(std::int32_t townRef) {
  Decorations::DespawnIf(Ctrls, [=](const ArtifactData& tile) { return tile.TownRefID == townRef; });
}

void FloorTileManager::ChangeFloorGrid(Kivra::Blueprint::ArtifactType type) {
  for (const auto& [number, tile] : Ctrls) {
    if (tile->Data->ArtifactRef->Type() == type) tile->SetFloorAttr();
  }
}

void FloorTileManager::ChangeAllFloorGrid() {
  for (const auto& [number, tile] : Ctrls) tile->SetFloorAttr();
}

void FloorTileManager::UnloadTown(bool) {
  // Tiles share ownership of their template, so it lives on until the last of them is gone.
  templates_.clear();
  Controllers::DespawnAll(Ctrls);
}
