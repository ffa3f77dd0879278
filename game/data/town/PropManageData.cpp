/*
 * Works out how many objects of a kind the player may place on a land and how many stand there,
 * and keeps both numbers in lists by type. RefreshDataList() walks the design tables; the Add
 * methods for design records compute a sort key and end in AddPropInfoData(), which finds or
 * creates the entry and lets Count() fill in the numbers. The Remove methods go through
 * UpdatePropInfoData(), which recounts an entry that is already there. The numbers are computed
 * afresh each time, not raised or lowered. GetAllNewCount() and GetNewCount() sum up what is left
 * of them.
 */
#include "game/data/town/PropManageData.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageFacilityData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/containers/FindBy.h"
#include "schema/design/Activity.h"
#include "schema/design/Artifact.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/design/Fish.h"
#include "schema/design/Land.h"
#include "schema/design/Livestock.h"
#include "schema/design/Specialty.h"
#include "schema/wire/Town.h"

#include <algorithm>

using GameConfig::Contents::TownRefID_Default;
using Kivra::Blueprint::BuildType;

namespace {

using BuildInfos = std::vector<std::shared_ptr<Kivra::BuildInfo>>;

// Returns the buildings that the shown land allows, and how many of each. Empty for the home land, which allows all.
const BuildInfos& BuildingsOfLand() {
  // Lives until the program ends, so the reference returned when there is no town or no record
  // stays valid.
  static const BuildInfos kNone;
  const auto& town = DataManager::Instance().Town;
  auto land = town ? Designs().LandBuilding->Item(town->GetNftLandBuildingRef()) : nullptr;
  return land ? land->Buildings() : kNone;
}

// Returns how many objects of this type the shown land allows. If several entries have the type, the last one is used.
std::int32_t CountOfLand(BuildType type) {
  std::int32_t count = 0;
  for (const auto& info : BuildingsOfLand()) {
    // Only the type is compared, not Id(), so every ranch of a land gets the same number,
    // whichever ranch is asked about.
    if (info->Type() == type) count = info->Num();
  }
  return count;
}

// Whether the player can build something on this land. The home land and a guild's land allow everything, other lands
// only the buildings for which isMeant returns true.
template <class Condition>
bool IsAllowed(std::int32_t townRefID, Condition isMeant) {
  // The guild check does not look at townRefID, so in a guild's town any land number passes.
  if (townRefID == TownRefID_Default || DataManager::Instance().IsInAllianceTown()) return true;
  // any_of is false for an empty list, so a land without a building record allows nothing. Numbers
  // below the home land's are refused before the list is read.
  return townRefID > TownRefID_Default &&
         std::ranges::any_of(BuildingsOfLand(), [&](const auto& info) { return isMeant(*info); });
}

// Captures by value, because the returned condition is called after the parameters are gone.
auto Is(BuildType type, std::int32_t id) {
  return [=](const Kivra::BuildInfo& info) { return info.Type() == type && info.Id() == id; };
}

// Without an avatar the level is 0, so everything that needs level 1 or more stays locked.
std::int32_t PlayerLevel() {
  const auto& avatar = DataManager::Instance().MyAvatar;
  return avatar ? static_cast<std::int32_t>(avatar->Level) : 0;
}

// Returns `count` if the player has reached the level that the record requires, otherwise 0.
template <class Record>
std::int32_t FromLevel(const std::shared_ptr<Record>& record, std::int32_t count) {
  // The limit itself is enough: at level 10, a record with the limit 10 gives `count`. A missing
  // record gives 0, so callers can pass the result of a table lookup directly.
  return record && PlayerLevel() >= record->LevLimit() ? count : 0;
}

// Objects that cost crystals do not count as new. The first factory and the first two ranches of a kind cost none.
bool CountsAsNew(const PropInfoData& prop) {
  if (!prop.isCystal) return true;
  // The flag describes the third ranch, so the number already placed decides. With 1 standing, the
  // next is the second and is free; with 2 standing, the next one costs crystals and the test
  // fails.
  if (prop.idType == IdentifierType::Ranch) return prop.inFieldCount < 2;
  if (prop.idType == IdentifierType::Factory) return prop.inFieldCount == 0;
  return false;
}

// Returns how many more of this object the player can place, 0 if it does not count as new. Facilities in the store of
// the land `storagePage` are subtracted.
std::int32_t NewCountOf(const PropInfoData& prop, std::int32_t storagePage) {
  if (!CountsAsNew(prop)) return 0;
  // The difference is floored at 0: 5 placed of 3 possible give 0, not -2.
  std::int32_t count = std::max(prop.possibleCount - prop.inFieldCount, 0);
  const auto& avatar = DataManager::Instance().MyAvatar;
  if (prop.idType == IdentifierType::Facility && avatar && avatar->Facility) {
    count -= avatar->Facility->GetCount(prop.refId, storagePage);
  }
  return count;
}

}  // namespace

