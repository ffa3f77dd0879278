#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/world/markers/OutdoorSpawnPoint.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string_view>

namespace engine {
class SceneObject;
}
class FactoryController;
class FarmController;
class FieldSlot;
class PhysicalObject;
class Warp;
struct WarpContext;

// Finds places in the scene: where to stand before something, where to appear, where there is room. Most functions
// return nullptr, false or the zero vector if there is no such place.
//
// SelectVFX.h has the rest of this namespace: the effects on selected things.
namespace SceneHelper {

using engine::SceneObject;
using engine::Vector3;

// Return a place near the target: on the side of the actor or, for GetForwardPos(), in front of the target.
Vector3 GetApproachPos(const Vector3& actorPosition, const SceneObject* target, float distance);
Vector3 GetApproachPos(const SceneObject* actor, const SceneObject* target, float distance);
Vector3 GetPlayerApproachPos(const SceneObject* target, float distance);
Vector3 GetForwardPos(const SceneObject* target, float distance);
// Returns the place on the ground in front of the target. Sets isOutdoor to whether the target is outdoors.
Vector3 GetPosInFrontOf(const SceneObject* target, float distance, bool& isOutdoor);

// Find places that are marked in the scene.
bool FindSpawnPoint(std::string_view name, Vector3& position, Vector3& eulerAngles);
Warp* FindExitWarp();
bool GetIndoorSpawnPoint(Vector3& position, Vector3& eulerAngles, const InstanceID& previousInteriorID);
// Finds the place before the building if spotType is BuildingEntry, else the first place of this type. If there is
// none, returns false and the ground in the middle of the town.
bool GetOutdoorSpawnPoint(OutdoorSpawnPoint::PointType spotType, const InstanceID& buildingID, Vector3& position,
                          Vector3& eulerAngles);
// Returns the building's spawn point that is nearest to the camera, or nullptr.
SceneObject* GetBuildingSpawnPoint(const SceneObject* building);
// Finds a building by its number, or anything else in the world by the number of its design.
SceneObject* FindBuildingObject(IdentifierType type, std::int64_t id);
// Converts a spawn point to a character's position. A follower is put at the side of the character that it follows.
void ExtractPositionFromSpawnPoint(bool isOutdoor, float characterSize, bool isFollower, Vector3 spawnPosition,
                                   const Vector3& spawnEulerAngles, engine::Vector2& localPosition, float& height,
                                   float& angle);

// Find the best free cell around an actor. The first function searches around the place that the actor is going to, the
// second one around the place where it is.
void FindEmptyPositionAroundActor(const PhysicalObject* target, float optimalDist, int searchRadiusInGrids,
                                  GridPos& position, float& height, float& angle);
void FindEmptyPositionAroundActor2(const PhysicalObject* target, float optimalDist, int searchRadiusInGrids,
                                   GridPos& position, float& height, float& angle);
// Whether nobody stands on the cells that something of this size would cover.
bool IsOnTheGround(bool outdoor, int gridX, int gridY, Kivra::Blueprint::Direction direction,
                   const Kivra::GrSize& areaSize);
FieldSlot* FindFieldSlot(IdentifierType type, int slotID);

// Show and hide a frame around the thing that a tutorial wants to be touched, and an arrow that points at it.
void ShowFarmTutorialTarget(const FarmController& farm);
void ShowFactoryTutorialTarget(const FactoryController& factory);
void HideFarmTutorialTarget();
void HideFactoryTutorialTarget();

// Stores where the player is now, for the next scene.
void FillWarpContext(WarpContext& context);
template <class T = WarpContext>
std::shared_ptr<T> GetCurrentWarpContext() {
  auto context = std::make_shared<T>();
  FillWarpContext(*context);
  return context;
}

}  // namespace SceneHelper
