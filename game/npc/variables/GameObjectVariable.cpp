/*
 * Lets scripts read where a scene object is and which way it faces, testing first that the object
 * still exists.
 */
#include "game/npc/variables/GameObjectVariable.h"

#include "game/npc/variables/PosVariable.h"
#include "game/world/helpers/MathFunctions.h"

#include <fmt/format.h>

BehaviorTree::ValuePtr GameObjectVariable::GetValue() {
  return GameObject ? BlackboardVariableBase::GetValue() : BehaviorTree::Const::Null();
}

BehaviorTree::ValuePtr GameObjectVariable::GetProperty(std::string_view name) {
  if (GameObject && name == "Pos") {
    engine::Vector3 position = GameObject->Position();
    // The position on the plane has no height, so the physical y is handed over separately.
    return std::make_shared<PosVariable>(MathFunctions::GetLogicPosByPhysicPos(position), position.y);
  }
  if (GameObject && name == "Forward") {
    // Normalized after the step to two dimensions, so that a tilted object still yields a
    // direction of length 1.
    engine::Vector2 forward = MathFunctions::GetLogicPosByPhysicPos(GameObject->Forward()).Normalized();
    return BehaviorTree::MakeString(fmt::format("{},{}", forward.x, forward.y));
  }
  return BehaviorTree::Const::Null();
}