void PropManageData::RefreshDataList() {
  // This must come before the Add calls below, because AddPropInfoData() returns at once while the
  // flag is set and the lists would stay empty.
  waitsForRefresh_ = false;
  propInfoDataList.clear();
  const auto& town = DataManager::Instance().Town;
  // The lists are already cleared here, so without a town they are empty and do not show the
  // previous land.
  if (!town) return;
  // Farms, trees, ranches, animals and factories are listed under the shown land, which may
  // restrict them. The other kinds below are listed under the home land, whichever land is shown.
  std::int32_t page = town->TownRefID;
  auto& tables = Designs();
  for (const auto& [id, farm] : tables.Farm->Records()) AddFarm(*farm, page);
  RefreshTreeData(page);
  for (const auto& [id, ranch] : tables.Ranch->Records()) AddRanch(*ranch, page);
  RefreshLivestockData(page);
  for (const auto& [id, factory] : tables.Factory->Records()) AddFactory(*factory, page);
  for (const auto& [id, artifact] : tables.Artifact->Records()) {
    if (artifact->AssemblyType() != Kivra::Blueprint::ArtifactAssemblyType::Piece) {
      AddFieldDeco(*artifact, TownRefID_Default);
    }
  }
  for (const auto& [id, specialty] : tables.Specialty->Records()) {
    if (specialty->AssemblyType() != Kivra::Blueprint::SpecialtyAssemblyType::Piece) {
      AddSpecialty(*specialty, TownRefID_Default);
    }
  }
  for (const auto& [id, aquarium] : tables.Aquarium->Records()) {
    // AddAquarium() files a record under its GroupID, so a higher grade with the same GroupID
    // would only find and count the same entry again. The beauty shops below work the same way.
    if (aquarium->Grade() <= 1) AddAquarium(*aquarium, TownRefID_Default);
  }
  for (const auto& [id, beautyShop] : tables.BeautyShop->Records()) {
    if (beautyShop->Grade() <= 1) AddBeautyShop(*beautyShop, TownRefID_Default);
  }
  RefreshFacilityData(TownRefID_Default);
  for (const auto& [id, building] : tables.ActivityBuilding->Records()) {
    AddActivityBuilding(*building, TownRefID_Default);
  }
}

// Nothing is cleared here: entries that exist are recounted and missing ones are added. That lets
// this method run on its own as well as within RefreshDataList(); the same holds for the two
// methods below.
void PropManageData::RefreshTreeData(std::int32_t townRefID) {
  for (const auto& [id, tree] : Designs().Tree->Records()) AddTree(*tree, townRefID);
}

void PropManageData::RefreshLivestockData(std::int32_t townRefID) {
  for (const auto& [id, livestock] : Designs().Livestock->Records()) AddLivedstock(*livestock, townRefID);
}

void PropManageData::RefreshFacilityData(std::int32_t townRefID) {
  for (const auto& [id, facility] : Designs().Facility->Records()) AddFacility(*facility, townRefID);
}

