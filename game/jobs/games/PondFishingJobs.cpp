#include "game/jobs/games/PondFishingJobs.h"

#include "engine/platform/Log.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/town/TownData.h"
#include "game/jobs/TimerJobs.h"

engine::Routine Jobs::ApplyPondFishingActionCue() {
  engine::Pending("Jobs.ApplyPondFishingActionCue");
  co_return;
}

engine::Routine Jobs::TrackPondFishingContest() {
  const PondFishingData& contests = *DataManager::Instance().Town->PondFishing;
  auto contest = contests.Contest.Value();
  bool isOver = contests.JoinState.Value() == PondFishingContestJoinState::NotJoined && !contests.IsStarted();
  if (contest && !isOver)
    TimerManager::Instance().RunAt(contest->WillCloseAt, TimerJobs::PondFishingClosedAtCurrentTown);
  co_return;
}

engine::Routine Jobs::ApplyPondFishingContestChange(Changes<Kivra::PondFishingContestChangeBase>, bool) {
  engine::Pending("Jobs.ApplyPondFishingContestChange");
  co_return;
}
