#pragma once

#include <cstdint>
#include <string>

namespace Reactive {

enum class Targets : std::int32_t {
  Undefined,
  Direction,
  Pos,
  Grid,
  SpawnPoint,
  Waypoint,
  Player,
  Npc,
  Object,
  Building,
  Room,
  Door,
  Train,
  MasterHouse
};

// A place or a thing that a character can be sent to. Who sends it looks at the kind. (The beginning of it: the kinds
// that derive from it take values so far, and no expressions.)
class TargetBase {
 public:
  explicit TargetBase(Targets type) : targetType(type) {}
  virtual ~TargetBase() = default;
  // For logs.
  virtual std::string ToString() const = 0;

  const Targets targetType;
};

}  // namespace Reactive