void PropManageData::AddFarm(const Kivra::Blueprint::Farm& farm, std::int32_t townRefID) {
  if (!IsAllowed(townRefID, Is(BuildType::Farm, farm.ID()))) return;
  // Farms get the level part of the sort key as if their level were 1: ID 7 gives 10,007.
  AddPropInfoData(IdentifierType::Farm, farm.ID(), farm.ID() + SortKey_LevelMultiplier, false, townRefID);
}

void PropManageData::AddTree(const Kivra::Blueprint::Tree& tree, std::int32_t townRefID) {
  if (!IsAllowed(townRefID, Is(BuildType::Tree, tree.ID()))) return;
  // The level outweighs the ID as long as IDs stay below 10,000: ID 12 at level 5 gives 50,012,
  // which is less than the 60,003 of ID 3 at level 6. Any crystal price other than 0 sets the
  // flag, and CountsAsNew() then leaves the tree out of the new ones.
  AddPropInfoData(IdentifierType::Tree, tree.ID(), tree.ID() + tree.LevLimit() * SortKey_LevelMultiplier,
                  tree.Crystal() != 0, townRefID);
}

void PropManageData::AddRanch(const Kivra::Blueprint::Ranch& ranch, std::int32_t townRefID) {
  if (!IsAllowed(townRefID, Is(BuildType::Ranch, ranch.ID()))) return;
  // The key uses the level limit of the first ranch and the flag the price of the third, so
  // CountsAsNew() has to combine the flag with the number placed.
  AddPropInfoData(IdentifierType::Ranch, ranch.ID(), ranch.ID() + ranch.LevLimit1() * SortKey_LevelMultiplier,
                  ranch.CrystalPrice3() != 0, townRefID);
}

void PropManageData::AddLivedstock(const Kivra::Blueprint::Livestock& livestock, std::int32_t townRefID) {
  // The land allows an animal if it allows a ranch for it.
  bool isAllowed = IsAllowed(townRefID, [&](const Kivra::BuildInfo& info) {
    // A land's entry names a ranch and not an animal, so the ranch record is fetched and the two
    // are matched by their type. An entry whose ranch record is missing matches no animal.
    auto ranch = info.Type() == BuildType::Ranch ? Designs().Ranch->Item(info.Id()) : nullptr;
    return ranch && ranch->Type() == livestock.Type();
  });
  if (!isAllowed) return;
  AddPropInfoData(IdentifierType::Livestock, livestock.ID(),
                  livestock.ID() + livestock.LevLimit() * SortKey_LevelMultiplier, false, townRefID);
}

void PropManageData::AddFactory(const Kivra::Blueprint::Factory& factory, std::int32_t townRefID) {
  if (!IsAllowed(townRefID, Is(BuildType::Factory, factory.ID()))) return;
  // As with ranches, the flag describes a later copy, here the second factory; the first one
  // counts as new in spite of it.
  AddPropInfoData(IdentifierType::Factory, factory.ID(), factory.ID() + factory.LevLimit1() * SortKey_LevelMultiplier,
                  factory.CrystalPrice2() != 0, townRefID);
}

void PropManageData::AddFieldDeco(const Kivra::Blueprint::Artifact& artifact, std::int32_t townRefID) {
  // SortingOrder() takes the place of the ID in the key, so among decorations of one level the
  // design data decides the order.
  AddPropInfoData(IdentifierType::FieldDeco, artifact.ID(),
                  artifact.SortingOrder() + artifact.LevLimit() * SortKey_LevelMultiplier, false, townRefID);
}

void PropManageData::AddSpecialty(const Kivra::Blueprint::Specialty& specialty, std::int32_t townRefID) {
  // The category part adds 15,000,000. SortingOrder 4 at level 20 gives 4 + 200,000 + 15,000,000 =
  // 15,200,004, while a decoration with the same values gets 200,004.
  AddPropInfoData(
      IdentifierType::SpecialtyMaker, specialty.ID(),
      specialty.SortingOrder() + specialty.LevLimit() * SortKey_LevelMultiplier + 3 * SortKey_CategoryMultiplier, false,
      townRefID);
}

