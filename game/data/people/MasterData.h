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

// A hired worker. It gets tired at work and recovers at rest, and carries what it has reaped in its bag.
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
  // The strength that it has now.
  std::int32_t Supply() const;
  bool IsMaxSupply() const;
  engine::OrderedMap<std::int32_t, std::int64_t> WorkBag() const;
  // What it works on; nothing at rest. Only what stands in the town that is shown, if wanted.
  std::vector<std::int64_t> GetManPosNoList(bool currentTown) const;
  // Whether the bag is more than the player has room for.
  bool IsStorgeFullIfGetWorkBag() const;

  void SetLevel(std::int32_t level);
  // It puts on what it has come with, and over that what the player has given it. A token keeps its looks.
  void UpdateAppearence();

  std::shared_ptr<Kivra::MasterInfo> Data;
  std::shared_ptr<Kivra::Blueprint::MasterRarity> MasterRarityRef;
  std::shared_ptr<Kivra::Blueprint::MasterLevel> MasterLevelRef;
  engine::OrderedMap<std::int32_t, std::int64_t> DaltaWorkBag;  // reaped since the bag was last looked at
  engine::Stamp ChangedAt, WorkBagChangedAt;
  std::shared_ptr<AgentLocation> SpawnLoc;
  LocalPosition Position;
  std::shared_ptr<AvatarAppearenceData> Appearence;
};

// The player's hired workers, who work on farms, ranches, factories and trees, and the work house where they live.
// What looks into the town for them is in game/jobs/people/MastersInTown.cpp.
class MasterData {
 public:
  enum class TargetChangedType { Add, Remove, Move };
  using Masters = std::vector<std::shared_ptr<MasterInfo>>;

  // Somebody who is about to place, move or remove something that a master may be working on.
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

  // Takes over all masters that there are: those that are missing have gone.
  void UpdateList(const std::vector<std::shared_ptr<Kivra::MasterInfo>>& masters);
  void UpdateMaster(const std::shared_ptr<Kivra::MasterInfo>& master);
  void SetAutoEatItemList(std::vector<std::int32_t> items) { autoEatItemList.swap(items); }
  void SetWorkSlotData(std::shared_ptr<Kivra::MasterWorkSlotChangeBase> slots);

  const std::vector<std::int32_t>& AutoEatItemList() const { return autoEatItemList; }
  Masters FindMastersInWorkHouse() const;
  Masters FindAllWorkMasters() const;
  std::shared_ptr<MasterInfo> Find(std::int64_t masterId) const;
  // Who works on that farm, ranch, factory or tree.
  std::shared_ptr<MasterInfo> FindMasterByCtrl(Kivra::WorkKind workKind, std::int64_t id) const;
  const std::vector<std::shared_ptr<Kivra::MasterWorkSlotDetail>>& WorkHouseSlots() const;
  std::shared_ptr<Kivra::MasterWorkSlotDetail> GetWorkHouseSlotByMasterID(std::int64_t masterId) const;
  std::shared_ptr<Kivra::MasterWorkSlotDetail> GetWorkHouseSlotBySlotNo(std::int32_t slotNo) const;

  // Seconds of rest for a point of strength.
  static std::int32_t GetSupplyRefreshInterval();
  // The farm, ranch, factory or tree, if the town that is shown has it.
  static std::shared_ptr<OutdoorGridObjectController> FindCtrl(Kivra::WorkKind workKind, std::int64_t id);
  static std::shared_ptr<engine::Texture> GetWorkIconTexture(Kivra::WorkKind workKind, std::int32_t workTarget);
  // Empty for none.
  static std::string GetWorkName(Kivra::WorkKind workKind, std::int32_t workTarget);
  // -1 for what no master works on.
  static Kivra::WorkKind IdentifierType2WorkType(IdentifierType type);
  // The square around a cell without its corners and the cell itself.
  static std::vector<GridPos> CreateAroundGridPos(GridPos center, std::int32_t mul);

  // Who would have to stop working.
  Masters TryGetMastersByTargetChangedLeadToMasterWorkStop(Kivra::WorkKind workKind, TargetChangedType changedType,
                                                           GridPos targetPos, std::int64_t targetNo) const;
  Masters TryGetMastersByTargetChangedLeadToMasterWorkStop(const ITargetChangedLeadToMasterWorkStopParams& params,
                                                           TargetChangedType changedType) const;
  // Asks the player whether to do it all the same.
  static void ShowPlaceOrMoveByTargetChangedLeadToMasterWorkStopTips(std::function<void()> yes);

  static StorageRoom CanInsertToStorage(std::int64_t count, const StorageStuffData& storage);

  Masters List;
  std::shared_ptr<Kivra::MasterWorkSlotChangeBase> workSlotData;
  engine::Stamp ListChangedAt, AutoEatItemListChangedAt, WorkSlotDataChangedAt;

 private:
  std::vector<std::int32_t> autoEatItemList;
};
