#include "sandbox/Answers.h"

namespace sandbox {

void AddTutorialAnswers(Answers& answers) {
  answers.On("TutorialSaveReq", [](Act& act) {
    act.Require(act.Request["State"].is_string(), "BadTutorialPhase", "A lesson has no such state");
    act.Require(act.Asked("TutorialRef") > 0, "BadTutorialRef", "There is no such lesson");
    Json& lessons = act.Bag["Tutorials"];
    Erase(lessons, "TutorialRef", act.Asked("TutorialRef"));
    // The latest comes first: of the main line, the client counts the first that it finds.
    lessons.insert(lessons.begin(), act.Request);
  });
}

}  // namespace sandbox
