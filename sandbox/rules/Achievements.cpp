/*
 * Adds a counted action to the value of each achievement group whose current step asks for it, and
 * closes the step once its target is reached.
 */
#include "sandbox/rules/Achievements.h"

#include <algorithm>

namespace sandbox {
namespace {

int LastTarget(Act& act, const Json& group) {
  int last = 0;
  for (auto& [ref, row] : act.Design.Rows("Achievement")) {
    if (row["GroupID"] == group) last = std::max(last, Number(row, "TargetCount"));
  }
  return last;
}

}  // namespace

void CountForAchievements(Act& act, const std::string& action, int count) {
  if (count <= 0 || !act.CanTell("AchievementChangeValue")) return;
  for (Json& group : act.Bag["AchievementList"]) {
    const Json& step = act.Design.Row("Achievement", Number(group, "AchivementRef"));
    if (step.value("AchievementAction", "") != action) continue;
    // The value stops at the last step's target: with targets 10, 50 and 100, 98 plus 5 gives 100,
    // and later counts change nothing.
    int value = std::min(Number(group, "Value") + count, LastTarget(act, step["GroupID"]));
    if (value <= Number(group, "Value")) continue;
    group["Value"] = value;
    act.Tell("AchievementChangeValue", {{"GroupRef", group["GroupRef"]}, {"NewValue", value}});
    // A step that is already closed keeps its state, though its value has grown.
    if (group.value("State", "Opened") != "Opened" || value < Number(step, "TargetCount")) continue;
    group["State"] = "Closed";
    act.Tell("AchievementChangeState", group);
  }
}

}  // namespace sandbox
