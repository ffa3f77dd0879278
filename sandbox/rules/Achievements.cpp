#include "sandbox/rules/Achievements.h"

#include <algorithm>

namespace sandbox {

void CountForAchievements(Act& act, const std::string& action, int count) {
  if (count <= 0 || !act.CanTell("AchievementChangeValue")) return;
  for (Json& group : act.Bag["AchievementList"]) {
    const Json& step = act.Design.Row("Achievement", Number(group, "AchivementRef"));
    if (group.value("State", "Opened") != "Opened" || step.value("AchievementAction", "") != action) continue;
    int target = Number(step, "TargetCount");
    int value = std::min(Number(group, "Value") + count, target);
    group["Value"] = value;
    act.Tell("AchievementChangeValue", {{"GroupRef", group["GroupRef"]}, {"NewValue", value}});
    if (value < target) continue;
    group["State"] = "Closed";
    act.Tell("AchievementChangeState", group);
  }
}

}  // namespace sandbox
