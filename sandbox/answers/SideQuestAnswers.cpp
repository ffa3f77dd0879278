// The quests besides the main one: side quests come with the player's level, event quests come with time.

#include "sandbox/Answers.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Wishes.h"

namespace sandbox {
namespace {

constexpr int kEventQuestHours = 24;

// There is one side quest at a time, so the request must name that one, and it must be in the
// expected state. The result points into the bag, and changes to it are kept.
Json& AskedSideQuest(Act& act, const char* state) {
  Json& quest = act.Bag["SideQuest"];
  act.Require(Number(quest, "SideQuestRef") == act.Asked("SideQuestRef"), "BadSideQuestRef", "That is not the quest");
  act.Require(quest["State"] == state, "BadSideQuestState", std::string("The quest is not in the state ") + state);
  return quest;
}

// The limit itself still counts: a quest added at 10:00 can be accepted at exactly 10:00 the next
// day, but not later.
bool HasRunOut(const Json& eventQuest) { return Date(eventQuest, "AddAt").AddHours(kEventQuestHours) < Now(); }

Json& AskedEventQuest(Act& act, const char* state) {
  Json& quest = act.Item(act.Bag["EventQuestList"], "EventQuestRef", act.Asked("EventQuestRef"));
  act.Require(quest["State"] == state, "BadEventQuestState", std::string("The quest is not in the state ") + state);
  return quest;
}

// The number is passed by value, so it is still valid after the entry it came from is erased.
void RemoveEventQuest(Act& act, int questRef) {
  Erase(act.Bag["EventQuestList"], "EventQuestRef", questRef);
  act.Tell("EventQuestChangeRemove", {{"EventQuestRef", questRef}});
}

// Offers at most one quest, the first row that suits the level and is not in the list yet. The
// bounds are inclusive, so a MinLevel of 10 suits level 10. If no goods are drawn, nothing is
// offered.
void OfferEventQuest(Act& act) {
  Json goods = DrawGoods(act, "NpcOrder", 1);
  for (auto& [key, row] : act.Design.Rows("EventQuest")) {
    bool suits = Number(row, "MinLevel") <= act.Level() && act.Level() <= Number(row, "MaxLevel");
    if (!suits || goods.empty() || Find(act.Bag["EventQuestList"], "EventQuestRef", key)) continue;
    Json quest = {{"EventQuestRef", key}, {"State", "Add"}, {"AddAt", Now()}, {"NpcOrder", goods[0]}};
    act.Bag["EventQuestList"].push_back(quest);
    return act.Tell("EventQuestChangeAdd", quest);
  }
}

}  // namespace

void AddSideQuestAnswers(Answers& answers) {
  answers.On("SideQuestAcceptReq", [](Act& act) {
    Json& quest = AskedSideQuest(act, "Add");
    quest["State"] = "Opened";
    act.Tell("SideQuestChangeState", quest);
    CountPossessions(act);
  });
  answers.On("SideQuestCloseReq", [](Act& act) {
    Json& quest = AskedSideQuest(act, "WaitForClose");
    const Json& row = act.Row("SideQuest", act.Asked("SideQuestRef"));
    quest["State"] = "Closed";
    act.Tell("SideQuestChangeState", quest);
    Reward(act, row);
    // Comes last, so the old quest is already closed and paid when the next one is looked for.
    OfferSideQuest(act);
  });

  answers.On("EventQuestSyncReq", [](Act& act) {
    // Goes through a copy, because RemoveEventQuest erases from the list itself. Quests that wait
    // for their reward are kept even after their time. Removing comes before offering, so a quest
    // that has run out can be offered again at once.
    for (const Json& quest : Json(List(act.Bag, "EventQuestList"))) {
      if (HasRunOut(quest) && quest["State"] != "WaitForClose") RemoveEventQuest(act, quest["EventQuestRef"]);
    }
    if (Date(act.Bag, "CanEventQuestSyncAt") <= Now()) OfferEventQuest(act);
    // The bag and the answer get the same time. With a cycle of 30, a sync at 12:00 sets it to
    // 12:30.
    act.Answer["CanEventQuestSyncAt"] = act.Bag["CanEventQuestSyncAt"] =
        Now().AddMinutes(act.Design.Constant("EventQuestOccurCheckCycle"));
  });
  answers.On("EventQuestAcceptReq", [](Act& act) {
    Json& quest = AskedEventQuest(act, "Add");
    if (HasRunOut(quest)) act.Refuse("EventQuestTimeUp");
    quest["State"] = "Opened";
    act.Tell("EventQuestChangeAccept", quest);
  });
  answers.On("EventQuestNpcOrderSupplyReq", [](Act& act) {
    Json& quest = AskedEventQuest(act, "Opened");
    TakeAll(act, Json::array({quest["NpcOrder"]}));
    // One supply fills the whole order, so the quest goes straight from Opened to WaitForClose.
    quest.update({{"Value1", quest["NpcOrder"]["Count"]}, {"Cond1", true}, {"State", "WaitForClose"}});
    act.Tell("EventQuestChangeState", quest);
  });
  answers.On("EventQuestCloseReq", [](Act& act) {
    Json goods = AskedEventQuest(act, "WaitForClose")["NpcOrder"];
    const Json& stuff = act.Row("Stuff", goods["ItemRef"]);
    // A copy, because Coin and Exp are replaced by amounts for the ordered goods, and the design
    // must not change. Goods worth 12 coins each and a Count of 5 give 60 coins.
    Json reward = act.Row("EventQuest", act.Asked("EventQuestRef"));
    reward["Coin"] = Number(stuff, "NpcOrderCoin") * Number(goods, "Count");
    reward["Exp"] = Number(stuff, "NpcOrderExp") * Number(goods, "Count");
    Reward(act, reward);
    GainFame(act, Number(reward, "Fame"));
    Erase(act.Bag["EventQuestList"], "EventQuestRef", act.Asked("EventQuestRef"));
  });
  answers.On("EventQuestRemoveReq", [](Act& act) {
    // Checked first, so that no removal is told for a quest that is not in the list. The state
    // does not matter here.
    if (!Find(act.Bag["EventQuestList"], "EventQuestRef", act.Asked("EventQuestRef"))) act.Refuse("BadEventQuestRef");
    RemoveEventQuest(act, act.Asked("EventQuestRef"));
  });
}

}  // namespace sandbox
