/*
 * Counts what a player does toward missions, quests and other rewards, and offers the next quest
 * once the last one is closed. CountDeed hands a deed to each counter in turn and then walks
 * through the steps of the main quest itself. For both kinds of quest, CountTask decides whether a
 * task adds up deeds or looks at what the player owns now. Counting touches only quests that are
 * Opened and leaves finished ones in WaitForClose.
 */
#include "sandbox/rules/Deeds.h"

#include "sandbox/rules/Achievements.h"
#include "sandbox/rules/Cells.h"
#include "sandbox/rules/Goals.h"
#include "sandbox/rules/Pass.h"

#include <algorithm>
#include <optional>

namespace sandbox {
namespace {

// Returns how many things the player has of those that `action` asks for, or an empty optional if it does not ask for
// possessions.
std::optional<int> Possessed(Act& act, const std::string& action, int ref) {
  // Points of the town and the house together, as in the HUD.
  if (action == "FieldPointPossess") return Number(act.Bag, "FieldPoint");
  Json& town = act.Me.Town;
  int count = 0;
  if (action == "LivestockPossess") {
    for (const Json& ranch : List(town, "RanchList")) {
      for (const Json& animal : List(ranch, "LivestockList")) count += ref == 0 || animal["LivestockRef"] == ref;
    }
    return count;
  }
  for (const Sort& sort : kSorts) {
    std::string name = sort.Name;
    if (action != name + "Possess" && action != name + "CompletePossess") continue;
    for (const Json* thing : sort.All(town)) {
      // A ref of 0 counts things of every kind. Things without a State count too; only those in
      // WaitForBuild are left out, whichever ending the action has.
      count += (ref == 0 || Number(*thing, sort.Ref()) == ref) && thing->value("State", "") != "WaitForBuild";
    }
    return count;
  }
  // Not the same as 0: an empty result makes CountTask add up deeds instead.
  return std::nullopt;
}

// Name refers to the caller's string, so a Deed must not outlive it.
struct Deed {
  const std::string& Name;
  int Ref, Count;
};

// Returns the new value of a quest's task, such as "Action1", after the player's deed.
int CountTask(Act& act, const Json& row, const std::string& task, int before, const Deed& deed) {
  int wanted = Number(row, task + "Param1");
  bool isIt = row[task] == deed.Name && (wanted == 0 || wanted == deed.Ref);
  // Possessions replace the old value and may lower it, while deeds add to it. With 3 before, a
  // matching deed of 2 gives 5, but a player who owns 4 of the wanted things gets 4 whatever was
  // there before.
  return Possessed(act, row[task], wanted).value_or(before + (isIt ? deed.Count : 0));
}

void CountForSideQuest(Act& act, const Deed& deed) {
  if (!act.Bag.contains("SideQuest") || !act.CanTell("SideQuestChangeState")) return;
  Json& quest = act.Bag["SideQuest"];
  if (quest.at("State") != "Opened") return;
  const Json& row = act.Design.Row("SideQuest", Number(quest, "SideQuestRef"));
  int needed = Number(row, "Action1Param2");
  int value = std::min(needed, CountTask(act, row, "Action1", Number(quest, "Value1"), deed));
  if (value == Number(quest, "Value1")) return;
  quest["Value1"] = value;
  if (value == needed) quest.update({{"Cond1", true}, {"State", "WaitForClose"}});
  act.Tell("SideQuestChangeState", quest);
}

}  // namespace

void OfferMainQuest(Act& act) {
  Json& quest = act.Bag["MainQuest"];
  if (!quest.is_object() || quest.at("State") != "Closed") return;
  for (auto& [key, row] : act.Design.Rows("MainQuest")) {
    if (List(row, "PreQuest") != Json::array({quest.at("MainQuestRef")})) continue;
    // Ends the search instead of trying other rows. The closed quest stays in the bag, so a later
    // call can offer this one.
    if (act.Level() < Number(row, "LevLimit")) return;
    quest = {{"MainQuestRef", key}, {"State", "Add"}, {"AddAt", Now()}};
    if (act.CanTell("MainQuestChangeAdd")) act.Tell("MainQuestChangeAdd", quest);
    return;
  }
}

void OfferSideQuest(Act& act) {
  int lastLevel = 0;
  if (act.Bag.contains("SideQuest")) {
    const Json& last = act.Bag["SideQuest"];
    if (last.at("State") != "Closed") return;
    lastLevel = Number(act.Design.Row("SideQuest", Number(last, "SideQuestRef")), "LevLimit");
  }
  for (auto& [key, row] : act.Design.Rows("SideQuest")) {
    int level = Number(row, "LevLimit");
    // Goes by level, not by number: after a quest for level 5, a player with RewardLevel 8 passes
    // over rows for 5 and 9 and gets one for 7.
    if (level <= lastLevel || level > Number(act.Bag["AvatarLevel"], "RewardLevel")) continue;
    const Json& next = act.Bag["SideQuest"] = {{"SideQuestRef", key}, {"State", "Add"}, {"AddAt", Now()}};
    if (act.CanTell("SideQuestChangeAdd")) act.Tell("SideQuestChangeAdd", next);
    return;
  }
}

std::string OpenAction(Act& act) {
  const Json& quest = act.Bag["MainQuest"];
  if (!quest.is_object() || quest.at("State") != "Opened") return "";
  const Json& row = act.Design.Row("MainQuest", Number(quest, "MainQuestRef"));
  for (std::string step : {"1", "2", "3"}) {
    if (row.contains("Action" + step) && !quest.value("Cond" + step, false)) return "Action" + step;
  }
  return "";
}

void RenewMission(Act& act, Json& mission) {
  if (Date(mission, "ExpireAt") > Now()) return;
  bool isDaily = mission["Type"] == "DailyMission";
  mission.update({{"ExpireAt", Now().Date().AddDays(isDaily ? 1 : 7)}, {"MissionPoint", 0}, {"RewardedStepRef", 0}});
  // Reset in place, because CountForMissions still holds a reference to one of these lines and
  // reads its value right afterwards.
  for (Json& line : mission["LineList"]) line.update({{"LineState", "Opened"}, {"LineValue", 0}});
  act.Tell("DailyMissionChangeAdd", {{"NewDailyMission", mission}});
}

void CountForMissions(Act& act, const std::string& action, int count, int ref) {
  if (count <= 0 || !act.Bag.contains("DailyMission")) return;
  for (Json& mission : act.Bag["DailyMission"]) {
    for (Json& line : mission["LineList"]) {
      const Json* row = act.Design.Find("DailyMissionLine", Number(line, "DailyMissionLineRef"));
      if (!row || row->value("Action", "") != action || act.Level() < Number(*row, "LevLimit")) continue;
      const Json& targets = List(*row, "ActionTarget");
      if (!targets.empty() && std::find(targets.begin(), targets.end(), ref) == targets.end()) continue;
      RenewMission(act, mission);  // otherwise the deed would count for yesterday
      int value = Number(line, "LineValue") + count;
      // Missions without a time limit ("TotalMission") count on after their goal is reached.
      if (mission["Type"] != "TotalMission") value = std::min(value, Number(*row, "GoalValue"));
      // A capped value stops growing at the goal, so further deeds send nothing. With a goal of
      // 10, 9 done and 3 more, the line stops at 10.
      if (value <= Number(line, "LineValue")) continue;
      line["LineValue"] = value;
      Json change = line;
      change["Type"] = mission["Type"];
      act.Tell("DailyMissionChangeLineValue", change);
    }
  }
}

void CountDeed(Act& act, const std::string& deed, int ref, int count) {
  constexpr int kPassExpOfDeed = 10;
  if (!deed.empty()) GainPassExp(act, kPassExpOfDeed * count);
  CountForMissions(act, deed == "TreeFruitCollect" ? "TreeCollect" : deed, count, ref);
  CountForGoals(act, deed, count);
  CountForAchievements(act, deed == "BoardOrderComplete" ? "BoardOrderItemSupply" : deed, count);
  CountForSideQuest(act, {deed, ref, count});
  if (!act.CanTell("MainQuestChangeState")) return;
  Json& quest = act.Bag["MainQuest"];
  const Json before = quest;
  // The deed counts for one step only, so count is 0 from the second pass on. Later steps are
  // still looked at, because one that asks for possessions may already be fulfilled. With 5
  // needed, 4 done and a deed of 3, the step ends at 5 and the other 2 are not carried over.
  for (std::string action; !(action = OpenAction(act)).empty(); count = 0) {
    const Json& row = act.Design.Row("MainQuest", Number(quest, "MainQuestRef"));
    std::string step(1, action.back());
    int needed = Number(row, action + "Param2");
    int value = CountTask(act, row, action, Number(quest, "Value" + step), {deed, ref, count});
    if (value != Number(quest, "Value" + step)) quest["Value" + step] = std::min(value, needed);
    if (value < needed) break;
    // Makes OpenAction move on to the next step; without it the loop would not end.
    quest["Cond" + step] = true;
    if (OpenAction(act).empty()) quest["State"] = "WaitForClose";
  }
  if (quest != before) act.Tell("MainQuestChangeState", quest);
}

}  // namespace sandbox
