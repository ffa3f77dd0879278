#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Ref.h"
#include "game/characters/CharacterBase.h"
#include "game/data/LocalPosition.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

class AgentLocation;
class CharacterAppearenceData;
class WaypointPool;
struct Waypoints;
namespace Reactive {
class TargetBase;
class TargetBuilding;
class TargetGrid;
class TargetObject;
class TargetPlayer;
class TargetPos;
class TargetRoom;
class TargetSpawnPoint;
class TargetWaypoint;
}  // namespace Reactive

// One of the townsfolk: who it is, where its script wants it to appear, where it stands, and how it moves now. Its
// character in the scene comes and goes, and reads from here how to walk.
class NpcData {
 public:
  using MoveType = CharacterBase::MoveType;
  using WaypointPlayMode = CharacterBase::WaypointPlayMode;

  NpcData();
  NpcData(const InstanceID& id, std::shared_ptr<Kivra::Blueprint::Npc> npcRef);

  const std::shared_ptr<AgentLocation>& spawnLoc() const { return spawnLoc_; }
  void SetSpawnLoc(std::shared_ptr<AgentLocation> spawnLoc);
  float waypointSpeed() const { return 0.3f; }

  void ClearMove();
  void SetWaypoints(const std::vector<engine::Vector3>& points, bool connectStartPos);
  void SetWaypoint(const engine::Vector3& point) { waypoints = {point}; }
  void SetPosition(engine::Vector2 position, float height, float angle);
  // Where the character is by now.
  void UpdatePosBack();

  // Puts it where its script wants it to appear. False when that is not where the player is, or cannot be found.
  bool UpdatePositionFromSpawnLoc(WaypointPool& waypointPool);
  bool UpdateSpawnPosFromTargetPos(const Reactive::TargetPos& target);
  bool UpdateSpawnPosFromTargetGrid(const Reactive::TargetGrid& target);
  bool UpdateSpawnPosFromTargetSpawnPoint(const Reactive::TargetSpawnPoint& target);
  bool UpdateSpawnPosFromTargetWaypoint(const Reactive::TargetWaypoint& target, WaypointPool& waypointPool);
  bool UpdateSpawnPosFromTargetPlayer(const Reactive::TargetPlayer& target);
  bool UpdateSpawnPosFromTargetObject(const Reactive::TargetObject& target);
  bool UpdateSpawnPosFromTargetBuilding(const Reactive::TargetBuilding& target);
  bool UpdateSpawnPosFromTargetRoom(const Reactive::TargetRoom& target);
  engine::Vector3 GetPhysicPosFromTargetObject(const Reactive::TargetObject& target) const;
  // Gives its path back, if it has one.
  void ReleaseWaypoints(WaypointPool& waypointPool);

  // How it moves from now on. What cannot be done is logged.
  void SetStandMode(bool lookAtPlayer, bool stepAwayFromPlayer, float standRange);
  // The character finds its way to the target's position by itself.
  void SetMoveToMode(bool run, bool lookAtPlayer, const Reactive::TargetBase& target, engine::Vector3& targetPhysicPos,
                     bool update);
  void SetMoveAlongMode(WaypointPlayMode playMode, bool connectStartPos, const Reactive::TargetBase& target,
                        WaypointPool& waypointPool);
  void SetFollowMode(bool run, const Reactive::TargetBase& target);

  InstanceID id;
  std::shared_ptr<Kivra::Blueprint::Npc> npcRef;
  std::shared_ptr<CharacterAppearenceData> appearence;
  engine::Ref<CharacterBase> npc;  // while it is in the scene
  bool spawnLocDirty = false;      // until the manager has put it there
  std::shared_ptr<Waypoints> allocatedWaypoints;
  LocalPosition pos;
  float standRange = 0;
  bool run = false;
  bool lookAtPlayer = false;
  bool stepAwayFromPlayer = false;
  MoveType moveType = MoveType::Undefined;
  WaypointPlayMode waypointPlayMode = WaypointPlayMode::Loop;
  std::vector<engine::Vector3> waypoints;
  float followRange = 0;
  engine::Ref<PhysicalObject> followTarget;

 private:
  void PlaceAt(const engine::Vector3& physicPos);
  void StampScene();
  std::string ExtName() const;

  std::shared_ptr<AgentLocation> spawnLoc_;
};
