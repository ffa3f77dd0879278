/*
 * Wraps the wire records of masters and answers what they are doing, how much supply they have and
 * whether their yield fits into storage. The simple getters read straight from the shared record,
 * whereas Supply() projects a stored value to the present time. MasterData keeps the list and
 * searches it by ID, by state or by the place where a master works. An update puts a new
 * MasterInfo into the list, so a pointer fetched earlier goes on showing the old record.
 */
#include "game/data/people/MasterData.h"

#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/SaturatedSum.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Constant.h"
#include "schema/design/Master.h"
#include "schema/wire/Master.h"
#include "schema/wire/MasterWork.h"

#include <algorithm>
#include <cmath>

using Kivra::WorkKind;

std::int64_t MasterInfo::MasterID() const { return Data->MasterId(); }
std::int64_t MasterInfo::NFTID() const { return Data->NftId(); }
const std::string& MasterInfo::Name() const { return Data->Name(); }
std::int32_t MasterInfo::Level() const { return Data->Level(); }
std::int32_t MasterInfo::Exp() const { return Data->Exp(); }
const std::vector<std::int32_t>& MasterInfo::Skill() const { return Data->SkillList(); }
std::int32_t MasterInfo::Lucky() const { return Data->Lucky(); }
bool MasterInfo::InWorkHouse() const { return Data->ReadyForWork(); }
bool MasterInfo::IsNFT() const { return Data->IsNft(); }
const std::shared_ptr<Kivra::MasterWorkInfo>& MasterInfo::WorkInfo() const { return Data->WorkInfo(); }

// True guarantees that WorkInfo() is not null. GetManPosNoList() and FindMasterByCtrl() rely on
// this when they use it without another check.
bool MasterInfo::IsWorking() const {
  auto& work = WorkInfo();
  return work && (work->WorkStatus() == Kivra::WorkStatus::Working || work->WorkStatus() == Kivra::WorkStatus::ResEnd);
}

// The stored Vit dates from LastRefreshVitAt, and each full interval since then adds one, up to
// MaxVit. With an interval of 600, 1500 seconds add 2, so 5 becomes 7, or 6 if MaxVit is 6. The
// stored value is returned unchanged while the master works, without a rarity, or if the interval
// is not positive, which also rules out a division by zero.
std::int32_t MasterInfo::Supply() const {
  std::int32_t interval = MasterData::GetSupplyRefreshInterval();
  if (IsWorking() || !MasterRarityRef || interval <= 0) return Data->Vit();
  double seconds = (ServerNow() - Data->LastRefreshVitAt()).TotalSeconds();
  // A refresh time ahead of ServerNow() would give a negative gain, which counts as 0.
  double gained = std::max(std::floor(seconds / interval), 0.0);
  // The limit is applied while the sum is still a double, so a very long absence cannot overflow
  // the cast.
  return static_cast<std::int32_t>(std::min<double>(MasterRarityRef->MaxVit(), Data->Vit() + gained));
}

// Without a rarity there is no maximum to reach, so the supply counts as full.
bool MasterInfo::IsMaxSupply() const { return !MasterRarityRef || Supply() >= MasterRarityRef->MaxVit(); }

engine::OrderedMap<std::int32_t, std::int64_t> MasterInfo::WorkBag() const {
  engine::OrderedMap<std::int32_t, std::int64_t> bag;
  if (!WorkInfo() || !WorkInfo()->WorkStore()) return bag;
  for (auto [item, count] : WorkInfo()->WorkStore()->ReapItemDic()) {
    if (count > 0) bag.Add(item, count);
  }
  return bag;
}

std::vector<std::int64_t> MasterInfo::GetManPosNoList(bool currentTown) const {
  if (!IsWorking()) return {};
  // A copy, because the filter below must not remove places from the shared record.
  std::vector<std::int64_t> places = WorkInfo()->ManPosNoList();
  if (currentTown) {
    std::erase_if(places, [this](std::int64_t id) { return !MasterData::FindCtrl(WorkInfo()->WorkKind(), id); });
  }
  return places;
}

// The kind of work decides which storage receives the yield. Only a total above the capacity
// counts as full: with a capacity of 100 and 95 in storage, a bag of 5 still fits and one of 6
// does not. Without work, a player or a matching storage the answer is false.
bool MasterInfo::IsStorgeFullIfGetWorkBag() const {
  auto& player = DataManager::Instance().MyAvatar;
  if (!WorkInfo() || !player) return false;
  std::shared_ptr<StorageStuffData> storage;
  switch (WorkInfo()->WorkKind()) {
    case WorkKind::Farm:
    case WorkKind::Tree:
      storage = player->Seed;
      break;
    case WorkKind::Ranch:
    case WorkKind::Factory:
      storage = player->Stuff;
      break;
    default:
      break;
  }
  if (!storage) return false;
  std::int64_t total = storage->TotalCount();
  // A plain sum could overflow for huge counts and make a full storage look empty.
  for (auto [item, count] : WorkBag()) total = SaturatedSum<std::int64_t>(total, count);
  return storage->Capacity() < total;
}

// Keeps MasterLevelRef in step with the level in the record, so the level should not be set on
// Data directly.
void MasterInfo::SetLevel(std::int32_t level) {
  if (level == Data->Level()) return;
  MasterLevelRef = Designs().MasterLevel->Item(level);
  Data->SetLevel(level);
}

