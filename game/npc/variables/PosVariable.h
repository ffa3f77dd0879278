/*
 * Hands scripts a place as two coordinates on the plane and a separate height.
 */
#pragma once

#include "engine/math/Vector.h"
#include "game/npc/variables/BlackboardVariableBase.h"

// A place on the town's plane, and a height over it.
struct PosVariable final : BlackboardVariableBase {
  PosVariable(engine::Vector2 logicPos, float height)
      : BlackboardVariableBase(BComplexType::Pos), LogicPos(logicPos), Height(height) {}

  // The plane's y becomes the physical z: LogicPos (3, 5) with Height 2 gives (3, 2, 5).
  engine::Vector3 PhysicsPos() const { return {LogicPos.x, Height, LogicPos.y}; }
  // "Y" is the second coordinate on the plane, not the height.
  ValuePtr GetProperty(std::string_view name) override {
    if (name == "X") return BehaviorTree::MakeFloat(LogicPos.x);
    if (name == "Y") return BehaviorTree::MakeFloat(LogicPos.y);
    return name == "Height" ? BehaviorTree::MakeFloat(Height) : BehaviorTree::Const::Null();
  }

  const engine::Vector2 LogicPos;
  const float Height;
};
