#include "game/world/play/PropConditions.h"

#include "game/data/DataManager.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/variables/Variables.h"

namespace PropConditions {

bool Holds(const std::string& condition) {
  if (condition.empty()) return true;
  auto blackboard = DataManager::Instance().Blackboard;
  auto result = blackboard ? blackboard->GetBoolFromExpr(condition) : nullptr;
  return result && result->Value;
}

bool HoldsFor(TraitPropActionPoint*, const std::string& condition) {
  engine::Pending("PropVariable");
  return Holds(condition);
}

void SetDice(int) { engine::Pending("PrimitiveVariable"); }
void SetPseudoTouch(bool) { engine::Pending("PrimitiveVariable"); }

}  // namespace PropConditions
