#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"

namespace sandbox {
namespace {

// Whether the reward is given when the lesson begins, because the player needs it there: a float for fishing, or
// clothes to put on.
bool IsHandedOverAtFirst(const Json& lesson) { return lesson["Name"] == "Fishing" || lesson["Name"] == "Equipment"; }

Json RewardOf(const Json& lesson) {
  Json reward;
  for (const char* money : {"Coin", "Heart", "Crystal"}) reward[money] = Number(lesson, money);
  for (const char* goods : {"Equipment", "Furniture", "Stuff", "Artifact", "Ticket"})
    reward[goods + std::string("Reward")] = List(lesson, goods);
  return reward;
}

}  // namespace

void AddTutorialAnswers(Answers& answers) {
  answers.On("TutorialSaveReq", [](Act& act) {
    act.Require(act.Request["State"].is_string(), "BadTutorialPhase", "A lesson has no such state");
    int ref = act.Asked("TutorialRef");
    const Json* lesson = act.Design.Find("Tutorial", ref);
    act.Require(lesson, "BadTutorialRef", "There is no such lesson");

    Json& lessons = act.Bag["Tutorials"];
    Json* known = Find(lessons, "TutorialRef", ref);
    bool isNew = !known, wasClosed = known && (*known)["State"] == "Closed";
    bool closes = act.Request["State"] == "Closed";
    if (IsHandedOverAtFirst(*lesson) ? isNew : closes && !wasClosed) Reward(act, RewardOf(*lesson));

    // The lesson that was begun last comes first, because the client uses the first lesson of the main line that it
    // finds.
    if (known) {
      *known = act.Request;
    } else {
      lessons.insert(lessons.begin(), act.Request);
    }
  });
}

}  // namespace sandbox
