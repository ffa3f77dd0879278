/*
 * Takes the player through the doors of the current town: into the house or another building, and
 * out again. DoorJob::Do() fixes the order of the stages, while the derived jobs decide which
 * scene becomes current, what is set up in it and how the arrival ends. prevSceneInfo carries the
 * old place through all of this, for the events and for the jobs that lead outdoors. The last
 * interface steps are handed to the fade-in, which is only queued while the transition is visible.
 */
#include "game/jobs/town/VisitJobs.h"

#include "engine/math/Random.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/GameManager.h"
#include "game/core/events/EventBase.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/WarpContext.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/BeautyShopData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/games/LemurGameJobs.h"
#include "game/jobs/town/SceneChange.h"
#include "game/jobs/town/TownSceneJobs.h"
#include "game/net/requests/SessionRequests.h"
#include "game/npc/NPCManager.h"
#include "game/services/quests/QuestManager.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/transition/UISceneTransition.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/ShopController.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/markers/Warp.h"
#include "game/world/play/TraitPropActionPointLie.h"
#include "game/world/play/TraitPropActionPointSit.h"
#include "game/world/rooms/FurnitureController.h"
#include "game/world/rooms/FurnitureManager.h"
#include "game/world/rooms/HouseInteriorController.h"
#include "game/world/rooms/InteriorManager.h"
#include "schema/design/Building.h"
#include "schema/design/Fish.h"

#include <fmt/format.h>

namespace {

DataManager& Data() { return DataManager::Instance(); }

// Returns the grade of a building, which also decides on its room, or 0 if the building has no grades.
std::int32_t FindGrade(const BuildingData& building) {
  // A shop without a ShopRef also gives 0, and the other kinds below treat their references the
  // same way.
  if (auto* shop = dynamic_cast<const ShopData*>(&building)) return shop->ShopRef ? shop->ShopRef->ID() : 0;
  if (auto* aquarium = dynamic_cast<const AquariumData*>(&building)) {
    return aquarium->AquariumRef ? aquarium->AquariumRef->ID() : 0;
  }
  auto* beautyShop = dynamic_cast<const BeautyShopData*>(&building);
  return beautyShop && beautyShop->BeautyShopRef ? beautyShop->BeautyShopRef->ID() : 0;
}

// Returns the data of the building's room, or nullptr for the craft shop.
std::shared_ptr<InteriorData> FindInterior(const BuildingData& building) {
  if (auto* shop = dynamic_cast<const ShopData*>(&building)) return shop->InteriorData;
  if (auto* aquarium = dynamic_cast<const AquariumData*>(&building)) return aquarium->InteriorData;
  auto* beautyShop = dynamic_cast<const BeautyShopData*>(&building);
  return beautyShop ? beautyShop->InteriorData : nullptr;
}

void LoadInterior(const std::shared_ptr<InteriorData>& interior) {
  auto room = InteriorManager::Instance().Spawn(interior);
  // VisitBuildingJob passes nullptr on for the craft shop. If no room comes back, the indoor grid
  // is left as it is.
  if (!room) return;
  engine::Vector2 gridOffset, edgeOffset;
  // Both calls also fill in their offset, so they have to come before LoadIndoor().
  const CData::GridByteData* cells = room->GetIndoorGridData(gridOffset);
  const CData::GridByteData* edges = room->GetIndoorEdgeData(edgeOffset);
  GridSystem::Instance().LoadIndoor(cells, gridOffset, edges, edgeOffset);
  // Resets the cell of the doorstep: people walk over it, and furniture there would lock them in.
  if (const Warp* exit = SceneHelper::FindExitWarp()) {
    // This works on the grid that LoadIndoor() has just filled, so it cannot be moved further up.
    auto [x, y] = MathFunctions::GetGridPosByPhysicPos(exit->object->Position());
    GridSystem::Instance().GetPlaceGridByGridPos(x, y) = GridIndoorPlace(x, y);
  }
}

void MeetPeople() {
  NPCManager::Instance().Load();
  UIManager::Instance().PrepareResidentAvatarPicture();
}

void FinishVisit() {
  // The basic state is only the fallback for when the lemur game's function returns false.
  if (!Jobs::ApplyLemurGameStateAfterEnteringBuilding()) UIManager::Instance().ChangeToBasicState();
}

// Unlike in FinishVisit(), the basic state is set without a condition. The lemur game's state is
// applied last, so that the basic state does not replace it.
void FinishLeaving() {
  CutsceneManager::Instance().StartNextTutorial();
  UIManager::Instance().ChangeToBasicState();
  QuestManager::Instance().MainQuestNpcSetting();
  Jobs::ApplyLemurGameStateAfterLeavingBuilding();
}

}  // namespace

