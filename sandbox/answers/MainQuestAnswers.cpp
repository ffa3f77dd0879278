/*
 * Answers the player's requests about the main quest kept in the bag. Accepting needs the state
 * Add and sets Opened; the three requests in between need Opened and a matching action, and report
 * a deed; closing needs WaitForClose, gives the reward, sets Closed and then calls OfferMainQuest.
 * AskedQuest guards each of these steps, so a request for another quest or in the wrong state is
 * refused before anything changes.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"

namespace sandbox {
namespace {

// Returns the quest's table row, not the player's progress, which callers change through act.Bag.
const Json& AskedQuest(Act& act, const char* state) {
  Json& quest = act.Bag["MainQuest"];
  act.Require(Number(quest, "MainQuestRef") == act.Asked("MainQuestRef"), "BadMainQuestRef", "That is not the quest");
  act.Require(quest["State"] == state, "BadMainQuestState", std::string("The quest is not in the state ") + state);
  return act.Row("MainQuest", act.Asked("MainQuestRef"));
}

// Returns the two parameters of the quest's current action: what it is about, and how much of it. Refuses the request
// if the action is not of this kind.
std::pair<int, int> RequireAction(Act& act, const char* kind) {
  const Json& row = AskedQuest(act, "Opened");
  std::string action = OpenAction(act);
  act.Require(row.value(action, "") == kind, "BadMainQuestAction", "The quest asks for something else");
  // The parameter columns carry the action's own name: NpcTalk reads NpcTalkParam1 and
  // NpcTalkParam2.
  return {Number(row, action + "Param1"), Number(row, action + "Param2")};
}

}  // namespace

void AddMainQuestAnswers(Answers& answers) {
  answers.On("MainQuestAcceptReq", [](Act& act) {
    act.RequireLevel(Number(AskedQuest(act, "Add"), "LevLimit"));
    act.Bag["MainQuest"]["State"] = "Opened";
    act.Tell("MainQuestChangeState", act.Bag["MainQuest"]);
    CountPossessions(act);
  });
  answers.On("MainQuestNpcTalkReq", [](Act& act) {
    act.Require(RequireAction(act, "NpcTalk").first == act.Asked("NpcRef"), "BadNpcRef", "That is somebody else");
    CountDeed(act, "NpcTalk", act.Asked("NpcRef"));
  });
  answers.On("MainQuestFixedNpcOrderSupplyReq", [](Act& act) {
    auto [stuff, count] = RequireAction(act, "FixedNpcOrderSupply");
    Take(act, Goods::Stuff, stuff, count);
    CountDeed(act, "FixedNpcOrderSupply", stuff, count);
  });
  answers.On("MainQuestFacilityActionReq", [](Act& act) {
    RequireAction(act, "FacilityAction");
    // The request names a building by its number in the town, but the deed is counted by its
    // FacilityRef.
    CountDeed(act, "FacilityAction",
              act.Item(act.Town["FacilityList"], "FacilityNo", act.Asked("FacilityNo"))["FacilityRef"]);
  });
  answers.On("MainQuestCloseReq", [](Act& act) {
    Reward(act, AskedQuest(act, "WaitForClose"));
    Json& quest = act.Bag["MainQuest"];
    quest["State"] = "Closed";
    act.Tell("MainQuestChangeState", quest);
    OfferMainQuest(act);
  });
}

}  // namespace sandbox
