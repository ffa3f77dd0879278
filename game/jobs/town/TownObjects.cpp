/*
 * Puts things on the shown land and keeps the scene in step when one of them moves. FollowMove()
 * compares the thing's land with the shown one, checks whether it already has a controller, and
 * then relocates, spawns or despawns it through the caller's callbacks. PutDown() is the shared
 * last step for newly created objects.
 */
#include "game/jobs/town/TownObjects.h"

#include "game/data/avatar/GameSessionData.h"
#include "game/data/town/MovingPropData.h"
#include "game/services/SoundManager.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/objects/OutdoorGridObjectController.h"

void TownObjects::PutDown(const std::shared_ptr<OutdoorGridObjectController>& object, GridPos pos,
                          Kivra::Blueprint::Direction direction, std::int32_t element) {
  // Callers pass a manager's spawn result straight in, so nullptr has to be accepted here.
  if (!object) return;
  object->Spawn();
  object->Placement.SetOrigin(pos, direction, element);
}

void TownObjects::BeginConstruction(const std::shared_ptr<OutdoorGridObjectController>& object,
                                    engine::SceneObject* site, GridPos pos, Kivra::Blueprint::Direction direction,
                                    std::int32_t element) {
  PutDown(object, pos, direction, element);
  if (site) SoundManager::Instance().PlayGameObject(-1, "3D-Construction-Select", 0.8f, false, site);
}

TownObjects::Move TownObjects::FollowMove(const std::shared_ptr<OutdoorGridObjectController>& controller,
                                          const Place& place,
                                          const std::function<std::shared_ptr<OutdoorGridObjectController>()>& spawn,
                                          const std::function<void()>& despawn) {
  DataManager& data = DataManager::Instance();
  // With no town loaded nothing counts as shown. If land 3 is shown and the thing is now on land
  // 5, it is Left if it had a controller and Unseen if not.
  if (!data.Town || place.TownRefID != data.Town->TownRefID) {
    if (!controller) return Move::Unseen;
    despawn();
    return Move::Left;
  }
  if (controller) {
    controller->Relocate(place.Pos, place.Direction);
    // Relocate() takes no element, so the origin is set as well to record it.
    controller->Placement.SetOrigin(place.Pos, place.Direction, place.Element);
    return Move::Stayed;
  }
  auto arrived = spawn();
  // A failed spawn counts as Unseen, so Arrived tells the caller that a controller exists.
  if (!arrived) return Move::Unseen;
  PutDown(arrived, place.Pos, place.Direction, place.Element);
  data.GameSession->MovingProps->RemoveMovingData(arrived->ControllerID.Value());
  return Move::Arrived;
}

void TownObjects::SpawnBuilding(const std::shared_ptr<BuildingData>& building) {
  // `building` must not be nullptr. The element keeps its default of 0.
  PutDown(BuildingManager::Instance().Spawn(building), building->LocalGridPos, building->Direction);
}
