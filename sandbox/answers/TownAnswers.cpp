/*
 * Changes the name of the town, its time of day and the player's greeting; the first two are
 * stored in the town and shown, while the greeting only goes into the player's bag.
 */
#include "sandbox/Answers.h"

namespace sandbox {

void AddTownAnswers(Answers& answers) {
  answers.On("TownNameChangeReq", [](Act& act) {
    act.Home()["TownName"] = act.AskedText("TownName", "TownNameLengthMax", "BadTownNameLength");
    act.Show("TownChangeName", act.Town);
  });
  answers.On("TownDayNightStateChangeReq", [](Act& act) {
    act.Require(act.Request["State"].is_string(), "BadTownDayNightState", "There is no such time of day");
    act.Home()["DayNightState"] = act.Request["State"];
    act.Show("TownChangeDayNight", act.Request);
  });
  answers.On("AvatarGreetingChangeReq", [](Act& act) {
    act.Bag["Greeting"] = act.AskedText("NewGreeting", "GreetingLengthMax", "BadUnicodeLength");
  });
}

}  // namespace sandbox
