/*
 * Turns a fixture of the loaded map, or a wished-for spot, into ground coordinates for a lesson.
 * At() looks the object up anew on each call and falls back to a default vector when there is
 * none. Clear() searches the town grid for a cell that is not built on, and falls back to the
 * place it was given.
 */
#include "game/tutorial/scripts/LessonPlaces.h"

#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/data/grid/Grid.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/HouseController.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/ground/Ground.h"
#include "game/world/props/AchievementProps.h"
#include "game/world/props/DeliveryPot.h"
#include "game/world/props/GuildProps.h"
#include "game/world/props/OrderBoard.h"
#include "game/world/props/RoadShop.h"
#include "game/world/props/SmallProps.h"

#include <cmath>
#include <optional>

namespace LessonPlaces {
namespace {

const engine::SceneObject* ObjectOf(Fixture fixture) {
  auto objectOf = [](const auto& prop) { return prop ? prop->object : nullptr; };
  // The house comes from the building manager, so it is looked up before the ground, which may be
  // null, is needed.
  if (fixture == Fixture::House) {
    auto house = BuildingManager::Instance().FindHouse();
    return house ? house->GetSceneObject() : nullptr;
  }
  const Ground* ground = GameManager::Scene->GetGround();
  if (!ground) return nullptr;
  switch (fixture) {
    case Fixture::Pier:
      return ground->trainPlatformSocket.Get();
    case Fixture::OrderBoard:
      return objectOf(ground->orderBoard);
    case Fixture::RoadShop:
      return objectOf(ground->roadShop);
    case Fixture::GuildBoard:
      return objectOf(ground->guildBoard);
    case Fixture::PuzzleBoard:
      return objectOf(ground->puzzleBoard);
    case Fixture::DeliveryPot:
      return objectOf(ground->deliveryPot);
    case Fixture::House:
      break;
  }
  return nullptr;
}

}  // namespace

Vector2 At(Fixture fixture, Vector2 away) {
  const engine::SceneObject* object = ObjectOf(fixture);
  // World z becomes y here: an object at x 10, z 4 with `away` (-2, 1) gives (8, 5). Without an
  // object, `away` is dropped too.
  return object ? Vector2(object->Position().x, object->Position().z) + away : Vector2();
}

Vector2 Clear(Vector2 place, const std::function<bool(Vector2)>& isTaken) {
  GridSystem& grid = GridSystem::Instance();
  auto isBuiltOn = [](const Grid& cell) {
    // The mask is inverted, so a cell with only a floor tile or a path obstacle does not count as
    // built on.
    return cell.TestOccupant(~(GridOccupants::FloorTile | GridOccupants::PathObstacle));
  };
  const Grid* wanted = grid.GetGrid(true, static_cast<int>(std::round(place.x)), static_cast<int>(std::round(place.y)));
  // Only the test uses the rounded cell: (-12.5, 14) is looked up as (-13, 14), but comes back
  // unrounded. `isTaken` is not asked about this place.
  if (!wanted || !isBuiltOn(*wanted)) return place;
  std::optional<Vector2> nearest;
  grid.ForEach(true, [&](const Grid& cell) {
    Vector2 middle(cell.x, cell.y);
    // The comparison is strict, so of equally near cells the first one visited stays.
    bool isNearer = !nearest || engine::Distance(place, middle) < engine::Distance(place, *nearest);
    if (isNearer && cell.IsWalkable() && !isBuiltOn(cell) && !isTaken(middle)) nearest = middle;
  });
  return nearest.value_or(place);
}

}  // namespace LessonPlaces
