/*
 * Turns what a script wants of one of the townsfolk into a position, a path and a way of moving.
 * UpdatePositionFromSpawnLoc() handles appearing: it picks a function by the type of the target,
 * which usually writes `pos`. The Set...Mode() functions handle what comes later, and replace the
 * previous move. Both share `allocatedWaypoints`, a path on loan from the pool that has to go back
 * through ReleaseWaypoints() before another takes its place. Logic positions lie flat on the
 * ground and physic positions are three-dimensional; `pos` holds a logic position plus a height.
 */
#include "game/npc/NpcData.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/characters/AvatarManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/AgentLocation.h"
#include "game/data/town/CharacterAppearenceData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LayerDef.h"
#include "game/npc/NPCManager.h"
#include "game/npc/WaypointPool.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/BuildingObject.h"
#include "game/world/buildings/HouseController.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/paths/MoveTargets.h"
#include "schema/design/Building.h"
#include "schema/design/Npc.h"
#include "schema/text/World.h"

using engine::Vector2;
using engine::Vector3;
using Reactive::Targets;

namespace {

// The cast is unchecked, so the caller must have tested `targetType` first, as the switches below
// do.
template <class Target>
const Target& As(const Reactive::TargetBase& target) {
  return static_cast<const Target&>(target);
}

Vector3 OnTheGround(Vector2 logicPos) {
  return MathFunctions::GetRayCastPhysicPosByLogicPos(logicPos, LayerDef::maskForGroundHeight);
}

// Shops of the same type look the same inside, so the townsfolk of one shop are also shown in the others.
bool IsShopOfSameType(const InstanceID& interior, const InstanceID& other) {
  auto& shops = *Designs().Shop;
  // The result is false unless both numbers are found in the shop table.
  auto shop = shops.Item(static_cast<std::int32_t>(interior.No()));
  auto otherShop = shops.Item(static_cast<std::int32_t>(other.No()));
  return shop && otherShop && shop->ShopType() == otherShop->ShopType();
}

// An outdoor location only needs the player to be outdoors. Of the indoor ones, only the default
// case compares the location with the interior that is shown; the four kinds listed before it are
// accepted at once.
bool IsWhereThePlayerIs(const AgentLocation& location) {
  if (!location.indoor) return DataManager::Instance().IsOutdoor();
  switch (location.interiorID.Type()) {
    case IdentifierType::HouseInterior:
    case IdentifierType::AquariumInterior:
    case IdentifierType::BeautyShopInterior:
    case IdentifierType::CraftShopInterior:
      return true;
    default:
      return IsShopOfSameType(DataManager::Instance().GetWorldScene().InteriorID, location.interiorID);
  }
}

// Gives 0 while there is no town, so that paths can be requested from the pool in that case too.
std::int32_t TownLevel() {
  auto& town = DataManager::Instance().Town;
  return town ? town->Level : 0;
}

}  // namespace

NpcData::NpcData() : appearence(std::make_shared<CharacterAppearenceData>()) {}

// `npcRef` must not be nullptr, because the looks are copied from the design right here.
NpcData::NpcData(const InstanceID& id, std::shared_ptr<Kivra::Blueprint::Npc> npcRef)
    : id(id), npcRef(std::move(npcRef)), appearence(std::make_shared<CharacterAppearenceData>()) {
  // The parameter has been moved from and is empty by now, so the design is read through the
  // member.
  const Kivra::Blueprint::Npc& design = *this->npcRef;
  appearence->Initialize();
  appearence->Gender = design.Gender();
  appearence->SetHairColor(design.HairColorID());
  appearence->SetSkinColor(design.SkinColorID());
  for (std::int32_t equipment : {design.Hair(), design.Face(), design.Body(), design.HeadAcc(), design.BodyAcc(),
                                 design.RightHand(), design.LeftHand()}) {
    appearence->SetEquipment(equipment);
  }
}

std::string NpcData::ExtName() const { return BlueprintExtensions::L10N(npcRef)->ExtName(); }

// Setting a place marks it as pending even if it equals the old one. Passing nullptr withdraws the
// place and the pending mark with it.
void NpcData::SetSpawnLoc(std::shared_ptr<AgentLocation> spawnLoc) {
  spawnLoc_ = std::move(spawnLoc);
  spawnLocDirty = spawnLoc_ != nullptr;
}