// The entry's refId is the GroupID, and PossibleCount() and InFieldCount() look up the aquarium
// record by that same number. Without a record of that number, both counts are 0.
void PropManageData::AddAquarium(const Kivra::Blueprint::Aquarium& aquarium, std::int32_t townRefID) {
  AddPropInfoData(IdentifierType::Aquarium, aquarium.GroupID(),
                  aquarium.GroupID() + aquarium.LevLimit() * SortKey_LevelMultiplier, false, townRefID);
}

void PropManageData::AddBeautyShop(const Kivra::Blueprint::BeautyShop& beautyShop, std::int32_t townRefID) {
  AddPropInfoData(IdentifierType::BeautyShop, beautyShop.GroupID(),
                  beautyShop.GroupID() + beautyShop.LevLimit() * SortKey_LevelMultiplier, false, townRefID);
}

void PropManageData::AddFacility(const Kivra::Blueprint::Facility& facility, std::int32_t townRefID) {
  AddPropInfoData(IdentifierType::Facility, facility.ID(),
                  facility.SortingOrder() + facility.LevLimit() * SortKey_LevelMultiplier, false, townRefID);
}

void PropManageData::AddActivityBuilding(const Kivra::Blueprint::ActivityBuilding& building, std::int32_t townRefID) {
  // All activity buildings share the sort key 0, so the key sets no order among them.
  AddPropInfoData(IdentifierType::WorShipStatue, building.Id(), 0, false, townRefID);
}

// Neither count has a case for craft shops, so the entry holds 0 for both.
void PropManageData::AddCraftShop(const Kivra::Blueprint::CraftShop& craftShop, std::int32_t townRefID) {
  AddPropInfoData(IdentifierType::CraftShop, craftShop.ID(),
                  craftShop.ID() + craftShop.LevLimit() * SortKey_LevelMultiplier, false, townRefID);
}

// Removing means counting again: the entry stays in its list even when no object is left. The
// count comes from DataManager, so the object must already be gone there, or the old number is
// stored again. The same holds for the other Remove methods.
void PropManageData::RemoveFarm(std::int32_t farmRefID, std::int32_t townRefID) {
  UpdatePropInfoData(IdentifierType::Farm, farmRefID, townRefID);
}
void PropManageData::RemoveTree(const Kivra::Blueprint::Tree& tree, std::int32_t townRefID) {
  UpdatePropInfoData(IdentifierType::Tree, tree.ID(), townRefID);
}
void PropManageData::RemoveRanch(std::int32_t ranchRefID, std::int32_t townRefID) {
  UpdatePropInfoData(IdentifierType::Ranch, ranchRefID, townRefID);
}
void PropManageData::RemoveLivestock(std::int32_t livestockRefID, std::int32_t townRefID) {
  UpdatePropInfoData(IdentifierType::Livestock, livestockRefID, townRefID);
}
void PropManageData::RemoveFactory(std::int32_t factoryRefID, std::int32_t townRefID) {
  UpdatePropInfoData(IdentifierType::Factory, factoryRefID, townRefID);
}
// Unlike the overload that takes a design record, this one only recounts. A facility without an
// entry is not added.
void PropManageData::AddFacility(std::int32_t facilityRefID, std::int32_t townRefID) {
  UpdatePropInfoData(IdentifierType::Facility, facilityRefID, townRefID);
}

// Within the list of its type, an entry is identified by its number and its land together, so one
// object can have an entry for each of several lands. Returns null if there is none. The list
// keeps ownership, so the pointer must not be held across a RefreshDataList(), which clears the
// lists.
PropInfoData* PropManageData::Find(IdentifierType itemType, std::int32_t itemRefID, std::int32_t townRefID) const {
  const auto* props = propInfoDataList.Find(itemType);
  if (!props) return nullptr;
  return FirstWhere(*props, [&](const auto& p) { return p.refId == itemRefID && p.townRef == townRefID; }).get();
}

