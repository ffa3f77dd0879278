/*
 * Answers questions about statues from two separate lists: avatarActBuildings holds a count for
 * each owned kind, and actBuildingHas holds one entry for each statue that stands in the town. The
 * add and remove methods change one list and leave the other alone, so a caller that places a
 * statue must update both if the owned count changes too. The worship getters read the last query
 * answer and fall back to a fixed value while there is none.
 */
#include "game/data/town/buildings/WorShipStatueSaveData.h"

#include "engine/platform/time/Clock.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/WorshipStatueData.h"
#include "schema/design/Activity.h"
#include "schema/wire/ActivityBuilding.h"

#include <algorithm>

namespace {

// Works for both lists, because their elements both have BuildingRef().
auto IsKind(std::int32_t refID) {
  return [refID](const auto& building) { return building->BuildingRef() == refID; };
}

}  // namespace

void WorShipStatueSaveData::InitAll(std::vector<std::string> contractAddressList) {
  _contractAddressList = std::move(contractAddressList);
  // The count is read from the member, since the parameter has been moved from.
  Count = static_cast<std::int32_t>(_contractAddressList.size());
}

// The change carries the new total, not a difference: with 3 owned and a NewItemCount() of 2, the
// count becomes 2. A kind whose count drops to 0 keeps its entry.
void WorShipStatueSaveData::AddAvatarActBuilding(const Kivra::AvatarActBuildingChangeBase& change) {
  auto owned = std::ranges::find_if(avatarActBuildings, IsKind(change.BuildingRef()));
  if (owned == avatarActBuildings.end()) {
    // Inserting can reallocate the vector, so the iterator must be replaced by the one that
    // insert() returns.
    owned = avatarActBuildings.insert(owned, std::make_shared<Kivra::AvatarActBuilding>());
    (*owned)->SetBuildingRef(change.BuildingRef());
  }
  (*owned)->SetItemCount(change.NewItemCount());
}

std::int32_t WorShipStatueSaveData::GetCount(std::int32_t id) const {
  auto owned = std::ranges::find_if(avatarActBuildings, IsKind(id));
  return owned == avatarActBuildings.end() ? 0 : (*owned)->ItemCount();
}

std::int32_t WorShipStatueSaveData::GetALLCount() const {
  auto& data = DataManager::Instance();
  // Town is read only after IsInMyTown() has returned true, and must be set by then.
  if (!data.IsInMyTown() || data.Town->IsNftLand()) return 0;
  return static_cast<std::int32_t>(_contractAddressList.size());
}

void WorShipStatueSaveData::OnOutActBuildingAdd(std::shared_ptr<Kivra::ActBuilding> building) {
  actBuildingHas.push_back(std::move(building));
}

void WorShipStatueSaveData::OnOutActBuildingRemove(std::int32_t buildingNo) {
  // A number that is not in the list changes nothing.
  auto placed = std::ranges::find_if(actBuildingHas, [&](const auto& b) { return b->BuildingNo() == buildingNo; });
  if (placed != actBuildingHas.end()) actBuildingHas.erase(placed);
}

std::int32_t WorShipStatueSaveData::GetOutNum(std::int32_t refID) const {
  return static_cast<std::int32_t>(std::ranges::count_if(actBuildingHas, IsKind(refID)));
}

std::shared_ptr<Kivra::Blueprint::ActivityBuilding> WorShipStatueSaveData::GetNowActiviBuildCf() const {
  return NowWorShipData ? NowWorShipData->ActivityBuildingRef : nullptr;
}

std::int32_t WorShipStatueSaveData::CfID() const {
  auto kind = GetNowActiviBuildCf();
  return kind ? kind->Id() : 0;
}

bool WorShipStatueSaveData::CanWorshipStatue() const {
  return NowavatarWorshipStatueQuery && NowavatarWorshipStatueQuery->CanWorshipStatue();
}

std::int32_t WorShipStatueSaveData::GetHasWorShipNum() const {
  return NowavatarWorshipStatueQuery ? NowavatarWorshipStatueQuery->WorshipStatueCount() : 0;
}

std::int32_t WorShipStatueSaveData::GeMaxWorShipNum() const {
  return NowavatarWorshipStatueQuery ? NowavatarWorshipStatueQuery->MaxWorshipStatueCount() : 0;
}

engine::DateTime WorShipStatueSaveData::NowEndTime() const {
  // Without an answer the end time is the present, so a countdown to it has nothing left to run.
  return NowavatarWorshipStatueQuery ? NowavatarWorshipStatueQuery->NextWorshipStatueTime() : engine::Clock::LocalNow();
}
