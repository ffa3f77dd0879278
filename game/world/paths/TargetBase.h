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

// A place or a thing to which a character can be sent; `targetType` tells which class it is. Targets that are made in
// code have their values. Those of scripts have expressions, which ExprToValue() turns into values before use.
class TargetBase {
 public:
  explicit TargetBase(Targets type) : targetType(type) {}
  virtual ~TargetBase() = default;
  // For logs. Returns the name of the class unless a class overrides it.
  virtual std::string ToString() const;
  // Computes the values from the expressions. Throws if a number is expected and the expression gives none.
  virtual void ExprToValue(BehaviorTree::Blackboard&) {}
  // Returns a copy with the same expressions, but without the values.
  virtual std::shared_ptr<TargetBase> Clone() const { return nullptr; }

  const Targets targetType;
};

}  // namespace Reactive
