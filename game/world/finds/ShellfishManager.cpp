/*
 * Keeps the shellfish of the beach: Ctrls has those that are shown, Spawner those that must wait,
 * and emptySlots the free places. Add() sends a shellfish straight to Spawn() or to Spawner, whose
 * callback calls Spawn() later. LoadSlots() has to fill the list before PopEmptySlot() can find
 * anything.
 */
#include "game/world/finds/ShellfishManager.h"

#include "game/data/DataManager.h"
#include "game/data/town/FieldSlot.h"
#include "game/data/town/ShellfishData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/world/finds/Finds.h"
#include "game/world/finds/ShellfishController.h"
#include "schema/design/Crop.h"

void ShellfishSpawnController::Add(const std::shared_ptr<ShellfishData>& data) {
  // The callback holds its own share of the data, so the data lives until the shellfish appears.
  SpawnAt(data->CreatedAt, data->InstanceID, [data] { ShellfishManager::Instance().Spawn(data); });
}

void ShellfishSpawnController::AddToHidden(const std::shared_ptr<ShellfishData>& data) {
  Hide(data->InstanceID, [data] { ShellfishManager::Instance().Spawn(data); });
}

ShellfishManager::ShellfishManager() {
  Controllers::ResetPhysicsOutdoors(Ctrls);
  auto unlock = [this](std::int32_t) {
    for (const auto& [id, shellfish] : Ctrls) shellfish->OnLevelUp();
  };
  WorldEventManager::Instance().OnLevelUpAsObservable().Subscribe(unlock).ForTheProcess();
}

void ShellfishManager::LoadSlots() {
  // Clears the list first, so that a second call does not enter a slot twice. Every slot for wild
  // shellfish then counts as free, so this belongs before the first PopEmptySlot().
  emptySlots.clear();
  for (const auto& [index, slot] : DataManager::Instance().FieldSlots) {
    auto design = Designs().FieldSlot->Item(index);
    if (design && design->Type() == Kivra::Blueprint::FieldSlotType::WildShellfish) emptySlots.push_back(index);
  }
}

std::int32_t ShellfishManager::PopEmptySlot() {
  const auto& town = DataManager::Instance().Town;
  return town && town->TownRefID == GameConfig::Contents::TownRefID_Default ? PopRandomSlot(emptySlots) : -1;
}

void ShellfishManager::Add(const std::shared_ptr<ShellfishData>& data) {
  if (data->State() != ShellfishData::ShellfishState::Normal) return Spawner.Add(data);
  Spawn(data);
}

std::shared_ptr<ShellfishController> ShellfishManager::Spawn(const std::shared_ptr<ShellfishData>& data) {
  auto former = Ctrls.Find(data->InstanceID);
  // If a shellfish shown in slot 4 comes again with slot 7, slot 4 becomes free. With an unchanged
  // slot nothing is freed, or the slot could be given to a second shellfish.
  if (former && former->Data->SlotID != data->SlotID) emptySlots.push_back(former->Data->SlotID);
  return Finds::Spawn(Ctrls, data);
}

void ShellfishManager::Despawn(InstanceID id) {
  // A shellfish may still be waiting, and would appear after its removal if it stayed in Spawner.
  // The slot is read before the controller leaves Ctrls.
  Spawner.Remove(id);
  if (auto shellfish = Ctrls.Find(id)) emptySlots.push_back(shellfish->Data->SlotID);
  Controllers::Despawn(Ctrls, id);
}

std::vector<std::shared_ptr<ShellfishController>> ShellfishManager::FindInRect(const GridRect& rect) const {
  std::vector<std::shared_ptr<ShellfishController>> found;
  for (const auto& [id, shellfish] : Ctrls) {
    GridPos cell = shellfish->Placement.GridPos;
    // Both edges belong to the rectangle: xMin 2 and xMax 4 cover columns 2, 3 and 4.
    if (cell.gridX >= rect.xMin && cell.gridX <= rect.xMax && cell.gridY >= rect.yMin && cell.gridY <= rect.yMax) {
      found.push_back(shellfish);
    }
  }
  return found;
}

void ShellfishManager::HideAll() {
  // The data goes to Spawner before Ctrls is emptied. Despawn() would not do here, because it
  // frees the slots.
  for (const auto& [id, shellfish] : Ctrls) Spawner.AddToHidden(shellfish->Data);
  Controllers::DespawnAll(Ctrls);
}

void ShellfishManager::UnloadTown(bool) {
  Spawner.Clear();
  Controllers::DespawnAll(Ctrls);
  emptySlots.clear();
}
