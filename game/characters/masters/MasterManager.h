#pragma once

#include "engine/scene/Ref.h"
#include "game/core/events/EventArgs.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <map>
#include <memory>

class Master;
class MasterInfo;

// The hired workers who are about in the town: at work, or waiting with their bags. They are seen outdoors only, and
// what they are told while the player is indoors waits until the player comes out.
class MasterManager final : public ManagerBase<MasterManager> {
 public:
  struct Entry {
    std::shared_ptr<MasterInfo> Data;
    engine::Ref<Master> Character;  // none until the player has been outdoors
  };

  MasterManager();

  void Spawn(const std::shared_ptr<MasterInfo>& masterInfo);
  // Makes, shows or hides its character. One that is here already takes over the data.
  void ApplySpawnLoc(const std::shared_ptr<MasterInfo>& masterInfo);
  void Despawn(const MasterInfo& data);
  void Despawn(std::int64_t masterId);
  // The player's list has got new records for the same masters, and may have lost some.
  void TakeOverData();

  Master* FindMaster(const InstanceID& instanceID) const { return FindMaster(instanceID.No()); }
  Master* FindMaster(std::int64_t masterId) const;
  // It has a character on the player's side of the door.
  bool IsActive(std::int64_t masterId) const;

  void WorkActionChange(const MasterWorkActionChangeArgs& args);
  // Something has been moved in the town.
  void UpdateAllMastersWorkPos();
  // The player has chosen another quality.
  void ApplyQualitySetting();

  void UnloadTown(bool switchTown) override;

  // By the masters' numbers: their records are replaced at every hire.
  KVList<std::int64_t, Entry> Masters;

 private:
  Master* CreateMaster(const std::shared_ptr<MasterInfo>& masterInfo);
  void CatchUpOnWork(Master& master);

  std::map<std::int64_t, MasterWorkActionChangeArgs> delayedWorkActionChange;
};
