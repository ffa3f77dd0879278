#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/GridRect.h"
#include "game/world/animals/SpawnController.h"

#include <cstdint>
#include <memory>
#include <vector>

class ShellfishController;
class ShellfishData;

// Holds shellfish back until it is time for them to appear.
class ShellfishSpawnController final : public SpawnController {
 public:
  void Add(const std::shared_ptr<ShellfishData>& data);
  void AddToHidden(const std::shared_ptr<ShellfishData>& data);
};

// The shellfish on the beach of the town. The server says which shellfish there are; the client chooses a slot of the
// map for each.
class ShellfishManager final : public ManagerBase<ShellfishManager> {
 public:
  ShellfishManager();

  void LoadSlots();
  // Takes a random free slot and returns its number. Returns -1 if there is none, and always on lands other than the
  // first.
  std::int32_t PopEmptySlot();
  // Shows the shellfish at once, or later if its time has not come yet.
  void Add(const std::shared_ptr<ShellfishData>& data);
  std::shared_ptr<ShellfishController> Spawn(const std::shared_ptr<ShellfishData>& data);
  // Removes the shellfish. If it was shown, its slot is free again.
  void Despawn(InstanceID id);
  std::vector<std::shared_ptr<ShellfishController>> FindInRect(const GridRect& rect) const;

  // HideAll() hides all shellfish during the lemur game. They keep their slots.
  void HideAll();
  void UnhideAll() { Spawner.UnhideAll(); }
  void UnloadTown(bool switchTown) override;

  KVList<InstanceID, std::shared_ptr<ShellfishController>> Ctrls;
  ShellfishSpawnController Spawner;

 private:
  std::vector<std::int32_t> emptySlots;
};
