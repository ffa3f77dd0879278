#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"

#include <string>

namespace sandbox {
namespace {

constexpr int kSteps = 5;  // steps with a reward for the day, and as many for the week

// Returns the missions that the request names: those of the day, of the week or the permanent ones.
Json& AskedMission(Act& act) {
  Json& missions = act.Bag["DailyMission"];
  std::string type = act.Request["Type"];
  act.Require(missions.contains(type), "BadDailyMissionObj", "There are no missions of the type " + type);
  if (Date(missions[type], "ExpireAt") <= Now()) act.Refuse("AlreadyExpired");
  return missions[type];
}

void RewardWithTickets(Act& act, const Json& row) {
  Reward(act, row);
  for (const Json& ticket : List(row, "Ticket"))
    Give(act, Goods::Ticket, Number(ticket, "ItemRef"), Number(ticket, "Count"));
}

}  // namespace

// The missions, and the rewards of the level guide.
void AddMissionAnswers(Answers& answers) {
  answers.On("DailyMissionLineRewardCollectReq", [](Act& act) {
    Json& mission = AskedMission(act);
    int ref = act.Asked("DailyMissionLineRef");
    Json* line = Find(mission["LineList"], "DailyMissionLineRef", ref);
    act.Require(line, "BadLineRef", "The player has no such mission");
    act.Require(line->at("LineState") == "Opened", "BadLineState", "That mission is not open");
    const Json& row = act.Design.Row("DailyMissionLine", ref);
    if (Number(*line, "LineValue") < Number(row, "GoalValue")) act.Refuse("NotYetGoalValue");
    (*line)["LineState"] = "Closed";
    mission["MissionPoint"] = Number(mission, "MissionPoint") + Number(row, "Point");
    act.Tell(
        "DailyMissionChangeLineState",
        {{"DailyMissionLineList", {*line}}, {"MissionPoint", mission["MissionPoint"]}, {"Type", act.Request["Type"]}});
    RewardWithTickets(act, row);
  });

  // Steps are numbered within their kind of missions. In the table, those of the week come after those of the day.
  answers.On("DailyMissionStepRewardCollectReq", [](Act& act) {
    Json& mission = AskedMission(act);
    int step = act.Asked("DailyMissionStepRef");
    act.Require(step >= 1 && step <= kSteps, "BadStepRef", "There is no such step");
    if (step != Number(mission, "RewardedStepRef") + 1) act.Refuse("BadRewardedStepRef");
    const Json& row = act.Design.Row("DailyMissionStep", step + (act.Request["Type"] == "WeekMission" ? kSteps : 0));
    if (Number(mission, "MissionPoint") < Number(row, "Point")) act.Refuse("BadMissionPoint");
    mission["RewardedStepRef"] = step;
    act.Tell("DailyMissionChangeStepState", mission);
    RewardWithTickets(act, row);
  });

  answers.On("LevelGuideRewardCollectReq", [](Act& act) {
    int ref = act.Asked("LevelGuideRef");
    const Json& row = act.Row("LevelGuide", ref);
    if (ref != Number(act.Bag, "LevelGuideRef") + 1 || act.Level() < Number(row, "Lv")) act.Refuse("BadLevelGuideRef");
    act.Bag["LevelGuideRef"] = ref;
    RewardWithTickets(act, row);
    for (const Json& stuff : List(row, "Stuff"))
      Give(act, Goods::Stuff, Number(stuff, "ItemRef"), Number(stuff, "Count"));
  });
}

}  // namespace sandbox
