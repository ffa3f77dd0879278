#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/world/animals/AnimalSpawnController.h"

#include <cstdint>
#include <memory>
#include <vector>

class AnimalController;
class AnimalData;

// The wild animals that visit the town. The server tells which animals there are, and the client gives each one of the
// map's slots.
class AnimalManager final : public ManagerBase<AnimalManager> {
 public:
  AnimalManager();

  // Lists the slots that are open at the level of the town's owner.
  void LoadSlots();
  // Takes a random free slot. Returns -1 if there is none.
  std::int32_t PopEmptySlot() { return PopRandomSlot(emptySlots); }
  void FreeSlot(std::int32_t slot) { emptySlots.push_back(slot); }
  // Shows the animal at once, or hands it to `Spawner` if it is not due yet.
  void Add(const std::shared_ptr<AnimalData>& data);
  std::shared_ptr<AnimalController> Spawn(const std::shared_ptr<AnimalData>& data);
  // Removes the animal. If it was shown, its slot is free again.
  void Despawn(InstanceID id);

  engine::SceneObject* FindByRefID(std::int32_t animalRefID) const;
  // Returns one of the shown animals, or nullptr if there is none.
  std::shared_ptr<AnimalController> GetAnimalController() const;

  // Hides the animals during the lemur's game. They keep their slots.
  void HideAll();
  void UnhideAll() { Spawner.UnhideAll(); }
  void UnloadTown(bool switchTown) override;

  KVList<InstanceID, std::shared_ptr<AnimalController>> Ctrls;
  AnimalSpawnController Spawner;

 private:
  std::vector<std::int32_t> emptySlots;
};
