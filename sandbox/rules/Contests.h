#pragma once

namespace sandbox {

class Servers;

// What goes on by itself, whether anybody is there or not: each round ends, its prizes go out by mail, and the next one
// begins. Called once, when the servers start.
void PlanContest(Servers& servers);  // of the guilds
void PlanMatch(Servers& servers);    // of deliveries

}  // namespace sandbox
