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

// What is known of one of the townsfolk: who it is, where its script wants it to appear, where it stands, and how it
// moves. The data stays while the character in the scene comes and goes, and tells the character how to walk.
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
  // Copies the position from the character, if it is shown.
  void UpdatePosBack();

  // Sets the position to where the script wants the NPC to appear, with the function below for this kind of target.
  // Returns false if the player is elsewhere, or the place cannot be found.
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
  // Returns the NPC's path to the pool, if it has one.
  void ReleaseWaypoints(WaypointPool& waypointPool);

  // These set how the NPC moves from now on. A target that does not suit is logged as an error.
  void SetStandMode(bool lookAtPlayer, bool stepAwayFromPlayer, float standRange);
  // Sets `targetPhysicPos` to the target's position. The caller then sends the character there.
  void SetMoveToMode(bool run, bool lookAtPlayer, const Reactive::TargetBase& target, engine::Vector3& targetPhysicPos,
                     bool update);
  void SetMoveAlongMode(WaypointPlayMode playMode, bool connectStartPos, const Reactive::TargetBase& target,
                        WaypointPool& waypointPool);
  void SetFollowMode(bool run, const Reactive::TargetBase& target);

  InstanceID id;
  std::shared_ptr<Kivra::Blueprint::Npc> npcRef;
  std::shared_ptr<CharacterAppearenceData> appearence;
  engine::Ref<CharacterBase> npc;  // nullptr while the character is not in the scene
  bool spawnLocDirty = false;      // the character has not appeared at its new place yet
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
