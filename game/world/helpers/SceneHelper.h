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

// Finds places in the scene: where to stand before something, where to appear, where there is room. What is not there
// is found as nothing, as false, or as the zero vector; nothing here fails.
//
// SelectVFX.h has the rest of this namespace: the effects on what is selected.
namespace SceneHelper {

using engine::SceneObject;
using engine::Vector3;

// Where an actor stops who walks up to a thing: before its surface, by a distance.
Vector3 GetApproachPos(const Vector3& actorPosition, const SceneObject* target, float distance);
Vector3 GetApproachPos(const SceneObject* actor, const SceneObject* target, float distance);
Vector3 GetPlayerApproachPos(const SceneObject* target, float distance);
Vector3 GetForwardPos(const SceneObject* target, float distance);
// On the ground.
Vector3 GetPosInFrontOf(const SceneObject* target, float distance, bool& isOutdoor);

// Places that the scene names.
bool FindSpawnPoint(std::string_view name, Vector3& position, Vector3& eulerAngles);
Warp* FindExitWarp();
bool GetIndoorSpawnPoint(Vector3& position, Vector3& eulerAngles, const InstanceID& previousInteriorID);
// Before a building, or else at the first place of that kind. Without any, the ground in the middle of the town.
bool GetOutdoorSpawnPoint(OutdoorSpawnPoint::PointType spotType, const InstanceID& buildingID, Vector3& position,
                          Vector3& eulerAngles);
// Of a building's places, the one that the camera is nearest to.
SceneObject* GetBuildingSpawnPoint(const SceneObject* building);
// A building by its number, or anything else of the world by its design.
SceneObject* FindBuildingObject(IdentifierType type, std::int64_t id);
// A follower stands at the side of the one it follows.
void ExtractPositionFromSpawnPoint(bool isOutdoor, float characterSize, bool isFollower, Vector3 spawnPosition,
                                   const Vector3& spawnEulerAngles, engine::Vector2& localPosition, float& height,
                                   float& angle);

// The best cell to stand on around an actor, or rather around where it is going; the second one goes by where it is.
void FindEmptyPositionAroundActor(const PhysicalObject* target, float optimalDist, int searchRadiusInGrids,
                                  GridPos& position, float& height, float& angle);
void FindEmptyPositionAroundActor2(const PhysicalObject* target, float optimalDist, int searchRadiusInGrids,
                                   GridPos& position, float& height, float& angle);
// Nobody stands where something of that size would.
bool IsOnTheGround(bool outdoor, int gridX, int gridY, Kivra::Blueprint::Direction direction,
                   const Kivra::GrSize& areaSize);
FieldSlot* FindFieldSlot(IdentifierType type, int slotID);

// Frames the one thing that a tutorial wants touched, and points at it.
void ShowFarmTutorialTarget(const FarmController& farm);
void ShowFactoryTutorialTarget(const FactoryController& factory);
void HideFarmTutorialTarget();
void HideFactoryTutorialTarget();

// What the player takes along to the next scene, with where they are now.
void FillWarpContext(WarpContext& context);
template <class T = WarpContext>
std::shared_ptr<T> GetCurrentWarpContext() {
  auto context = std::make_shared<T>();
  FillWarpContext(*context);
  return context;
}

}  // namespace SceneHelper
