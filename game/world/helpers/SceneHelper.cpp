/*
 * Works out where characters can stand, appear or walk up to, and finds the scene objects behind
 * identifiers and slots. Objects are found by tag, through the groups of GameManager::Scene or by
 * components in a hierarchy, and heights on the ground come from the ray casts of MathFunctions.
 * Most searches fill their output parameters with a usable default even if they find nothing, so
 * callers must look at the return value where there is one. The only state kept here is the
 * tutorial frame, which farms and factories share.
 */
#include "game/world/helpers/SceneHelper.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Scene.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/WarpContext.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/FieldSlot.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FarmData.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/containers/PriorityQueue.h"
#include "game/npc/NPCManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/locators/ArrowWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/BuildingObject.h"
#include "game/world/effects/FocusEffect.h"
#include "game/world/fields/FarmController.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/markers/Warp.h"
#include "game/world/workshops/FactoryController.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

namespace SceneHelper {
namespace {

using engine::Quaternion;
using engine::Vector2;

constexpr std::string_view kArrow = "Touch Arrow Back Widget";

// The frame around the thing that a tutorial wants to be touched.
engine::Ref<SceneObject> tutorialEffect;

// Returns the first match in the order of the tag search. Different kinds of objects can share a
// tag, so those without a T are passed over.
template <class T, class Condition>
T* FindTagged(std::string_view tag, const Condition& holds) {
  for (SceneObject* object : engine::Scenes::FindAllWithTag(tag)) {
    T* component = object->GetComponent<T>();
    if (component && holds(*component)) return component;
  }
  return nullptr;
}

void FindEmptyPosition(const PhysicalObject& target, Vector2 around, float optimalDist, int radius, GridPos& position,
                       float& height) {
  // Moves the centre of the search to the middle of its cell: (2.3, 4.8) becomes (2, 5).
  Vector2 center = MathFunctions::GetLogicPosByGridPos(GridPos(around));
  engine::OrderedMap<GridPos, float> heatMap;
  GridSystem::Instance().GenerateEmptinessHeatMapForCharacter(target.isOutdoor, heatMap, center, radius,
                                                              std::trunc(optimalDist));
  PriorityQueue<float, GridPos> best;
  for (auto& [cell, score] : heatMap) best.Enqueue(score, cell);
  // If the heat map offers no cell, the target's own cell is used, so the caller still gets a
  // place with a height.
  position = best.IsEmpty() ? target.CurrentGridPos() : best.Peek();
  height = MathFunctions::GetRaycastHeightByGridPos(position, LayerDef::maskForGroundHeight);
}

// Destroys the former frame before keeping the new one, so there is at most one. nullptr just
// removes it.
void ReplaceTutorialEffect(SceneObject* effect) {
  if (tutorialEffect) tutorialEffect->Destroy();
  tutorialEffect = effect;
}

void HideTutorialTarget() {
  ReplaceTutorialEffect(nullptr);
  WidgetManager::Instance().Hide(kArrow);
}

}  // namespace

// Aims from one unit above the actor's position at the middle of the target and backs off from
// there. A target with colliders is approached up to its real surface, one without only up to its
// position.
Vector3 GetApproachPos(const Vector3& actorPosition, const SceneObject* target, float distance) {
  engine::Bounds bounds;
  // A box without any size counts as no box, since there would be no surface to search for.
  bool isSolid = GOHelper::GetBounds(target, bounds) && bounds.extents != Vector3();
  Vector3 center = isSolid ? bounds.center : target->Position();
  Vector3 direction = (center - (actorPosition + Vector3::Up())).Normalized();
  if (!isSolid) return center - direction * distance;

  // The length of the extents is the radius of a sphere around the whole box, so the cast starts
  // outside the box, on the actor's side, and ends at the centre. Extents (3, 0, 4) give 5.
  float radius = bounds.extents.Length();
  Vector3 start = center - direction * radius;
  for (auto& hit : engine::Physics::SphereCastAll({start, direction}, 0.5f, radius, LayerDef::maskForProp)) {
    // Other props near the target can be hit too; only colliders in its own hierarchy count.
    if (hit.collider->object->IsChildOf(target)) return hit.point - direction * distance;
  }
  // The cast met nothing of the target, so the point on the sphere has to do.
  return start;
}

Vector3 GetApproachPos(const SceneObject* actor, const SceneObject* target, float distance) {
  return GetApproachPos(actor->Position(), target, distance);
}

// While the player has no character, the target's own position is returned.
Vector3 GetPlayerApproachPos(const SceneObject* target, float distance) {
  auto me = DataManager::Instance().MyAvatar;
  return me && me->Character ? GetApproachPos(me->Character->object, target, distance) : target->Position();
}

Vector3 GetForwardPos(const SceneObject* target, float distance) {
  return target->Position() + target->Forward() * distance;
}

// isOutdoor describes the target, not the point, and is false if the target is no PhysicalObject.
// The point itself is moved down to the ground, and is the zero vector if there is none.
Vector3 GetPosInFrontOf(const SceneObject* target, float distance, bool& isOutdoor) {
  auto* physical = target->GetComponent<PhysicalObject>();
  isOutdoor = physical && physical->isOutdoor;
  return MathFunctions::GetRayCastPhysicPosByPhysicPos(GetForwardPos(target, distance), LayerDef::maskForGroundHeight);
}

bool FindSpawnPoint(std::string_view name, Vector3& position, Vector3& eulerAngles) {
  // Cleared first, so that both are zero if no object has the name.
  position = eulerAngles = {};
  for (SceneObject* object : engine::Scenes::FindAllWithTag("EditorObject")) {
    if (object->Name() != name) continue;
    position = object->Position();
    eulerAngles = object->Angles();
    return true;
  }
  return false;
}

Warp* FindExitWarp() {
  return FindTagged<Warp>("Warp", [](const Warp& warp) { return warp.floor == 0; });
}

// Takes the first warp on any floor, unlike FindExitWarp(), which insists on floor 0.
bool GetIndoorSpawnPoint(Vector3& position, Vector3& eulerAngles, const InstanceID& /*previousInteriorID*/) {
  Warp* warp = FindTagged<Warp>("Warp", [](const Warp&) { return true; });
  position = warp ? warp->GetPhysicPos() : Vector3();
  eulerAngles = warp ? warp->object->LocalAngles() : Vector3();
  return warp != nullptr;
}

bool GetOutdoorSpawnPoint(OutdoorSpawnPoint::PointType spotType, const InstanceID& buildingID, Vector3& position,
                          Vector3& eulerAngles) {
  OutdoorSpawnPoint* point = nullptr;
  if (spotType != OutdoorSpawnPoint::PointType::BuildingEntry) {
    point = FindTagged<OutdoorSpawnPoint>("EditorObject", [&](auto& each) { return each.spotType == spotType; });
  } else if (SceneObject* found = FindBuildingObject(buildingID.idType, buildingID.id)) {
    // The model is loaded before the search below, because spawn points may be part of it.
    if (auto* building = found->GetComponent<BuildingObject>()) building->EnsureModelLoaded();
    point = found->GetComponentInChildren<OutdoorSpawnPoint>();
    // Only the first spawn point below the building is looked at; one of another type counts as
    // none.
    if (point && point->spotType != spotType) point = nullptr;
  }
  // Without a spawn point, the position is the ground at the town's origin and the result is
  // false.
  position = point ? point->object->Position()
                   : MathFunctions::GetRayCastPhysicPosByLogicPos({}, LayerDef::maskForGroundHeight);
  eulerAngles = point ? point->object->Angles() : Vector3();
  return point != nullptr;
}

// Picks the spawn point nearest to the main camera, or nearest to the scene's origin if there is
// no camera. Returns nullptr if the building has no spawn point.
SceneObject* GetBuildingSpawnPoint(const SceneObject* building) {
  const engine::Camera* eye = GameManager::Scene->MainCamera();
  const SceneObject* camera = eye ? eye->object : nullptr;
  Vector3 viewer = camera ? camera->Position() : Vector3();
  auto points = building->GetComponentsInChildren<OutdoorSpawnPoint>();
  auto nearest = std::ranges::min_element(
      points, {}, [&](OutdoorSpawnPoint* point) { return Distance(point->object->Position(), viewer); });
  return nearest == points.end() ? nullptr : (*nearest)->object;
}

SceneObject* FindBuildingObject(IdentifierType type, std::int64_t id) {
  auto& scene = *GameManager::Scene;
  // The first search compares the identifier's own number, and only for direct children of the
  // group.
  if (scene.BuildingGroup) {
    for (SceneObject* child : scene.BuildingGroup->Children()) {
      auto* identity = child->GetComponent<Identity>();
      if (identity && identity->ID().idType == type && identity->ID().id == id) return child;
    }
  }
  // The second search covers everything below World and takes `id` as a design number, compared
  // with refID. A building with a matching identifier in the group therefore wins.
  if (scene.World) {
    for (Identity* identity : scene.World->GetComponentsInChildren<Identity>()) {
      if (identity->ID().idType == type && identity->refID == static_cast<std::int32_t>(id)) return identity->object;
    }
  }
  return nullptr;
}

void ExtractPositionFromSpawnPoint(bool /*isOutdoor*/, float characterSize, bool isFollower, Vector3 spawnPosition,
                                   const Vector3& spawnEulerAngles, Vector2& localPosition, float& height,
                                   float& angle) {
  Vector3 right = Quaternion::FromAngles(spawnEulerAngles) * Vector3::Right();
  // A follower stands one characterSize to the left of the spawn point, so that two characters do
  // not overlap: with angles of 0 and size 1.6, (10, 0, 5) becomes (8.4, 0, 5). This must come
  // before the height is measured, as the ground there may differ.
  if (isFollower) spawnPosition -= right * characterSize;
  localPosition = MathFunctions::GetLogicPosByPhysicPos(spawnPosition);
  height = MathFunctions::GetCharacterHeightByPhysicPos(spawnPosition, characterSize, LayerDef::maskForGroundHeight);
  angle = spawnEulerAngles.y;
}

// Searches around the target's targetPosition; FindEmptyPositionAroundActor2() does the same
// around currentPosition. The angle is always 0, and without a target the position and height are
// 0 too.
void FindEmptyPositionAroundActor(const PhysicalObject* target, float optimalDist, int searchRadiusInGrids,
                                  GridPos& position, float& height, float& angle) {
  position = {};
  height = angle = 0;
  if (target) FindEmptyPosition(*target, target->targetPosition, optimalDist, searchRadiusInGrids, position, height);
}

void FindEmptyPositionAroundActor2(const PhysicalObject* target, float optimalDist, int searchRadiusInGrids,
                                   GridPos& position, float& height, float& angle) {
  position = {};
  height = angle = 0;
  if (target) FindEmptyPosition(*target, target->currentPosition, optimalDist, searchRadiusInGrids, position, height);
}

// Returns true if no NPC and no avatar occupies a cell of the area. The borders are included: 3 by
// 3 cells at (10, 5) means x from 9 to 11 and y from 4 to 6.
bool IsOnTheGround(bool /*outdoor*/, int gridX, int gridY, Kivra::Blueprint::Direction direction,
                   const Kivra::GrSize& areaSize) {
  GridRect area = MathFunctions::GetGridRectBySize({gridX, gridY}, direction, areaSize, Vector2());
  for (int y = area.yMin; y <= area.yMax; y++) {
    for (int x = area.xMin; x <= area.xMax; x++) {
      if (NPCManager::Instance().IsGridOccupied(x, y) || AvatarManager::Instance().IsGridOccupied(x, y)) return false;
    }
  }
  return true;
}

FieldSlot* FindFieldSlot(IdentifierType type, int slotID) {
  auto& slots = GameManager::Scene->FieldSlot;
  // A slot is found by its path below the group: the name of the type, then the number with at
  // least three digits, so slot 7 is "007".
  SceneObject* slot = slots ? slots->Find(fmt::format("{}/{:03}", ToString(type), slotID)) : nullptr;
  return slot ? slot->GetComponent<FieldSlot>() : nullptr;
}

// Does nothing until the farm has an object in the scene; a frame shown earlier then stays.
void ShowFarmTutorialTarget(const FarmController& farm) {
  if (!farm.Object) return;
  auto& area = *farm.Data->FarmRef->Area();
  ReplaceTutorialEffect(
      ShowFocusEffect(farm.Object->GetCameraLookAtPosition(), area.Width(), area.Height(), kFrameAmongTransparent));
  auto* arrow = WidgetManager::Instance().Show<ArrowWidget>(kArrow);
  if (arrow) arrow->SetTarget(farm.Object->object, 0);
}

void ShowFactoryTutorialTarget(const FactoryController& factory) {
  if (!factory.Object) return;
  // The size is that of the active skin, so the frame fits the look in use.
  auto& area = *factory.Data->ActiveSkinRef->Area();
  ReplaceTutorialEffect(
      ShowFocusEffect(factory.Object->GetCameraLookAtPosition(), area.Width(), area.Height(), kFrameAmongOpaque));
  auto* arrow = WidgetManager::Instance().Show<ArrowWidget>(kArrow);
  if (arrow) arrow->SetTarget(factory.Object->object);
}

// The frame and the arrow are shared, so hiding either kind of target also removes the other's.
void HideFarmTutorialTarget() { HideTutorialTarget(); }
void HideFactoryTutorialTarget() { HideTutorialTarget(); }

void FillWarpContext(WarpContext& context) {
  DataManager& data = DataManager::Instance();
  context.preScene = data.GetWorldScene();
  // Without an avatar, only preScene is filled and prePos keeps its value.
  if (!data.MyAvatar) return;
  if (auto& character = Me().Character) {
    // Saved first, because prePos is read from the avatar's data below. Without a character, the
    // position saved last is used.
    Me().SavePosition(character->currentPosition, character->currentHeight, character->currentAngle,
                      data.GetWorldScene().InteriorID);
  }
  context.prePos = Me().Position;
}

}  // namespace SceneHelper
