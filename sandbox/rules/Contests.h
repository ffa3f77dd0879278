#pragma once

namespace sandbox {

class Servers;

// These functions plan the end of a contest's round, also while no player is there. The prizes are then sent by mail,
// and the next round is planned.
void PlanContest(Servers& servers);  // the guilds' contest
void PlanMatch(Servers& servers);    // the delivery contest

}  // namespace sandbox
