/*
 * Sends the requests of the pond fishing contest and brings the town's PondFishing data in line
 * with the answers. JoinState becomes HasReward when a reward is reported, and NotJoined when
 * there is none, when it has been collected or when it no longer can be. These changes are made in
 * jobs, which look up the town when they run because the player may have left it. A round starts
 * with SendPondFishingPlayBegin(), whose answer names the fish, and ends with a request that
 * reports it as caught or missed.
 */
#include "game/net/requests/PondFishingRequests.h"

#include "game/data/DataManager.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/ServerTime.h"
#include "game/jobs/games/PondFishingJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/wire/Fish.h"
#include "schema/wire/PondFishing.h"

namespace NetworkHelper {

namespace {

void ApplyContestChanges(const Changes<Kivra::PondFishingContestChangeBase>& changes) {
  // An empty list queues no job.
  if (!changes.empty()) JobHelper::Push(Jobs::ApplyPondFishingContestChange(changes, false));
}

// Only JoinState is reset. Reward keeps its old value, so the state has to be checked to know
// whether there is something to collect.
void EndPartInContest() {
  JobHelper::Push([] {
    if (const auto& town = DataManager::Instance().Town)
      town->PondFishing->JoinState = PondFishingContestJoinState::NotJoined;
  });
}

// Changes the town's data directly, so it is to be called from within a job, as
// SendPondFishingContestRewardInfo() does.
void OfferContestReward(const std::shared_ptr<Kivra::AvatarPondFishingContestReward>& reward) {
  const auto& town = DataManager::Instance().Town;
  if (!town) return;
  // The reward is stored before the state says HasReward, so that code acting on the state finds
  // it in place.
  town->PondFishing->Reward = reward;
  town->PondFishing->JoinState = PondFishingContestJoinState::HasReward;
  JobHelper::Push(Jobs::ApplyPondFishingActionCue());
  // The time is noted even if the job below then decides not to open the screen.
  town->PondFishing->RewardToldAt.Touch();
  JobHelper::PushUI(false, [] {
    constexpr std::string_view kScreen = "Pond Fishing Widget";
    UIManager& ui = UIManager::Instance();
    // By now the player may have collected the reward or left this town.
    const auto& shown = DataManager::Instance().Town;
    if (!shown || shown->PondFishing->JoinState.Value() != PondFishingContestJoinState::HasReward) return;
    // During the tutorial, or if the screen is already active, nothing is opened. JoinState stays
    // HasReward, so the reward is still on offer.
    if (ui.IsTutorialMode() || WidgetManager::Instance().IsActive(kScreen)) return;
    ui.ChangeToGUIView(kScreen, GUIViewOption::Default);
  });
}

}  // namespace

Context SendPondFishingContestPaper() {
  // The second parameter is the shared pointer to the answer. The job captures it, which keeps the
  // item list alive until the job runs.
  return AskFreely<Kivra::PondFishingContestPaperAck>(New<Kivra::PondFishingContestPaperReq>(), [](auto&, auto ack) {
    JobHelper::Push([ack] {
      constexpr double kSecondsOfEmptyPaper = 60;
      auto paper = std::make_shared<PondFishingPaperData>();
      paper->Items = ack->PaperItemList();
      // An empty paper gets its own expiry by server time: one that is stored at 12:00:00 runs out
      // at 12:01:00. A paper with items keeps the expiry from the answer.
      paper->ExpireAt = paper->Items.empty() ? ServerNow().AddSeconds(kSecondsOfEmptyPaper) : ack->PaperExpireAt();
      // The paper is filled in first and then replaces the former one as a whole.
      DataManager::Instance().GameSession->FishingPaper = paper;
    });
  });
}

// Applies the quests and daily missions of the answer. Its lists about bingo and the guilds' race are not used.
template <class Ack>
static NonAssetArgs ApplyDeedsAtPond(const Ack& ack) {
  // What was applied is returned so that the caller can log it.
  return ApplyNonAssets(NonAssetArgs().Set(ack.MainQuestChangeList()).Set(ack.DailyMissionChangeList()));
}

Context SendPondFishingContestOpen() {
  return Ask<Kivra::PondFishingContestOpenAck>(New<Kivra::PondFishingContestOpenReq>(), [](auto& ack) {
    auto nonAssets = ApplyDeedsAtPond(ack);
    ApplyContestChanges(ack.PondFishingContestChangeList());
    Apply(ack.AchievementChangeList());
    Log(&EventLogManager::OnPondFishingContestOpen, nonAssets);
  });
}

// The resident is read when the request is made, so the log names the town where the player
// joined, even if they are elsewhere when the answer comes.
Context SendPondFishingContestJoin() {
  return Ask<Kivra::PondFishingContestJoinAck>(New<Kivra::PondFishingContestJoinReq>(),
                                               [owner = ResidentID()](auto& ack) {
                                                 auto nonAssets = ApplyDeedsAtPond(ack);
                                                 ApplyContestChanges(ack.PondFishingContestChangeList());
                                                 Apply(ack.PondFishingChangeList());
                                                 Log(&EventLogManager::OnPondFishingContestJoin, owner, nonAssets);
                                               });
}

Context SendPondFishingContestRewardInfo() {
  return Ask<Kivra::PondFishingContestRewardInfoAck>(New<Kivra::PondFishingContestRewardInfoReq>(), [](auto& ack) {
    // No reward in the answer is a normal case and ends the player's part in the contest.
    if (!ack.Reward()) return EndPartInContest();
    JobHelper::Push([reward = ack.Reward()] { OfferContestReward(reward); });
  });
}

Context SendPondFishingContestRewardCollect() {
  using enum Kivra::PondFishingContestResult;
  // A town must be loaded when this is called. Reward may be null, and the rank is then logged as
  // 0. The rank is copied now because Reward may be replaced before the answer arrives.
  const auto& reward = DataManager::Instance().Town->PondFishing->Reward;
  auto onAnswer = [owner = ResidentID(), rank = reward ? reward->Rank() : 0](auto& ack) {
    if (ack.Result() == Success) {
      // The state is reset in a job queued ahead of the one for the action cue. Keep this order,
      // so that the cue follows the new state.
      EndPartInContest();
      auto assets = Acquire(AssetsOf(ack));
      Apply(ack.AvatarFishingChangeList());
      JobHelper::Push(Jobs::ApplyPondFishingActionCue());
      Log(&EventLogManager::OnPondFishingContestRewardCollect, owner, rank, assets);
    } else if (ack.Result() == AlreadyRewardExpired || ack.Result() == BadReward) {
      // The reward can no longer be collected. This does not wait for OnCatch(), because the screen is updated first.
      EndPartInContest();
      JobHelper::Push(Jobs::ApplyPondFishingActionCue());
      Alert("PondFishing_Finished");
    }
  };
  // Both results below have already led to an alert in onAnswer, so OnCatch() names them without
  // an action.
  return WithAnswer<Kivra::PondFishingContestRewardCollectAck>(New<Kivra::PondFishingContestRewardCollectReq>(),
                                                               onAnswer)
      ->OnCatch(AlreadyRewardExpired)
      ->OnCatch(BadReward);
}

Context SendPondFishingTokenAdd(std::int32_t crystals) {
  auto request = New<Kivra::PondFishingTokenAddNowReq>();
  // This is the price in crystals, not the number of tokens to be added.
  request->SetCostCrystal(crystals);
  return Ask<Kivra::PondFishingTokenAddNowAck>(request, [](auto& ack) {
    Apply(ack.PondFishingChangeList(), ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    // The log takes the money from the answer, so it shows what was really charged rather than
    // `crystals`.
    LogMoney(EventSources::PondFishingTokenAddNow, ack.MoneyChangeList());
  });
}

Context SendPondFishingGradeReward(engine::Vector2 position) {
  return Ask<Kivra::FishingGradeRewardCollectAck>(New<Kivra::FishingGradeRewardCollectReq>(), [position](auto& ack) {
    Apply(ack.AvatarFishingChangeList());
    Acquire(AssetsOf(ack), position);
    // The list is copied into the job because the answer may be gone when it runs.
    JobHelper::Push([tickets = ack.TicketChangeList()] {
      EventLogManager::Instance().OnTicketChanged(EventSources::FishingGradeRewardCollect, tickets);
    });
  });
}

// The answer decides which fish bites and its size. The caller has to keep both and pass them on
// when the round ends. If the round cannot begin, `cancelHandler` is called instead of
// `fishingHandler`.
Context SendPondFishingPlayBegin(Core::Action<std::int32_t, std::int32_t> fishingHandler,
                                 Core::Action<> cancelHandler) {
  auto onSuccess = [fishingHandler](auto& ack) {
    Follow(fishingHandler, ack.FishRef(), ack.FishSize());
    JobHelper::Push(Jobs::ApplyPondFishingActionCue());
  };
  return Ask<Kivra::PondFishingPlayBeginAck>(New<Kivra::PondFishingPlayBeginReq>(), onSuccess)
      ->OnCatch(Kivra::PondFishingContestResult::NotOpened)
      ->OnFailure(cancelHandler);
}

// Catch and miss share this path and differ in `outcome` alone. A miss that the server accepts is
// logged like a catch, but its contest changes are not applied.
static Context EndPondPlay(Kivra::PondFishingPlayResult outcome, std::int32_t fishRef, std::int32_t fishSize,
                           std::int32_t seconds, std::int32_t ticketRef) {
  using Result = Kivra::PondFishingContestResult;
  auto request = New<Kivra::PondFishingPlayEndReq>();
  request->SetFishRef(fishRef);
  request->SetFishSize(fishSize);
  request->SetPlayTimeSec(seconds);
  request->SetPlayResult(outcome);
  request->SetTicketRef(ticketRef);
  std::int64_t residentID = ResidentID();
  auto onAnswer = [=](auto& ack) {
    // The ticket is spent even if the server refuses the request.
    auto assets = ApplyAssets(AssetsOf(ack));
    ApplyNonAssets(NonAssetsOf(ack));
    // With BadPlayTime, for example, the assets and non-assets above are applied, but the contest
    // stays as it is and no log entry is written.
    if (ack.Result() != Result::Success) return;
    if (outcome == Kivra::PondFishingPlayResult::Catch) ApplyContestChanges(ack.PondFishingContestChangeList());
    Log(&EventLogManager::OnPondFishingPlay, residentID, fishRef, fishSize, static_cast<std::int32_t>(outcome), assets);
  };
  return WithAnswer<Kivra::PondFishingPlayEndAck>(request, onAnswer)
      ->OnCatch(Result::NotOpened)
      ->OnCatch(Result::BadPlayTime);
}

Context SendPondFishingPlayEnd(std::int32_t fishRef, std::int32_t fishSize, std::int32_t seconds,
                               std::int32_t ticketRef) {
  // The fish and its size are those that SendPondFishingPlayBegin() gave to its handler.
  return EndPondPlay(Kivra::PondFishingPlayResult::Catch, fishRef, fishSize, seconds, ticketRef);
}

Context SendPondFishingPlayMissed(std::int32_t fishRef, std::int32_t fishSize, std::int32_t seconds,
                                  std::int32_t ticketRef) {
  // A missed fish is reported with the same details as a caught one, including the ticket.
  return EndPondPlay(Kivra::PondFishingPlayResult::Miss, fishRef, fishSize, seconds, ticketRef);
}

}  // namespace NetworkHelper
