/*
 * Answers scripts that ask whether a place at a prop is free.
 */
#include "game/npc/variables/PropVariable.h"

#include "game/world/play/TraitPropActionPoint.h"

BehaviorTree::ValuePtr PropVariable::Call(std::string_view method, Parameters parameters) {
  if (method != "IsEmpty") return nullptr;
  if (parameters.size() != 1) RefuseParameters();
  int place = GetInt(parameters[0]);
  // Without a prop, every place counts as free.
  return BehaviorTree::MakeBool(!traitActionPoint || !traitActionPoint->GetOccupant(place));
}
