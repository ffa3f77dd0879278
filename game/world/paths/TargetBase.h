#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace BehaviorTree {
class Blackboard;
}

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

// A place or a thing that a character can be sent to. Who sends it looks at the kind. Code gives a target its values;
// a script gives it expressions, which become values when it is used.
class TargetBase {
 public:
  explicit TargetBase(Targets type) : targetType(type) {}
  virtual ~TargetBase() = default;
  // For logs; the name of its class, unless it has more to say.
  virtual std::string ToString() const;
  // Throws when what has to be a number is none.
  virtual void ExprToValue(BehaviorTree::Blackboard&) {}
  // With the same expressions, and without the values.
  virtual std::shared_ptr<TargetBase> Clone() const { return nullptr; }

  const Targets targetType;
};

}  // namespace Reactive
