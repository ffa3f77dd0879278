#pragma once

// Jobs that run at certain moments of the servers' time.
namespace TimerJobs {

// Called when the fishing contest in the shown town is over. Requests the player's reward if it is still due.
void PondFishingClosedAtCurrentTown();

}  // namespace TimerJobs
