/*
 * Runs the guild contest's popup, with one page each for the rounds, the current ranking and the
 * earlier rankings. While the popup is shown, a change of the contests requests the rankings,
 * restarts the countdowns and refills the rounds, and a change of the rankings copies them into
 * the widget. ChangeTab leads to SetupView, which shows the page of currentTab and fills it from
 * those copies. Both kinds of ranking go through ShowRanks, which also finds the row of the
 * player's guild, and UpdateWidgetState then keeps that row placed against the list.
 */
#include "game/ui/screens/guild/contests/ActivityWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/PopupList.h"
#include "game/data/DataManager.h"
#include "game/data/events/ActivityData.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/RankingRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/guild/contests/ActivityRankSlot.h"
#include "game/ui/screens/guild/contests/ActivityRoundSlot.h"
#include "game/ui/screens/ranking/RankView.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/wire/Activity.h"

#include <algorithm>

using engine::SceneObject;
using Kivra::ActivityType;

static const engine::Declares<ActivityWidget, PopupBaseType1> declaredActivityWidget("ActivityWidget", [](auto& type) {
  type.Field("tabs", &ActivityWidget::tabs);
  type.Field("views", &ActivityWidget::views);
  type.Field("countdown", &ActivityWidget::countdown);
  type.Field("history", &ActivityWidget::history);
  type.Field("mask", &ActivityWidget::mask);
  type.Field("myRank", &ActivityWidget::myRank);
  type.Operation("OnClickTab", &ActivityWidget::OnClickTab);
  type.Operation("OnChangeSpinner", &ActivityWidget::OnChangeSpinner);
  type.Operation("OnClickClose", &ActivityWidget::OnClickClose);
  type.Operation("OnNavigateBack", &ActivityWidget::OnClickClose);
});

// Seconds between two updates of a countdown.
constexpr double kTick = 0.5;

// Returns the contests, or an object without any until the servers have sent them.
static const ActivityData& Contests() {
  // Static, because the function returns a reference that must outlive the call.
  static const ActivityData none;
  const auto& known = DataManager::Instance().ActivityData;
  return known ? *known : none;
}

void ActivityWidget::Open(int tab) {
  UIManager::Instance().ChangeToGUIView<ActivityWidget>([tab](ActivityWidget& view) { view.currentTab = tab; });
}

void ActivityWidget::Start() { SetupViewTransform(object->At("Child")); }

void ActivityWidget::OnUpdateView() {
  DataManager& data = DataManager::Instance();
  // WillStart must run before SetCountdown: it empties disposables, to which SetCountdown adds its
  // countdown, and it sets the start time that ShowCountdown compares.
  data.ActivitiesChangedAt
      .Subscribe([this] {
        RequestRank();
        WillStart();
        SetCountdown();
        SetActivityList();
      })
      .EndWith(whileShown);
  data.GuildRanksChangedAt.Subscribe([this] { TakeRanks(); }).EndWith(whileShown);
  ChangeTab(currentTab);
}

void ActivityWidget::RequestRank() const {
  auto* contest = Contests().activities.Find(ActivityType::Association);
  // Without a guild contest there is nothing to ask for. An id of 0 counts as none: without a
  // season no request goes out, and without a round only the history is requested.
  if (!contest) return;
  std::int64_t id = (*contest)->ActivityId(), season = Contests().GetCurrSeason(ActivityType::Association)->SeasonId();
  std::int64_t round = Contests().GetCurrRound(ActivityType::Association)->RoundId();
  if (season == 0) return;
  NetworkHelper::SeedHistoryActivityRank(id, season);
  if (round != 0) NetworkHelper::SeedActivityRank(id, season, round);
}

// ---- The time of the round

void ActivityWidget::WillStart() {
  disposables.Clear();
  CurrentStartTiem = Contests().GetCurrRound(ActivityType::Association)->StartTime();
  if (CurrentStartTiem <= ServerNow()) return;
  // Reaching the start changes more than the countdown: the rows choose their frame, button and
  // date by whether the round has begun, so they are filled again.
  auto begin = [this] {
    ShowCountdown();
    SetActivityList();
  };
  // Nothing is displayed while waiting for the start, hence the empty handler for the ticks.
  Countdown(CurrentStartTiem, kTick, [](auto) {}, begin).EndWith(disposables);
}

void ActivityWidget::SetCountdown() {
  CurrentEndTiem = Contests().GetCurrRound(ActivityType::Association)->EndTime();
  ShowCountdown();
  // ShowCountdown has already hidden the display for a round that is over, so no countdown is
  // started.
  if (CurrentEndTiem < ServerNow()) return;
  auto show = [this](engine::TimeSpan left) {
    GuildScreens::Write(countdown.Get(), "Time", StringUtil::GetFullTimeSpanString(left));
  };
  Countdown(CurrentEndTiem, kTick, show, [this] { ShowCountdown(); }).EndWith(disposables);
}

void ActivityWidget::ShowCountdown() const {
  engine::DateTime now = ServerNow();
  // Both ends are exclusive. For a round from 10:00 to 12:00 the countdown is visible at 11:00 on
  // the first two tabs, but not on the history tab.
  countdown->SetActive(currentTab != HistoryIndex && CurrentStartTiem < now && now < CurrentEndTiem);
}

// ---- The tabs

void ActivityWidget::OnClickTab(SceneObject* tab) {
  int index = GUIUtil::NumberOf(*tab, currentTab);
  // Pressing the open tab does nothing; setting it up again would put the history back to its
  // first entry.
  if (index != currentTab) ChangeTab(index);
}

void ActivityWidget::ChangeTab(int index) {
  currentTab = index;
  GUIUtil::MarkChosen(*tabs, index);
  SetupView();
}

