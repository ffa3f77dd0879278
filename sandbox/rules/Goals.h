#pragma once

#include "sandbox/Act.h"

#include <string>

// The events with goals.
namespace sandbox {

// How one kind of them is written.
struct GoalKind {
  const char *Name, *Ref, *Action, *Step, *Value;
};
inline constexpr GoalKind kGoalKinds[] = {
    {"GoalAchieveEvent", "GoalAchieveEventRef", "GoalAchieveEventAction", "GoalAchieveEventChangeReward",
     "GoalAchieveEventChangeAction"},
    {"GoalItemEvent", "SaleItemRef", "GoalItemEventAction", "GoalItemEventChangeReward", "GoalItemEventChangeAction"},
    {"MoneyAchieveEvent", "MoneyAchieveEventRef", "MoneyAchieveEventAction", "MoneyAchieveEventChangeStep",
     "MoneyAchieveEventChangeValue"},
};

// A deed, or "CrystalConsume" for crystals that were spent.
void CountForGoals(Act& act, const std::string& deed, int count);

}  // namespace sandbox
