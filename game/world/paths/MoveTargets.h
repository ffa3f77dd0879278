#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/grid/GridPos.h"
#include "game/world/paths/TargetPos.h"

#include <cstdint>
#include <string>

// The other kinds of targets.
namespace Reactive {

// A way to face, by the name that the design tables have for it.
class TargetDirection final : public TargetBase {
 public:
  explicit TargetDirection(std::string direction) : TargetBase(Targets::Direction), direction(std::move(direction)) {}
  std::string ToString() const override { return direction; }

  std::string direction;
};

// One of the townsfolk, by design.
class TargetNpc final : public TargetBase {
 public:
  explicit TargetNpc(std::int32_t id) : TargetBase(Targets::Npc), id(id) {}
  std::string ToString() const override { return fmt::format("Npc={}", id); }

  std::int32_t id;
};

// A cell.
class TargetGrid final : public TargetBase {
 public:
  explicit TargetGrid(GridPos pos) : TargetBase(Targets::Grid), x(pos.gridX), y(pos.gridY) {}
  std::string ToString() const override { return fmt::format("({},{})", x, y); }

  std::int32_t x, y;
};

// A place that the scene names.
class TargetSpawnPoint final : public TargetBase {
 public:
  explicit TargetSpawnPoint(std::string name) : TargetBase(Targets::SpawnPoint), name(std::move(name)) {}
  std::string ToString() const override { return "SpawnPoint=" + name; }

  std::string name;
};

// A path of the map: a certain one of its group, or with 0 any that is free.
class TargetWaypoint final : public TargetBase {
 public:
  TargetWaypoint(std::string group, std::int32_t id) : TargetBase(Targets::Waypoint), group(std::move(group)), id(id) {}
  std::string ToString() const override { return fmt::format("({}:{})", group, id); }

  std::string group;
  std::int32_t id;
};

class TargetPlayer final : public TargetBase {
 public:
  TargetPlayer() : TargetBase(Targets::Player) {}
  std::string ToString() const override { return "Player"; }
};

// Something in the scene: where it is, or the place from which it is approached at a distance; and an offset.
class TargetObject final : public TargetBase {
 public:
  TargetObject() : TargetBase(Targets::Object) {}
  std::string ToString() const override { return "TargetObject"; }

  float offsetX = 0, offsetY = 0, distance = 0;
  engine::Ref<engine::SceneObject> objectRef;
};

// The player's house.
class TargetBuilding final : public TargetBase {
 public:
  explicit TargetBuilding(std::int64_t instanceID) : TargetBase(Targets::Building), instanceID(instanceID) {}
  std::string ToString() const override { return "TargetBuilding"; }

  std::int64_t instanceID;
};

// The middle of the room.
class TargetRoom final : public TargetBase {
 public:
  TargetRoom() : TargetBase(Targets::Room) {}
  std::string ToString() const override { return "TargetRoom"; }

  std::int32_t slot = 0;
};

// The work house of the hired workers.
class TargetMasterHouse final : public TargetBase {
 public:
  TargetMasterHouse() : TargetBase(Targets::MasterHouse) {}
  std::string ToString() const override { return "TargetMasterHouse"; }
};

}  // namespace Reactive
