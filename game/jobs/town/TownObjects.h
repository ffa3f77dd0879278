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

// What the jobs for the things of the town have in common.
namespace TownObjects {

// Under a number of its own. Nothing when the number is taken: what the server tells of it first holds.
template <class K, class T>
std::shared_ptr<T> AddNew(engine::OrderedMap<K, std::shared_ptr<T>>& all, std::type_identity_t<K> number) {
  auto& data = all[number];
  if (data) return nullptr;
  return data = std::make_shared<T>();
}

// The cell that a record names; the middle of the town when it names none.
template <class Record>
const Kivra::GrPos& PlaceOf(const Record& record) {
  static const Kivra::GrPos middle;
  return record.Pos() ? *record.Pos() : middle;
}

// Those on the page of the town that is shown.
template <class Map, class Action>
void ForEachShown(const Map& all, Action action) {
  for (const auto& [number, data] : all) {
    if (data->TownRefID == DataManager::Instance().Town->TownRefID) action(data);
  }
}

// The thing of that number, if it is on the page that is shown.
template <class K, class T>
std::shared_ptr<T> Shown(const engine::OrderedMap<K, std::shared_ptr<T>>& all, std::type_identity_t<K> number) {
  const auto* data = all.Find(number);
  const auto& town = DataManager::Instance().Town;
  return data && town && (*data)->TownRefID == town->TownRefID ? *data : nullptr;
}

// Its controller, if it has one as well.
template <class Manager, class Map, class Number>
auto ShownController(Manager& manager, const Map& all, Number number) {
  return Shown(all, number) ? manager.Ctrls.Find(number) : nullptr;
}

// Many at once, in one pass: each single removal costs as much.
template <class Map, class Condition>
void RemoveIf(Map& all, Condition condition) {
  Map kept;
  for (const auto& [number, data] : all) {
    if (!condition(data)) kept.Add(number, data);
  }
  all.swap(kept);
}

// Puts on its place what a manager has just made, if it has.
void PutDown(const std::shared_ptr<OutdoorGridObjectController>& object, GridPos pos,
             Kivra::Blueprint::Direction direction, std::int32_t element = 0);

// The same for a building site, whose scene object makes its sound.
void BeginConstruction(const std::shared_ptr<OutdoorGridObjectController>& object, engine::SceneObject* site,
                       GridPos pos, Kivra::Blueprint::Direction direction, std::int32_t element = 0);

// Where a thing is now.
struct Place {
  std::int32_t TownRefID = 0;
  GridPos Pos;
  Kivra::Blueprint::Direction Direction{};
  std::int32_t Element = 0;
};
enum class Move { Unseen, Stayed, Arrived, Left };

// The scene follows a thing that has been moved, within the page that is shown, to it or away from it. The controller
// is the one that it has had so far, if any. What belongs to the thing, such as its animals, is left to the caller.
Move FollowMove(const std::shared_ptr<OutdoorGridObjectController>& controller, const Place& place,
                const std::function<std::shared_ptr<OutdoorGridObjectController>()>& spawn,
                const std::function<void()>& despawn);

void SpawnBuilding(const std::shared_ptr<BuildingData>& building);
// All buildings of a kind on the page that is shown.
template <class T>
void SpawnBuildings() {
  ForEachShown(DataManager::Instance().Buildings, [](const std::shared_ptr<BuildingData>& building) {
    if (dynamic_cast<T*>(building.get())) SpawnBuilding(building);
  });
}

}  // namespace TownObjects
