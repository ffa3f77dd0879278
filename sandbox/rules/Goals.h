#pragma once

#include "sandbox/Act.h"

#include <string>

// The events in which players reach goals.
namespace sandbox {

// The names of one kind of these events, of its fields and of its changes.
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

// Counts a deed for the goals. `deed` is "CrystalConsume" for crystals that were spent.
void CountForGoals(Act& act, const std::string& deed, int count);

}  // namespace sandbox
