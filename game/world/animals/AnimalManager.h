#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/world/animals/AnimalSpawnController.h"

#include <cstdint>
#include <memory>
#include <vector>

class AnimalController;
class AnimalData;

// The wild animals that visit the town. The server says which there are; each gets one of the map's slots here.
class AnimalManager final : public ManagerBase<AnimalManager> {
 public:
  AnimalManager();

  // Those that the resident's level has opened.
  void LoadSlots();
  // A place where nothing is yet, or -1.
  std::int32_t PopEmptySlot() { return PopRandomSlot(emptySlots); }
  // Shows it, at once or when its time has come.
  void Add(const std::shared_ptr<AnimalData>& data);
  std::shared_ptr<AnimalController> Spawn(const std::shared_ptr<AnimalData>& data);
  // Its slot is free again.
  void Despawn(InstanceID id);

  engine::SceneObject* FindByRefID(std::int32_t animalRefID) const;
  // Any one.
  std::shared_ptr<AnimalController> GetAnimalController() const;

  // While the lemur's game is on. They keep their slots.
  void HideAll();
  void UnhideAll() { Spawner.UnhideAll(); }
  void UnloadTown(bool switchTown) override;

  KVList<InstanceID, std::shared_ptr<AnimalController>> Ctrls;
  AnimalSpawnController Spawner;

 private:
  std::vector<std::int32_t> emptySlots;
};
