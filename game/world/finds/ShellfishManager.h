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

// Holds shellfish back until their time has come.
class ShellfishSpawnController final : public SpawnController {
 public:
  void Add(const std::shared_ptr<ShellfishData>& data);
  void AddToHidden(const std::shared_ptr<ShellfishData>& data);
};

// The shellfish on the beach of the home town. The server says which there are; each gets one of the map's slots here.
class ShellfishManager final : public ManagerBase<ShellfishManager> {
 public:
  ShellfishManager();

  void LoadSlots();
  // A place where nothing is yet, or -1.
  std::int32_t PopEmptySlot();
  // Shows it, at once or when its time has come.
  void Add(const std::shared_ptr<ShellfishData>& data);
  std::shared_ptr<ShellfishController> Spawn(const std::shared_ptr<ShellfishData>& data);
  // The slot of one that was to be seen is free again.
  void Despawn(InstanceID id);
  std::vector<std::shared_ptr<ShellfishController>> FindInRect(const GridRect& rect) const;

  // While the lemur's game is on. They keep their slots.
  void HideAll();
  void UnhideAll() { Spawner.UnhideAll(); }
  void UnloadTown(bool switchTown) override;

  KVList<InstanceID, std::shared_ptr<ShellfishController>> Ctrls;
  ShellfishSpawnController Spawner;

 private:
  std::vector<std::int32_t> emptySlots;
};
