/*
 * Keeps the controllers of the room's furniture in `Ctrls`, by ID. Spawn() adds a piece or
 * replaces the one with the same ID, and Despawn() and ClearAll() take the model and the grid
 * marks away before they drop the controller. The other methods go through `Ctrls` to hide or to
 * search the pieces.
 */
#include "game/world/rooms/FurnitureManager.h"

#include "game/data/town/buildings/FurnitureData.h"
#include "game/world/rooms/FurnitureController.h"
#include "schema/design/Furniture.h"
#include "schema/wire/Common.h"
#include "schema/wire/Interior.h"

std::shared_ptr<FurnitureController> FurnitureManager::Spawn(const std::shared_ptr<FurnitureData>& data) {
  if (!data->FurnitureRef) return nullptr;
  Despawn(data->FurnitureID);
  // For a piece with number 57, this is the same type with number 0. If `data` itself has number
  // 0, Despawn() has just removed that entry, so a new piece is built.
  const InstanceID preview{data->FurnitureID.Type()};
  auto piece = Ctrls.Find(preview);
  if (piece && piece->Data->FurnitureRef == data->FurnitureRef) {
    // The server has accepted the piece that the player was placing.
    Ctrls.Remove(preview);
    // The new ID and direction must be set before Relocate(), which marks cells only for a number
    // other than 0 and turns the model to `Placement.Direction`.
    piece->SetData(data);
    piece->Placement.SetDirection(data->Direction);
    piece->Relocate(data->GridPos);
  } else {
    piece = std::make_shared<FurnitureController>(data);
    piece->Spawn();
  }
  Ctrls.Add(data->FurnitureID, piece);
  return piece;
}

std::shared_ptr<FurnitureController> FurnitureManager::Spawn(const Kivra::DecoItem& item) {
  auto data = std::make_shared<FurnitureData>();
  data->Set({IdentifierType::Furniture, item.ItemNo()}, item.ItemRef());
  data->SetPos(item.Pos() ? *item.Pos() : Kivra::GrPos3(), item.Direction());
  return Spawn(data);
}

void FurnitureManager::Despawn(InstanceID id) {
  if (auto piece = Ctrls.Find(id)) piece->Despawn();
  Ctrls.Remove(id);
}

void FurnitureManager::ClearAll() {
  for (const auto& [id, piece] : Ctrls) piece->Despawn();
  Ctrls.Clear();
}

// Changes only what is seen: hidden pieces still occupy their cells.
void FurnitureManager::SetFurnitureShown(bool shown) {
  for (const auto& [id, piece] : Ctrls) {
    bool isPartition = piece->Data->FurnitureRef->Type() == Kivra::Blueprint::FurnitureType::Partition;
    if (piece->Object && !isPartition) piece->Object->object->SetActive(shown);
  }
}

FurnitureManager::Pieces FurnitureManager::FindWith(
    const std::function<bool(const TraitPropActionPoint*)>& isWanted) const {
  Pieces found;
  for (const auto& [id, piece] : Ctrls) {
    if (piece->IsLoadedCtrlMyself() || !piece->Object) continue;
    // The model of a distant piece may not be loaded yet, so it is loaded before its action point
    // is examined.
    piece->EnsureModelLoaded();
    if (isWanted(piece->Object->GetTraitPropActionPoint())) found.push_back(piece);
  }
  return found;
}
