#pragma once

#include <string>
#include <string_view>
#include <vector>

class TraitPropActionPoint;

// Conditions by which props choose their clips, particles and events. They read the variables of the game's blackboard.
namespace PropConditions {

// Returns whether the condition holds: true if it is empty, false if it cannot be evaluated.
bool Holds(const std::string& condition);
// Like Holds(), but the condition can ask the variable "Prop" which of the prop's places are free.
bool HoldsFor(TraitPropActionPoint* prop, const std::string& condition);

// Returns the last entry whose `selectIf` holds, or nullptr. Put the entry for all other cases first.
template <class Entry>
const Entry* Select(const std::vector<Entry>& entries) {
  for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) {
    if (Holds(entry->selectIf)) return &*entry;
  }
  return nullptr;
}

// Sets the variable "Dice" to the number that was rolled last.
void SetDice(int number);
// Sets the variable "PseudoTouch", which tells that a character has walked into the prop instead of the player tapping
// it.
void SetPseudoTouch(bool isSet);

}  // namespace PropConditions
