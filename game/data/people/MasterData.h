#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "game/data/LocalPosition.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

class AgentLocation;
class AvatarAppearenceData;
class OutdoorGridObjectController;
class StorageStuffData;
enum class IdentifierType : std::int32_t;
namespace engine {
class Texture;
}

// A hired worker. Working makes a worker tired, and resting restores the strength. The bag holds the goods that the
// worker has harvested or produced.
class MasterInfo {
 public:
  explicit MasterInfo(std::shared_ptr<Kivra::MasterInfo> data);

  std::int64_t MasterID() const;
  std::int64_t NFTID() const;
  const std::string& Name() const;
  std::int32_t Level() const;
  std::int32_t Exp() const;
  const std::vector<std::int32_t>& Skill() const;
  std::int32_t Lucky() const;
  bool InWorkHouse() const;
  bool IsNFT() const;
  const std::shared_ptr<Kivra::MasterWorkInfo>& WorkInfo() const;

  bool IsWorking() const;
  // Returns the worker's present strength, with what has been restored by resting.
  std::int32_t Supply() const;
  bool IsMaxSupply() const;
  engine::OrderedMap<std::int32_t, std::int64_t> WorkBag() const;
  // Returns the numbers of the objects on which the worker works. Empty at rest. With `currentTown`, only objects on
  // the shown land.
  std::vector<std::int64_t> GetManPosNoList(bool currentTown) const;
  // Whether the contents of the bag do not fit into the player's silo or barn.
  bool IsStorgeFullIfGetWorkBag() const;

  void SetLevel(std::int32_t level);
  // Dresses the worker in their own clothes and, over them, the equipment that the player has given them. A worker who
  // is a token keeps their own looks.
  void UpdateAppearence();

  std::shared_ptr<Kivra::MasterInfo> Data;
  std::shared_ptr<Kivra::Blueprint::MasterRarity> MasterRarityRef;
  std::shared_ptr<Kivra::Blueprint::MasterLevel> MasterLevelRef;
  // What the last update from the servers added to the bag.
  engine::OrderedMap<std::int32_t, std::int64_t> DaltaWorkBag;
  engine::Stamp ChangedAt, WorkBagChangedAt;
  std::shared_ptr<AgentLocation> SpawnLoc;
  LocalPosition Position;
  std::shared_ptr<AvatarAppearenceData> Appearence;
};

// The player's hired workers, who work on farms, ranches, factories and trees, and the work house where they live. The
// functions that search the town for objects are in game/jobs/people/MastersInTown.cpp.
class MasterData {
 public:
  enum class TargetChangedType { Add, Remove, Move };
  using Masters = std::vector<std::shared_ptr<MasterInfo>>;

  // Describes an object that the player is about to place, move or remove, which can disturb a worker.
  class ITargetChangedLeadToMasterWorkStopParams {
   public:
    virtual ~ITargetChangedLeadToMasterWorkStopParams() = default;
    virtual Kivra::WorkKind workKind() const = 0;
    virtual GridPos targetPos() const = 0;
    virtual std::int64_t targetNo() const = 0;
  };

  struct StorageRoom {
    bool isFull;
    std::int64_t insertable, remaining;
  };

  explicit MasterData(const std::vector<std::shared_ptr<Kivra::MasterInfo>>& masters);

  // Updates the list to contain exactly these workers.
  void UpdateList(const std::vector<std::shared_ptr<Kivra::MasterInfo>>& masters);
  void UpdateMaster(const std::shared_ptr<Kivra::MasterInfo>& master);
  void SetAutoEatItemList(std::vector<std::int32_t> items) { autoEatItemList.swap(items); }
  void SetWorkSlotData(std::shared_ptr<Kivra::MasterWorkSlotChangeBase> slots);

  const std::vector<std::int32_t>& AutoEatItemList() const { return autoEatItemList; }
  Masters FindMastersInWorkHouse() const;
  Masters FindAllWorkMasters() const;
  std::shared_ptr<MasterInfo> Find(std::int64_t masterId) const;
  // Returns the worker on this farm, ranch, factory or tree, or nullptr.
  std::shared_ptr<MasterInfo> FindMasterByCtrl(Kivra::WorkKind workKind, std::int64_t id) const;
  const std::vector<std::shared_ptr<Kivra::MasterWorkSlotDetail>>& WorkHouseSlots() const;
  std::shared_ptr<Kivra::MasterWorkSlotDetail> GetWorkHouseSlotByMasterID(std::int64_t masterId) const;
  std::shared_ptr<Kivra::MasterWorkSlotDetail> GetWorkHouseSlotBySlotNo(std::int32_t slotNo) const;

  // Returns the seconds of rest that restore one point of strength.
  static std::int32_t GetSupplyRefreshInterval();
  // Returns the farm, ranch, factory or tree, or nullptr if the shown land does not have it.
  static std::shared_ptr<OutdoorGridObjectController> FindCtrl(Kivra::WorkKind workKind, std::int64_t id);
  static std::shared_ptr<engine::Texture> GetWorkIconTexture(Kivra::WorkKind workKind, std::int32_t workTarget);
  // Returns an empty string if there is no such work.
  static std::string GetWorkName(Kivra::WorkKind workKind, std::int32_t workTarget);
  // Returns -1 for objects on which no worker works.
  static Kivra::WorkKind IdentifierType2WorkType(IdentifierType type);
  // Returns the cells of the square around `center` that reaches `mul` cells to each side, without its corners and the
  // centre.
  static std::vector<GridPos> CreateAroundGridPos(GridPos center, std::int32_t mul);

  // Return the workers who would have to stop working because of the change.
  Masters TryGetMastersByTargetChangedLeadToMasterWorkStop(Kivra::WorkKind workKind, TargetChangedType changedType,
                                                           GridPos targetPos, std::int64_t targetNo) const;
  Masters TryGetMastersByTargetChangedLeadToMasterWorkStop(const ITargetChangedLeadToMasterWorkStopParams& params,
                                                           TargetChangedType changedType) const;
  // Asks the player whether to go on although workers have to stop. Calls `yes` if so.
  static void ShowPlaceOrMoveByTargetChangedLeadToMasterWorkStopTips(std::function<void()> yes);

  static StorageRoom CanInsertToStorage(std::int64_t count, const StorageStuffData& storage);

  Masters List;
  std::shared_ptr<Kivra::MasterWorkSlotChangeBase> workSlotData;
  engine::Stamp ListChangedAt, AutoEatItemListChangedAt, WorkSlotDataChangedAt;

 private:
  std::vector<std::int32_t> autoEatItemList;
};
