/*
 * Pays out the reward of a finished achievement step and moves its group on to the following step.
 * The group in the player's AchievementList holds the current step and its state. A reward can be
 * collected only while that state is Closed; afterwards it is Opened, Closed again or Complete.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"

namespace sandbox {
namespace {

// Returns the number of the achievement's next step, or 0 after the last.
int StepAfter(const Act& act, const Json& step) {
  for (auto& [ref, row] : act.Design.Rows("Achievement")) {
    if (row["GroupID"] == step["GroupID"] && Number(row, "Step") == Number(step, "Step") + 1) return ref;
  }
  return 0;
}

void CollectReward(Act& act) {
  Json* group = Find(act.Bag["AchievementList"], "GroupRef", act.Asked("GroupRef"));
  act.Require(group, "BadAchievementGroupRef", "claims an achievement that there is not");
  int ref = act.Asked("AchievementRef");
  if (Number(*group, "AchivementRef") != ref) act.Refuse("BadAchievementRefMatch");
  if (group->value("State", "") != "Closed") act.Refuse("BadState");
  const Json& step = act.Row("Achievement", ref);
  GiveContents(act, step);
  GainExp(act, Number(step, "Exp"));
  if (int next = StepAfter(act, step)) {
    // Value is kept from step to step. With a Value of 12 and a next TargetCount of 10, the group
    // stays Closed and the next reward can be collected at once.
    bool isFull = Number(*group, "Value") >= Number(act.Design.Row("Achievement", next), "TargetCount");
    group->update({{"AchivementRef", next}, {"State", isFull ? "Closed" : "Opened"}});
    act.Tell("AchievementChangeStep", *group);
  } else {
    (*group)["State"] = "Complete";
    act.Tell("AchievementChangeState", *group);
  }
}

}  // namespace

void AddAchievementAnswers(Answers& answers) { answers.On("AchievementRewardCollectReq", CollectReward); }

}  // namespace sandbox