// ---- What all door jobs have in common

DoorJob::DoorJob(std::string name, std::shared_ptr<WarpContext> warpCtx)
    : name(std::move(name)), warpCtx(std::move(warpCtx)) {}

std::string DoorJob::Describe(std::string_view event) const { return fmt::format("{} (@{})", event, name); }

void DoorJob::Tell(E_WORLD_EVENT event) const {
  // Do() calls this after the switch, so the question is about the new place, while prevSceneInfo
  // describes the old one. prevSceneInfo must be set by then, as it is dereferenced below.
  bool isIndoor = !Data().IsOutdoor();
  GameManager::OnSceneEvent(event,
                            Describe(event == E_WORLD_EVENT::SCENE_CHANGED ? "SCENE_CHANGED" : "SCENE_PREPARING"),
                            isIndoor ? SceneChange::MakeArgs<IndoorSceneChangedEventArgs>(*prevSceneInfo)
                                     : SceneChange::MakeArgs<OutdoorSceneChangedEventArgs>(*prevSceneInfo));
}

static void ClearPrevScene() {
  // A TownID of 0 stands for no current place: there is nothing to unload, and the scene type
  // stays as it is.
  if (Data().GetWorldScene().TownID == 0) return;
  // The current scene is still the old one here, so IsOutdoor() tells which kind of place has to
  // be unloaded.
  Data().IsOutdoor() ? GameManager::UnloadOutdoor() : GameManager::UnloadIndoor();
  GameManager::SetCurrentSceneType(SceneType::TownIdle);
}

// The order of the stages matters. Listeners hear of the change while the old place still exists.
// ClearPrevScene() reads the current scene to find out what to unload, so it must run before
// SwitchToNewSceneContext(). ApplyPayloadToScene() in turn needs the new context, for example its
// InteriorID.
engine::Routine DoorJob::Do() {
  // This must be a copy, because SwitchToNewSceneContext() replaces the current scene while the
  // old values are still needed.
  prevSceneInfo = std::make_shared<WorldSceneData>(Data().GetWorldScene());
  GameManager::OnSceneEvent(E_WORLD_EVENT::SCENE_BEFORE_CHANGING, Describe("SCENE_BEFORE_CHANGING"), prevSceneInfo);
  co_yield nullptr;
  ClearPrevScene();
  co_yield nullptr;
  SwitchToNewSceneContext();
  co_yield nullptr;
  ApplyPayloadToScene();
  co_yield nullptr;
  Tell(E_WORLD_EVENT::SCENE_PREPARING);
  co_yield nullptr;
  // Yields the derived job's own routine, so that its steps, including its waits, run as the last
  // stage of this one.
  co_yield Arrive();
}

// ---- Into the house

VisitHouseJob::VisitHouseJob(bool visitTown, std::shared_ptr<WarpContext> warpCtx)
    : DoorJob("VisitHouseJob", std::move(warpCtx)), visitTown(visitTown) {}

void VisitHouseJob::SwitchToNewSceneContext() {
  auto house = Data().GetHouse();
  if (!house) throw std::runtime_error("The town has no house to go into");
  const TownData& town = *Data().Town;
  // The house passes its grade and its room's number separately: a HouseRef of 4 and a room number
  // of 12 are handed over as 4 and 12. A house without a HouseRef has grade 0.
  GameManager::SetCurrentScene(town.ID, town.TownRefID, house->BuildingId, house->HouseRef ? house->HouseRef->ID() : 0,
                               house->InteriorId, static_cast<std::int32_t>(house->InteriorId.No()), 0);
}

