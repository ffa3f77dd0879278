/*
 * Finds the most useful of the player's own things for a task and leads the player to it. Searches
 * through farms, trees, ranches, factories, facilities and specialty makers give candidates a
 * rank, keep the first with the highest, and pass it to LeadTo(). That function deals with a
 * foreign town, another land and being indoors before it looks up the scene object and calls the
 * final step. The things come from DataManager and their objects from the world managers, so a
 * thing can be known without having an object. Stuff() sits on top: it works out what produces an
 * item, tries the player's own things first and then falls back to the catalogue functions of
 * ShortCutGuides.
 */
#include "game/interaction/guidance/ShortCutHelper.h"

#include "engine/platform/log/Log.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/ShellfishData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/data/town/production/TreeData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/interaction/guidance/ShortCutGuides.h"
#include "game/tutorial/BeginnerGuide.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/animals/AnimalController.h"
#include "game/world/animals/AnimalManager.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/fields/TreeController.h"
#include "game/world/fields/TreeManager.h"
#include "game/world/finds/ShellfishController.h"
#include "game/world/finds/ShellfishManager.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "game/world/workshops/FacilityController.h"
#include "game/world/workshops/FacilityManager.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "game/world/workshops/SpecialtyMakerController.h"
#include "game/world/workshops/SpecialtyMakerManager.h"
#include "schema/design/Animal.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/design/Fish.h"
#include "schema/design/Level.h"
#include "schema/design/Livestock.h"
#include "schema/design/Specialty.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Common.h"
#include "schema/wire/Facility.h"
#include "schema/wire/Factory.h"
#include "schema/wire/FactoryProduct.h"
#include "schema/wire/Ranch.h"

#include <algorithm>
#include <optional>

namespace ShortCutHelper {
namespace {

using GameConfig::Contents::TownRefID_Default;
// How well a thing suits the task; empty if the thing is not a candidate.
using Priority = std::optional<int>;

// Asks for the instance on each call, so nothing about the player or the land is kept between
// calls.
DataManager& Data() { return DataManager::Instance(); }
bool IsHere(std::int32_t townRefID) { return townRefID == Data().Town->TownRefID; }

// Being ready outweighs being near: ready here is 4, ready elsewhere 3, not ready here 2, not
// ready elsewhere 1. Callers use 0 for a last resort, which loses to all of these but still beats
// having no candidate.
int Rank(bool isReady, std::int32_t townRefID) { return (isReady ? 3 : 1) + (IsHere(townRefID) ? 1 : 0); }

// Things on other lands count only if the player's level allows hired workers.
bool IsWithinReach(std::int32_t townRefID) {
  int level = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::Master);
  return IsHere(townRefID) || Me().Level >= level;
}

// A number of 0 or less accepts any design, but a thing whose design is missing fails even then.
template <class Design>
bool IsOfKind(const std::shared_ptr<Design>& design, std::int32_t refID) {
  return design && (refID <= 0 || design->ID() == refID);
}

template <class Item>
bool IsItem(const std::shared_ptr<Item>& item, std::int32_t itemRef) {
  return item && item->ItemRef() == itemRef;
}

// Returns the first matching row in the order of the table, or an empty pointer. The rows are
// passed on by reference, so the table must not hold empty ones.
template <class Table, class Condition>
auto FirstDesign(const Table& table, Condition condition) {
  decltype(table->Records().begin()->second) none;
  for (const auto& [id, row] : table->Records()) {
    if (condition(*row)) return row;
  }
  return none;
}

// Keeps the first candidate with the highest rank.
template <class Thing>
struct Best {
  void Consider(const std::shared_ptr<Thing>& candidate, Priority rank) {
    // An empty optional compares as less than any number and equal to another empty one. A thing
    // that is no candidate is therefore turned away here, while a first candidate of rank 0 gets
    // in. On a tie the earlier thing stays.
    if (rank <= priority) return;
    thing = candidate;
    priority = rank;
  }