void PropManageData::AddPropInfoData(IdentifierType itemType, std::int32_t itemRefID, std::int32_t sortKey,
                                     bool isCystalBuy, std::int32_t townRefID) {
  // Returning here also leaves the counts of an existing entry as they were.
  if (waitsForRefresh_ || !DataManager::Instance().IsInMyTown()) return;
  auto* prop = Find(itemType, itemRefID, townRefID);
  if (!prop) {
    // The list owns the new entry through a shared pointer; prop only points to it, and growth of
    // the vector does not move the object.
    prop = propInfoDataList[itemType].emplace_back(std::make_shared<PropInfoData>()).get();
    prop->idType = itemType;
    prop->refId = itemRefID;
    prop->sortKey = sortKey;
    prop->townRef = townRefID;
  }
  // Set for existing entries too, while the sort key keeps the value from the call that created
  // the entry.
  prop->isCystal = isCystalBuy;
  Count(*prop);
}

// Does not check waitsForRefresh_, so existing entries are recounted even during the wait. An
// object without an entry is passed over.
void PropManageData::UpdatePropInfoData(IdentifierType itemType, std::int32_t itemRefID, std::int32_t townRefID) {
  auto* prop = DataManager::Instance().IsInMyTown() ? Find(itemType, itemRefID, townRefID) : nullptr;
  if (prop) Count(*prop);
}

void PropManageData::Count(PropInfoData& prop) const {
  prop.possibleCount = PossibleCount(prop.idType, prop.refId, prop.townRef);
  prop.inFieldCount = InFieldCount(prop.idType, prop.refId, prop.townRef);
}

// The vector is new, but its elements are the listed entries themselves, so a later recount shows
// in a result that a caller has kept. An unknown type gives an empty vector.
std::vector<std::shared_ptr<PropInfoData>> PropManageData::GetPropDataList(IdentifierType itemType,
                                                                           std::int32_t townRefID) const {
  std::vector<std::shared_ptr<PropInfoData>> found;
  if (const auto* props = propInfoDataList.Find(itemType)) {
    std::ranges::copy_if(*props, std::back_inserter(found), [&](const auto& p) { return p->townRef == townRefID; });
  }
  return found;
}

// Returns the whole number allowed, including what is already placed. For farms, trees, ranches
// and factories the player's level decides at home; elsewhere CountOfLand() decides and the level
// plays no part. CountOfLand() reads the shown land, so a townRefID other than the home land must
// mean that one. Facilities give 0 away from home, while shops and aquariums do not depend on the
// land.
std::int32_t PropManageData::PossibleCount(IdentifierType itemType, std::int32_t itemRefID,
                                           std::int32_t townRefID) const {
  auto& storage = BlueprintStorage::Instance();
  bool isHome = townRefID == TownRefID_Default;
  switch (itemType) {
    case IdentifierType::Farm: {
      if (!isHome) return CountOfLand(BuildType::Farm);
      std::int32_t most = 0;
      // The largest quantity among the steps reached counts, not their sum, and the order of the
      // table does not matter. Steps of 3 from level 1, 5 from level 4 and 8 from level 9 give 5
      // at level 6.
      for (const auto& [id, step] : storage.Tables.FarmQty->Records()) {
        if (step->Lv() <= PlayerLevel()) most = std::max<std::int32_t>(most, step->MaxQty());
      }
      return most;
    }
    case IdentifierType::Tree: {
      if (!isHome) return CountOfLand(BuildType::Tree);
      auto tree = storage.Tables.Tree->Item(itemRefID);
      return tree ? FromLevel(tree, tree->QuantityMax()) : 0;
    }
    case IdentifierType::Ranch:
      if (!isHome) return CountOfLand(BuildType::Ranch);
      return CalcPossibleCountByType(storage.GetRanchOpenValue(itemRefID), PlayerLevel());
    case IdentifierType::Factory:
      if (!isHome) return CountOfLand(BuildType::Factory);
      return CalcPossibleCountByType(storage.GetFactoryOpenValue(itemRefID), PlayerLevel());
    case IdentifierType::Livestock: {
      auto livestock = storage.Tables.Livestock->Item(itemRefID);
      // The limit belongs to the type of animal, and InFieldCount() counts by type as well, so two
      // livestock records of one type show the same numbers.
      return livestock ? DataManager::Instance().GetLivestockLimitCount(livestock->Type(), townRefID) : 0;
    }
    case IdentifierType::Facility: {
      auto facility = isHome ? storage.Tables.Facility->Item(itemRefID) : nullptr;
      return facility ? FromLevel(facility, facility->MaxQty()) : 0;
    }
    case IdentifierType::Shop:
      return FromLevel(storage.Tables.Shop->Item(itemRefID), 1);
    case IdentifierType::Aquarium:
      return FromLevel(storage.Tables.Aquarium->Item(itemRefID), 1);
    // Decorations, specialty makers, beauty shops and activity buildings end up here: they have
    // entries in the lists, but with a limit of 0 they add nothing to the new counts.
    default:
      return 0;
  }
}

