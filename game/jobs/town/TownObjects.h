#pragma once

#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/BuildingData.h"
#include "schema/design/Forward.h"
#include "schema/wire/Common.h"

#include <memory>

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

// Puts on its place what a manager has just made, if it has.
void PutDown(const std::shared_ptr<OutdoorGridObjectController>& object, GridPos pos,
             Kivra::Blueprint::Direction direction, std::int32_t element = 0);

void SpawnBuilding(const std::shared_ptr<BuildingData>& building);
// All buildings of a kind on the page that is shown.
template <class T>
void SpawnBuildings() {
  ForEachShown(DataManager::Instance().Buildings, [](const std::shared_ptr<BuildingData>& building) {
    if (dynamic_cast<T*>(building.get())) SpawnBuilding(building);
  });
}

}  // namespace TownObjects
