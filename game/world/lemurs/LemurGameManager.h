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

// The field of the lemur game: the gems that lie on it, those that are still to come, and the lemur.
class LemurGameManager final : public ManagerBase<LemurGameManager> {
 public:
  LemurGameManager();

  std::shared_ptr<LemurPlayController> SpawnLemur();
  void DespawnLemur();
  // Nothing while no lemur is to be seen.
  engine::SceneObject* GetLemur() const;

  // Shows it, at once or when its time has come; not when that is all but over.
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