  std::shared_ptr<Thing> thing;
  Priority priority;
};

// The result is empty if the ranking rejects everything. The map must not hold empty pointers, as
// each thing is dereferenced for its rank.
template <class Thing, class Ranking>
std::shared_ptr<Thing> BestOf(const DataManager::Map<std::int64_t, Thing>& all, Ranking ranking) {
  Best<Thing> best;
  for (const auto& [no, thing] : all) best.Consider(thing, ranking(*thing));
  return best.thing;
}

// Returns nullptr if the manager has no controller for this number. The final steps pass that on
// to Focus(), which turns it into false.
template <class Manager>
engine::SceneObject* ObjectIn(std::int64_t no) {
  auto controller = Manager::Instance().Ctrls.Find(no);
  return controller ? controller->GetSceneObject() : nullptr;
}

// Calls `arrive` if the player is outdoors on the thing's land. Otherwise points the way there.
template <class Manager, class Thing, class Number, class Arrive>
bool LeadTo(const std::shared_ptr<Thing>& thing, Number Thing::* no, bool dryRun, Arrive arrive) {
  // This check comes before the one for an empty `thing`, so in another player's town the answer
  // is true even if the search found nothing.
  if (!Data().IsInMyTown()) return dryRun || PointHome();
  if (!thing) return false;
  // The land comes before the room, because UiMultiTown() handles being indoors itself. Indoors on
  // the right land, the way out is the next step.
  if (!IsHere(thing->TownRefID)) return UiMultiTown(thing->TownRefID, dryRun);
  if (!Data().IsOutdoor()) return ShowArrowAtWarp(dryRun);
  // A dry run stops here and doesn't check that the object exists in the scene, so it can be true
  // where the real call returns false.
  return dryRun || arrive(ObjectIn<Manager>((*thing).*no));
}

// Planted farms get 0, below the 1 or 2 of an empty one. The result is thus a planted farm if none
// is empty, and an empty pointer only if there are no farms.
std::shared_ptr<FarmData> BestEmptyFarm() {
  return BestOf(Data().Farms, [](const FarmData& farm) { return farm.HasCrop() ? 0 : Rank(false, farm.TownRefID); });
}

bool IsBuilt(const FacilityData& facility) { return facility.FacilityState == Kivra::FacilityState::Normal; }

// If the best facility is not finished yet, it is selected instead of used.
template <class Use>
bool LeadToFinishedFacility(std::int32_t facilityRefID, Use use) {
  // Unfinished facilities stay in the running with a lower rank. A finished one on another land
  // has 3 and so beats an unfinished one here with 2.
  auto best = BestOf(Data().Facilities, [=](const FacilityData& facility) -> Priority {
    if (!IsOfKind(facility.FacilityRef, facilityRefID)) return {};
    return Rank(IsBuilt(facility), facility.TownRefID);
  });
  // LeadTo() calls the lambda before it returns and only for a thing that was found, so the
  // captured reference to `best` is valid and not empty.
  return LeadTo<FacilityManager>(best, &FacilityData::FacilityID, false, [&](engine::SceneObject* facility) {
    return IsBuilt(*best) ? use(facility) : FocusAndSelect(facility);
  });
}

// Here an empty optional stands for any maker. A number of 0 is compared like any other and is no
// wildcard.
bool LeadToMaker(std::optional<std::int32_t> stuffRefID, bool dryRun) {
  auto best = BestOf(Data().SpecialtyMakers, [=](const SpecialtyMakerData& maker) -> Priority {
    if (stuffRefID && !(maker.SpecialtyMakerRef && IsItem(maker.SpecialtyMakerRef->Stuff(), *stuffRefID))) return {};
    return Rank(maker.HasProduct(), maker.TownRefID);
  });
  return LeadTo<SpecialtyMakerManager>(best, &SpecialtyMakerData::SpecialtyMakerID, dryRun,
                                       [](engine::SceneObject* maker) { return FocusAndPoint(maker); });
}

// Leads to a factory, preferably one with a finished product `stuffRefID`, or with any finished product if that is 0.
bool LeadToFactory(std::int32_t factoryRefID, std::int32_t stuffRefID, bool dryRun) {
  // Shared by all factories in the search: with a `stuffRefID` of 0 any finished product makes a
  // factory ready.
  auto isWanted = [=](const auto& product) { return stuffRefID == 0 || product->ItemRef() == stuffRefID; };
  auto best = BestOf(Data().Factories, [=](const FactoryData& factory) -> Priority {
    if (!IsOfKind(factory.FactoryRef, factoryRefID) || !IsWithinReach(factory.TownRefID)) return {};
    bool isReady = std::ranges::any_of(factory.GetCompleteProductList(), isWanted);
    // A factory that waits to be built and has no wanted product gets 0, so it is chosen only if
    // no other is left. A built one without the product gets 1 or 2, and one that has it gets 3 or
    // 4.
    return !isReady && factory.FactoryState == Kivra::FactoryState::WaitForBuild ? 0 : Rank(isReady, factory.TownRefID);
  });
  return LeadTo<FactoryManager>(best, &FactoryData::FactoryID, dryRun, FocusAndSelect);
}

// Returns an empty optional if no shellfish with this item is found.
std::optional<bool> LeadToShellfishWith(std::int32_t itemRefID, bool dryRun) {
  // Shellfish are found only on the default land, so elsewhere the first match already decides the
  // result. On that land, a match without a controller is passed over for the next one.
  for (const auto& [no, shellfish] : Data().Shellfishes) {
    if (!shellfish->ShellfishRef || shellfish->ShellfishRef->Reward() != itemRefID) continue;
    if (!IsHere(TownRefID_Default)) return UiMultiTown(TownRefID_Default, dryRun);
    if (auto ctrl = ShellfishManager::Instance().Ctrls.Find(shellfish->InstanceID)) return Shellfish(ctrl, dryRun);
  }
  return std::nullopt;
}

}  // namespace