// Starts from nothing, so equipment that has been taken off disappears. The master's own equipment
// is set first and then what the player has given them; NFT masters get only their own.
void MasterInfo::UpdateAppearence() {
  Appearence->ClearEquipments();
  for (std::int32_t equipment : Data->MountingsList()) Appearence->SetEquipment(equipment);
  const auto& employer = DataManager::Instance().MyAvatar;
  if (IsNFT() || !employer || !employer->Equipment) return;
  for (const auto& given : employer->Equipment->GetMasterEquipments(MasterID())) {
    Appearence->SetEquipment(given->EquipmentRef);
  }
}

MasterData::MasterData(const std::vector<std::shared_ptr<Kivra::MasterInfo>>& masters) {
  for (auto& master : masters) List.push_back(std::make_shared<MasterInfo>(master));
}

// Afterwards the list holds just the masters in `masters`: new ones are appended, known ones
// replaced in their position, and the rest dropped. An empty argument empties the list.
void MasterData::UpdateList(const std::vector<std::shared_ptr<Kivra::MasterInfo>>& masters) {
  for (auto& master : masters) UpdateMaster(master);
  std::erase_if(List, [&](const auto& known) {
    return std::ranges::none_of(masters, [&](auto& master) { return master->MasterId() == known->MasterID(); });
  });
}

void MasterData::UpdateMaster(const std::shared_ptr<Kivra::MasterInfo>& master) {
  auto updated = std::make_shared<MasterInfo>(master);
  auto known = std::ranges::find(List, master->MasterId(), [](const auto& info) { return info->MasterID(); });
  if (known == List.end()) {
    List.push_back(updated);
  } else {
    *known = updated;
  }
}

MasterData::Masters MasterData::FindMastersInWorkHouse() const {
  Masters masters;
  std::ranges::copy_if(List, std::back_inserter(masters), [](auto& master) { return master->InWorkHouse(); });
  return masters;
}

MasterData::Masters MasterData::FindAllWorkMasters() const {
  Masters masters;
  std::ranges::copy_if(List, std::back_inserter(masters), [](auto& master) { return master->IsWorking(); });
  return masters;
}

std::shared_ptr<MasterInfo> MasterData::Find(std::int64_t masterId) const {
  return FindBy(List, &MasterInfo::MasterID, masterId);
}

// The IDs of places are compared only within the same kind of work. A master who works but is not
// in the work house is not found.
std::shared_ptr<MasterInfo> MasterData::FindMasterByCtrl(WorkKind workKind, std::int64_t id) const {
  for (auto& master : FindMastersInWorkHouse()) {
    if (!master->IsWorking() || master->WorkInfo()->WorkKind() != workKind) continue;
    auto& places = master->WorkInfo()->ManPosNoList();
    if (std::ranges::find(places, id) != places.end()) return master;
  }
  return nullptr;
}

const std::vector<std::shared_ptr<Kivra::MasterWorkSlotDetail>>& MasterData::WorkHouseSlots() const {
  // Gives the function something lasting to return by reference when there is no slot data.
  static const std::vector<std::shared_ptr<Kivra::MasterWorkSlotDetail>> kNone;
  return workSlotData ? workSlotData->MasterWorkSlotDetailList() : kNone;
}

std::shared_ptr<Kivra::MasterWorkSlotDetail> MasterData::GetWorkHouseSlotByMasterID(std::int64_t masterId) const {
  return FindBy(WorkHouseSlots(), &Kivra::MasterWorkSlotDetail::MasterId, masterId);
}

std::shared_ptr<Kivra::MasterWorkSlotDetail> MasterData::GetWorkHouseSlotBySlotNo(std::int32_t slotNo) const {
  return FindBy(WorkHouseSlots(), &Kivra::MasterWorkSlotDetail::SlotNo, slotNo);
}

std::int32_t MasterData::GetSupplyRefreshInterval() {
  return ConstantOf(Kivra::Blueprint::ConstantType::MasterIntervalUpdateVit);
}

WorkKind MasterData::IdentifierType2WorkType(IdentifierType type) {
  switch (type) {
    case IdentifierType::Tree:
      return WorkKind::Tree;
    case IdentifierType::Farm:
      return WorkKind::Farm;
    case IdentifierType::Ranch:
      return WorkKind::Ranch;
    case IdentifierType::Factory:
      return WorkKind::Factory;
    default:
      // Not one of the kinds above, so callers have to treat it as no work at all.
      return static_cast<WorkKind>(-1);
  }
}

// Lists the square that reaches `mul` cells from the center in each direction, without the center
// and the four corners. For 1 these are the 4 direct neighbors, for 2 they are 25 - 1 - 4 = 20
// cells, and for 0 or less there are none.
std::vector<GridPos> MasterData::CreateAroundGridPos(GridPos center, std::int32_t mul) {
  std::vector<GridPos> cells;
  for (std::int32_t i = -mul; i <= mul; ++i) {
    for (std::int32_t j = -mul; j <= mul; ++j) {
      bool isCenter = i == 0 && j == 0, isCorner = std::abs(i) == mul && std::abs(j) == mul;
      if (!isCenter && !isCorner) cells.emplace_back(center.gridX + i, center.gridY + j);
    }
  }
  return cells;
}

// Returns whether there is no room, how much of `count` fits, and how much is left over. With a
// capacity of 100 and 97 in storage, a count of 5 gives false, 3 and 2. A storage filled beyond
// its capacity has room 0 rather than a negative one. `count` must not be negative, as it would
// pass through min() unchanged.
MasterData::StorageRoom MasterData::CanInsertToStorage(std::int64_t count, const StorageStuffData& storage) {
  std::int64_t room = std::max<std::int64_t>(storage.Capacity() - storage.TotalCount(), 0);
  std::int64_t insertable = std::min(room, count);
  return {room == 0, insertable, count - insertable};
}
