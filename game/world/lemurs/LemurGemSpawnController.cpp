/*
 * Keeps one timer for each waiting gem, found by its InstanceID. When the timer fires, it spawns
 * the gem if enough time is left and removes its own entry.
 */
#include "game/world/lemurs/LemurGemSpawnController.h"

#include "game/data/events/LemurGameData.h"
#include "game/world/lemurs/LemurGameManager.h"

void LemurGemSpawnController::Add(const std::shared_ptr<LemurGemData>& data) {
  // Adding a gem again replaces its timer, so that it does not spawn twice.
  Remove(data->InstanceID);
  auto appear = [data] {
    LemurGameManager& field = LemurGameManager::Instance();
    if (data->HasEnoughTimeToSpawn()) field.SpawnGem(data);
    field.gemSpawner.Remove(data->InstanceID);
  };
  gems.Add(data->InstanceID, TimerManager::Instance().RunAt(data->SpawnAt, appear));
}

void LemurGemSpawnController::Remove(InstanceID instanceID) {
  // The timer is fetched first, because its entry is gone after the next line.
  TimerManager::TimerItem timer = gems.Find(instanceID);
  gems.Remove(instanceID);
  timer.Dispose();
}

void LemurGemSpawnController::Clear() {
  for (auto [id, timer] : std::exchange(gems, {})) timer.Dispose();
}
