// Queries on the town's tables. Their results are computed on each call, not cached.
#include "game/data/DataManager.h"

#include "game/data/pets/FieldPetData.h"
#include "game/data/pets/MyPetData.h"
#include "game/data/pets/PetItemData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/AnimalData.h"
#include "game/data/town/ShellfishData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/BeautyShopData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/data/town/buildings/WorshipStatueData.h"
#include "game/data/town/production/ArtifactMixerData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactoryProductData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/data/town/production/TreeData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/SaturatedSum.h"
#include "game/foundation/containers/FindBy.h"
#include "schema/design/Animal.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/design/Fish.h"
#include "schema/design/Land.h"
#include "schema/design/Livestock.h"
#include "schema/design/Pet.h"
#include "schema/wire/FactoryProduct.h"
#include "schema/wire/Ranch.h"
#include "schema/wire/Town.h"

#include <algorithm>

namespace {

// Works on tables whose entries are pairs with a pointer as second. That pointer is dereferenced
// unchecked, so a table must hold no null entries. An empty table gives 0.
template <class Table, class Condition>
std::int32_t CountIf(const Table& table, Condition condition) {
  return static_cast<std::int32_t>(
      std::ranges::count_if(table, [&](const auto& entry) { return condition(*entry.second); }));
}

// Returns the latest time that `timeOf` returns for an entry of the table. `timeOf` returns DateTime::MinValue() for an
// entry that does not count.
template <class Table, class TimeOf>
engine::DateTime Latest(const Table& table, TimeOf timeOf) {
  // The default DateTime is the starting value, so it is also the result for an empty table or
  // when no entry counts. Callers must be ready for that value.
  engine::DateTime latest;
  for (const auto& entry : table) latest = std::max(latest, timeOf(*entry.second));
  return latest;
}

// Whether the design has this number.
template <class Design>
bool Is(const std::shared_ptr<Design>& design, std::int32_t refID) {
  // The null test comes first because an entry's design pointer may be unset. Such an entry
  // matches no number and drops out of the counts built on this.
  return design && design->ID() == refID;
}

}  // namespace

std::int32_t DataManager::GetFarmCount(std::int32_t farmRefID, std::int32_t townRefID) const {
  return CountIf(Farms,
                 [=](const FarmData& farm) { return Is(farm.FarmRef, farmRefID) && farm.TownRefID == townRefID; });
}

std::int32_t DataManager::GetFarmHelpedCount(std::int64_t helperID) const {
  return CountIf(Farms, [=](const FarmData& farm) { return farm.HelperId == helperID; });
}

std::int32_t DataManager::GetRanchCount(std::int32_t ranchRefID, std::int32_t townRefID) const {
  return CountIf(
      Ranches, [=](const RanchData& ranch) { return Is(ranch.RanchRef, ranchRefID) && ranch.TownRefID == townRefID; });
}

// Counts by state across all towns: the last parameter is unnamed and plays no part in the result.
// The overload above filters by town instead.
std::int32_t DataManager::GetRanchCount(std::int32_t ranchRefID, Kivra::RanchState state, std::int32_t) const {
  return CountIf(Ranches,
                 [=](const RanchData& ranch) { return Is(ranch.RanchRef, ranchRefID) && ranch.RanchState == state; });
}

std::int32_t DataManager::GetFactoryCount(std::int32_t factoryRefID, std::int32_t townRefID) const {
  return CountIf(Factories, [=](const FactoryData& factory) {
    return Is(factory.FactoryRef, factoryRefID) && factory.TownRefID == townRefID;
  });
}

// As with ranches, the overload with a state looks at the factories of all towns and does not read
// the last parameter.
std::int32_t DataManager::GetFactoryCount(std::int32_t factoryRefID, Kivra::FactoryState state, std::int32_t) const {
  return CountIf(Factories, [=](const FactoryData& factory) {
    return Is(factory.FactoryRef, factoryRefID) && factory.FactoryState == state;
  });
}

std::int32_t DataManager::GetFacilityCount(std::int32_t facilityRefID, std::int32_t townRefID) const {
  return CountIf(Facilities, [=](const FacilityData& facility) {
    return Is(facility.FacilityRef, facilityRefID) && facility.TownRefID == townRefID;
  });
}

