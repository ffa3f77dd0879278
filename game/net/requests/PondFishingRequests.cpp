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
  if (!changes.empty()) JobHelper::Push(Jobs::ApplyPondFishingContestChange(changes, false));
}

void EndPartInContest() {
  JobHelper::Push([] {
    if (const auto& town = DataManager::Instance().Town)
      town->PondFishing->JoinState = PondFishingContestJoinState::NotJoined;
  });
}

void OfferContestReward(const std::shared_ptr<Kivra::AvatarPondFishingContestReward>& reward) {
  const auto& town = DataManager::Instance().Town;
  if (!town) return;
  town->PondFishing->Reward = reward;
  town->PondFishing->JoinState = PondFishingContestJoinState::HasReward;
  JobHelper::Push(Jobs::ApplyPondFishingActionCue());
  town->PondFishing->RewardToldAt.Touch();
  JobHelper::PushUI(false, [] {
    constexpr std::string_view kScreen = "Pond Fishing Widget";
    UIManager& ui = UIManager::Instance();
    // By now the player may have collected the reward or left this town.
    const auto& shown = DataManager::Instance().Town;
    if (!shown || shown->PondFishing->JoinState.Value() != PondFishingContestJoinState::HasReward) return;
    if (ui.IsTutorialMode() || WidgetManager::Instance().IsActive(kScreen)) return;
    ui.ChangeToGUIView(kScreen, GUIViewOption::Default);
  });
}

}  // namespace

Context SendPondFishingContestPaper() {
  return Tell<Kivra::PondFishingContestPaperAck>(New<Kivra::PondFishingContestPaperReq>(), [](auto&, auto ack) {
    JobHelper::Push([ack] {
      constexpr double kSecondsOfEmptyPaper = 60;
      auto paper = std::make_shared<PondFishingPaperData>();
      paper->Items = ack->PaperItemList();
      paper->ExpireAt = paper->Items.empty() ? ServerNow().AddSeconds(kSecondsOfEmptyPaper) : ack->PaperExpireAt();
      DataManager::Instance().GameSession->FishingPaper = paper;
    });
  });
}

// Applies the quests and daily missions of the answer. Its lists about bingo and the guilds' race are not used.
template <class Ack>
static NonAssetArgs ApplyDeedsAtPond(const Ack& ack) {
  return ApplyNonAssets(NonAssetArgs().Set(ack.MainQuestChangeList()).Set(ack.DailyMissionChangeList()));
}

Context SendPondFishingContestOpen() {
  return Tell<Kivra::PondFishingContestOpenAck>(New<Kivra::PondFishingContestOpenReq>(), [](auto& ack) {
    auto nonAssets = ApplyDeedsAtPond(ack);
    ApplyContestChanges(ack.PondFishingContestChangeList());
    Apply(ack.AchievementChangeList());
    Log(&EventLogManager::OnPondFishingContestOpen, nonAssets);
  });
}

Context SendPondFishingContestJoin() {
  return Tell<Kivra::PondFishingContestJoinAck>(New<Kivra::PondFishingContestJoinReq>(),
                                                [owner = ResidentID()](auto& ack) {
                                                  auto nonAssets = ApplyDeedsAtPond(ack);
                                                  ApplyContestChanges(ack.PondFishingContestChangeList());
                                                  Apply(ack.PondFishingChangeList());
                                                  Log(&EventLogManager::OnPondFishingContestJoin, owner, nonAssets);
                                                });
}

Context SendPondFishingContestRewardInfo() {
  return Tell<Kivra::PondFishingContestRewardInfoAck>(New<Kivra::PondFishingContestRewardInfoReq>(), [](auto& ack) {
    if (!ack.Reward()) return EndPartInContest();
    JobHelper::Push([reward = ack.Reward()] { OfferContestReward(reward); });
  });
}

Context SendPondFishingContestRewardCollect() {
  const auto& reward = DataManager::Instance().Town->PondFishing->Reward;
  auto onSuccess = [owner = ResidentID(), rank = reward ? reward->Rank() : 0](auto& ack) {
    EndPartInContest();
    auto assets = Acquire(AssetsOf(ack));
    Apply(ack.AvatarFishingChangeList());
    JobHelper::Push(Jobs::ApplyPondFishingActionCue());
    Log(&EventLogManager::OnPondFishingContestRewardCollect, owner, rank, assets);
  };
  // Called if the reward can no longer be collected.
  auto isGone = [] {
    EndPartInContest();
    JobHelper::Push(Jobs::ApplyPondFishingActionCue());
    Alert("PondFishing_Finished");
  };
  using enum Kivra::PondFishingContestResult;
  return Tell<Kivra::PondFishingContestRewardCollectAck>(
      New<Kivra::PondFishingContestRewardCollectReq>(), onSuccess,
      Outcome().Catch(AlreadyRewardExpired, isGone).Catch(BadReward, isGone));
}

