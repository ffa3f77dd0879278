#pragma once

#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/BuildingData.h"
#include "schema/design/Forward.h"
#include "schema/wire/Common.h"

#include <functional>
#include <memory>

namespace engine {
class SceneObject;
}
class OutdoorGridObjectController;

// Functions that the jobs for the things of the town share.
namespace TownObjects {

// Adds an entry under this number. Returns nullptr if the number is taken: the data that the server sent first stays.
template <class K, class T>
std::shared_ptr<T> AddNew(engine::OrderedMap<K, std::shared_ptr<T>>& all, std::type_identity_t<K> number) {
  auto& data = all[number];
  if (data) return nullptr;
  return data = std::make_shared<T>();
}

// Returns the cell that the record names, or the middle of the town if it names none.
template <class Record>
const Kivra::GrPos& PlaceOf(const Record& record) {
  static const Kivra::GrPos middle;
  return record.Pos() ? *record.Pos() : middle;
}

// Calls `action` for each thing in `all` that is on the shown land.
template <class Map, class Action>
void ForEachShown(const Map& all, Action action) {
  for (const auto& [number, data] : all) {
    if (data->TownRefID == DataManager::Instance().Town->TownRefID) action(data);
  }
}

// Returns the thing with this number if it is on the shown land, else nullptr.
template <class K, class T>
std::shared_ptr<T> Shown(const engine::OrderedMap<K, std::shared_ptr<T>>& all, std::type_identity_t<K> number) {
  const auto* data = all.Find(number);
  const auto& town = DataManager::Instance().Town;
  return data && town && (*data)->TownRefID == town->TownRefID ? *data : nullptr;
}

// Returns the controller of the thing with this number. nullptr if the thing is not on the shown land, or has no
// controller.
template <class Manager, class Map, class Number>
auto ShownController(Manager& manager, const Map& all, Number number) {
  return Shown(all, number) ? manager.Ctrls.Find(number) : nullptr;
}

// Removes many entries in one pass, because removing a single entry takes as long.
template <class Map, class Condition>
void RemoveIf(Map& all, Condition condition) {
  Map kept;
  for (const auto& [number, data] : all) {
    if (!condition(data)) kept.Add(number, data);
  }
  all.swap(kept);
}

// Sets the place of an object that a manager has just created. Does nothing if `object` is nullptr.
void PutDown(const std::shared_ptr<OutdoorGridObjectController>& object, GridPos pos,
             Kivra::Blueprint::Direction direction, std::int32_t element = 0);

// Like PutDown(), for a building site. `site` is the scene object that makes the sound.
void BeginConstruction(const std::shared_ptr<OutdoorGridObjectController>& object, engine::SceneObject* site,
                       GridPos pos, Kivra::Blueprint::Direction direction, std::int32_t element = 0);

// The present place of a thing.
struct Place {
  std::int32_t TownRefID = 0;
  GridPos Pos;
  Kivra::Blueprint::Direction Direction{};
  std::int32_t Element = 0;
};
enum class Move { Unseen, Stayed, Arrived, Left };

// Updates the scene after a thing has been moved within the shown land, to it or away from it. `controller` is the
// thing's controller before the move, or nullptr. The caller updates what belongs to the thing, such as its animals.
Move FollowMove(const std::shared_ptr<OutdoorGridObjectController>& controller, const Place& place,
                const std::function<std::shared_ptr<OutdoorGridObjectController>()>& spawn,
                const std::function<void()>& despawn);

void SpawnBuilding(const std::shared_ptr<BuildingData>& building);
// Spawns all buildings of type T on the shown land.
template <class T>
void SpawnBuildings() {
  ForEachShown(DataManager::Instance().Buildings, [](const std::shared_ptr<BuildingData>& building) {
    if (dynamic_cast<T*>(building.get())) SpawnBuilding(building);
  });
}

}  // namespace TownObjects