// Unlike the ranch and factory overloads that take a state, this one applies the town as well, so
// a facility must match in number, state and town.
std::int32_t DataManager::GetFacilityCount(std::int32_t facilityRefID, Kivra::FacilityState state,
                                           std::int32_t townRefID) const {
  return CountIf(Facilities, [=](const FacilityData& facility) {
    return Is(facility.FacilityRef, facilityRefID) && facility.FacilityState == state &&
           facility.TownRefID == townRefID;
  });
}

std::int32_t DataManager::GetLivestockCount(Kivra::Blueprint::RanchType type, std::int32_t townRefID) const {
  // Livestocks holds the pointers themselves rather than key and value pairs, so CountIf, which
  // reads entry.second, cannot be used here.
  return static_cast<std::int32_t>(std::ranges::count_if(Livestocks, [=](const auto& animal) {
    return animal->LivestockRef && animal->LivestockRef->Type() == type && animal->TownRefID == townRefID;
  }));
}

// With allTowns set, townRefID is not compared at all and may hold any value.
std::int32_t DataManager::GetLivestockCount(std::int32_t livestockRefID, std::int32_t townRefID, bool allTowns) const {
  return static_cast<std::int32_t>(std::ranges::count_if(Livestocks, [=](const auto& animal) {
    return Is(animal->LivestockRef, livestockRefID) && (allTowns || animal->TownRefID == townRefID);
  }));
}

// Dead trees are left out, so they take up none of the allowance that CanAddTreeInNFTLand checks
// with this count.
std::int32_t DataManager::GetTreeCount(std::int32_t treeRefID, std::int32_t townRefID) const {
  return CountIf(Trees, [=](const TreeData& tree) {
    return Is(tree.TreeRef, treeRefID) && tree.State() != TreeData::TreeState::Dead && tree.TownRefID == townRefID;
  });
}

std::int32_t DataManager::GetTreeHelpedCount(std::int64_t helperID) const {
  return CountIf(Trees, [=](const TreeData& tree) { return tree.HelperID == helperID; });
}

// Counts the statues in the current town only. While Town is null the condition fails for every
// building and the result is 0.
std::int32_t DataManager::GetOnOutWorShipNum() const {
  return CountIf(Buildings, [this](const BuildingData& building) {
    // The cast is made on a pointer because a failed pointer cast gives null, whereas a failed
    // reference cast would throw at the first building of another kind.
    return dynamic_cast<const WorshipStatueData*>(&building) && Town && building.TownRefID == Town->TownRefID;
  });
}

// Adds up the places for animals, taken or not: two matching ranches for 6 animals each give 12. A
// ranch in any state other than Normal adds nothing. To learn how many places are free, a caller
// has to subtract GetLivestockCount for the same type and town.
std::int32_t DataManager::GetLivestockLimitCount(Kivra::Blueprint::RanchType type, std::int32_t townRefID) const {
  std::int32_t room = 0;
  for (const auto& [id, ranch] : Ranches) {
    if (ranch->RanchRef && ranch->RanchRef->Type() == type && ranch->RanchState == Kivra::RanchState::Normal &&
        ranch->TownRefID == townRefID) {
      room += ranch->RanchRef->MaxLivestockQty();
    }
  }
  return room;
}

// Sums over the houses of all towns, as no town is compared. Buildings of other kinds fail the
// cast and are passed over.
std::int32_t DataManager::GetHouseInteriorPoint() const {
  std::int32_t points = 0;
  for (const auto& [id, building] : Buildings) {
    if (auto house = std::dynamic_pointer_cast<HouseData>(building))
      points = SaturatedSum(points, house->InteriorPoint);
  }
  return points;
}

// Returns the factories' own numbers, in the order of the table, and an empty vector if none
// match.
std::vector<std::int64_t> DataManager::GetFactoryIDFromRefID(std::int32_t factoryRefID, std::int32_t townRefID) const {
  std::vector<std::int64_t> ids;
  for (const auto& [id, factory] : Factories) {
    if (Is(factory->FactoryRef, factoryRefID) && factory->TownRefID == townRefID) ids.push_back(factory->FactoryID);
  }
  return ids;
}

