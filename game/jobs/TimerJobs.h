#pragma once

// What the town does at certain moments of the servers' time.
namespace TimerJobs {

// The fishing contest in the town that is shown is over: who took part gets a reward.
void PondFishingClosedAtCurrentTown();

}  // namespace TimerJobs
