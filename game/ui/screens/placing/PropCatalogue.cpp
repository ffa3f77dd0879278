/*
 * Decides which catalogue tabs can be opened on the current land, which cards each tab holds and
 * what number its badge shows. ListOf() gathers entries from the prop data, drops those whose
 * design fails a test, and adds cards made on the spot for stored pets and for things marked for
 * moving. Nothing is kept between calls: the land, the player's level and the stock are read again
 * from the game data each time. IsTabShown() also steers ListOf(), because a marked thing whose
 * own tab is hidden is listed in the bag instead.
 */
#include "game/ui/screens/placing/PropCatalogue.h"

#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/pets/PetItemData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/player/StorageFacilityData.h"
#include "game/data/player/StorageSpecialtyData.h"
#include "game/data/town/MovingPropData.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "schema/design/Activity.h"
#include "schema/design/Artifact.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/design/Land.h"
#include "schema/design/Level.h"
#include "schema/design/Livestock.h"
#include "schema/design/Pet.h"
#include "schema/design/Specialty.h"
#include "schema/wire/Town.h"

#include <algorithm>
#include <limits>

namespace PropCatalogue {
namespace {

using GameConfig::Contents::TownRefID_Default;
using Entries = std::vector<std::shared_ptr<PropInfoData>>;

// On the home land, players below this level are not shown trees, ranches, animals and factories that need this level
// or a higher one.
constexpr int kBeginnerLevels = 6;

// The number of the type is the index into the table, so the rows must stay in the order of the
// enum. Types 2 and 7 share the floor category. A number past the end, such as 9, gives
// CategoryAll, and ListOf() then offers that decoration only while CategoryAll is chosen.
Category CategoryOf(Kivra::Blueprint::ArtifactType type) {
  constexpr Category kByType[] = {CategoryAll,   CategoryProp,     CategoryFloor, CategoryFence,    CategoryDeco,
                                  CategoryPlant, CategoryBuilding, CategoryFloor, CategoryNamePlate};
  auto index = static_cast<std::size_t>(type);
  return index < std::size(kByType) ? kByType[index] : CategoryAll;
}

// Appends the entries of a kind whose design exists and passes the test.
template <class Table, class Test>
void Append(Entries& list, IdentifierType type, std::int32_t page, const Table& table, Test passes) {
  for (const auto& entry : DataManager::Instance().PropInfo->GetPropDataList(type, page)) {
    auto design = table->Item(entry->refId);
    if (design && passes(*design)) list.push_back(entry);
  }
}

// Looks up no design, so unlike Append() it also keeps an entry whose design is missing.
void AppendAll(Entries& list, IdentifierType type, std::int32_t page) {
  std::ranges::copy(DataManager::Instance().PropInfo->GetPropDataList(type, page), std::back_inserter(list));
}

// Walks the contract addresses of the save data and finds the first statue design with each
// address, then the catalogue entry for that design. An address without a design or without an
// entry adds nothing.
void AppendStatues(Entries& list) {
  DataManager& data = DataManager::Instance();
  Entries statues = data.PropInfo->GetPropDataList(IdentifierType::WorShipStatue, TownRefID_Default);
  for (const std::string& address : data.WorShipStatueSaveData->ContractAddressList()) {
    for (const auto& [id, design] : Designs().ActivityBuilding->Records()) {
      if (ContractAddressOf(*design) != address) continue;
      auto entry = std::ranges::find(statues, design->Id(), &PropInfoData::refId);
      if (entry != statues.end()) list.push_back(*entry);
      // At most one statue is listed for each address in the save data, even if several designs
      // share it.
      break;
    }
  }
}

// Appends a card for each stored pet. These cards are listed last.
void AppendStoredPets(Entries& list) {
  DataManager& data = DataManager::Instance();
  // The limit applies to all pets together, so each card carries the same two numbers. With room
  // for 3 pets and 3 standing, each stored pet shows 3 / 3 and none can be placed.
  auto standing = static_cast<std::int32_t>(data.FieldPets.size());
  for (const auto& [number, pet] : Me().PetItemList) {
    list.push_back(std::make_shared<PropInfoData>(PropInfoData{.idType = IdentifierType::FieldPet,
                                                               .refId = pet->PetRef->ID(),
                                                               .possibleCount = data.Town->FieldPetCapacity,
                                                               .inFieldCount = standing,
                                                               .sortKey = std::numeric_limits<std::int32_t>::max(),
                                                               .petNo = number}));
  }
}

// Returns the tab that lists things of this kind that are marked for moving to another land. If the current land has no
// tab for the kind, that is the bag.
Tab TabOfMarked(IdentifierType type) {
  using enum IdentifierType;
  // Only these kinds have a tab of their own for marked things. A marked decoration goes to the
  // bag, and so does a marked house while the player is on another land, because TabBuilding is
  // hidden there.
  constexpr std::pair<IdentifierType, Tab> kTabs[] = {
      {Ranch, TabRanch},       {Factory, TabFactory},    {House, TabBuilding},   {WareHouse, TabBuilding},
      {Aquarium, TabBuilding}, {CraftShop, TabBuilding}, {Facility, TabFacility}};
  auto* found = std::ranges::find(kTabs, type, &std::pair<IdentifierType, Tab>::first);
  return found != std::end(kTabs) && IsTabShown(found->second) ? found->second : TabArtifactBag;
}

// Makes one card for each marked thing rather than one for each design. The prop number tells
// apart two marked things of the same design, and the town number lets the card show where the
// thing comes from.
void AppendMarked(Entries& list, int tab) {
  for (const auto& [id, marked] : DataManager::Instance().GameSession->MovingProps->Infos) {
    if (TabOfMarked(id.Type()) != tab) continue;
    list.push_back(std::make_shared<PropInfoData>(PropInfoData{.idType = id.Type(),
                                                               .refId = marked->RefID,
                                                               .possibleCount = 1,
                                                               .townRef = marked->TownRef,
                                                               .propId = id.No()}));
  }
}

bool HasPermit(Kivra::Blueprint::PermitActionType feature) {
  return Me().Level >= BlueprintStorage::Instance().GetActionPermitLevel(feature);
}

// An entry with a number of 0 does not count as permission. On the home land there are no entries,
// so the answer is false there and callers must treat that land separately.
bool LandAllows(Kivra::Blueprint::BuildType type) {
  return std::ranges::any_of(LandBuildings(),
                             [type](auto& entry) { return entry->Type() == type && entry->Num() >= 1; });
}

}  // namespace

// A land without a design also gives an empty list, so callers can loop over the result without a
// test.
std::vector<std::shared_ptr<Kivra::BuildInfo>> LandBuildings() {
  auto land = Designs().LandBuilding->Item(DataManager::Instance().Town->GetNftLandBuildingRef());
  return land ? land->Buildings() : std::vector<std::shared_ptr<Kivra::BuildInfo>>();
}

const std::string& ContractAddressOf(const Kivra::Blueprint::ActivityBuilding& statue) {
  return GameConfig::IsPRD() ? statue.ContractAddressPrd() : statue.ContractAddressStg();
}

// On the home land the tabs for buildings, facilities and the decoration shop depend on the
// player's level, while those for farms, ranches and factories are open. On another land the
// latter depend on what may be built there, and the shop needs no level.
bool IsTabShown(int tab) {
  using Kivra::Blueprint::BuildType;
  using Kivra::Blueprint::PermitActionType;
  std::int32_t page = DataManager::Instance().Town->TownRefID;
  bool isLand = page > TownRefID_Default;
  switch (tab) {
    case TabFarmTree:
      return isLand ? LandAllows(BuildType::Farm) || LandAllows(BuildType::Tree) : page == TownRefID_Default;
    case TabRanch:
      return isLand ? LandAllows(BuildType::Ranch) : page == TownRefID_Default;
    case TabFactory:
      return isLand ? LandAllows(BuildType::Factory) : page == TownRefID_Default;
    case TabBuilding:
      return !isLand && HasPermit(PermitActionType::SpecialBuildingTab);
    case TabFacility:
      return !isLand && HasPermit(PermitActionType::FacilityTab);
    case TabArtifactShop:
      return isLand || HasPermit(PermitActionType::FieldPropTab);
    case TabFacilityBag:
      return !isLand;
    case TabWorshipStatue:
      return DataManager::Instance().WorShipStatueSaveData->GetALLCount() > 0;
    default:
      // The bag is shown on each land, which is why TabOfMarked() can fall back on it. Other
      // numbers, TabDeco among them, are not shown.
      return tab == TabArtifactBag;
  }
}

// Builds the list in three steps: marked things first, then the tab's own entries, then the sort.
// On another land, the building, facility and facility bag tabs get no entries of their own.
Entries ListOf(int tab, int category) {
  using enum IdentifierType;
  DataManager& data = DataManager::Instance();
  const MyAvatarData& me = Me();
  const auto& tables = Designs();
  bool isLand = data.Town->IsNftLand();
  std::int32_t page = isLand ? data.Town->TownRefID : TownRefID_Default;
  // A player of level 5 at home sees a tree that needs level 5 but not one that needs level 6.
  // From level 6 on, and on other lands, nothing is held back, and things still out of reach
  // appear as locked cards.
  auto isNear = [&](int level) { return isLand || me.Level >= kBeginnerLevels || level < kBeginnerLevels; };

  Entries list;
  // Added before the rest so that the stable sort keeps marked things ahead of other entries with
  // the same sort key.
  AppendMarked(list, tab);
  if (tab == TabFarmTree) {
    AppendAll(list, Farm, page);
    Append(list, Tree, page, tables.Tree, [&](auto& tree) { return isNear(tree.LevLimit()); });
  } else if (tab == TabRanch) {
    Append(list, Ranch, page, tables.Ranch, [&](auto& ranch) { return isNear(ranch.LevLimit1()); });
    Append(list, Livestock, page, tables.Livestock, [&](auto& animal) { return isNear(animal.LevLimit()); });
  } else if (tab == TabFactory) {
    Append(list, Factory, page, tables.Factory, [&](auto& factory) { return isNear(factory.LevLimit1()); });
  } else if (tab == TabBuilding && !isLand) {
    Append(list, Shop, page, tables.Shop, [](auto& shop) { return !shop.Dummy(); });
    AppendAll(list, Aquarium, page);
    AppendAll(list, CraftShop, page);
  } else if (tab == TabFacility && !isLand) {
    AppendAll(list, Facility, page);
  } else if (tab == TabArtifactShop) {
    // Decorations are taken from the home page on each land, so the shop and the bag offer the
    // same kinds everywhere.
    Append(list, FieldDeco, TownRefID_Default, tables.Artifact,
           [&](auto& deco) { return deco.Shop() && (category == CategoryAll || CategoryOf(deco.Type()) == category); });
  } else if (tab == TabFacilityBag && !isLand) {
    Append(list, Facility, page, tables.Facility,
           [&](auto& facility) { return me.Facility->GetCount2(facility.ID()) != 0; });
  } else if (tab == TabArtifactBag) {
    Append(list, FieldDeco, TownRefID_Default, tables.Artifact,
           [&](auto& deco) { return me.Artifact->GetCount(deco.ID()) != 0; });
    Append(list, SpecialtyMaker, TownRefID_Default, tables.Specialty,
           [&](auto& maker) { return me.Specialty->GetCount(maker.ID()) != 0; });
    AppendStoredPets(list);
  } else if (tab == TabWorshipStatue) {
    AppendStatues(list);
  }
  // The sort must be stable: entries with equal keys keep the order in which they were added,
  // which for pets is the order of the storage. Pets have the largest possible key and so end up
  // at the back.
  std::ranges::stable_sort(list, {}, &PropInfoData::sortKey);
  return list;
}

// Adds up the rows that belong to the tab. With 1 new farm and 2 new trees the farm tab shows 3. A
// tab without a row, such as the shop or the bag, gives 0.
int NewCountOf(int tab) {
  using enum IdentifierType;
  constexpr struct {
    Tab tab;
    IdentifierType type;
    // True for kinds that are counted on the home page whichever land is shown. The others are
    // counted for the current land.
    bool countsAtHome;
  } kCounted[] = {{TabFarmTree, Farm, false},     {TabFarmTree, Tree, false},   {TabRanch, Ranch, false},
                  {TabRanch, Livestock, false},   {TabFactory, Factory, false}, {TabBuilding, Aquarium, true},
                  {TabBuilding, CraftShop, true}, {TabFacility, Facility, true}};
  DataManager& data = DataManager::Instance();
  int count = 0;
  for (const auto& row : kCounted) {
    if (row.tab == tab)
      count += data.PropInfo->GetNewCount(row.type, row.countsAtHome ? TownRefID_Default : data.Town->TownRefID);
  }
  return count;
}

}  // namespace PropCatalogue
