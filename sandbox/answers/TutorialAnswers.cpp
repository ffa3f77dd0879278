#include "sandbox/Answers.h"

namespace sandbox {

void AddTutorialAnswers(Answers& answers) {
  answers.On("TutorialSaveReq", [](Act& act) {
    act.Require(act.Request["State"].is_string(), "BadTutorialPhase", "A lesson has no such state");
    Erase(act.Bag["Tutorials"], "TutorialRef", act.Asked("TutorialRef"));
    act.Bag["Tutorials"].push_back(act.Request);
  });
}

}  // namespace sandbox
