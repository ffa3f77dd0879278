#pragma once

#include "game/data/DataManager.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/wire/Forward.h"

#include <memory>

class BuildingController;
class HouseInteriorController;

// Functions that the jobs for buildings and their rooms share.
namespace BuildingChanges {

template <class T>
std::shared_ptr<T> Find(IdentifierType type, std::int64_t number) {
  return std::dynamic_pointer_cast<T>(GetOrNull(DataManager::Instance().Buildings, InstanceID{type, number}));
}

// IsShown() returns whether the building is on the shown land. ShownController() returns its controller there, or
// nullptr.
bool IsShown(const std::shared_ptr<BuildingData>& building);
std::shared_ptr<BuildingController> ShownController(const std::shared_ptr<BuildingData>& building);

// These update the scene after a building's data has changed: the building is new, has moved or has another design.
void BeginConstruction(const std::shared_ptr<BuildingData>& building);
void FollowMove(const std::shared_ptr<BuildingData>& building);
void Rebuild(const std::shared_ptr<BuildingData>& building, std::shared_ptr<Kivra::GrSize> area,
             std::shared_ptr<Kivra::Vector2f> pivotOffset);

// Returns the house on the land `townRef` of the town. 0 stands for the shown land.
std::shared_ptr<HouseData> HouseOf(std::int32_t townRef);
// Returns the room of the house if the player is in it. nullptr if not, or if the house has been upgraded meanwhile.
std::shared_ptr<HouseInteriorController> EnteredRoom(const std::shared_ptr<HouseData>& house);

}  // namespace BuildingChanges