engine::DateTime DataManager::GetLastTreeFruitAt() const {
  return Latest(Trees, [](const TreeData& tree) { return tree.FruitAt; });
}

engine::DateTime DataManager::GetLastCropGrowAt() const {
  return Latest(Farms, [](const FarmData& farm) { return farm.GrowAt; });
}

// Each entry holds a list of products, so this needs a nested loop instead of Latest. An entry
// with an empty list has no effect on the result.
engine::DateTime DataManager::GetLastFactoryProductAt() const {
  engine::DateTime latest;
  for (const auto& [id, factory] : FactoryProducts) {
    for (const auto& product : factory->Products) latest = std::max(latest, product->FinishAt());
  }
  return latest;
}

engine::DateTime DataManager::GetLastShellfishCreateAt() const {
  return Latest(Shellfishes, [](const ShellfishData& shellfish) { return shellfish.CreatedAt; });
}

engine::DateTime DataManager::GetLastSpecialtyMakerAt() const {
  return Latest(SpecialtyMakers, [](const SpecialtyMakerData& maker) { return maker.FinishAt; });
}

// A building that is not a shop, has no design or is of another type yields the default DateTime,
// the value Latest starts from, so it cannot raise the result. If several shops match, the latest
// expiry wins.
engine::DateTime DataManager::GetShopItemsExpireAt(Kivra::Blueprint::ShopType type) const {
  return Latest(Buildings, [=](const BuildingData& building) {
    auto shop = dynamic_cast<const ShopData*>(&building);
    return shop && shop->ShopRef && shop->ShopRef->ShopType() == type ? shop->DpExpireAt : engine::DateTime();
  });
}

engine::DateTime DataManager::GetClothShopItemsExpireAt() const {
  return GetShopItemsExpireAt(Kivra::Blueprint::ShopType::EquipmentShop);
}

engine::DateTime DataManager::GetFurnitureShopItemsExpireAt() const {
  return GetShopItemsExpireAt(Kivra::Blueprint::ShopType::FurnitureShop);
}

// Loops by hand for the same reason as GetLivestockCount: the list has no keys, which Latest
// relies on.
engine::DateTime DataManager::GetLastLivestockProductAt(Kivra::Blueprint::RanchType type) const {
  engine::DateTime latest;
  for (const auto& animal : Livestocks) {
    if (animal->LivestockRef && animal->LivestockRef->Type() == type) latest = std::max(latest, animal->ProduceAt);
  }
  return latest;
}

engine::DateTime DataManager::GetLastWildAnimalAt(std::int32_t animalRefID) const {
  return Latest(Animals, [=](const AnimalData& animal) {
    return Is(animal.AnimalRef, animalRefID) ? animal.CreatedAt : engine::DateTime();
  });
}

engine::DateTime DataManager::GetLastArtifactMixerAt() const {
  return Latest(ArtifactMixers, [](const ArtifactMixerData& mixer) { return mixer.FinishAt.Value(); });
}

bool DataManager::ExistShop(Kivra::Blueprint::ShopType type) const {
  return std::ranges::any_of(Buildings, [=](const auto& entry) {
    auto shop = std::dynamic_pointer_cast<ShopData>(entry.second);
    return shop && shop->ShopRef && shop->ShopRef->ShopType() == type;
  });
}

bool DataManager::ExistAquarium(std::int32_t aquariumGroupID) const {
  return std::ranges::any_of(Buildings, [=](const auto& entry) {
    auto aquarium = std::dynamic_pointer_cast<AquariumData>(entry.second);
    return aquarium && aquarium->AquariumRef && aquarium->AquariumRef->GroupID() == aquariumGroupID;
  });
}

// Looks in three places and stops at the first hit: the player's current pet, the pets in the
// field, then the avatar's pet items. MyAvatar is tested before its list is read, as it may be
// null. Null pets and pets without a design never match.
bool DataManager::HasBrandPet(std::int32_t petGroupID) const {
  auto isWanted = [=](const auto& pet) { return pet && pet->PetRef && pet->PetRef->Group() == petGroupID; };
  auto isIn = [&](const auto& pets) {
    return std::ranges::any_of(pets, [&](const auto& entry) { return isWanted(entry.second); });
  };
  return isWanted(MyPet) || isIn(FieldPets) || (MyAvatar && isIn(MyAvatar->PetItemList));
}

