#pragma once

#include "sandbox/Act.h"

#include <string>

// What lies in a town until its owner picks it up: a "Letter", a "Package" or a "FriendGift".
namespace sandbox {

// By then it has faded from the players' screens. Letters wait to be opened, goods until there is room for them, and
// gifts for their owner to come home.
void ClearAway(Act& act, const std::string& kind);

// Once a day the neighbour leaves one of the three for whoever comes home, with what Operators.json has for it. Of each
// kind there is one at a time, so that nothing piles up.
void BringPost(Act& act);

}  // namespace sandbox