// Leaves `run`, `standRange`, `waypointPlayMode` and `pos` alone. `allocatedWaypoints` is kept as
// well, which lets SetMoveAlongMode() continue with a path that was reserved when the NPC
// appeared.
void NpcData::ClearMove() {
  moveType = MoveType::Undefined;
  waypoints.clear();
  followTarget = nullptr;
  followRange = 0;
  lookAtPlayer = false;
  stepAwayFromPlayer = false;
}

// `points` must not be this object's own `waypoints`, since that list is emptied first. Without
// points the list stays empty, even if the start is to be connected.
void NpcData::SetWaypoints(const std::vector<Vector3>& points, bool connectStartPos) {
  waypoints.clear();
  if (points.empty()) return;
  if (connectStartPos) waypoints.push_back({pos.x, pos.y, 0});
  waypoints.insert(waypoints.end(), points.begin(), points.end());
}

// Also replaces the whole path with a single point at the new position, so a path has to be set
// after the position, not before.
void NpcData::SetPosition(Vector2 position, float height, float angle) {
  pos.x = position.x;
  pos.y = position.y;
  pos.height = height;
  pos.angle = angle;
  SetWaypoint({pos.x, pos.y, 0});
}

// While the character is hidden or missing, the last stored position stays valid. If it is shown,
// the current waypoints are lost, because this goes through SetPosition().
void NpcData::UpdatePosBack() {
  if (npc && npc->object->IsActive()) SetPosition(npc->currentPosition, npc->currentHeight, npc->currentAngle);
}

// Marks `pos` as belonging to the interior that is shown now. SetPosition() does not do this, so
// the spawn functions that use it call this afterwards.
void NpcData::StampScene() {
  pos.interiorID = DataManager::Instance().GetWorldScene().InteriorID;
  pos.direction = {};
}

// Unlike SetPosition(), this keeps the angle and the waypoints as they are.
void NpcData::PlaceAt(const Vector3& physicPos) {
  Vector2 logicPos = MathFunctions::GetLogicPosByPhysicPos(physicPos);
  pos.x = logicPos.x;
  pos.y = logicPos.y;
  pos.height = MathFunctions::GetWorldHeightByPhysicPos(physicPos);
  StampScene();
}

bool NpcData::UpdatePositionFromSpawnLoc(WaypointPool& waypointPool) {
  // These checks come before ClearMove(), so an NPC whose place is elsewhere keeps its current
  // move. If the place turns out to be missing further down, the result is also false, but the
  // move is already cleared. `spawnLocDirty` is not changed here in either case.
  if (!spawnLoc_ || !spawnLoc_->targetPos || !IsWhereThePlayerIs(*spawnLoc_)) return false;
  ClearMove();
  const Reactive::TargetBase& target = *spawnLoc_->targetPos;
  switch (target.targetType) {
    case Targets::Pos:
      return UpdateSpawnPosFromTargetPos(As<Reactive::TargetPos>(target));
    case Targets::Grid:
      return UpdateSpawnPosFromTargetGrid(As<Reactive::TargetGrid>(target));
    case Targets::SpawnPoint:
      return UpdateSpawnPosFromTargetSpawnPoint(As<Reactive::TargetSpawnPoint>(target));
    case Targets::Waypoint:
      return UpdateSpawnPosFromTargetWaypoint(As<Reactive::TargetWaypoint>(target), waypointPool);
    case Targets::Player:
      return UpdateSpawnPosFromTargetPlayer(As<Reactive::TargetPlayer>(target));
    case Targets::Object:
      return UpdateSpawnPosFromTargetObject(As<Reactive::TargetObject>(target));
    case Targets::Building:
      return UpdateSpawnPosFromTargetBuilding(As<Reactive::TargetBuilding>(target));
    case Targets::Room:
      return UpdateSpawnPosFromTargetRoom(As<Reactive::TargetRoom>(target));
    default:
      return false;
  }
}

bool NpcData::UpdateSpawnPosFromTargetPos(const Reactive::TargetPos& target) {
  PlaceAt(OnTheGround({target.x, target.y}));
  return true;
}

bool NpcData::UpdateSpawnPosFromTargetGrid(const Reactive::TargetGrid& target) {
  PlaceAt(OnTheGround(MathFunctions::GetLogicPosByGridPos({target.x, target.y})));
  return true;
}

bool NpcData::UpdateSpawnPosFromTargetSpawnPoint(const Reactive::TargetSpawnPoint& target) {
  Vector3 position, eulerAngles;
  // An unknown name leaves `pos` untouched.
  if (!SceneHelper::FindSpawnPoint(target.name, position, eulerAngles)) return false;
  PlaceAt(position);
  return true;
}

