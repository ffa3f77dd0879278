#pragma once

#include "sandbox/Act.h"

#include <string>

namespace sandbox {

// The player has done something that a quest may count. The deed is named as the quests' actions are:
// "FarmCropCollect", with the crop's number.
void CountDeed(Act& act, const std::string& deed, int ref, int count = 1);
// Those of a day, a week or always begin anew when their time is over. Clients ask for it only at home.
void RenewMission(Act& act, Json& mission);
// For what only the missions know, by their name for it. Some want it done to a certain thing.
void CountForMissions(Act& act, const std::string& action, int count = 1, int ref = 0);
// What the player has may have become enough for the quest.
inline void CountPossessions(Act& act) { CountDeed(act, "", 0, 0); }

// The one after the last, once the player has its level. Nobody gives a quest that cannot be accepted yet.
void OfferMainQuest(Act& act);
// The next one for the levels that the player has had, unless they still have one.
void OfferSideQuest(Act& act);
// Which of the main quest's actions is to be done now, as in "Action2"; empty when none is.
std::string OpenAction(Act& act);

}  // namespace sandbox