SceneObject* ActivityWidget::Page(int tab) const { return views->At(std::to_string(tab)); }

void ActivityWidget::SetupView() {
  // Reset here because the tab of the rounds does not pass through ShowRanks, which sets it for
  // the other two.
  isHaveRank = false;
  for (int tab : {ActivtyIndex, CurrentIndex, HistoryIndex}) Page(tab)->SetActive(tab == currentTab);
  history->SetActive(!historyRanks.empty() && currentTab == HistoryIndex);
  mask->SetActive(false);
  ShowCountdown();
  if (currentTab == HistoryIndex) {
    // SetHistory comes first, since it sets the historyIdx that the list is drawn from.
    SetHistory();
    SetHistoryRankList();
  } else if (currentTab == CurrentIndex) {
    SetCurrRankList();
  } else {
    SetActivityList();
  }
}

void ActivityWidget::SetActivityList() {
  std::vector<std::shared_ptr<ActivityRoundData>> rows;
  for (const auto& round : Contests().GetRounds(ActivityType::Association)) {
    // The size before the push is the row's index, so the first round gets 0, the index that
    // ActivityRoundSlot may frame differently.
    rows.push_back(std::make_shared<ActivityRoundData>(static_cast<int>(rows.size()), round));
  }
  Page(ActivtyIndex)->At<UIReuseGrid>("RoundList/View/Rows")->Fill(rows);
  Page(ActivtyIndex)->At("Empty")->SetActive(rows.empty());
}

// ---- The rankings

void ActivityWidget::TakeRanks() {
  const ActivityData& known = Contests();
  // Compare before the copy below overwrites the old ranks. The elements are shared pointers, so
  // newly made records count as new even when their contents are equal.
  bool isNew = currRanks != known.GuildRanks;
  currRanks = known.GuildRanks;
  hiddenTime = known.RanksHiddenAt;
  redisplayTime = known.RanksRedisplayedAt;
  historyRanks = known.GuildRankHistory;
  // The list is not drawn again while the player reads the ranking of an earlier round.
  bool isAwaited = currentTab == CurrentIndex ? isNew : currentTab == HistoryIndex && historyIdx < 0;
  // On the history tab a negative historyIdx means that no history was there to choose from when
  // the tab was set up.
  if (isAwaited) SetupView();
}

void ActivityWidget::SetCurrRankList() {
  engine::DateTime now = ServerNow();
  ShowRanks(currRanks);
  // The rows are filled in either case; the mask is added only when there are rows and the time
  // lies strictly between the two limits.
  mask->SetActive(!currRanks.empty() && hiddenTime < now && now < redisplayTime);
}

void ActivityWidget::SetHistory() {
  auto* spinner = history->At<engine::PopupList>("Spinner");
  spinner->Clear();
  historyIdx = historyRanks.empty() ? -1 : 0;
  // Labels count from 1 while historyRanks counts from 0, so entry 1 is historyRanks[0]. Twelve
  // earlier rankings give ten entries, three give three.
  for (std::size_t i = 1; i <= std::min(historyRanks.size(), maxHistory); i++) {
    spinner->AddItem(StringUtil::GetUIString("GuildHistoryRank", std::to_string(i)));
  }
  spinner->Set(historyRanks.empty() ? "" : spinner->items.front(), false);
}

void ActivityWidget::OnChangeSpinner() {
  historyIdx = history->At<engine::PopupList>("Spinner")->Index();
  SetHistoryRankList();
}

void ActivityWidget::SetHistoryRankList() {
  // The list may be shorter now than when the player chose the round.
  bool isKnown = historyIdx >= 0 && historyIdx < std::ssize(historyRanks);
  // An index out of range draws an empty ranking, which brings up the page's "Empty" object.
  ShowRanks(isKnown ? historyRanks[static_cast<std::size_t>(historyIdx)]->AllianceActivityRank() : Ranks());
}

void ActivityWidget::ShowRanks(const Ranks& ranks) {
  // The parts are looked up on the open tab's page, so call this only while a ranking tab is open.
  SceneObject* page = Page(currentTab);
  for (const char* part : {"Tips", "RankList"}) page->At(part)->SetActive(!ranks.empty());
  page->At("Empty")->SetActive(ranks.empty());
  auto* list = page->At<UIReuseGrid>("RankList/View/Rows");
  isHaveRank = false;
  std::vector<std::shared_ptr<ActivityRankSlotData>> rows;
  rows.reserve(ranks.size());
  for (const auto& rank : ranks) {
    if (ActivityRankSlot::IsOwn(*rank)) {
      isHaveRank = true;
      myRank->row->GetComponent<ActivityRankSlot>()->Show(*rank);
      // The rows pushed so far are those above this one. With three rows above and a cell height
      // of 80, the position is 240.
      myRank->SetMyRankingPosY(static_cast<float>(rows.size()) * static_cast<float>(list->m_cellHeight));
    }
    rows.push_back(std::make_shared<ActivityRankSlotData>());
    rows.back()->Rank = rank;
  }
  list->Fill(rows);
}

void ActivityWidget::UpdateWidgetState() {
  PopupBaseType1::UpdateWidgetState();
  // The pages and lists below may be used only after the view has been initialized.
  if (!viewInitialized) return;
  // The tab of the rounds has no ranking.
  int tab = currentTab == HistoryIndex ? HistoryIndex : CurrentIndex;
  SceneObject* list = Page(tab)->At("RankList/View");
  // On the tab of the rounds the position is still computed, against the current ranking's list,
  // but the last argument is false.
  myRank->UpdateMyRankingPosition(*list->At<UIReuseGrid>("Rows"), list->GetComponent<engine::Panel>()->clipSize->y,
                                  isHaveRank && currentTab != ActivtyIndex);
}
