/*
 * Maps a type of town object to a row of plain functions, so that the edit mode can preview, find,
 * despawn, add, move and respawn objects without knowing their managers or requests. A caller gets
 * the row from OutdoorKind::Of and tests a function for nullptr before calling it. Previews fill a
 * new data object and hand it to a manager, which makes the controller; the result travels as a
 * Thing. Requests take their details from an Order. The rows hold no state: objects live in the
 * managers and their data in DataManager.
 */
#include "game/interaction/placement/OutdoorKind.h"

#include "engine/platform/log/Log.h"
#include "game/characters/pets/FieldPetController.h"
#include "game/characters/pets/PetHouseController.h"
#include "game/characters/pets/PetHouseManager.h"
#include "game/characters/pets/PetManager.h"
#include "game/data/DataManager.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/player/StorageFacilityData.h"
#include "game/data/player/StorageSpecialtyData.h"
#include "game/data/town/NamePlateData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/LandmarkData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/data/town/buildings/WareHouseData.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/data/town/buildings/WorshipStatueData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/data/town/production/TreeData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/VectorExtensions.h"
#include "game/interaction/placement/UIStatePlaceBase.h"
#include "game/jobs/town/TownObjects.h"
#include "game/net/requests/AquariumRequests.h"
#include "game/net/requests/BeautyShopRequests.h"
#include "game/net/requests/FacilityRequests.h"
#include "game/net/requests/FactoryRequests.h"
#include "game/net/requests/FarmRequests.h"
#include "game/net/requests/FieldDecoRequests.h"
#include "game/net/requests/HouseRequests.h"
#include "game/net/requests/LivestockRequests.h"
#include "game/net/requests/PetRequests.h"
#include "game/net/requests/RanchRequests.h"
#include "game/net/requests/ShopBuildingRequests.h"
#include "game/net/requests/SpecialtyMakerRequests.h"
#include "game/net/requests/TreeRequests.h"
#include "game/net/requests/Unanswered.h"
#include "game/net/requests/WareHouseRequests.h"
#include "game/net/requests/WorshipStatueRequests.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/decorations/FieldDecoController.h"
#include "game/world/decorations/FieldDecoManager.h"
#include "game/world/decorations/FloorTileController.h"
#include "game/world/decorations/FloorTileManager.h"
#include "game/world/decorations/NamePlateController.h"
#include "game/world/decorations/NamePlateManager.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/fields/TreeController.h"
#include "game/world/fields/TreeManager.h"
#include "game/world/ranches/LivestockController.h"
#include "game/world/ranches/LivestockManager.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "game/world/workshops/FacilityController.h"
#include "game/world/workshops/FacilityManager.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "game/world/workshops/SpecialtyMakerController.h"
#include "game/world/workshops/SpecialtyMakerManager.h"
#include "schema/design/Artifact.h"
#include "schema/design/Building.h"
#include "schema/design/Level.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/Common.h"
#include "schema/wire/Facility.h"
#include "schema/wire/Factory.h"
#include "schema/wire/FieldPet.h"
#include "schema/wire/Ranch.h"
#include "schema/wire/Tree.h"

#include <algorithm>