void VisitHouseJob::ApplyPayloadToScene() {
  // The InteriorID comes from the scene that the previous stage has made current.
  SceneChange::PlaceAvatar(warpCtx.get(), Data().GetWorldScene().InteriorID);
  auto house = Data().GetHouse();
  if (auto room = Data().GetInterior<HouseInteriorData>(house->InteriorId, house->TownRefID)) {
    LoadInterior(room);
    // The decoration is applied to the spawned controller, so this has to follow LoadInterior(),
    // which may not have produced one.
    if (auto loaded = InteriorManager::Instance().Find<HouseInteriorController>()) loaded->ApplyRoomDeco();
  }
  MeetPeople();
}

// Lets the player's character lie or sit on a random piece of furniture.
void VisitHouseJob::RestAtHome() {
  // Both kinds of furniture go into one list and each entry is equally likely: with 2 places to
  // lie and 6 to sit, the player lies down in 2 of 8 cases on average.
  auto places = FurnitureManager::Instance().FindWith<TraitPropActionPointLie>();
  for (const auto& seat : FurnitureManager::Instance().FindWith<TraitPropActionPointSit>()) places.push_back(seat);
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  // An empty list has to stop here, since the draw below needs at least one index.
  if (places.empty() || !player) return;
  const auto& chosen = places[engine::RandomRange(0, static_cast<int>(places.size()))];
  CharacterHelper::SetPropAttached(*player, *chosen->Object->GetTraitPropActionPoint(), {});
}

engine::Routine VisitHouseJob::Arrive() {
  // After a sign-in or a journey, the town is first marked as configured and the server is told
  // that loading has finished, unless the player is riding. From outdoors the town was already
  // complete, so only the spawn is announced.
  if (visitTown) {
    SceneChange::SetTownConfigured(Describe("TOWN_CONFIGURED"));
    co_yield nullptr;
    RestAtHome();
    if (!SceneChange::IsPlayerRiding()) NetworkHelper::SendTownLoadFinished();
  } else {
    JobHelper::Push(SceneChange::NotifySpawn);
  }
  Tell(E_WORLD_EVENT::SCENE_CHANGED);
  co_yield nullptr;
  if (UISceneTransition::IsVisible) SceneChange::QueueFadeIn(FinishVisit);
  // Comes late on purpose: the old place has been unloaded and the new one set up, so what is
  // unused by now belongs to neither.
  GameManager::UnloadUnusedAssets(true, false);
}

// ---- Into another building

VisitBuildingJob::VisitBuildingJob(const InstanceID& buildingID, bool visitTown, std::shared_ptr<WarpContext> warpCtx)
    : DoorJob("VisitBuildingJob", std::move(warpCtx)), buildingID(buildingID), visitTown(visitTown) {}

void VisitBuildingJob::SwitchToNewSceneContext() {
  // Kept in a member because ApplyPayloadToScene() uses it a stage later without a check. The
  // exception below guarantees that it is set by then.
  buildingData = GetOrNull(Data().Buildings, buildingID);
  if (!buildingData) throw std::runtime_error("The town has no such building to go into");
  const TownData& town = *Data().Town;
  std::int32_t grade = FindGrade(*buildingData);
  // The grade is passed twice, for the building and for its room: a shop of grade 3 gives 3 and 3,
  // the craft shop 0 and 0.
  GameManager::SetCurrentScene(town.ID, town.TownRefID, buildingData->BuildingId, grade, buildingData->InteriorId,
                               grade, 0);
}

void VisitBuildingJob::ApplyPayloadToScene() {
  SceneChange::PlaceAvatar(warpCtx.get(), Data().GetWorldScene().InteriorID);
  LoadInterior(FindInterior(*buildingData));
  MeetPeople();
}

