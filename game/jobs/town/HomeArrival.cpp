/*
 * Decides where the player appears after signing in. It combines the place stored on this device,
 * the player's level and login frequency, and the buildings in the server's town bag. Choose()
 * starts with the stored land and then lets the house, an outdoor spot or another building
 * complete or replace it. A stored building is checked against the bag, because it may have moved
 * or closed since. If that check fails, only the land is set, without a location or a visit job.
 */
#include "game/jobs/town/HomeArrival.h"

#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/AgentLocation.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/jobs/town/VisitJobs.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/world/paths/TargetPos.h"
#include "schema/design/Building.h"
#include "schema/design/Level.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/BeautyShop.h"
#include "schema/wire/CraftShop.h"
#include "schema/wire/House.h"
#include "schema/wire/Shop.h"
#include "schema/wire/Town.h"
#include "schema/wire/TownBag.h"

#include <algorithm>
#include <optional>

using Key = PlayerLocalData::Key;

namespace {

// The player's last place, as this device has stored it.
struct Saved {
  // Must stay the first member: members are initialized in the order of their declaration, and the
  // ones below read from it. If nothing is stored, the defaults mean the default land of the
  // player's own town.
  const PlayerLocalData& local = *DataManager::Instance().Local;
  bool inMyTown = local.Get(Key::AvatarLoc_InMyTown, true);
  std::int32_t townRef = local.Get(Key::AvatarLoc_TownRef, GameConfig::Contents::TownRefID_Default);
  std::string buildingType = local.Get(Key::AvatarLoc_BuildingType);
  std::int64_t buildingID = local.Get(Key::AvatarLoc_BuildingID, std::int64_t{0});
  engine::Vector2 position = local.Get(Key::AvatarLoc_Position, engine::Vector2());
  float angle = local.Get(Key::AvatarLoc_Angle, 0.0f);
};

// Leaves position and angle unset. Choose() uses this form for players who sign in rarely, so that
// they do not return to an old spot in the house.
std::shared_ptr<AgentLocation> MakeLocation(bool indoor, const InstanceID& building, const InstanceID& interior) {
  auto location = std::make_shared<AgentLocation>();
  location->indoor = indoor;
  location->buildingID = building;
  location->interiorID = interior;
  return location;
}

std::shared_ptr<AgentLocation> MakeSavedLocation(bool indoor, const InstanceID& building, const InstanceID& interior,
                                                 const Saved& saved) {
  auto location = MakeLocation(indoor, building, interior);
  location->targetPos = std::make_shared<Reactive::TargetPos>(saved.position.x, saved.position.y);
  location->targetAngle = saved.angle;
  return location;
}

constexpr InstanceID kHouse{IdentifierType::House, 0, 0}, kHouseInterior{IdentifierType::HouseInterior, 0, 0};

// FindShop() and FindOpen() return the land on which the building stands. An empty optional if the player cannot enter
// the building.
std::optional<std::int32_t> FindShop(const Kivra::TownBag& bag, std::int64_t number) {
  auto& shops = bag.ShopList();
  auto shop = std::ranges::find_if(shops, [&](auto& one) { return one->ShopNo() == number; });
  if (shop == shops.end()) return {};
  // Being in the bag's list is not enough: a shop whose design is missing or marked as a dummy
  // cannot be entered either.
  auto design = Designs().Shop->Item((*shop)->ShopRef());
  if (!design || design->Dummy()) return {};
  return (*shop)->TownRef();
}

template <class Building, class State>
std::optional<std::int32_t> FindOpen(const std::shared_ptr<Building>& building, State normal) {
  // A missing building and one in any other state give the same empty result.
  if (!building || building->State() != normal) return {};
  return building->TownRef();
}

// The names must match the text stored under AvatarLoc_BuildingType, because GoIntoBuilding()
// compares them. Only shops are searched by number; the bag has a single aquarium, beauty shop and
// craft shop, so their functions ignore it. The house has no row, as Choose() handles it.
constexpr struct {
  std::string_view name;
  IdentifierType building, interior;
  std::optional<std::int32_t> (*find)(const Kivra::TownBag& bag, std::int64_t number);
} kBuildings[] = {
    {"Shop", IdentifierType::Shop, IdentifierType::ShopInterior, FindShop},
    {"Aquarium", IdentifierType::Aquarium, IdentifierType::AquariumInterior,
     [](const Kivra::TownBag& bag, std::int64_t) { return FindOpen(bag.Aquarium(), Kivra::AquariumState::Normal); }},
    {"BeautyShop", IdentifierType::BeautyShop, IdentifierType::BeautyShopInterior,
     [](const Kivra::TownBag& bag, std::int64_t) {
       return FindOpen(bag.BeautyShop(), Kivra::BeautyShopState::Normal);
     }},
    {"CraftShop", IdentifierType::CraftShop, IdentifierType::CraftShopInterior,
     [](const Kivra::TownBag& bag, std::int64_t) { return FindOpen(bag.CraftShop(), Kivra::CraftShopState::Normal); }},
};

void GoIntoBuilding(HomeArrival& arrival, const Kivra::TownBag& bag, const Saved& saved) {
  // A stored type without a row, such as "House" when the house cannot be entered, matches nothing
  // and leaves `arrival` as it is.
  for (auto& kind : kBuildings) {
    if (saved.buildingType != kind.name) continue;
    std::optional<std::int32_t> townRef = kind.find(bag, saved.buildingID);
    if (!townRef) return;
    InstanceID building{kind.building, saved.buildingID, 0}, interior{kind.interior, saved.buildingID, 0};
    // The bag wins over the stored land. If the shop was left on land 2 and the bag now has it on
    // land 3, the player arrives on land 3.
    arrival.townRef = *townRef;
    arrival.location = MakeSavedLocation(true, building, interior, saved);
    arrival.visitJob = std::make_shared<VisitBuildingJob>(building, true, nullptr);
  }
}

bool CanEnterHouse(const Kivra::TownBag& bag) {
  int level = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::HouseEnter);
  // Choose() relies on the first condition when it takes the front of the house list.
  return !bag.House().empty() && Me().Level >= level;
}

