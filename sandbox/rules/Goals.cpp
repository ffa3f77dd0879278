#include "sandbox/rules/Goals.h"

namespace sandbox {

void CountForGoals(Act& act, const std::string& deed, int count) {
  const std::string action = deed == "BoardOrderComplete" ? "BoardOrderItemSupply" : deed;
  for (const GoalKind& kind : kGoalKinds) {
    if (count <= 0 || !act.CanTell(kind.Value)) continue;
    for (const Json& event : List(act.Bag, kind.Name + std::string("List"))) {
      if (event.value(kind.Action, "") != action || Date(event, "StartAt") > Now() || Date(event, "EndAt") <= Now())
        continue;
      // Goals that have to be bought only count for players who have bought them.
      Json* mine = Find(act.Bag["Avatar" + std::string(kind.Name) + "List"], kind.Ref, event.at(kind.Ref));
      if (!mine) continue;
      (*mine)["ActionValue"] = Number(*mine, "ActionValue") + count;
      act.Tell(kind.Value, *mine);
    }
  }
}

}  // namespace sandbox
