/*
 * Sorts wild animals by the resident's level. An animal below its limit waits in `locked`, the
 * others go to the timed spawn, which hands them to AnimalManager.
 */
#include "game/world/animals/AnimalSpawnController.h"

#include "game/data/DataManager.h"
#include "game/data/town/AnimalData.h"
#include "game/data/town/ResidentData.h"
#include "game/world/animals/AnimalManager.h"
#include "schema/design/Animal.h"

void AnimalSpawnController::Add(const std::shared_ptr<AnimalData>& data) {
  const auto& resident = DataManager::Instance().Resident;
  if (!data->AnimalRef || !resident) return;
  if (resident->Level < data->AnimalRef->LevLimit()) return locked.push_back(data);
  SpawnAt(data->CreatedAt, data->InstanceID, [data] { AnimalManager::Instance().Spawn(data); });
}

void AnimalSpawnController::AddToHidden(const std::shared_ptr<AnimalData>& data) {
  Hide(data->InstanceID, [data] { AnimalManager::Instance().Spawn(data); });
}

void AnimalSpawnController::OnLevelUp() {
  if (!DataManager::Instance().IsInMyTown()) return;
  // Add() puts an animal that is still too high in level back into `locked`, so the loop runs over
  // a list taken out first.
  for (const auto& data : std::exchange(locked, {})) Add(data);
}

void AnimalSpawnController::Clear() {
  SpawnController::Clear();
  locked.clear();
}
