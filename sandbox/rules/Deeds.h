#pragma once

#include "sandbox/Act.h"

#include <string>

namespace sandbox {

// Call this after the player has done something that a quest may count. `deed` is named like the quests' actions, such
// as "FarmCropCollect", and `ref` is the thing that it was done to, such as the crop.
void CountDeed(Act& act, const std::string& deed, int ref, int count = 1);
// Begins the mission anew if its time is over. Clients ask for that only while the player is at home.
void RenewMission(Act& act, Json& mission);
// Counts an action for the missions only. `action` is their name for it. `ref` is the thing that it was done to,
// because some missions want a certain one.
void CountForMissions(Act& act, const std::string& action, int count = 1, int ref = 0);
// Call this when the player's possessions have changed, because a quest may ask for them.
inline void CountPossessions(Act& act) { CountDeed(act, "", 0, 0); }

// Offers the main quest that follows the closed one, once the player has the level for it. A quest that is offered
// earlier could not be accepted.
void OfferMainQuest(Act& act);
// Offers the next side quest up to the player's RewardLevel, unless the last one is not closed yet.
void OfferSideQuest(Act& act);
// Returns the action of the main quest that is to be done now, such as "Action2", or an empty string if there is none.
std::string OpenAction(Act& act);

}  // namespace sandbox
