#pragma once

#include "game/data/DataManager.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/wire/Forward.h"

#include <memory>

class BuildingController;
class HouseInteriorController;

// What the jobs for buildings and their rooms have in common.
namespace BuildingChanges {

template <class T>
std::shared_ptr<T> Find(IdentifierType type, std::int64_t number) {
  return std::dynamic_pointer_cast<T>(GetOrNull(DataManager::Instance().Buildings, InstanceID{type, number}));
}

// Whether there is such a building on the page that is shown; and its controller there, if it has one.
bool IsShown(const std::shared_ptr<BuildingData>& building);
std::shared_ptr<BuildingController> ShownController(const std::shared_ptr<BuildingData>& building);

// The scene follows its data: a new site, another place, another design.
void BeginConstruction(const std::shared_ptr<BuildingData>& building);
void FollowMove(const std::shared_ptr<BuildingData>& building);
void Rebuild(const std::shared_ptr<BuildingData>& building, std::shared_ptr<Kivra::GrSize> area,
             std::shared_ptr<Kivra::Vector2f> pivotOffset);

// The house of a page. A change that names none means the page that is shown.
std::shared_ptr<HouseData> HouseOf(std::int32_t townRef);
// Its room, if the player is in it.
std::shared_ptr<HouseInteriorController> EnteredRoom(const std::shared_ptr<HouseData>& house);

}  // namespace BuildingChanges