Context SendPondFishingTokenAdd(std::int32_t crystals) {
  auto request = New<Kivra::PondFishingTokenAddNowReq>();
  request->SetCostCrystal(crystals);
  return Tell<Kivra::PondFishingTokenAddNowAck>(request, [](auto& ack) {
    Apply(ack.PondFishingChangeList(), ack.MoneyChangeList(), ack.MoneyAchieveEventChangeList());
    LogMoney(EventSources::PondFishingTokenAddNow, ack.MoneyChangeList());
  });
}

Context SendPondFishingGradeReward(engine::Vector2 position) {
  return Tell<Kivra::FishingGradeRewardCollectAck>(New<Kivra::FishingGradeRewardCollectReq>(), [position](auto& ack) {
    Apply(ack.AvatarFishingChangeList());
    Acquire(AssetsOf(ack), position);
    JobHelper::Push([tickets = ack.TicketChangeList()] {
      EventLogManager::Instance().OnTicketChanged(EventSources::FishingGradeRewardCollect, tickets);
    });
  });
}

Context SendPondFishingPlayBegin(Core::Action<std::int32_t, std::int32_t> fishingHandler,
                                 Core::Action<> cancelHandler) {
  using enum Kivra::PondFishingContestResult;
  return WithAnswer<Kivra::PondFishingPlayBeginAck>(SendToTS(New<Kivra::PondFishingPlayBeginReq>()),
                                                    [=](const auto& ack) {
                                                      if (ack->Result() == Success) {
                                                        Follow(fishingHandler, ack->FishRef(), ack->FishSize());
                                                        return JobHelper::Push(Jobs::ApplyPondFishingActionCue());
                                                      }
                                                      if (ack->Result() != NotOpened)
                                                        Warn(NameText(ack->Result()), ack);
                                                      Follow(cancelHandler);
                                                    });
}

static Context EndPondPlay(Kivra::PondFishingPlayResult outcome, std::int32_t fishRef, std::int32_t fishSize,
                           std::int32_t seconds, std::int32_t ticketRef) {
  using enum Kivra::PondFishingContestResult;
  auto request = New<Kivra::PondFishingPlayEndReq>();
  request->SetFishRef(fishRef);
  request->SetFishSize(fishSize);
  request->SetPlayTimeSec(seconds);
  request->SetPlayResult(outcome);
  request->SetTicketRef(ticketRef);
  std::int64_t residentID = ResidentID();
  return WithAnswer<Kivra::PondFishingPlayEndAck>(SendToTS(request), [=](const auto& ack) {
    // The ticket is spent even if the server refuses the request.
    auto assets = ApplyAssets(AssetsOf(*ack));
    ApplyNonAssets(NonAssetsOf(*ack));
    if (ack->Result() == NotOpened || ack->Result() == BadPlayTime) return;
    if (ack->Result() != Success) return Warn(NameText(ack->Result()), ack);
    if (outcome == Kivra::PondFishingPlayResult::Catch) ApplyContestChanges(ack->PondFishingContestChangeList());
    Log(&EventLogManager::OnPondFishingPlay, residentID, fishRef, fishSize, static_cast<std::int32_t>(outcome), assets);
  });
}

Context SendPondFishingPlayEnd(std::int32_t fishRef, std::int32_t fishSize, std::int32_t seconds,
                               std::int32_t ticketRef) {
  return EndPondPlay(Kivra::PondFishingPlayResult::Catch, fishRef, fishSize, seconds, ticketRef);
}

Context SendPondFishingPlayMissed(std::int32_t fishRef, std::int32_t fishSize, std::int32_t seconds,
                                  std::int32_t ticketRef) {
  return EndPondPlay(Kivra::PondFishingPlayResult::Miss, fishRef, fishSize, seconds, ticketRef);
}

}  // namespace NetworkHelper
