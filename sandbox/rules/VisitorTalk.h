#pragma once

#include "sandbox/Act.h"

#include <cstdint>
#include <string>

// A private chat with a visitor, who has no client. A visitor who is asked agrees after a moment, answers a few lines
// and then has to go. The first visitor asks the player by herself, if the player wants to be asked.
namespace sandbox {

// ---- What the player does in a private chat

// These functions return false if the other person is no visitor.
bool ProposeToVisitor(Act& act);
bool ReplyToVisitor(Act& act);
bool TellVisitor(Act& act);
bool LeaveVisitor(Act& act);

bool TalksWithVisitor(Act& act, const Player& player);
// Returns the proposal for a private chat between the two players. It ends when its time is over or when one of them
// leaves the town. If there is none, its ProposerId is 0.
Json& CurrentProposal(Act& act);

void PlanVisitorsProposal(Act& act);

}  // namespace sandbox