namespace OutdoorKinds {
namespace {

using namespace NetworkHelper;
using Thing = OutdoorKind::Thing;
using Order = OutdoorKind::Order;

constexpr auto kSouth = Kivra::Blueprint::Direction::South;

// The land on which new objects are created. It reads Town without a test, so a town must be
// loaded before a preview is made.
std::int32_t Page() { return DataManager::Instance().Town->TownRefID; }
// Narrows the 64-bit number for requests and look-ups that are given 32 bits. Numbers up to
// 2147483647 survive; 2147483648 would turn negative.
std::int32_t Number(const Order& order) { return static_cast<std::int32_t>(order.No); }

template <class Controller>
Thing ThingOf(const std::shared_ptr<Controller>& controller) {
  // A missing controller gives a Thing whose Ctrl and Object are both null, so callers may test
  // either one.
  return controller ? Thing{controller, controller->GetSceneObject()} : Thing();
}

// ---- Previews

template <class Controller>
Thing Shown(const std::shared_ptr<Controller>& controller) {
  // The controller's own Spawn runs before ThingOf asks it for its scene object.
  if (controller) controller->Spawn();
  return ThingOf(controller);
}

// Serves the data types whose Set takes just number, RefID and town. Types with other parameters,
// such as trees, farms and animals, have their own preview functions below.
template <class Data>
std::shared_ptr<Data> NewData(std::int32_t refID, GridPos cell) {
  auto data = std::make_shared<Data>();
  data->Set(0, refID, Page());
  data->SetPos(*ToProtocolPos(cell), kSouth);
  return data;
}

template <class Data, class Manager>
Thing PreviewOf(std::int32_t refID, GridPos cell) {
  return Shown(Manager::Instance().Spawn(NewData<Data>(refID, cell)));
}

// Creates a preview that looks like the finished building.
template <class Data, class Manager, auto kFinished>
Thing PreviewFinished(std::int32_t refID, GridPos cell) {
  auto data = NewData<Data>(refID, cell);
  // The state is set before the manager spawns the controller, so the controller starts with
  // finished data.
  data->SetState(kFinished, ServerNow());
  // Only factories look up a skin. As the branch is resolved at compile time, ranch and facility
  // data need no FindActiveSkin.
  if constexpr (std::is_same_v<Data, FactoryData>) data->FindActiveSkin();
  return Shown(Manager::Instance().Spawn(data));
}

// Buildings take position and direction directly in Set, which is why NewData does not fit them.
template <class Data>
Thing PreviewBuilding(std::int32_t refID, GridPos cell) {
  auto data = std::make_shared<Data>();
  data->Set(0, refID, Page(), *ToProtocolPos(cell), kSouth);
  if constexpr (std::is_same_v<Data, AquariumData>) data->SetBuildingState(ServerNow(), Kivra::AquariumState::Normal);
  // Rebuilds the id from its type alone, so that the preview carries no number of a real building.
  // BuildingManager looks buildings up by this whole id.
  data->BuildingId = {data->BuildingId.Type()};
  return Shown(BuildingManager::Instance().Spawn(std::shared_ptr<BuildingData>(data)));
}

Thing PreviewTree(std::int32_t refID, GridPos cell) {
  auto data = std::make_shared<TreeData>();
  data->Set(0, refID, Page());
  data->SetGridPos(*ToProtocolPos(cell));
  // The tree is shown as growing, with the latest possible date as its time, a moment that cannot
  // arrive while the player holds the preview.
  data->SetTreeState(Kivra::TreeState::Growing, engine::DateTime::MaxValue(), 0, 0);
  return Shown(TreeManager::Instance().Spawn(data));
}

Thing PreviewFarm(std::int32_t refID, GridPos cell) {
  auto data = std::make_shared<FarmData>();
  data->Set(0, refID, Page(), 0);
  data->SetPos(*ToProtocolPos(cell), kSouth);
  return Shown(FarmManager::Instance().Spawn(data));
}

Thing PreviewAnimal(std::int32_t refID, GridPos cell) {
  auto data = std::make_shared<LivestockData>();
  // The town comes last here, after the date, unlike in the other Set calls. The date is again the
  // latest possible one.
  data->Set(0, refID, 0, engine::DateTime::MaxValue(), Page());
  data->SetPos(*ToProtocolPos(cell));
  return Shown(LivestockManager::Instance().Spawn(IdentifierType::Livestock, data));
}

// IsKindOfTile decides which of two managers owns the ornament. Previews and respawned objects
// both pass through here, so they cannot end up in different managers.
Thing SpawnOrnament(const std::shared_ptr<ArtifactData>& data) {
  return data->IsKindOfTile ? ThingOf(FloorTileManager::Instance().Spawn(data))
                            : ThingOf(FieldDecoManager::Instance().Spawn(data));
}

Thing PreviewDeco(std::int32_t refID, GridPos cell) { return SpawnOrnament(NewData<ArtifactData>(refID, cell)); }

// ---- Objects in the town

template <class Manager>
Thing FindIn(const InstanceID& id) {
  // Only the number is used and the type in the id is ignored, because the row in the table has
  // already chosen the manager.
  return ThingOf(Manager::Instance().Ctrls.Find(id.No()));
}

// Calls Despawn on the managers in the given order, including those that do not have the number.
// Decorations need this, since their id does not tell whether a tile or another ornament is meant.
template <class... Managers>
void DespawnIn(const InstanceID& id) {
  (Managers::Instance().Despawn(id.No()), ...);
}

Thing FindDeco(const InstanceID& id) {
  // Looks among the field decorations first and among the floor tiles only if there is no match.
  Thing deco = FindIn<FieldDecoManager>(id);
  return deco.Ctrl ? deco : FindIn<FloorTileManager>(id);
}

// Buildings of different types share one manager, so the key is the whole id and not just its
// number.
Thing FindBuilding(const InstanceID& id) { return ThingOf(BuildingManager::Instance().Ctrls.Find(id)); }
Thing FindUnlessRuin(const InstanceID& id) {
  return UIStatePlaceBase::IsPlaceSupportID(id) ? FindBuilding(id) : Thing();
}
void DespawnBuilding(const InstanceID& id) { BuildingManager::Instance().Despawn(id); }

// The house can be picked up only from the level that permits entering it. If that level is 5, a
// player of level 4 gets an empty Thing and one of level 5 gets the house.
Thing FindHouse(const InstanceID& id) {
  int level = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::HouseEnter);
  return Me().Level >= level ? FindBuilding(id) : Thing();
}

// A pet and its house have the same number, so one id finds both. This serves the rows of both
// types: whichever of the two is picked up, the pet becomes the main object and the house its
// Follower. Without a pet object the result is empty, even if a house was found.
Thing FindPet(const InstanceID& id) {
  auto number = static_cast<std::int32_t>(id.No());
  Thing pet = ThingOf(PetManager::Instance().FieldPets.Find(number));
  pet.Follower = PetHouseManager::Instance().Ctrls.Find(number);
  return pet.Object ? pet : Thing();
}

// Creates the previews of a pet and its house, which are held together.
Thing PreviewPet(std::int32_t refID, GridPos cell) {
  Kivra::FieldPet pet;
  pet.SetPetRef(refID);
  pet.SetTownRef(Page());
  pet.SetPos(ToProtocolPos(cell));
  pet.SetDirection(kSouth);
  auto data = std::make_shared<FieldPetData>(pet);
  // The house's data comes from the pet's data, so the pet's data must exist before either of them
  // is spawned.
  PetHouseManager::Instance().Spawn(data->PetHouseData);
  PetManager::Instance().Spawn(data);
  // The pet was given no number, so both previews are fetched with an id that holds just the type.
  return FindPet({IdentifierType::FieldPet});
}

void DespawnPet(const InstanceID& id) {
  PetManager::Instance().DespawnFieldPet(static_cast<std::int32_t>(id.No()));
  PetHouseManager::Instance().Despawn(static_cast<std::int32_t>(id.No()));
}

// Works for managers whose data has GridPos and Direction. kAllData names the collection in
// DataManager to search. The object returns to where its data says it stands, so an abandoned move
// leaves it at its old place.
template <class Manager, auto kAllData>
void RespawnIn(std::int64_t number) {
  if (auto data = TownObjects::Shown(DataManager::Instance().*kAllData, number))
    TownObjects::PutDown(Manager::Instance().Spawn(data), data->GridPos, data->Direction);
}

void RespawnDeco(std::int64_t number) {
  auto data = TownObjects::Shown(DataManager::Instance().FieldDecos, number);
  if (!data) return;
  // SpawnOrnament gives the object no origin of its own choosing, so the next step sets it from
  // the data, with the direction.
  Thing deco = SpawnOrnament(data);
  if (!deco.Ctrl) return;
  deco.Ctrl->Placement.SetOrigin(data->GridPos, data->Direction, 0);
  // Comes last, when the tile is back in its manager and has its origin. Other ornaments do not
  // touch the floor grid.
  if (data->IsKindOfTile) FloorTileManager::Instance().ChangeFloorGrid(data->ArtifactRef->Type());
}

void RespawnPet(std::int64_t number) {
  // The pets are searched by a 32-bit number, hence the cast. Pet and house are both created
  // again, because DespawnPet removes both.
  auto pet = TownObjects::Shown(DataManager::Instance().FieldPets, static_cast<std::int32_t>(number));
  if (!pet) return;
  PetHouseManager::Instance().Spawn(pet->PetHouseData);
  PetManager::Instance().Spawn(pet);
}

// ---- Requests

using AddStored = NetworkHelper::Context (*)(std::int32_t, std::shared_ptr<Kivra::GrPos>, Kivra::Blueprint::Direction,
                                             GOAction<bool>::Pointer);
using Buy = NetworkHelper::Context (*)(std::int32_t, GOAction<>::Pointer, GOAction<>::Pointer,
                                       std::shared_ptr<Kivra::AvatarMoneyPay>);

// Places an object from the storage. If there is none, buys one first.
void AddOrBuy(const Order& order, std::int32_t stored, AddStored add, Buy buy) {
  // Copies the order, because after a purchase this runs only when the answer arrives and the
  // caller's order may be gone by then.
  auto place = [order, add] { add(order.RefID, order.Pos, order.Dir, order.Next); };
  // With 2 in the storage the object is placed at once and Pay is not used. With 0 the purchase
  // goes first, and its success leads to the same placing step.
  if (stored > 0) return place();
  // The answer is bound to the target of order.Next, so Next must not be null for a purchase.
  // GiveUp is handed over as the action for a refusal.
  auto request = buy(order.RefID, GOAction<>::New(order.Next->target)->OnLive(place), order.GiveUp, order.Pay);
  // Calls GiveUp also when no answer comes, so that the caller is not left waiting. GiveUp must
  // not be null either.
  NetworkHelper::WhenUnanswered(request, [giveUp = order.GiveUp] { giveUp->Do(); });
}

// The add request is a template argument because the table stores plain function pointers, which
// cannot carry a captured value. Decorations and name plates thus share this function and the
// artifact storage.
template <AddStored kAdd>
void AddArtifact(const Order& order) {
  AddOrBuy(order, Me().Artifact->GetCount(order.RefID), kAdd, SendArtifactItemBuy);
}

void AddStatue(const Order& order) {
  // Statues are counted in a storage of DataManager, not in one of the avatar; otherwise they
  // follow the same steps as artifacts.
  AddOrBuy(order, DataManager::Instance().WorShipStatueSaveData->GetCount(order.RefID),
           SendAvatarActivityBuildingAddReq, SendActivityBuildingBuyReq);
}

void AddFacility(const Order& order) {
  // One request both buys and places a facility, so AddOrBuy with its two steps is not needed and
  // GiveUp is not used. A stored facility is taken out without passing Pay.
  Me().Facility->GetCount2(order.RefID) > 0 ? SendFacilityInvenRemove(order.RefID, order.Pos, order.Dir, order.Next)
                                            : SendFacilityAdd(order.RefID, order.Pos, order.Dir, order.Next, order.Pay);
}

// Specialty makers can only be placed from the storage; they are not for sale here.
void AddMaker(const Order& order) {
  // Reports the refusal at once and sends nothing, so Next may run before this function returns.
  if (Me().Specialty->GetCount(order.RefID) <= 0) return order.Next->Do(false);
  SendSpecialtyMakerAdd(order.RefID, order.Pos, order.Dir, order.Next);
}

// This request takes no callback, so Next is chained to the returned context.
void MoveLandmark(const Order& order) { SendLandmarkMove(Number(order), order.Pos, order.Dir)->Then(order.Next); }

// The pet already exists in the bag, so the request names it by PetNo; RefID is not used.
void AddPet(const Order& order) { SendPetItemTransferFieldPet(order.PetNo, order.Pos, order.Dir)->Then(order.Next); }

// Moves a pet together with its house. Afterwards shows the pet's sign, which was hidden when the pet was picked up.
void MovePet(const Order& order) {
  auto showSign = NetworkHelper::Guard([number = Number(order)] {
    // Looks the house up by number when the guard runs, instead of holding on to it, because it
    // may have been despawned in the meantime.
    if (auto house = PetHouseManager::Instance().Ctrls.Find(number)) house->ShowPetSign(true);
  });
  SendFieldPetMove(Number(order), order.Pos, order.Dir)->Releasing(showSign)->Then(order.Next);
}

// Moves a ranch, and shows its animals again, which were hidden when it was picked up. They also come back if the move
// is refused.
void MoveRanch(const Order& order) {
  // The action is bound to no target and keeps its own copy of the order. The animals are shown
  // before Next runs, and in contrast to the add functions above, Next may be null.
  auto next = GOAction<bool>::New()->OnAlways([order](bool isMoved) {
    if (auto ranch = RanchManager::Instance().Ctrls.Find(order.No)) ranch->ShowLivestocks();
    if (order.Next) order.Next->Do(isMoved);
  });
  SendRanchMove(Number(order), order.Pos, order.Dir, next);
}

// The values of a row follow the order of the fields in OutdoorKind: type, Preview, Find, Despawn,
// Add, Move, Respawn. Values left out at the end stay nullptr, so a new field in the middle of the
// struct would shift the rows. Animals can be previewed and bought, but not found or moved. House,
// warehouse, landmark and shops have no Add. The rows of pet and pet house share their functions,
// apart from Preview and Add.
constexpr OutdoorKind kAll[] = {
    {IdentifierType::Tree, PreviewTree, FindIn<TreeManager>, DespawnIn<TreeManager>,
     [](const Order& o) { SendTreeAdd(o.RefID, o.Pos, o.Next, o.Pay); },
     [](const Order& o) { SendTreeMove(Number(o), o.Pos); }},
    {IdentifierType::Farm, PreviewFarm, FindIn<FarmManager>, DespawnIn<FarmManager>,
     [](const Order& o) { SendFarmAdd(o.RefID, o.Pos, o.Next, o.Pay); },
     [](const Order& o) { SendFarmMove(Number(o), o.Pos, o.Next); }},
    {IdentifierType::Ranch, PreviewFinished<RanchData, RanchManager, Kivra::RanchState::Normal>, FindIn<RanchManager>,
     DespawnIn<RanchManager>, [](const Order& o) { SendRanchAdd(o.RefID, o.Pos, o.Dir, o.Next, o.Pay); }, MoveRanch},
    {IdentifierType::Livestock, PreviewAnimal, nullptr,
     [](const InstanceID&) { LivestockManager::Instance().DespawnDummy(); },
     [](const Order& o) { SendLivestockBuy(o.RefID, static_cast<std::int32_t>(o.RanchNo), o.Next, o.Pay); }},
    {IdentifierType::Factory, PreviewFinished<FactoryData, FactoryManager, Kivra::FactoryState::Normal>,
     FindIn<FactoryManager>, DespawnIn<FactoryManager>,
     [](const Order& o) { SendFactoryAdd(o.RefID, o.Pos, o.Dir, o.Next, o.Pay); },
     [](const Order& o) { SendFactoryMove(o.No, o.Pos, o.Dir, o.Next); }},
    {IdentifierType::Facility, PreviewFinished<FacilityData, FacilityManager, Kivra::FacilityState::Normal>,
     FindIn<FacilityManager>, DespawnIn<FacilityManager>, AddFacility,
     [](const Order& o) { SendFacilityMove(o.No, o.Pos, o.Dir, o.Next); },
     RespawnIn<FacilityManager, &DataManager::Facilities>},
    {IdentifierType::SpecialtyMaker, PreviewOf<SpecialtyMakerData, SpecialtyMakerManager>,
     FindIn<SpecialtyMakerManager>, DespawnIn<SpecialtyMakerManager>, AddMaker,
     [](const Order& o) { SendSpecialtyMakerMove(Number(o), o.Pos, o.Dir, o.Next); },
     RespawnIn<SpecialtyMakerManager, &DataManager::SpecialtyMakers>},
    {IdentifierType::FieldDeco, PreviewDeco, FindDeco, DespawnIn<FieldDecoManager, FloorTileManager>,
     AddArtifact<SendFieldDecoAdd>, [](const Order& o) { SendFieldDecoMove(o.No, o.Pos, o.Dir, o.Next); }, RespawnDeco},
    {IdentifierType::NamePlate, PreviewOf<NamePlateData, NamePlateManager>, FindIn<NamePlateManager>,
     DespawnIn<NamePlateManager>, AddArtifact<SendNamePlateAdd>,
     [](const Order& o) { SendNamePlateMove(o.No, o.Pos, o.Dir, o.Next); },
     RespawnIn<NamePlateManager, &DataManager::NamePlates>},
    {IdentifierType::House, PreviewBuilding<HouseData>, FindHouse, DespawnBuilding, nullptr,
     [](const Order& o) { SendHouseMove(o.Pos, o.Dir, o.Next); }},
    {IdentifierType::WareHouse, PreviewBuilding<WareHouseData>, FindBuilding, DespawnBuilding, nullptr,
     [](const Order& o) { SendWareHouseMove(o.No, o.Pos, o.Dir, o.Next); }},
    {IdentifierType::Aquarium, PreviewBuilding<AquariumData>, FindBuilding, DespawnBuilding,
     [](const Order& o) { SendAquariumAdd(o.RefID, o.Pos, o.Dir, o.Next, o.Pay); },
     [](const Order& o) { SendAquariumMove(o.Pos, o.Dir, o.Next); }},
    {IdentifierType::Landmark, PreviewBuilding<LandmarkData>, FindUnlessRuin, DespawnBuilding, nullptr, MoveLandmark},
    {IdentifierType::WorShipStatue, PreviewBuilding<WorshipStatueData>, FindBuilding, DespawnBuilding, AddStatue,
     [](const Order& o) { SendActivityBuildingMoveReq(o.No, o.Pos, o.Dir, o.Next); }},
    {IdentifierType::Shop, PreviewBuilding<ShopData>, FindUnlessRuin, DespawnBuilding, nullptr,
     [](const Order& o) { SendShopMove(Number(o), o.Pos, o.Dir); }},
    {IdentifierType::BeautyShop, nullptr, FindUnlessRuin, nullptr, nullptr,
     [](const Order& o) { SendBeautyShopMove(o.Pos, o.Dir); }},
    {IdentifierType::CraftShop, nullptr, FindBuilding},  // the servers have no request to move it
    {IdentifierType::FieldPet, PreviewPet, FindPet, DespawnPet, AddPet, MovePet, RespawnPet},
    {IdentifierType::PetHouse, nullptr, FindPet, DespawnPet, nullptr, MovePet, RespawnPet},
};

}  // namespace
}  // namespace OutdoorKinds

const OutdoorKind& OutdoorKind::Of(IdentifierType type) {
  static constexpr OutdoorKind kNone;
  // Takes the first row with the type, so a second row for the same type would have no effect.
  // Both the rows and kNone last as long as the program, so callers may keep the reference.
  auto* kind = std::ranges::find(OutdoorKinds::kAll, type, &OutdoorKind::Type);
  return kind == std::end(OutdoorKinds::kAll) ? kNone : *kind;
}