// Each limit that is reached allows one more object: levels 1, 5 and 12 give 2 at level 7. An
// empty list gives 0.
std::int32_t PropManageData::CalcPossibleCountByType(const std::vector<BlueprintStorage::OpenLevelLimit>& limits,
                                                     std::int32_t avatarLevel) {
  return static_cast<std::int32_t>(
      std::ranges::count_if(limits, [&](const auto& limit) { return limit.level <= avatarLevel; }));
}

std::int32_t PropManageData::InFieldCount(IdentifierType itemType, std::int32_t itemRefID, std::int32_t townRefID) {
  auto& data = DataManager::Instance();
  switch (itemType) {
    case IdentifierType::Tree:
      return data.GetTreeCount(itemRefID, townRefID);
    case IdentifierType::Farm:
      return data.GetFarmCount(itemRefID, townRefID);
    case IdentifierType::Ranch:
      return data.GetRanchCount(itemRefID, townRefID);
    case IdentifierType::Factory:
      return data.GetFactoryCount(itemRefID, townRefID);
    case IdentifierType::Facility:
      return data.GetFacilityCount(itemRefID, townRefID);
    case IdentifierType::Livestock: {
      auto livestock = Designs().Livestock->Item(itemRefID);
      return livestock ? data.GetLivestockCount(livestock->Type(), townRefID) : 0;
    }
    case IdentifierType::Aquarium: {
      auto aquarium = Designs().Aquarium->Item(itemRefID);
      // ExistAquarium() is not given a land, so townRefID has no effect here and the result is 0
      // or 1.
      return aquarium && data.ExistAquarium(aquarium->GroupID()) ? 1 : 0;
    }
    default:
      return 0;
  }
}

std::int32_t PropManageData::GetAllNewCount() const {
  const auto& town = DataManager::Instance().Town;
  std::int32_t sum = 0;
  for (const auto& [type, props] : propInfoDataList) {
    // The test for the town has to come before the inner loop, which reads town->TownRefID.
    // Without a town the sum stays 0.
    if (!town || type == IdentifierType::FieldDeco || type == IdentifierType::SpecialtyMaker) continue;
    for (const auto& prop : props) {
      // Entries filed under another land are skipped, including those under the home land while a
      // different one is shown. For facilities the home land's store is asked, whereas
      // GetNewCount() asks the store of the land it is given.
      if (prop->townRef == town->TownRefID) sum += NewCountOf(*prop, TownRefID_Default);
    }
  }
  return sum;
}

std::int32_t PropManageData::GetNewCount(IdentifierType itemType, std::int32_t townRefID) const {
  std::int32_t sum = 0;
  for (const auto& prop : GetPropDataList(itemType, townRefID)) sum += NewCountOf(*prop, townRefID);
  return sum;
}
