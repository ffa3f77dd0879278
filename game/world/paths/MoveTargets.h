#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/grid/GridPos.h"
#include "game/world/paths/TargetPos.h"

#include <cstdint>
#include <string>

// Places and things to which characters can be sent. TargetPos has a file of its own.
namespace Reactive {

// A direction to face.
class TargetDirection final : public TargetBase {
 public:
  explicit TargetDirection(std::string valueExpr) : TargetBase(Targets::Direction), valueExpr(std::move(valueExpr)) {}
  std::string ToString() const override { return direction; }
  void ExprToValue(BehaviorTree::Blackboard& blackboard) override;
  std::shared_ptr<TargetBase> Clone() const override { return std::make_shared<TargetDirection>(valueExpr); }

  std::string direction;  // for example "South"
  std::string valueExpr;
};

// A cell of the grid.
class TargetGrid final : public TargetBase {
 public:
  explicit TargetGrid(std::string valueExpr) : TargetBase(Targets::Grid), valueExpr(std::move(valueExpr)) {}
  explicit TargetGrid(GridPos pos) : TargetBase(Targets::Grid), x(pos.gridX), y(pos.gridY) {}
  std::string ToString() const override;
  void ExprToValue(BehaviorTree::Blackboard& blackboard) override;
  std::shared_ptr<TargetBase> Clone() const override { return std::make_shared<TargetGrid>(valueExpr); }

  std::int32_t x = 0, y = 0;
  std::string valueExpr;  // "x,y"
};

// A point of the scene, found by its name.
class TargetSpawnPoint final : public TargetBase {
 public:
  explicit TargetSpawnPoint(std::string nameExpr) : TargetBase(Targets::SpawnPoint), nameExpr(std::move(nameExpr)) {}
  std::string ToString() const override { return "SpawnPoint=" + name; }
  void ExprToValue(BehaviorTree::Blackboard& blackboard) override;
  std::shared_ptr<TargetBase> Clone() const override { return std::make_shared<TargetSpawnPoint>(nameExpr); }

  std::string name;
  std::string nameExpr;
};

// A path of the map: the one of `group` with this `id`, or with id 0 any of the group that is free.
class TargetWaypoint final : public TargetBase {
 public:
  TargetWaypoint(std::string groupExpr, std::string idExpr)
      : TargetBase(Targets::Waypoint), groupExpr(std::move(groupExpr)), idExpr(std::move(idExpr)) {}
  TargetWaypoint(std::string group, std::int32_t id) : TargetBase(Targets::Waypoint), group(std::move(group)), id(id) {}
  std::string ToString() const override;
  void ExprToValue(BehaviorTree::Blackboard& blackboard) override;
  std::shared_ptr<TargetBase> Clone() const override { return std::make_shared<TargetWaypoint>(groupExpr, idExpr); }

  std::string group;
  std::int32_t id = 0;
  std::string groupExpr, idExpr;
};

class TargetPlayer final : public TargetBase {
 public:
  TargetPlayer() : TargetBase(Targets::Player) {}
  std::string ToString() const override { return "Player"; }
  std::shared_ptr<TargetBase> Clone() const override { return std::make_shared<TargetPlayer>(); }
};

// One of the townsfolk, given by the id of their design.
class TargetNpc final : public TargetBase {
 public:
  explicit TargetNpc(std::string idExpr) : TargetBase(Targets::Npc), idExpr(std::move(idExpr)) {}
  explicit TargetNpc(std::int32_t npcRefID) : TargetBase(Targets::Npc), id(npcRefID) {}
  std::string ToString() const override { return "NPC=" + std::to_string(id); }
  void ExprToValue(BehaviorTree::Blackboard& blackboard) override;
  std::shared_ptr<TargetBase> Clone() const override { return std::make_shared<TargetNpc>(idExpr); }

  std::int32_t id = 0;
  std::string idExpr;
};

// An object of the scene. With a `distance`, the target is a point at this distance from the object. The offset is
// added to the target.
class TargetObject final : public TargetBase {
 public:
  TargetObject() : TargetBase(Targets::Object) {}
  void SetInstanceID(std::string instanceIDExpr, std::string offsetExpr, float distance);
  void SetReference(std::string valueExpr, std::string offsetExpr, float distance);
  void ExprToValue(BehaviorTree::Blackboard& blackboard) override;
  std::shared_ptr<TargetBase> Clone() const override;

  std::int64_t instanceID = 0;
  float offsetX = 0, offsetY = 0, distance = 0;
  engine::Ref<engine::SceneObject> objectRef;
  std::string instanceIDExpr, valueExpr, offsetExpr;
};

// A building of the shown town.
class TargetBuilding final : public TargetBase {
 public:
  explicit TargetBuilding(std::string instanceIDExpr)
      : TargetBase(Targets::Building), instanceIDExpr(std::move(instanceIDExpr)) {}
  explicit TargetBuilding(std::int64_t instanceID) : TargetBase(Targets::Building), instanceID(instanceID) {}
  void ExprToValue(BehaviorTree::Blackboard& blackboard) override;
  std::shared_ptr<TargetBase> Clone() const override { return std::make_shared<TargetBuilding>(instanceIDExpr); }

  std::int64_t instanceID = 0;
  std::string instanceIDExpr;
};

// The current room. Characters are put at its origin.
class TargetRoom final : public TargetBase {
 public:
  explicit TargetRoom(std::string slotExpr = {}) : TargetBase(Targets::Room), slotExpr(std::move(slotExpr)) {}
  void ExprToValue(BehaviorTree::Blackboard& blackboard) override;
  std::shared_ptr<TargetBase> Clone() const override { return std::make_shared<TargetRoom>(slotExpr); }

  std::int32_t slot = 0;
  std::string slotExpr;
};

class TargetDoor final : public TargetBase {
 public:
  TargetDoor() : TargetBase(Targets::Door) {}
  std::shared_ptr<TargetBase> Clone() const override { return std::make_shared<TargetDoor>(); }
};

class TargetTrain final : public TargetBase {
 public:
  TargetTrain() : TargetBase(Targets::Train) {}
  std::shared_ptr<TargetBase> Clone() const override { return std::make_shared<TargetTrain>(); }
};

// The house of the hired workers.
class TargetMasterHouse final : public TargetBase {
 public:
  TargetMasterHouse() : TargetBase(Targets::MasterHouse) {}
  std::shared_ptr<TargetBase> Clone() const override { return std::make_shared<TargetMasterHouse>(); }
};

}  // namespace Reactive