engine::Routine VisitBuildingJob::Arrive() {
  if (visitTown) SceneChange::SetTownConfigured(Describe("TOWN_CONFIGURED"));
  Tell(E_WORLD_EVENT::SCENE_CHANGED);
  co_yield nullptr;
  if (UISceneTransition::IsVisible) {
    // From outdoors, or when riding, the spawn is announced. Only a player who has come from a
    // sign-in or another town and is not riding reports the town as loaded.
    bool isKnown = !visitTown || SceneChange::IsPlayerRiding();
    isKnown ? JobHelper::Push(SceneChange::NotifySpawn) : NetworkHelper::SendTownLoadFinished();
    SceneChange::QueueFadeIn(FinishVisit);
  }
  GameManager::UnloadUnusedAssets(true, false);
}

// ---- Out of a building

LeaveBuildingJob::LeaveBuildingJob(std::shared_ptr<WarpContext> warpCtx)
    : LeaveBuildingJob("LeaveBuildingJob", std::move(warpCtx)) {}
// Lets a derived job such as LeaveHouseJob appear in the logs under its own name.
LeaveBuildingJob::LeaveBuildingJob(std::string name, std::shared_ptr<WarpContext> warpCtx)
    : DoorJob(std::move(name), std::move(warpCtx)) {}

void LeaveBuildingJob::SwitchToNewSceneContext() {
  const TownData& town = *Data().Town;
  // Invalid numbers for building and room, with grades of 0, make the land itself the current
  // scene.
  GameManager::SetCurrentScene(town.ID, town.TownRefID, InstanceID::InvalidID, 0, InstanceID::InvalidID, 0, 0);
}

void LeaveBuildingJob::ApplyPayloadToScene() {
  // The current scene no longer names a building at this stage, so the one just left is looked up
  // through prevSceneInfo.
  auto building = BuildingManager::Instance().Ctrls.Find(prevSceneInfo->BuildingID);
  if (building) building->EnsureModelLoaded();
  // The player has seen the shop's goods, so they are no longer marked as new.
  auto shop = std::dynamic_pointer_cast<ShopData>(GetOrNull(Data().Buildings, prevSceneInfo->BuildingID));
  // The flag is cleared before UpdateActionMark(), so that the mark can follow it. For a building
  // that is not a shop, both casts give nullptr and nothing happens.
  if (shop) shop->SetShopChanged(false);
  if (auto shown = std::dynamic_pointer_cast<ShopController>(building)) {
    shown->UpdateActionMark();
    shown->UpdateTimeCheck();
  }
  // Passes no context even if the job has one; LeaveHouseJob places the avatar again with its own.
  SceneChange::PlaceAvatar(nullptr, InstanceID::InvalidID);
  UIManager::Instance().currentAvatarRT = UIManager::Instance().residentAvatarRT;
}

engine::Routine LeaveBuildingJob::Arrive() {
  Tell(E_WORLD_EVENT::SCENE_CHANGED);
  co_yield nullptr;
  if (UISceneTransition::IsVisible) SceneChange::QueueFadeIn(FinishLeaving);
  GameManager::UnloadUnusedAssets(true, false);
  JobHelper::Push(SceneChange::NotifySpawn);
  // Gives nullptr if there is no context or one of another kind, and then no journey follows.
  // TakeTrain() is pushed after NotifySpawn and itself waits until the interface is free.
  if (auto ride = std::dynamic_pointer_cast<WarpToTakeTrainContext>(warpCtx)) {
    JobHelper::Push(Jobs::TakeTrain(ride->townID));
  }
}

LeaveHouseJob::LeaveHouseJob(std::shared_ptr<WarpContext> warpCtx)
    : LeaveBuildingJob("LeaveHouseJob", std::move(warpCtx)) {}

void LeaveHouseJob::ApplyPayloadToScene() {
  LeaveBuildingJob::ApplyPayloadToScene();
  // Must follow the base version, whose placement without a context would otherwise undo this one.
  // If warpCtx is nullptr, this merely repeats that call.
  SceneChange::PlaceAvatar(warpCtx.get(), InstanceID::InvalidID);
}
