/*
 * Lets scripts read small wrapped values by name. Each lookup compares the name with the few that
 * its variable has and returns the match as a script value. An unmatched property gives the null
 * value, whereas an unmatched method gives nullptr.
 */
#include "game/npc/variables/ValueVariables.h"

#include "game/interaction/ActionButtonID.h"
#include "game/npc/dialog/DialogTriggerStatus.h"

BehaviorTree::ValuePtr GridVariable::GetProperty(std::string_view name) {
  if (name == "X") return BehaviorTree::MakeInt(grid.gridX);
  return name == "Y" ? BehaviorTree::MakeInt(grid.gridY) : BehaviorTree::Const::Null();
}

BehaviorTree::ValuePtr InstanceIDVariable::GetProperty(std::string_view name) {
  if (name == "Type") return BehaviorTree::MakeString(::ToString(InstanceID.Type()));
  return name == "ID" ? BehaviorTree::MakeLong(InstanceID.No()) : BehaviorTree::Const::Null();
}

// Names count from 1 and the array from 0, so "Item2" is Items[1]. Empty slots are skipped: in a
// tuple of two values, "Item3" falls through to the null value, and no empty pointer reaches the
// caller.
BehaviorTree::ValuePtr TupleVariable::GetProperty(std::string_view name) {
  for (std::size_t i = 0; i < Items.size(); i++) {
    if (Items[i] && name == "Item" + std::to_string(i + 1)) return Items[i];
  }
  return BehaviorTree::Const::Null();
}

BehaviorTree::ValuePtr TriggerVariable::GetProperty(std::string_view name) {
  return name == "TriggeredCount" ? BehaviorTree::MakeInt(triggerStatus->TriggeredCount())
                                  : BehaviorTree::Const::Null();
}

bool TriggerVariable::Knows(std::string_view member) const { return member == "TriggeredCount"; }

BehaviorTree::ValuePtr SpeakMessageEventVariable::GetProperty(std::string_view name) {
  return name == "MessageID" ? BehaviorTree::MakeString(messageID) : BehaviorTree::Const::Null();
}

BehaviorTree::ValuePtr ActionButtonVariable::GetProperty(std::string_view name) {
  return name == "ButtonID" ? BehaviorTree::MakeString(NameOf(buttonID)) : BehaviorTree::Const::Null();
}

BehaviorTree::ValuePtr InteriorDataVariable::Call(std::string_view method, Parameters parameters) {
  // The name is tested before the count, so an unknown method is not refused for its parameters.
  if (method != "CheckPartyGuests") return nullptr;
  if (parameters.size() != 1) RefuseParameters();
  return GetValue();
}