bool NpcData::UpdateSpawnPosFromTargetWaypoint(const Reactive::TargetWaypoint& target, WaypointPool& waypointPool) {
  // The old path goes back first. Overwriting the pointer would lose the ID that is needed to
  // release it.
  ReleaseWaypoints(waypointPool);
  std::int32_t room = DataManager::Instance().GetWorldScene().InteriorRefID;
  // An ID of 0 stands for no particular path, and the pool then picks one from the group.
  if (target.id != 0) {
    allocatedWaypoints = waypointPool.Get(room, {target.group}, TownLevel(), target.id);
  } else {
    allocatedWaypoints = waypointPool.GetRandom(room, {target.group}, TownLevel(), true);
    if (!allocatedWaypoints) engine::LogError("[NPC:{}] Path not found: GroupID={}", ExtName(), target.group);
  }
  if (!allocatedWaypoints) return false;
  if (allocatedWaypoints->data.empty()) {  // the map has a path without points
    // The code below reads the first point, so an empty path is of no use and is not kept
    // reserved.
    ReleaseWaypoints(waypointPool);
    return false;
  }
  constexpr float kAboveGround = 1;
  Vector2 start(allocatedWaypoints->data[0].x, allocatedWaypoints->data[0].y);
  float ground = MathFunctions::GetRaycastHeightByLogicPos(start, LayerDef::maskForGroundHeight);
  // Only x and y of the first point count; the height is measured. Ground at 4 gives a height of
  // 5. The waypoints now hold just this start, and the rest of the path stays in
  // `allocatedWaypoints` until SetMoveAlongMode() copies it.
  SetPosition(start, ground + kAboveGround, 0);
  StampScene();
  return true;
}

bool NpcData::UpdateSpawnPosFromTargetPlayer(const Reactive::TargetPlayer&) {
  GridPos cell;
  float height = 0, angle = 0;
  SceneHelper::FindEmptyPositionAroundActor(AvatarManager::Instance().GetPlayerCharacter(), 2, 4, cell, height, angle);
  SetPosition(MathFunctions::GetLogicPosByGridPos(cell), height, angle);
  StampScene();
  return true;
}

bool NpcData::UpdateSpawnPosFromTargetObject(const Reactive::TargetObject& target) {
  Vector3 place = GetPhysicPosFromTargetObject(target);
  SetPosition(MathFunctions::GetLogicPosByPhysicPos(place), MathFunctions::GetWorldHeightByPhysicPos(place), 0);
  StampScene();
  return true;
}

bool NpcData::UpdateSpawnPosFromTargetBuilding(const Reactive::TargetBuilding&) { return true; }

bool NpcData::UpdateSpawnPosFromTargetRoom(const Reactive::TargetRoom&) {
  SetPosition({}, 0, 0);
  StampScene();
  return true;
}

// Starts from the object's own position. The approach distance is applied only if there is a
// character to approach with, so an NPC without one gets the object's position instead. An offset
// is added on the logic plane and the height is then taken from the ground: an object at logic
// (10, 4) with offset (0, 2) leads to the ground at (10, 6). Without an offset the height found
// before is kept.
Vector3 NpcData::GetPhysicPosFromTargetObject(const Reactive::TargetObject& target) const {
  if (!target.objectRef) return {};
  Vector3 place = target.objectRef->Position();
  if (target.distance > 0 && npc) {
    place = SceneHelper::GetApproachPos(npc->object, target.objectRef.Get(), target.distance);
  }
  if (target.offsetX == 0 && target.offsetY == 0) return place;
  return OnTheGround(MathFunctions::GetLogicPosByPhysicPos(place) + Vector2(target.offsetX, target.offsetY));
}

// Calling this again does nothing, because the pointer is cleared after the path has been
// returned.
void NpcData::ReleaseWaypoints(WaypointPool& waypointPool) {
  if (allocatedWaypoints) waypointPool.Release(allocatedWaypoints->waypointID);
  allocatedWaypoints = nullptr;
}

void NpcData::SetStandMode(bool lookAtPlayer, bool stepAwayFromPlayer, float standRange) {
  // Has to come first, since it resets both of the flags that are set next.
  ClearMove();
  this->lookAtPlayer = lookAtPlayer;
  this->stepAwayFromPlayer = stepAwayFromPlayer;
  this->standRange = standRange;
  moveType = MoveType::Fixed;
}

