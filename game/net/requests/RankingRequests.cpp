/*
 * Fetches rankings, the hall of fame and the activity ranks, collects ranking rewards and posts
 * comments. Lists that several screens may read are stored through a job in DataManager, and the
 * caller's callback is queued behind that job, so it finds the new data. Details of a single
 * ranker are not stored but handed straight to the callback. Most queries use AskFreely(), so a
 * screen that was closed and opened again can ask anew, while rewards, new comments and the
 * activity requests use Ask().
 */
#include "game/net/requests/RankingRequests.h"

#include "engine/platform/time/Clock.h"
#include "game/data/DataManager.h"
#include "game/data/events/ActivityData.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/social/RankingListData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/jobs/games/RankingJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "schema/design/Constant.h"
#include "schema/design/Ranking.h"
#include "schema/wire/Activity.h"
#include "schema/wire/Fame.h"
#include "schema/wire/Ranking.h"

namespace NetworkHelper {

Context SendRankingRecord(Kivra::Blueprint::RankingPeriod period, Kivra::Blueprint::RankingCategory category,
                          GOAction<>::Pointer nextFun) {
  DCon::Log("SendRankingRecord period:{} category{}", NameOf(period), NameOf(category));
  auto request = New<Kivra::RankingRecordReq>();
  request->SetPeriod(period);
  request->SetCategory(category);
  return AskFreely<Kivra::RankingRecordAck>(request, [=](auto& ack) {
    // The ranking is copied into the job, which runs after this handler and must not refer to
    // `ack`.
    JobHelper::Push(
        [=, ranking = ack.Ranking()] { DataManager::Instance().Ranking->SetRankingData(category, period, ranking); });
    // Follow() stands in the success handler, so `nextFun` is not called after a failure. A screen
    // that shows a waiting sign must end it in another way.
    Follow(nextFun);
  });
}

Context SendRankingRanker(std::int64_t avatarId, GOAction<std::shared_ptr<Kivra::RankingRanker>>::Pointer ackHandler) {
  auto request = New<Kivra::RankingRankerReq>();
  request->SetAvatarId(avatarId);
  return AskFreely<Kivra::RankingRankerAck>(request, [=](auto& ack) { Follow(ackHandler, ack.Ranker()); });
}

Context SendRankingResultRecord(
    GOAction<std::vector<std::shared_ptr<Kivra::RankingResultRecord>>>::Pointer ackHandler) {
  return AskFreely<Kivra::RankingResultRecordAck>(New<Kivra::RankingResultRecordReq>(), [=](auto& ack) {
    // The list goes to the callback only and is not kept anywhere here.
    if (!ack.ResultRecordList().empty()) Follow(ackHandler, ack.ResultRecordList());
  });
}

Context SendRankingRewardCollect(Kivra::Blueprint::RankingCategory category, std::int64_t turnId, engine::Vector2 pos) {
  auto request = New<Kivra::RankingRewardCollectReq>();
  // The period is fixed, so `turnId` must be that of a daily ranking.
  request->SetPeriod(Kivra::Blueprint::RankingPeriod::Daily);
  request->SetCategory(category);
  request->SetTurnId(turnId);
  return Ask<Kivra::RankingRewardCollectAck>(request, [=](auto& ack) {
    Apply(ack.RankingChangeList());
    // Queued after the ranking change, so the ranking is already up to date when the reward flies
    // in from `pos`.
    auto assets = Acquire(AssetsOf(ack), pos);
    // Starts from an empty set instead of NonAssetsOf(), so only the mail of this answer is
    // applied and logged.
    auto mail = ApplyNonAssets(NonAssetArgs().Set(engine::Vector2(), ack.MailChangeList()));
    Log(&EventLogManager::OnRankingRewardCollect, static_cast<std::int32_t>(category), {assets, mail});
  });
}

Context SendFameRankingRecord(GOAction<>::Pointer nextFun) {
  return AskFreely<Kivra::FameRankingRecordAck>(New<Kivra::FameRankingRecordReq>(), [=](auto& ack) {
    // This query can also change the player's assets, and these are applied before the ranking is
    // stored and the callback runs.
    ApplyAssets(AssetsOf(ack));
    JobHelper::Push([ranking = ack.FameRanking()] { DataManager::Instance().Ranking->fameRankingData = ranking; });
    Follow(nextFun);
  });
}

Context SendFameRankingRanker(std::int64_t avatarId,
                              GOAction<std::shared_ptr<Kivra::FameRankingRanker>>::Pointer ackHandler) {
  auto request = New<Kivra::FameRankingRankerReq>();
  request->SetAvatarId(avatarId);
  return AskFreely<Kivra::FameRankingRankerAck>(request, [=](auto& ack) { Follow(ackHandler, ack.Ranker()); });
}

Context SendFameHallRecord(std::int32_t hallNo, GOAction<>::Pointer nextFun) {
  auto request = New<Kivra::FameHallRecordReq>();
  request->SetHallNo(hallNo);
  return AskFreely<Kivra::FameHallRecordAck>(request, [=](auto& ack) {
    // The hall is stored under the number that was asked for, not under one read from the answer.
    JobHelper::Push([=, hall = ack.Hall()] { DataManager::Instance().Ranking->SetFameHallData(hallNo, hall); });
    Follow(nextFun);
  });
}

// Keeps the comment, and the time from which the player may comment again in any hall. This is also done if the hall's
// screen is closed by now.
static void KeepComment(std::int64_t turnID, std::int32_t hallNo, const std::string& comment) {
  DataManager& data = DataManager::Instance();
  data.Ranking->AddFameHallComment(turnID, hallNo, comment);
  int coolTime = ConstantOf(Kivra::Blueprint::ConstantType::FameHallCommentAddCoolTimeSec);
  // Counts from the moment the job runs, not from the request. With a cool time of 60 seconds, for
  // example, a comment kept at 12:00:00 UTC stores 12:01:00.
  data.Local->Set(PlayerLocalData::Key::Timestamp_FameComment, engine::Clock::UtcNow().AddSeconds(coolTime));
  // Saved at once, so that the waiting time is not lost if the game is closed.
  data.Local->Save();
}

Context SendFameHallComment(std::int64_t turnID, std::int32_t hallNo, std::string comment,
                            GOAction<>::Pointer nextFun) {
  auto request = New<Kivra::FameHallCommentAddReq>();
  request->SetTurnId(turnID);
  request->SetHallNo(hallNo);
  request->SetText(comment);
  // Nothing is read from the answer. The text that was sent is what gets stored and logged, and
  // only after success, so a refused comment starts no waiting time.
  auto onSuccess = [=](auto&) {
    JobHelper::Push([=] { KeepComment(turnID, hallNo, comment); });
    Log(&EventLogManager::OnFameHallCommentAdd, comment);
  };
  return Ask<Kivra::FameHallCommentAddAck>(request, onSuccess)->Then(nextFun);
}

Context SendFameHallRefreshComment(std::int64_t turnID, std::int32_t hallNo, GOAction<>::Pointer nextFun) {
  auto request = New<Kivra::FameHallCommentReq>();
  request->SetTurnId(turnID);
  request->SetHallNo(hallNo);
  auto onSuccess = [=](auto& ack) {
    JobHelper::Push(
        [=, comment = ack.Comment()] { DataManager::Instance().Ranking->SetFameHallComment(turnID, hallNo, comment); });
  };
  // Then() instead of Follow(): the callback is attached to the context and not to the success
  // handler, so it also comes after a failure.
  return AskFreely<Kivra::FameHallCommentAck>(request, onSuccess)->Then(nextFun);
}

// The result is filed under the activity ID from the answer. Season and round only select what the
// server returns and are not passed on to the job.
Context SeedActivityRank(std::int64_t activityId, std::int64_t seasonId, std::int64_t roundId) {
  auto request = New<Kivra::ActivityRankReq>();
  request->SetActivityId(activityId);
  request->SetSeasonId(seasonId);
  request->SetRoundId(roundId);
  return Ask<Kivra::ActivityRankAck>(request, [](auto& ack) {
    JobHelper::Push(
        Jobs::SetActivityRank(ack.ActivityId(), ack.AllianceActivityRanks(), ack.HiddenTime(), ack.RedisplayTime()));
  });
}

Context SeedHistoryActivityRank(std::int64_t activityId, std::int64_t seasonId) {
  auto request = New<Kivra::HistoryActivityRankReq>();
  request->SetActivityId(activityId);
  request->SetSeasonId(seasonId);
  return Ask<Kivra::HistoryActivityRankAck>(request, [](auto& ack) {
    JobHelper::Push(Jobs::SetHistoryActivityRank(ack.ActivityId(), ack.AllianceActivityRanks()));
  });
}

Context SeedActivityData() {
  return Ask<Kivra::ActivityBagAck>(New<Kivra::ActivityBagReq>(), [](auto& ack) {
    // Either the bag or its event may be missing. Both cases end as nullptr here, and the job then
    // stores an empty ActivityData.
    JobHelper::Push([event = ack.ActivityBag() ? ack.ActivityBag()->ActivityEvent() : nullptr] {
      // Replaces the whole object instead of changing it, so activities that are missing from the
      // new answer disappear, and DataManager holds an object in either case.
      DataManager::Instance().ActivityData =
          event ? std::make_shared<ActivityData>(event->Activities()) : std::make_shared<ActivityData>();
    });
  });
}

}  // namespace NetworkHelper
