/*
 * Keeps the gems and the lemur on the field in step with the game's data. AddGem() hands a gem to
 * the timers in gemSpawner or straight to SpawnGem(), and a timer that fires may call SpawnGem()
 * as well. Coming back outdoors renews what is shown, and UnloadTown() clears both the waiting and
 * the shown gems.
 */
#include "game/world/lemurs/LemurGameManager.h"

#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/ServerTime.h"
#include "game/world/finds/Finds.h"
#include "game/world/lemurs/LemurGemController.h"
#include "game/world/lemurs/LemurPlayController.h"

LemurGameManager::LemurGameManager() {
  // The subscription lasts for the process and its handler holds `this`, so the manager must live
  // as long.
  WorldEventManager::Instance()
      .OnResetPhysicsOutdoorsAsObservable()
      .Subscribe([this] { OnBackOutdoors(); })
      .ForTheProcess();
}

void LemurGameManager::OnBackOutdoors() {
  // Loops over a copy, since DespawnGem() works on Gems itself and could upset the iteration.
  for (const auto& [id, gem] : decltype(Gems)(Gems)) gem->IsAlive() ? gem->ResetPhysics() : DespawnGem(id);
  if (LemurPlay) LemurPlay->ResetPhysics();
}

std::shared_ptr<LemurPlayController> LemurGameManager::SpawnLemur() {
  LemurPlay = std::make_shared<LemurPlayController>();
  LemurPlay->Spawn();
  return LemurPlay;
}

void LemurGameManager::DespawnLemur() {
  // LemurPlay is already empty when Despawn() runs, so a second call does nothing.
  if (auto lemur = std::exchange(LemurPlay, nullptr)) lemur->Despawn();
}

engine::SceneObject* LemurGameManager::GetLemur() const { return LemurPlay ? LemurPlay->GetSceneObject() : nullptr; }

void LemurGameManager::AddGem(const std::shared_ptr<LemurGemData>& data) {
  if (data->SpawnAt > ServerNow()) {
    gemSpawner.Add(data);
  } else if (data->HasEnoughTimeToSpawn()) {
    SpawnGem(data);
  }
}

std::shared_ptr<LemurGemController> LemurGameManager::SpawnGem(const std::shared_ptr<LemurGemData>& data) {
  return Finds::Spawn(Gems, data);
}

void LemurGameManager::DespawnGem(InstanceID instanceID) { Controllers::Despawn(Gems, instanceID); }

void LemurGameManager::RemoveAllGems() {
  gemSpawner.Clear();
  Controllers::DespawnAll(Gems);
}

void LemurGameManager::UnloadTown(bool) {
  if (const auto& town = DataManager::Instance().Town) {
    town->LemurGame->CancelSubscriptions();
    town->LemurGame->Gems.clear();  // the field is set up again if the player comes back during the round
  }
  DespawnLemur();
  RemoveAllGems();
}
