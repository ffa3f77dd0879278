#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/world/lemurs/LemurGemSpawnController.h"

#include <memory>

namespace engine {
class SceneObject;
}
class LemurGemController;
class LemurPlayController;

// The field of the lemur game: the gems that lie on it, the gems that will appear later, and the lemur.
class LemurGameManager final : public ManagerBase<LemurGameManager> {
 public:
  LemurGameManager();

  std::shared_ptr<LemurPlayController> SpawnLemur();
  void DespawnLemur();
  // nullptr while no lemur is shown.
  engine::SceneObject* GetLemur() const;

  // AddGem() shows the gem at once, or later if its time has not come yet. It leaves out a gem that would disappear
  // within a second.
  void AddGem(const std::shared_ptr<LemurGemData>& data);
  std::shared_ptr<LemurGemController> SpawnGem(const std::shared_ptr<LemurGemData>& data);
  void DespawnGem(InstanceID instanceID);
  void RemoveAllGems();

  void UnloadTown(bool switchTown) override;

  std::shared_ptr<LemurPlayController> LemurPlay;
  KVList<InstanceID, std::shared_ptr<LemurGemController>> Gems;
  LemurGemSpawnController gemSpawner;

 private:
  void OnBackOutdoors();
};
