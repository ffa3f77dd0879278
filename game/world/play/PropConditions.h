#pragma once

#include <string>
#include <string_view>
#include <vector>

class TraitPropActionPoint;

// Props choose their clips, particles and events by conditions on the game's blackboard.
namespace PropConditions {

// An empty condition always holds; one that cannot be evaluated never does.
bool Holds(const std::string& condition);
// The same while "Prop" tells which of the prop's places are free.
bool HoldsFor(TraitPropActionPoint* prop, const std::string& condition);

// The last entry whose selectIf holds, so the one for all other cases comes first.
template <class Entry>
const Entry* Select(const std::vector<Entry>& entries) {
  for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) {
    if (Holds(entry->selectIf)) return &*entry;
  }
  return nullptr;
}

// "Dice": the number that was rolled last.
void SetDice(int number);
// "PseudoTouch": somebody has walked into the prop, rather than tapped it.
void SetPseudoTouch(bool isSet);

}  // namespace PropConditions
