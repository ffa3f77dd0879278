/*
 * Caches rankings by category and halls of fame by index. Storing replaces the former entry, and
 * storing nullptr leaves the category or index without data, just as if nothing had come. Only the
 * IsCached checks look at the expiry time; the getters return expired data as well. Comments are
 * changed in place in the stored hall, so everyone who holds that hall sees them.
 */
#include "game/data/social/RankingListData.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "schema/design/Constant.h"
#include "schema/design/Ranking.h"
#include "schema/wire/Fame.h"
#include "schema/wire/Ranking.h"

#include <utility>

using Kivra::Blueprint::RankingCategory;
using Kivra::Blueprint::RankingPeriod;

// Whether the record exists and has not expired.
template <class Record>
static bool IsGood(const std::shared_ptr<Record>& record) {
  // The expiry moment itself no longer counts: a record that expires at 12:00 is not good at
  // 12:00.
  return record && record->ExpireAt() > ServerNow();
}

void RankingListData::Forget() {
  cachedDayTab = {};
  cacheFameHallDic = {};
  fameRankingData = nullptr;
}

void RankingListData::SetRankingData(RankingCategory category, RankingPeriod, std::shared_ptr<Kivra::Ranking> data) {
  cachedDayTab[category] = data;
  // Only the Boom ranking determines MyRank and touches the stamp; the other categories are just
  // stored.
  if (category != RankingCategory::Boom) return;
  // Without data the former rank is cleared, so that no outdated rank stays visible.
  if (const auto& avatar = DataManager::Instance().MyAvatar) avatar->MyRank = data ? data->MyRecord() : nullptr;
  RankingChangedAt.Touch();
}

bool RankingListData::IsCachedRankingData(RankingCategory category, RankingPeriod period) const {
  return period == RankingPeriod::Daily && IsGood(GetRankingData(category));
}

std::shared_ptr<Kivra::Ranking> RankingListData::GetRankingData(RankingCategory category) const {
  return GetOrNull(cachedDayTab, category);
}

std::vector<std::shared_ptr<Kivra::RankingReward>> RankingListData::GetRankingReward(RankingCategory category) const {
  auto ranking = GetRankingData(category);
  return ranking ? ranking->RankingRewardList() : std::vector<std::shared_ptr<Kivra::RankingReward>>();
}

bool RankingListData::IsCachedFameRankingData() const { return IsGood(fameRankingData); }

void RankingListData::SetFameHallData(std::int32_t index, std::shared_ptr<Kivra::FameHall> data) {
  // After the swap the parameter holds the former hall and lets go of it when the call ends.
  cacheFameHallDic[index].swap(data);
}

std::shared_ptr<Kivra::FameHall> RankingListData::GetFameHallData(std::int32_t index) const {
  return GetOrNull(cacheFameHallDic, index);
}

void RankingListData::SetFameHallComment(std::int64_t turnID, std::int32_t index,
                                         std::shared_ptr<Kivra::FameHallComment> comment) {
  if (auto hall = GetFameHallData(index); hall && hall->TurnId() == turnID) hall->SetComment(std::move(comment));
}

void RankingListData::AddFameHallComment(std::int64_t turnID, std::int32_t index, std::string text) {
  auto hall = GetFameHallData(index);
  if (!hall || hall->TurnId() != turnID) return;
  // A hall that has no comments object yet gets an empty one, because the list below belongs to
  // it.
  if (!hall->Comment()) hall->SetComment(std::make_shared<Kivra::FameHallComment>());
  auto& comments = hall->Comment()->CommentList();
  auto most = static_cast<std::size_t>(ConstantOf(Kivra::Blueprint::ConstantType::FameHallCommentMax));
  // Makes room at the front, as new comments go to the end. With a limit of 50 and 50 comments,
  // one is removed and the new one makes 50 again. The check for an empty list matters if the
  // limit is 0, when there would be nothing to erase.
  if (!comments.empty() && comments.size() >= most) comments.erase(comments.begin());
  auto mine = comments.emplace_back(std::make_shared<Kivra::FameHallCommentItem>());
  mine->SetWriterId(DataManager::Instance().MyAvatarID);
  mine->SetText(std::move(text));
}

bool RankingListData::IsCachedFameHallData(std::int32_t index) const { return IsGood(GetFameHallData(index)); }
