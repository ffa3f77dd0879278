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

// The hired workers in the town, who work or wait with their bags. They are visible outdoors only. Changes of their
// work that arrive while the player is indoors are applied when the player comes out.
class MasterManager final : public ManagerBase<MasterManager> {
 public:
  struct Entry {
    std::shared_ptr<MasterInfo> Data;
    engine::Ref<Master> Character;  // nullptr until the player has been outdoors
  };

  MasterManager();

  void Spawn(const std::shared_ptr<MasterInfo>& masterInfo);
  // Creates, shows or hides the worker's character. An existing character gets the new data.
  void ApplySpawnLoc(const std::shared_ptr<MasterInfo>& masterInfo);
  void Despawn(const MasterInfo& data);
  void Despawn(std::int64_t masterId);
  // Called when the player's list of workers was replaced. Gives the characters their new records.
  void TakeOverData();

  Master* FindMaster(const InstanceID& instanceID) const { return FindMaster(instanceID.No()); }
  Master* FindMaster(std::int64_t masterId) const;
  // Whether the worker has a character that is outdoors or indoors like the player.
  bool IsActive(std::int64_t masterId) const;

  void WorkActionChange(const MasterWorkActionChangeArgs& args);
  // Sends the workers to their workplaces again. Called after the player has placed or moved things in the town.
  void UpdateAllMastersWorkPos();
  // Called when the player has changed the quality setting.
  void ApplyQualitySetting();

  void UnloadTown(bool switchTown) override;

  // The workers by their ids, because their records are replaced at every hire.
  KVList<std::int64_t, Entry> Masters;

 private:
  Master* CreateMaster(const std::shared_ptr<MasterInfo>& masterInfo);
  void CatchUpOnWork(Master& master);

  std::map<std::int64_t, MasterWorkActionChangeArgs> delayedWorkActionChange;
};
