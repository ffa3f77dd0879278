/*
 * Keeps the pond's fishing contest, its players, catches and ranks up to date from the server's
 * changes. ApplyPondFishingContestChange() passes each change to a helper that edits the shared
 * PondFishingData, then sorts the records once and reports the player's own news in a single
 * message. A new contest also refreshes the HUD and the pond, and, if it has started, sets a timer
 * for its end. Changes about players need a contest and are ignored without one.
 */
#include "game/jobs/games/PondFishingJobs.h"

#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/town/TownData.h"
#include "game/jobs/TimerJobs.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/fishing/PondFishingRankToastWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/GroundDeco.h"
#include "schema/wire/PondFishing.h"

#include <algorithm>

engine::Routine Jobs::ApplyPondFishingActionCue() {
  if (!DataManager::Instance().Town) co_return;
  HudNews::View = true;
  // The scene and its ground may both be missing, for example while no scene is loaded; the HUD is
  // told in either case.
  if (GroundDeco* ground = GameManager::Scene ? GameManager::Scene->GetGroundDeco() : nullptr) ground->UpdatePond();
}

engine::Routine Jobs::TrackPondFishingContest() {
  const PondFishingData& contests = *DataManager::Instance().Town->PondFishing;
  auto contest = contests.Contest.Value();
  // A contest that isn't running and that the player hasn't joined needs no timer. Having joined
  // is enough to get one, even if IsStarted() is false.
  bool isOver = contests.JoinState.Value() == PondFishingContestJoinState::NotJoined && !contests.IsStarted();
  if (contest && !isOver)
    TimerManager::Instance().RunAt(contest->WillCloseAt, TimerJobs::PondFishingClosedAtCurrentTown);
  co_return;
}

static bool IsMyAngler(std::int64_t playerID) { return playerID == DataManager::Instance().MyAvatarID; }

// Returns null if there is no contest or the player isn't in it, so the callers must check the
// result.
static std::shared_ptr<PondFishingPlayerData> FindAngler(const PondFishingData& pond, std::int64_t playerID) {
  auto contest = pond.Contest.Value();
  if (!contest) return nullptr;
  auto found = std::ranges::find(contest->PlayerList, playerID, [](const auto& one) { return one->PlayerID.Value(); });
  return found == contest->PlayerList.end() ? nullptr : *found;
}

static void OpenContest(PondFishingData& pond, const Kivra::PondFishingContestChangeAdd& add, bool notify) {
  // Has to come first: the steps below, including TrackPondFishingContest(), read the contest from
  // `pond`.
  pond.SetContest(add.NewPondFishingContest());
  if (auto contest = pond.Contest.Value()) contest->UpdatedAt.Touch();
  // Not done after each catch, because redrawing the HUD closes its menu, which the player may have just opened.
  JobHelper::Push(Jobs::ApplyPondFishingActionCue());
  if (!pond.IsStarted()) return;
  // Without `notify`, the player on this device counts as joined. This is set before
  // TrackPondFishingContest() runs, since that reads the join state.
  if (!notify) pond.JoinState = PondFishingContestJoinState::Joined;
  PondFishingData::OpenedAt.Touch();
  JobHelper::Run(Jobs::TrackPondFishingContest());
}

static void JoinContest(PondFishingData& pond, const std::shared_ptr<Kivra::PondFishingPlayer>& player) {
  auto contest = pond.Contest.Value();
  if (!contest || !player) return;
  // A player who is already listed isn't added again, so earlier catches are kept. The join state
  // below is set even then.
  if (!FindAngler(pond, player->PlayerId()))
    contest->PlayerList.push_back(std::make_shared<PondFishingPlayerData>(*player));
  if (IsMyAngler(player->PlayerId())) pond.JoinState = PondFishingContestJoinState::Joined;
}

// Records a fish that somebody has caught. Only three count, so a further one replaces the smallest. Returns true if
// the player on this device has caught it.
static bool RecordCatch(PondFishingData& pond, const Kivra::PondFishingContestChangePlayerRecord& record) {
  constexpr std::size_t kCounted = 3;
  auto angler = FindAngler(pond, record.PlayerId());
  if (!angler) return false;
  // A reference, so the changes go into the player's own list. The list is not kept in order: with
  // 30, 12 and 25 in it, a catch of 20 takes the place of 12 and gives 30, 20, 25.
  auto& sizes = angler->FishSizeList;
  if (sizes.size() < kCounted) {
    sizes.push_back(record.FishSize());
  } else {
    *std::min_element(sizes.begin(), sizes.begin() + kCounted) = record.FishSize();
  }
  return IsMyAngler(record.PlayerId());
}

static void ToastRank(std::int32_t from, std::int32_t to) {
  auto isOnPodium = [](std::int32_t rank) { return rank >= 1 && rank <= 3; };
  // A smaller number is a better rank, and the better of the two must be on the podium. From 5 to
  // 2 is a rise and is shown, from 2 to 5 is a fall and is shown too, but from 5 to 4 is not.
  bool isUp = from == 0 || to < from;  // a rank of 0 means that this is the first catch
  if (!isOnPodium(isUp ? to : from)) return;
  WidgetManager& widgets = WidgetManager::Instance();
  widgets.Destroy(PondFishingRankToastWidget::kID);  // an open toast tells of an earlier change
  widgets.Show<PondFishingRankToastWidget>([=](PondFishingRankToastWidget* toast) {
    toast->rank = to;
    toast->rankUp = isUp;
  });
}

// Sets somebody's new rank. Returns true if it is the rank of the player on this device, has changed, and that player
// has caught something.
static bool ChangeRank(PondFishingData& pond, const Kivra::PondFishingContestChangePlayerRank& change) {
  auto angler = FindAngler(pond, change.PlayerId());
  if (!angler) return false;
  // Read before the rank is overwritten, because both PrevRank and the toast need it.
  std::int32_t former = angler->Rank.Value();
  // The fame can change while the rank stays the same, so it is stored before the early return.
  angler->RewardFame = change.RewardFame();
  if (former == change.Rank()) return false;
  angler->PrevRank = former;
  angler->Rank = change.Rank();
  // The new rank is already stored at this point for other players too; only the toast and the
  // result are limited to the player on this device.
  if (!IsMyAngler(change.PlayerId()) || angler->CalcTotalWeight() <= 0) return false;
  ToastRank(former, change.Rank());
  return true;
}

engine::Routine Jobs::ApplyPondFishingContestChange(Changes<Kivra::PondFishingContestChangeBase> changes, bool notify) {
  auto town = DataManager::Instance().Town;
  if (!town) co_return;
  PondFishingData& pond = *town->PondFishing;
  // Collected over the whole list, so several catches and rank changes lead to one message.
  bool hasNewRecord = false, hasNewRank = false;
  for (const auto& change : changes) {
    if (const auto& add = change->PondFishingContestChangeAdd()) {
      OpenContest(pond, *add, notify);
    } else if (const auto& record = change->PondFishingContestChangePlayerRecord()) {
      hasNewRecord |= RecordCatch(pond, *record);
    } else if (const auto& join = change->PondFishingContestChangePlayerJoin()) {
      JoinContest(pond, join->Player());
    } else if (const auto& rank = change->PondFishingContestChangePlayerRank()) {
      hasNewRank |= ChangeRank(pond, *rank);
    }
  }
  // Sorted after all changes and before the message, so that observers of MyRecord find the list
  // in its final order.
  pond.SortRecord(true);
  if (hasNewRecord || hasNewRank) PondFishingData::MyRecord.Send({hasNewRank, hasNewRecord});
}