// Looks for the source of the item table by table, and the first table that knows the item decides
// the result, even if that is false. The order of the blocks therefore matters for an item with
// several sources.
bool Stuff(std::int32_t itemRefID, bool dryRun) {
  if (!Data().IsOutdoor()) return false;
  // In another player's town a dry run is true for any item, as the real call would point home.
  if (!Data().IsInMyTown()) return dryRun || PointHome();
  const BlueprintTables& designs = Designs();
  // The player's own factory is tried first and the catalogue second. A recipe that names an
  // unknown factory ends the search with false.
  if (auto recipe = designs.FactoryRecipe->Item(itemRefID)) {
    std::int32_t factory = recipe->Factory();
    return designs.Factory->Item(factory) && (LeadToFactory(factory, itemRefID, dryRun) || UiFactory(factory, dryRun));
  }
  if (auto animal = FirstDesign(designs.Livestock, [=](auto& row) { return IsItem(row.Product(), itemRefID); })) {
    return Livestock(animal->ID(), dryRun) || UiLivestock(animal->ID(), dryRun);
  }
  if (auto tree = FirstDesign(designs.Tree, [=](auto& row) { return row.FruitID() == itemRefID; })) {
    return Tree(tree->ID(), dryRun) || UiTree(tree->ID(), dryRun);
  }
  // Three steps: a farm where this crop grows, then a plot to sow it on, then the catalogue.
  if (designs.Crop->Item(itemRefID)) return Crop(itemRefID, dryRun) || Farm(dryRun) || UiFarm(dryRun);
  // The optional separates "no such shellfish", which lets the search go on, from "found, but it
  // can't be shown", which ends it with false.
  if (auto isFound = LeadToShellfishWith(itemRefID, dryRun)) return *isFound;
  if (FirstDesign(designs.FishGrade, [=](auto& row) { return IsItem(row.StuffReward(), itemRefID); })) {
    return Fishing(dryRun);
  }
  if (auto gift = FirstDesign(designs.AnimalRewardSeq, [=](auto& row) { return row.SpecialReward() == itemRefID; })) {
    return Animal(gift->AnimalId(), dryRun);
  }

  // No table names a source for the item, so its own row decides: specialties are known by a part
  // of their name, and of the rest only ExpandRare items lead to the delivery pot.
  auto stuff = designs.Stuff->Item(itemRefID);
  if (!stuff) return false;
  if (stuff->Name().find("Stuff_Specialty") != std::string::npos) return SpecialtyMaker(itemRefID, dryRun);
  return stuff->Rare() == Kivra::Blueprint::StuffRare::ExpandRare && DeliveryPot(dryRun);
}

bool Factory(std::int32_t factoryRefID) {
  // Without a given kind, finished factories are welcome too, and one with a finished product
  // comes first.
  if (factoryRefID == 0) return LeadToFactory(0, 0, false);
  auto best = BestOf(Data().Factories, [=](const FactoryData& factory) -> Priority {
    bool isMeant = IsOfKind(factory.FactoryRef, factoryRefID) && IsWithinReach(factory.TownRefID);
    if (!isMeant || factory.FactoryState != Kivra::FactoryState::WaitForBuild) return {};
    return Rank(false, factory.TownRefID);
  });
  return LeadTo<FactoryManager>(best, &FactoryData::FactoryID, false, FocusAndSelect);
}

