/*
 * Finds buildings and rooms for the building jobs and brings the scene in line with data that has
 * already changed. Whether a building has something in the scene to update depends on its land,
 * compared with the land that the town data currently names. Callers must update the data first,
 * because the functions here read the building's place from it.
 */
#include "game/jobs/buildings/BuildingChanges.h"

#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/services/SoundManager.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/rooms/HouseInteriorController.h"
#include "game/world/rooms/InteriorManager.h"

namespace BuildingChanges {

bool IsShown(const std::shared_ptr<BuildingData>& building) {
  const auto& town = DataManager::Instance().Town;
  return building && town && building->TownRefID == town->TownRefID;
}

std::shared_ptr<BuildingController> ShownController(const std::shared_ptr<BuildingData>& building) {
  return IsShown(building) ? BuildingManager::Instance().Ctrls.Find(building->BuildingId) : nullptr;
}

void BeginConstruction(const std::shared_ptr<BuildingData>& building) {
  // A building that already has a controller is left alone, so a repeated call neither spawns it
  // twice nor repeats the sound.
  if (!IsShown(building) || ShownController(building)) return;
  TownObjects::SpawnBuilding(building);
  auto controller = ShownController(building);
  if (engine::SceneObject* site = controller ? controller->GetSceneObject() : nullptr) {
    SoundManager::Instance().PlayGameObject(-1, "3D-Construction-Select", 0.8f, false, site);
  }
}

void FollowMove(const std::shared_ptr<BuildingData>& building) {
  if (!building) return;
  BuildingManager& buildings = BuildingManager::Instance();
  // Looks up the controller without IsShown(): the data may already name another land while the
  // controller still stands on this one.
  TownObjects::FollowMove(
      buildings.Ctrls.Find(building->BuildingId), {building->TownRefID, building->LocalGridPos, building->Direction},
      [&] { return buildings.Spawn(building); }, [&] { buildings.Despawn(building->BuildingId); });
}

void Rebuild(const std::shared_ptr<BuildingData>& building, std::shared_ptr<Kivra::GrSize> area,
             std::shared_ptr<Kivra::Vector2f> pivotOffset) {
  auto controller = ShownController(building);
  if (!controller) return;
  controller->Placement.SetSizeOffset(std::move(area), std::move(pivotOffset));
  controller->ChangeBuildingObject();
}

std::shared_ptr<HouseData> HouseOf(std::int32_t townRef) {
  DataManager& data = DataManager::Instance();
  if (townRef == 0) return data.Town ? data.GetHouse() : nullptr;
  for (const auto& [id, building] : data.Buildings) {
    auto house = std::dynamic_pointer_cast<HouseData>(building);
    // Takes the first house on that land. Buildings of other kinds fail the cast and are skipped.
    if (house && house->TownRefID == townRef) return house;
  }
  return nullptr;
}

std::shared_ptr<HouseInteriorController> EnteredRoom(const std::shared_ptr<HouseData>& house) {
  auto room = InteriorManager::Instance().Find<HouseInteriorController>();
  // Compares the data objects themselves, so the room of another house does not count.
  if (!room || !house || room->Data != house->InteriorData) return nullptr;
  // A house that has been upgraded meanwhile has another room, with other places. The player sees it on the next visit.
  return room->ID() == room->Data->InteriorId ? room : nullptr;
}

}  // namespace BuildingChanges
