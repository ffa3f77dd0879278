#pragma once

#include "sandbox/Act.h"

#include <cstdint>
#include <string>

// A private talk with a visitor, who has no client: one who is asked agrees after a moment, answers a few lines and
// then has to go. The first visitor asks by herself, if the player wants to be asked.
namespace sandbox {

// ---- The player's part. Each is false when it has nothing to do with a visitor.
bool ProposeToVisitor(Act& act);
bool ReplyToVisitor(Act& act);
bool TellVisitor(Act& act);
bool LeaveVisitor(Act& act);

bool TalksWithVisitor(Act& act, const Player& player);
// What one of the two players has proposed to the other, while it lasts: both are still where they were. Without a
// ProposerId it is nothing.
Json& CurrentProposal(Act& act);

void PlanVisitorsProposal(Act& act);

}  // namespace sandbox