bool IsLocked(const Kivra::TownBag& bag, std::int32_t townRef) {
  // A land that is not in the list counts as not locked.
  return std::ranges::any_of(bag.TownRefList(), [&](auto& land) { return land->TownRef() == townRef && land->Lock(); });
}

}  // namespace

HomeArrival HomeArrival::Choose(const Kivra::TownBag& bag) {
  HomeArrival arrival;
  if (CutsceneManager::Instance().HoldsPlayer()) return arrival;  // the lesson decides where the player is
  Saved saved;
  bool canEnterHouse = CanEnterHouse(bag);
  bool isRare = Me().LoginFreq == Kivra::LoginFreq::Rarely;
  // A stored land 4 that is locked now becomes land 1; if it is open, it stays 4. The house and
  // building branches overwrite this with the land on which the building stands.
  arrival.townRef = IsLocked(bag, saved.townRef) ? 1 : saved.townRef;
  // Players who sign in rarely go to their house whatever was stored, others only if they were
  // last seen in it. If the house cannot be entered, both are treated alike by the branches below.
  if (canEnterHouse && (isRare || (saved.inMyTown && saved.buildingType == "House"))) {
    arrival.townRef = bag.House().front()->TownRef();
    arrival.location =
        isRare ? MakeLocation(true, kHouse, kHouseInterior) : MakeSavedLocation(true, kHouse, kHouseInterior, saved);
    arrival.visitJob = std::make_shared<VisitHouseJob>(true, nullptr);
  } else if (saved.inMyTown && saved.buildingType == "Undefined") {
    // The stored type "Undefined" stands for outdoors, so there are no building numbers and no
    // visit job.
    arrival.location = MakeSavedLocation(false, {}, {}, saved);
  } else if (saved.inMyTown) {
    GoIntoBuilding(arrival, bag, saved);
  }
  // If the player was last in another town and does not go to the house, no branch applies and
  // only `townRef` is set.
  return arrival;
}
