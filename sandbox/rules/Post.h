#pragma once

#include "sandbox/Act.h"

#include <string>

// Post that lies in a town until its owner picks it up: a "Letter", a "Package" or a "FriendGift".
namespace sandbox {

// Removes post of this kind whose time is over. Clients no longer show it by then. Post that was not opened or still
// holds goods stays.
void ClearAway(Act& act, const std::string& kind);

// Called when a player arrives. At home, the neighbour leaves them one of the three kinds, once a day at most, with
// contents from Operators.json. Of each kind there is one at a time, so that post does not pile up.
void BringPost(Act& act);

}  // namespace sandbox
