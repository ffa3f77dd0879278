#include "game/jobs/TimerJobs.h"

#include "game/core/jobs/JobHelper.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/town/TownData.h"
#include "game/jobs/games/PondFishingJobs.h"
#include "game/net/requests/PondFishingRequests.h"
#include "game/ui/framework/UIManager.h"

using JoinState = PondFishingContestJoinState;

// The servers need this long to count the fishing contest's results.
static constexpr double kSecondsToCount = 1;

static bool IsOwnRecordRewarded(const PondFishingData& contest) {
  auto latest = contest.Contest.Value();
  return latest && latest->MyRecord && latest->MyRecord->Rewarded.Value();
}

void TimerJobs::PondFishingClosedAtCurrentTown() {
  PondFishingData& contest = *DataManager::Instance().Town->PondFishing;
  if (contest.JoinState.Value() == JoinState::Joined) contest.JoinState = JoinState::Finished;
  if (contest.JoinState.Value() == JoinState::Finished) {
    if (IsOwnRecordRewarded(contest)) {
      contest.JoinState = JoinState::NotJoined;
    } else {
      TimerManager::Instance().RunAfter(kSecondsToCount, [] { NetworkHelper::SendPondFishingContestRewardInfo(); });
    }
  }
  // The signs over the players' heads observe this value. They have to hear of the end even if it stays the same, as it
  // does for a player who only looks on.
  contest.JoinState.SetAndTell(contest.JoinState.Value());
  UIManager& ui = UIManager::Instance();
  if (ui.GetCurrentState() == UIState::PondFishing) ui.ChangeToBasicState();
  JobHelper::Run(Jobs::ApplyPondFishingActionCue());
}