// Only works out the destination and stores the flags; `waypoints` stays empty. After an
// unsuitable target the previous move is gone, `moveType` is Undefined and `targetPhysicPos` is
// the zero vector.
void NpcData::SetMoveToMode(bool run, bool lookAtPlayer, const Reactive::TargetBase& target, Vector3& targetPhysicPos,
                            bool) {
  ClearMove();
  targetPhysicPos = {};
  switch (target.targetType) {
    case Targets::Pos: {
      auto& place = As<Reactive::TargetPos>(target);
      targetPhysicPos = OnTheGround({place.x, place.y});
      break;
    }
    case Targets::Grid: {
      auto& cell = As<Reactive::TargetGrid>(target);
      targetPhysicPos = OnTheGround(MathFunctions::GetLogicPosByGridPos({cell.x, cell.y}));
      break;
    }
    case Targets::Waypoint:
      targetPhysicPos = NPCManager::Instance().GetOutdoorSpawnLoc(As<Reactive::TargetWaypoint>(target).id);
      break;
    case Targets::Player: {
      Vector3 place = NTAgentHelper::GetPosNearPlayer(1.5f);  // x and y are a cell on the ground
      // The second ground coordinate goes into z: x = 7 and y = 12 become {7, 0, 12}.
      targetPhysicPos = {place.x, 0, place.y};
      break;
    }
    case Targets::Object:
      targetPhysicPos = GetPhysicPosFromTargetObject(As<Reactive::TargetObject>(target));
      break;
    default:
      engine::LogError("Not implemented!");
      return;
  }
  moveType = MoveType::Fixed;
  this->run = run;
  this->lookAtPlayer = lookAtPlayer;
}

// With an empty group the NPC walks the path it already holds. With a group, it keeps its path if
// that fits the group and ID, and otherwise trades it for another. An unsuitable target type
// changes nothing, but a path that is not found leaves the NPC with no path and `moveType`
// Undefined.
void NpcData::SetMoveAlongMode(WaypointPlayMode playMode, bool connectStartPos, const Reactive::TargetBase& target,
                               WaypointPool& waypointPool) {
  if (target.targetType != Targets::Waypoint) return engine::LogError("Not implemented!");
  auto& wanted = As<Reactive::TargetWaypoint>(target);
  std::int32_t room = DataManager::Instance().GetWorldScene().InteriorRefID;
  ClearMove();
  if (wanted.group.empty()) {
    if (!allocatedWaypoints) return engine::LogError("[NPC:{}] No preallocated path", ExtName());
  } else if (!allocatedWaypoints ||
             !waypointPool.IsWaypointInGroup(allocatedWaypoints->waypointID, room, {wanted.group}, wanted.id)) {
    ReleaseWaypoints(waypointPool);
    if (wanted.id != 0) {
      allocatedWaypoints = waypointPool.Get(room, {wanted.group}, TownLevel(), wanted.id);
      if (!allocatedWaypoints) {
        return engine::LogError("[NPC:{}] Path not found: GroupID={} ID={}", ExtName(), wanted.group, wanted.id);
      }
    } else {
      allocatedWaypoints = waypointPool.GetRandom(room, {wanted.group}, TownLevel(), true);
      if (!allocatedWaypoints) {
        return engine::LogError("[NPC:{}] Path not found: GroupID={}", ExtName(), wanted.group);
      }
    }
  }
  moveType = MoveType::Waypoint;
  waypointPlayMode = playMode;
  // Must run before SetWaypoints(), because it overwrites the waypoints with one point. For a
  // shown character at (1, 2) and a path (5, 2), (5, 9), the result is (1, 2), (5, 2), (5, 9). A
  // hidden character starts from its last stored position.
  if (connectStartPos) UpdatePosBack();
  SetWaypoints(allocatedWaypoints->data, connectStartPos);
}

// ClearMove() has set `followTarget` to nullptr, and it stays so if no house is found, although
// the mode still becomes Follow. Code that reads the target in this mode must allow for that.
void NpcData::SetFollowMode(bool run, const Reactive::TargetBase& target) {
  ClearMove();
  switch (target.targetType) {
    case Targets::Building:
      if (auto house = BuildingManager::Instance().FindHouse()) followTarget = house->Object;
      break;
    case Targets::Player:
      followTarget = AvatarManager::Instance().GetPlayerCharacter();
      break;
    case Targets::Object:
      break;
    default:
      engine::LogError("Not implemented!");
      return;
  }
  moveType = MoveType::Follow;
  this->run = run;
}