// Trees with fruit get 3 or 4, other living ones 1 or 2. Dead ones get 0 and are chosen only if
// nothing else of this kind is within reach.
bool Tree(std::int32_t treeRefID, bool dryRun) {
  auto best = BestOf(Data().Trees, [=](const TreeData& tree) -> Priority {
    using State = TreeData::TreeState;
    if (!IsOfKind(tree.TreeRef, treeRefID) || !IsWithinReach(tree.TownRefID)) return {};
    return tree.State() == State::Dead ? 0 : Rank(tree.State() == State::HasFruit, tree.TownRefID);
  });
  return LeadTo<TreeManager>(best, &TreeData::ID, dryRun, FocusAndSelect);
}

bool Farm(bool dryRun) {
  // If any plot exists, the result of LeadTo() is final, and the catalogue isn't tried even if
  // that is false.
  if (auto best = BestEmptyFarm()) return LeadTo<FarmManager>(best, &FarmData::FarmID, dryRun, FocusAndSelect);
  return Data().IsOutdoor() &&
         (dryRun || OfferToPlace(CatalogueTab::FarmAndTree, GameConfig::Contents::PropRefID_Farm));
}

// Opens the catalogue at the first farm design even if the player has plots, unlike Farm(), which
// does so only without any.
bool UiFarm(bool dryRun) {
  if (!Data().IsOutdoor()) return ShowArrowAtWarp(dryRun);
  if (dryRun) return true;
  if (!Data().IsInMyTown()) return PointHome();
  auto design = FirstDesign(Designs().Farm, [](auto&) { return true; });
  OpenCatalogue(CatalogueTab::FarmAndTree, design ? design->ID() : 0);
  auto best = BestEmptyFarm();
  auto& camera = GameManager::Scene->CameraController;
  // The camera goes to the best plot. If there is none, or it has no object in the scene, the
  // camera turns to a fixed point instead.
  if (!(best && Focus(ObjectIn<FarmManager>(best->FarmID))) && camera)
    camera->SetLookAtTarget(engine::Vector3{0, 0, 10});
  return true;
}

// Ranks farms that can be harvested above those where the crop still grows. Farms without a crop
// drop out, even for a `cropRefID` of 0.
bool Crop(std::int32_t cropRefID, bool dryRun) {
  auto best = BestOf(Data().Farms, [=](const FarmData& farm) -> Priority {
    if (!IsOfKind(farm.CropRef, cropRefID)) return {};
    return Rank(farm.CanHarvest(), farm.TownRefID);
  });
  return LeadTo<FarmManager>(best, &FarmData::FarmID, dryRun, FocusAndSelect);
}

bool Ranch(std::int32_t ranchRefID) {
  auto best = BestOf(Data().Ranches, [=](const RanchData& ranch) -> Priority {
    bool isFinished = ranch.RanchState == Kivra::RanchState::Normal;
    if (!IsOfKind(ranch.RanchRef, ranchRefID) || !IsWithinReach(ranch.TownRefID)) return {};
    // With a given kind, finished ranches drop out here. With 0 they stay and rank above those
    // under construction.
    if (isFinished && ranchRefID > 0) return {};
    return Rank(isFinished, ranch.TownRefID);
  });
  return LeadTo<RanchManager>(best, &RanchData::RanchID, false, FocusAndSelect);
}

// Ranks animals but remembers their ranches, so a ranch is judged by its best animal: one with a
// product on the shown land gives its ranch 4, however many others have none. Animals whose ranch
// isn't in the data are skipped.
bool Livestock(std::int32_t livestockRefID, bool dryRun) {
  Best<RanchData> best;
  for (const auto& animal : Data().Livestocks) {
    if (!IsOfKind(animal->LivestockRef, livestockRefID) || !IsWithinReach(animal->TownRefID)) continue;
    auto home = GetOrNull(Data().Ranches, animal->RanchNo);
    if (home) best.Consider(home, Rank(animal->HasProduct(), home->TownRefID));
  }
  return LeadTo<RanchManager>(best.thing, &RanchData::RanchID, dryRun, FocusAndSelect);
}

