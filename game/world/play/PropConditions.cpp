/*
 * Evaluates conditions against the game's one blackboard and sets the variables that they can
 * read. The blackboard is fetched anew on each call; while there is none, setting a variable does
 * nothing and only empty conditions hold.
 */
#include "game/world/play/PropConditions.h"

#include "game/data/DataManager.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/variables/PropVariable.h"
#include "game/world/play/TraitPropActionPoint.h"

namespace PropConditions {
namespace {

// With nullptr, removes the variable.
void SetLocal(std::string_view name, BehaviorTree::VariablePtr variable) {
  auto blackboard = DataManager::Instance().Blackboard;
  if (blackboard) blackboard->SetVar(name, std::move(variable));
}

BehaviorTree::VariablePtr Holding(BehaviorTree::ValuePtr value) {
  return std::make_shared<BehaviorTree::PrimitiveVariable>(std::move(value));
}

}  // namespace

bool Holds(const std::string& condition) {
  if (condition.empty()) return true;
  auto blackboard = DataManager::Instance().Blackboard;
  auto result = blackboard ? blackboard->GetBoolFromExpr(condition) : nullptr;
  return result && result->Value;
}

bool HoldsFor(TraitPropActionPoint* prop, const std::string& condition) {
  if (prop) SetLocal("Prop", std::make_shared<PropVariable>(prop));
  bool holds = Holds(condition);
  // Removed again at once, so that later conditions do not see this prop.
  SetLocal("Prop", nullptr);
  return holds;
}

void SetDice(int number) { SetLocal("Dice", Holding(BehaviorTree::MakeInt(number))); }

// Clearing removes the variable instead of storing false.
void SetPseudoTouch(bool isSet) { SetLocal("PseudoTouch", isSet ? Holding(BehaviorTree::MakeBool(true)) : nullptr); }

}  // namespace PropConditions