// The land's design lists what may stand on it, and how many of each. A tree that is not in the
// list, or a land without a design, is refused.
bool DataManager::CanAddTreeInNFTLand(std::int32_t treeRefID, const TownData& town) const {
  auto land = Designs().LandBuilding->Item(town.GetNftLandBuildingRef());
  if (!land) return false;
  for (const auto& allowed : land->Buildings()) {
    // The first entry with the tree's number decides. The comparison is strict because the new
    // tree is not counted yet: with Num 3, two living trees allow another and three do not.
    if (allowed->Id() == treeRefID) return GetTreeCount(treeRefID, town.TownRefID) < allowed->Num();
  }
  return false;
}

// Both numbers are needed to name an animal. animalNo is narrowed to 16 bits before the
// comparison, so callers must pass a value that fits: 65537 would be looked up as 1.
std::shared_ptr<LivestockData> DataManager::GetLivestock(std::int64_t ranchNo, std::int32_t animalNo) const {
  return FirstWhere(Livestocks, [=](const auto& animal) {
    return animal.RanchNo == ranchNo && animal.AnimalNo == static_cast<std::int16_t>(animalNo);
  });
}

// Returns the first building of type T in the order of the table, or null if there is none.
template <class T>
std::shared_ptr<T> DataManager::GetBuilding() const {
  for (const auto& [id, building] : Buildings) {
    auto found = std::dynamic_pointer_cast<T>(building);
    if (!found) continue;
    // Only houses are tied to the current town, so without a Town no house is found. This is a
    // plain if, not if constexpr, so found->TownRefID has to compile for every T.
    if (std::is_same_v<T, HouseData> && !(Town && found->TownRefID == Town->TownRefID)) continue;
    return found;
  }
  return nullptr;
}

// The template's body is visible only in this source file, so each type that other files ask for
// needs its own line here, or linking fails.
template std::shared_ptr<AquariumData> DataManager::GetBuilding() const;
template std::shared_ptr<BeautyShopData> DataManager::GetBuilding() const;
template std::shared_ptr<HouseData> DataManager::GetBuilding() const;

// Finds the building that owns the interior, then takes the interior from the member of that
// building's class, since each class declares its own.
template <class T>
std::shared_ptr<T> DataManager::GetInterior(const InstanceID& interiorID, std::int32_t townRefID) const {
  for (const auto& [id, building] : Buildings) {
    if (building->InteriorId != interiorID) continue;
    std::shared_ptr<InteriorData> interior;
    if (auto house = std::dynamic_pointer_cast<HouseData>(building)) {
      // A house in another town does not end the search; a later building may carry the same
      // interior number. Shops, beauty shops and aquariums are accepted whatever their town.
      if (house->TownRefID != townRefID) continue;
      interior = house->InteriorData;
    } else if (auto shop = std::dynamic_pointer_cast<ShopData>(building)) {
      interior = shop->InteriorData;
    } else if (auto beautyShop = std::dynamic_pointer_cast<BeautyShopData>(building)) {
      interior = beautyShop->InteriorData;
    } else if (auto aquarium = std::dynamic_pointer_cast<AquariumData>(building)) {
      interior = aquarium->InteriorData;
    } else {
      continue;
    }
    // The first accepted building ends the search. The result is null if its interior is unset or
    // is not a T, for example when a shop's interior is asked for as a HouseInteriorData.
    return std::dynamic_pointer_cast<T>(interior);
  }
  return nullptr;
}

// GetInterior needs the same explicit list: a new kind of interior takes a line here as well as a
// branch in the chain above.
template std::shared_ptr<HouseInteriorData> DataManager::GetInterior(const InstanceID&, std::int32_t) const;
template std::shared_ptr<ShopInteriorData> DataManager::GetInterior(const InstanceID&, std::int32_t) const;
template std::shared_ptr<BeautyShopInteriorData> DataManager::GetInterior(const InstanceID&, std::int32_t) const;
template std::shared_ptr<AquariumInteriorData> DataManager::GetInterior(const InstanceID&, std::int32_t) const;