bool UiLivestock(std::int32_t livestockRefID, bool dryRun) {
  auto animal = Designs().Livestock->Item(livestockRefID);
  // An unknown number is refused, but 0 goes on without an animal and then accepts ranches of any
  // type.
  if (livestockRefID != 0 && !animal) return false;
  auto best = BestOf(Data().Ranches, [&](const RanchData& ranch) -> Priority {
    if (!ranch.RanchRef || (animal && ranch.RanchRef->Type() != animal->Type())) return {};
    // Room counts as being ready: a ranch with space on another land gets 3 and wins over a full
    // one here with 2. A full ranch is still used if no other fits.
    return Rank(!ranch.IsFull(), ranch.TownRefID);
  });
  if (best) {
    return LeadTo<RanchManager>(best, &RanchData::RanchID, dryRun, [=](engine::SceneObject* ranch) {
      // The result of Focus() is ignored on purpose of the next call: the catalogue opens even if
      // the ranch has no object in the scene.
      Focus(ranch);
      OpenCatalogue(CatalogueTab::Ranch, livestockRefID);
      return true;
    });
  }

  if (!Data().IsOutdoor()) return ShowArrowAtWarp(dryRun);
  if (dryRun) return true;
  // Looks for a ranch design of the animal's type. Without an animal nothing matches, and the 0 in
  // `livestockRefID` then opens the catalogue without an arrow.
  auto home = FirstDesign(Designs().Ranch, [&](auto& row) { return animal && row.Type() == animal->Type(); });
  return OfferToPlace(CatalogueTab::Ranch, home ? home->ID() : livestockRefID);
}

bool Facility(std::int32_t facilityRefID) { return LeadToFinishedFacility(facilityRefID, FocusAndSelect); }

// Facilities that wait to be built get 1 or 2 and all others 0. If none waits, this still leads to
// another one of the kind, where Factory() with a given number would return false.
bool BuildFacility(std::int32_t facilityRefID) {
  auto best = BestOf(Data().Facilities, [=](const FacilityData& facility) -> Priority {
    if (!IsOfKind(facility.FacilityRef, facilityRefID)) return {};
    return facility.FacilityState == Kivra::FacilityState::WaitForBuild ? Rank(false, facility.TownRefID) : 0;
  });
  return LeadTo<FacilityManager>(best, &FacilityData::FacilityID, false, FocusAndSelect);
}

// Points an arrow at the finished facility instead of selecting it, so the tap is left to the
// player. The guide is told of the target first, as in ShowArrowOnUI().
bool UseFacility(std::int32_t facilityRefID) {
  return LeadToFinishedFacility(facilityRefID, [](engine::SceneObject* facility) {
    BeginnerGuide::OnClickTarget();
    return FocusAndPoint(facility);
  });
}

bool MoveFacility(std::int32_t facilityRefID) {
  return LeadToFinishedFacility(facilityRefID, [](engine::SceneObject* facility) {
    if (!Focus(facility)) return false;
    if (auto& camera = GameManager::Scene->CameraController) camera->SetZoomRate(2);
    // The routine goes on after this call has returned and takes a Ref, which lets it notice when
    // the facility disappears. It runs on GameMain, and without that the camera still moves and
    // the result is true.
    if (GameManager::GameMain) GameManager::GameMain->StartRoutine(ShowArrowOnEdit(facility));
    return true;
  });
}

bool SpecialtyMaker(std::int32_t stuffRefID, bool dryRun) { return LeadToMaker(stuffRefID, dryRun); }
bool SpecialtyMaker() { return LeadToMaker(std::nullopt, false); }

// Indoors a dry run reports whether there is a door to point at. Outdoors the real call turns the
// camera to the animal without selecting it, and 0 accepts whichever animal the manager offers.
bool Animal(std::int32_t animalRefID, bool dryRun) {
  if (!Data().IsOutdoor()) return ShowArrowAtWarp(dryRun);
  if (dryRun) return false;
  AnimalManager& animals = AnimalManager::Instance();
  if (animalRefID != 0) return Focus(animals.FindByRefID(animalRefID));
  auto any = animals.GetAnimalController();
  return any && Focus(any->AnimalObject());
}

// Leads to the default land first. There it tries the shellfish in the given area one after
// another and stops at the first that has a scene object. Indoors it returns false and doesn't
// point to the door.
bool WildObject() {
  if (!IsHere(TownRefID_Default)) return UiMultiTown(TownRefID_Default, false);
  if (!Data().IsOutdoor()) return false;
  for (const auto& shellfish : ShellfishManager::Instance().FindInRect({-100, 100, -100, 100})) {
    if (FocusAndSelect(shellfish->GetSceneObject())) return true;
  }
  return false;
}

// Doesn't check the land, so the caller must already have a controller from the shown one, as
// LeadToShellfishWith() does.
bool Shellfish(const std::shared_ptr<ShellfishController>& ctrl, bool dryRun) {
  if (!ctrl) return false;
  if (!Data().IsOutdoor()) return ShowArrowAtWarp(dryRun);
  return dryRun || FocusAndSelect(ctrl->GetSceneObject());
}

}  // namespace ShortCutHelper
