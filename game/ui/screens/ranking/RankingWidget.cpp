/*
 * Shows one ranking page at a time and keeps it current while the screen is open. ChangeTab() is
 * the way to a new page: it updates the tabs and titles, and then ActivateTab() picks the period
 * and category and shows either the hall of fame or a ranking. ShowRanking() draws from the data
 * in Rankings() if that is cached. Otherwise it sends a request whose answer handler draws from
 * the same data. Drawing goes through ShowBoard(), which restarts the countdown to the turn's end,
 * and that countdown requests the ranking and the player's results again. Answers arrive late, so
 * their handlers compare the open page with the one they were sent for.
 */
#include "game/ui/screens/ranking/RankingWidget.h"

#include "engine/reactive/Observable.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/social/RankingListData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/net/NetMessageContext.h"
#include "game/net/requests/RankingRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/content/TLocalizedString.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/fame/FameRewardInfoWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/luck/LuckyPointWidget.h"
#include "game/ui/screens/people/Friendship.h"
#include "game/ui/screens/ranking/board/FameProgress.h"
#include "game/ui/screens/ranking/board/RankerView.h"
#include "game/ui/screens/ranking/board/RankingHeader.h"
#include "game/ui/screens/ranking/board/RankingList.h"
#include "game/ui/screens/ranking/fame/FameHallView.h"
#include "game/ui/screens/ranking/results/RankingResultWidget.h"
#include "game/ui/screens/ranking/results/RankingRewardWidget.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/design/Ranking.h"
#include "schema/wire/Ranking.h"

#include <algorithm>
#include <utility>

using engine::SceneObject;
using Kivra::Blueprint::RankingCategory;
using Kivra::Blueprint::RankingPeriod;

// The names are plain strings, so renaming a C++ member does not change the name under which it is
// declared here.
static const engine::Declares<RankingWidget, PopupBaseType1> declaredRankingWidget("RankingWidget", [](auto& type) {
  type.Field("tabs", &RankingWidget::tabs);
  type.Field("categoryTabs", &RankingWidget::categoryTabs);
  type.Field("TopTabs", &RankingWidget::TopTabs);
  type.Field("leftBtn", &RankingWidget::leftBtn);
  type.Field("rightBtn", &RankingWidget::rightBtn);
  type.Field("defaultView", &RankingWidget::defaultView);
  type.Field("rankingInnerTab", &RankingWidget::rankingInnerTab);
  type.Field("labelEmpty", &RankingWidget::labelEmpty);
  type.Field("fameRankingInnerTab", &RankingWidget::fameRankingInnerTab);
  type.Field("fameHallView", &RankingWidget::fameHallView);
  type.Field("header", &RankingWidget::header);
  type.Field("rankingList", &RankingWidget::rankingList);
  type.Field("userInfo", &RankingWidget::userInfo);
  type.Field("waitPanel", &RankingWidget::waitPanel);
  type.Operation("OnClickTab", &RankingWidget::OnClickTab);
  type.Operation("OnClickLeftBtn", &RankingWidget::OnClickLeftBtn);
  type.Operation("OnClickRightBtn", &RankingWidget::OnClickRightBtn);
  type.Operation("OnClickTowTap", &RankingWidget::OnClickTowTap);
  type.Operation("OnClickCategoryTab", &RankingWidget::OnClickCategoryTab);
  type.Operation("OnClickReward", &RankingWidget::OnClickReward);
  type.Operation("OnClickFameInfo", &RankingWidget::OnClickFameInfo);
  type.Operation("OnClickAvatarInfo", &RankingWidget::OnClickAvatarInfo);
  type.Operation("OnClickClose", &RankingWidget::OnClickClose);
  type.Operation("OnNavigateBack", &RankingWidget::OnNavigateBack);
});

namespace {

// What a page asks the servers for. On the day's page this is just the starting point, since
// OnClickCategoryTab() then replaces the category.
struct Board {
  RankingPeriod period;
  RankingCategory category;
};
// Fame, FameHall and DailyRanking all take the default. The fame pages do not request by category,
// so for them the value is a mere filler, while the day's page opens on TownVisitor.
Board BoardOf(UIRankingTab tab) {
  switch (tab) {
    case UIRankingTab::EncasementMonth:
      return {RankingPeriod::Month, RankingCategory::Encasement};
    case UIRankingTab::EncasementAll:
      return {RankingPeriod::All, RankingCategory::Encasement};
    case UIRankingTab::prosperity:
      return {RankingPeriod::Month, RankingCategory::Boom};
    default:
      return {RankingPeriod::Daily, RankingCategory::TownVisitor};
  }
}

// The rankings on the day's page, in the order of their buttons.
constexpr RankingCategory kDailyRankings[] = {RankingCategory::TownVisitor, RankingCategory::RaftPoint,
                                              RankingCategory::PondFishing, RankingCategory::BoardOrderSupply};

// Text keys of the titles above a page, indexed by the number of its UIRankingTab, so the rows
// must follow the order of that enum. A row with one key has a null pointer in second place, which
// ShowTopTabs() takes as the end of the row.
constexpr const char* kTitles[][2] = {{"FameRanking_Title"},
                                      {"FameHall_Title"},
                                      {"Ranking_Week"},
                                      {"Title_Packaging_Leaderboard_02", "Title_Packaging_Leaderboard_03"},
                                      {"Title_Packaging_Leaderboard_02", "Title_Packaging_Leaderboard_03"},
                                      {"Title_Prosperity_Leaderboard_01"}};

RankingListData& Rankings() { return *DataManager::Instance().Ranking; }

}  // namespace

void RankingWidget::Start() { SetupViewTransform(object->At("Child")); }

void RankingWidget::OnSetupView() {
  // EndWith(this) ties the subscription to this widget, as the handler uses `this`.
  Rankings().RewardCollected.Subscribe([this](auto& change) { SetRankingResultState(*change); }).EndWith(this);
  ShowRankingOfType(firstTab_);
}

void RankingWidget::ShowRankingOfType(UIRankingTab tab) {
  firstTab_ = tab;
  if (!viewInitialized) return;  // OnSetupView() calls this again
  // ChangeTab() ignores the page that is already open. Forgetting the page first makes it draw
  // again even when `tab` is the same.
  currentTabIndex_ = UIRankingTab::None;
  ChangeTab(tab);
  AskForResults();
}

void RankingWidget::SetPanelTypeValue(int value, std::shared_ptr<FarmData> farm) {
  panelType_ = value;
  selectFarmData_ = std::move(farm);
}

// ---- Pages

void RankingWidget::ChangeTab(UIRankingTab tab) {
  // Callers may pass numbers that are no page, such as the -1 with which OnClickTab() replaces a
  // missing number. They must stop here, because the number later indexes kTitles.
  if (tab <= UIRankingTab::None || tab > UIRankingTab::prosperity || tab == currentTabIndex_) return;
  // The countdown belongs to the page being left. If it went on, it would write its time into the
  // new page's header.
  countdown_.Clear();
  // Must precede the calls below, which all read the page from this field.
  currentTabIndex_ = tab;
  leftBtn->SetActive(tab > UIRankingTab::Fame);
  rightBtn->SetActive(tab < UIRankingTab::prosperity);
  MarkTabs();
  ShowTopTabs();
  ActivateTab();
}

// Resets the category to the page's first one, so returning to the day's page opens TownVisitor
// again, whichever ranking was chosen there before.
void RankingWidget::ActivateTab() {
  rankPeriod_ = BoardOf(currentTabIndex_).period;
  rankCategory_ = BoardOf(currentTabIndex_).category;
  if (currentTabIndex_ == UIRankingTab::FameHall) {
    UpdateInnerTab();
    userInfo->ShowNobody();  // also ignores the last requested look if it arrives later
    fameHallView->RefreshFameHall();
  } else {
    ShowRanking();
  }
}

void RankingWidget::MarkTabs() const {
  // Both rankings of parcels share a tab.
  bool isOfParcels = currentTabIndex_ == UIRankingTab::EncasementAll;
  GUIUtil::MarkChosen(*tabs, static_cast<int>(isOfParcels ? UIRankingTab::EncasementMonth : currentTabIndex_));
}

void RankingWidget::ShowTopTabs() const {
  const auto& titles = kTitles[static_cast<int>(currentTabIndex_)];
  // The two parcel pages have the same pair of titles and differ in which is chosen: the first for
  // EncasementMonth, the second for EncasementAll.
  std::size_t chosen = currentTabIndex_ == UIRankingTab::EncasementAll ? 1 : 0;
  std::size_t number = 0;
  for (SceneObject* title : TopTabs->Children()) {
    // `number` grows just for titles that have a key. With one key, the first title is shown,
    // `number` stops at 1, and the null key there hides all the remaining titles.
    const char* key = number < std::size(titles) ? titles[number] : nullptr;
    title->SetActive(key != nullptr);
    if (!key) continue;
    title->At("Normal")->SetActive(number != chosen);
    title->At("Chosen")->SetActive(number == chosen);
    // Both looks get the text, since a title switches between them by activating one and hiding
    // the other.
    for (const char* look : {"Normal/Label", "Chosen/Label"}) {
      auto* text = title->At<TLocalizedString>(look);
      text->stringID = key;
      text->UpdateString();
    }
    number++;
  }
  viewTransform->At<engine::Label>("Title/Label")->text = StringUtil::GetUIString(titles[chosen]);
}

void RankingWidget::UpdateInnerTab() const {
  bool isHall = currentTabIndex_ == UIRankingTab::FameHall;
  // The hall is told to leave before its object is deactivated below.
  if (!isHall) fameHallView->Leave();
  defaultView->SetActive(!isHall);
  fameHallView->object->SetActive(isHall);
  fameRankingInnerTab->object->SetActive(currentTabIndex_ == UIRankingTab::Fame);
  rankingInnerTab->SetActive(currentTabIndex_ == UIRankingTab::DailyRanking);
  // The index in kDailyRankings is the button's number: PondFishing gives 2. A category from
  // another page is not found and gives 4, one past the last button's number.
  auto category = std::ranges::find(kDailyRankings, rankCategory_);
  GUIUtil::MarkChosen(*categoryTabs, static_cast<int>(category - std::begin(kDailyRankings)));
  // Hidden on each page at first. SetFameRankingView() shows it again if there are no places, so
  // it has to do that after this call.
  labelEmpty->SetActive(false);
  if (currentTabIndex_ == UIRankingTab::Fame) fameRankingInnerTab->UpdateMyFameInfo();
}

void RankingWidget::OnClickTab(SceneObject* tab) {
  if (!IsWaiting()) ChangeTab(static_cast<UIRankingTab>(GUIUtil::NumberOf(*tab, -1)));
}

// The two parcel pages count as one stop for the arrows. Going left from prosperity leads to
// EncasementMonth, and from either parcel page to DailyRanking. Elsewhere the step is one number
// down.
void RankingWidget::OnClickLeftBtn() {
  switch (currentTabIndex_) {
    case UIRankingTab::EncasementAll:
      return ChangeTab(UIRankingTab::DailyRanking);
    case UIRankingTab::prosperity:
      return ChangeTab(UIRankingTab::EncasementMonth);
    default:
      ChangeTab(static_cast<UIRankingTab>(static_cast<int>(currentTabIndex_) - 1));
  }
}

void RankingWidget::OnClickRightBtn() {
  // Skips EncasementAll, which the player opens through its title instead.
  bool isOfParcels = currentTabIndex_ == UIRankingTab::EncasementMonth;
  ChangeTab(isOfParcels ? UIRankingTab::prosperity : static_cast<UIRankingTab>(static_cast<int>(currentTabIndex_) + 1));
}

// Switches between the two parcel pages. A click on the title that is already chosen does nothing,
// and neither do the titles of other pages.
void RankingWidget::OnClickTowTap(SceneObject* title) {
  int number = GUIUtil::NumberOf(*title, -1);
  DCon::Log("OnClickTowTap index:{0}", number);
  if (currentTabIndex_ == UIRankingTab::EncasementAll && number != 1) return ChangeTab(UIRankingTab::EncasementMonth);
  if (currentTabIndex_ == UIRankingTab::EncasementMonth && number != 0) ChangeTab(UIRankingTab::EncasementAll);
}

void RankingWidget::OnClickCategoryTab(SceneObject* button) {
  if (IsWaiting()) return;
  // A button without a number gives -1, which becomes a huge value as std::size_t. It then fails
  // the comparison with the size, 4, and TownVisitor is taken.
  auto number = static_cast<std::size_t>(GUIUtil::NumberOf(*button, -1));
  RankingCategory category = number < std::size(kDailyRankings) ? kDailyRankings[number] : RankingCategory::TownVisitor;
  if (category == rankCategory_) return;
  rankCategory_ = category;
  ShowRanking();
}

// ---- Rankings

NetworkHelper::Guard RankingWidget::Wait() {
  // Counts the guards, because requests can overlap. With two under way, the first release brings
  // the count from 2 to 1 and the panel goes on playing; the second brings it to 0 and stops it.
  waits_++;
  waitPanel->Play();
  // A guard can outlive the widget, so the reference is tested before the count is touched.
  return NetworkHelper::Guard([self = engine::Ref<RankingWidget>(this)] {
    if (self && --self->waits_ == 0) self->waitPanel->Stop();
  });
}

bool RankingWidget::IsWaiting() const { return waitPanel->IsPlaying(); }

void RankingWidget::ShowRanking(bool askAnew) {
  bool isFame = currentTabIndex_ == UIRankingTab::Fame;
  bool isKnown =
      isFame ? Rankings().IsCachedFameRankingData() : Rankings().IsCachedRankingData(rankCategory_, rankPeriod_);
  // With `askAnew`, cached data is not enough, since it belongs to the turn that has just ended.
  // The old places then stay on the page until the answer replaces them.
  if (isKnown && !askAnew) return isFame ? SetFameRankingView() : SetRankingView();
  if (!askAnew) {
    // Empties the page until the answer comes, so that it does not show another page's ranking.
    UpdateInnerTab();
    ShowBoard({});
  }
  isFame ? AskForFame() : AskForRanking();
}

void RankingWidget::AskForRanking() {
  // When the answer comes, the player may have opened another ranking.
  auto show = [this, tab = currentTabIndex_, category = rankCategory_] {
    // Both comparisons are needed. EncasementMonth and EncasementAll share a category and differ
    // by tab, while the day's rankings share a tab and differ by category. The arrows do not check
    // IsWaiting(), so the page can change before the answer.
    if (tab == currentTabIndex_ && category == rankCategory_) SetRankingView();
  };
  NetworkHelper::SendRankingRecord(rankPeriod_, rankCategory_, {})->Releasing(Wait())->OnSuccess(object, show);
}

void RankingWidget::AskForFame() {
  auto show = [this] {
    if (currentTabIndex_ == UIRankingTab::Fame) SetFameRankingView();
  };
  // The handler takes nothing from the answer itself. SetFameRankingView() reads the places from
  // Rankings().
  NetworkHelper::SendFameRankingRecord({})->Releasing(Wait())->OnSuccess(object, show);
}

void RankingWidget::SetRankingView() {
  UpdateInnerTab();
  ShowBoard(ShownRanking(Rankings().GetRankingData(rankCategory_)));
}

void RankingWidget::SetFameRankingView() {
  UpdateInnerTab();
  ShownRanking ranking(Rankings().fameRankingData);
  labelEmpty->SetActive(ranking.places.empty());
  ShowBoard(ranking);
}

void RankingWidget::ShowBoard(const ShownRanking& ranking) {
  // At most one countdown may run for the board. This also ends it when the new ranking is unknown
  // or its page has no turns.
  countdown_.Clear();
  header->ShowTab(currentTabIndex_);
  rankingList->ShowPlaces(ranking, currentTabIndex_, rankCategory_);
  if (ranking.isKnown && HasTurns(currentTabIndex_)) UpdateReaminTime(ranking.TurnCloseAt);
}

// Keeps the board going from turn to turn: when the time is up, the ranking is requested, and its
// answer leads through ShowBoard() back to here with the next closing time.
void RankingWidget::UpdateReaminTime(engine::DateTime turnCloseAt) {
  constexpr double kPatience = 5;
  auto askAnew = [this] {
    header->ShowTime("");
    ShowRanking(true);
    AskForResults();
  };
  // If the servers are late with the next turn, they are asked again after a pause.
  if (turnCloseAt < ServerNow()) return engine::Timer(kPatience).Subscribe(askAnew).EndWith(countdown_);
  auto showTime = [this](engine::TimeSpan left) {
    // In the last second the time is left blank: 0.4 seconds give an empty text, while exactly 1
    // second is still shown.
    bool isOver = left < engine::TimeSpan::FromSeconds(1);
    header->ShowTime(isOver ? ""
                            : StringUtil::GetUIString("Ranking_RemainTime", StringUtil::GetShortTimeSpanString(left)));
  };
  Countdown(turnCloseAt, 1, showTime, askAnew).EndWith(countdown_);
}

// ---- Rewards that the player has won

void RankingWidget::AskForResults() {
  NetworkHelper::SendRankingResultRecord({})->OnSuccess<Kivra::RankingResultRecordAck>(
      object, [this](auto& ack) { SetRankingResultRecord(ack.ResultRecordList()); });
}

// A result counts if it has a reward and that reward is still pending. An empty list gives false.
static bool HasRewardToCollect(const RankingWidget::Results& results) {
  return std::ranges::any_of(results, [](auto& result) {
    return result->RankingReward() && result->RewardCollectState() == Kivra::RankingRewardCollectState::Pending;
  });
}

void RankingWidget::SetRankingResultRecord(const Results& results) {
  // An empty answer keeps the earlier results. An answer that comes while the screen is not
  // expanded is dropped, so no popup opens then.
  if (results.empty() || !IsExpanded()) return;
  // Copies the pointers, not the records. OnClickReward() and SetRankingResultState() use this
  // list later.
  lastRankingResult_ = results;
  if (HasRewardToCollect(results)) RankingResultWidget::Open(results);
}

void RankingWidget::SetRankingResultState(const Kivra::RankingChangeRewardCollectState& change) const {
  RankingResultWidget::SetRankingResultState(lastRankingResult_, change);
}

void RankingWidget::OnClickReward(SceneObject* button) {
  header->PauseButton(button);
  // Rewards waiting to be collected come before the list of what the ranking offers.
  if (HasRewardToCollect(lastRankingResult_)) return RankingResultWidget::Open(lastRankingResult_);
  auto ranking = Rankings().GetRankingData(rankCategory_);
  if (!ranking) return;
  const auto& mine = ranking->MyRecord();
  // Rank 0 stands for a player who has no record in this ranking.
  RankingRewardWidget::Open(rankCategory_, ranking->RankingRewardList(), mine ? mine->Rank() : 0);
}

void RankingWidget::OnClickFameInfo(SceneObject* button) {
  header->PauseButton(button);
  FameRewardInfoWidget::Open();
}

// ---- Leaving the screen

void RankingWidget::OnClickAvatarInfo() {
  const RankingPlace* place = rankingList->SelectedPlace();
  // No selected place and an unknown town both end up as 0, which stops the visit below.
  std::int64_t town = place ? userInfo->TownOf(place->AvatarId) : 0;
  if (town == 0 || !IsExpanded()) return;
  const DataManager& data = DataManager::Instance();
  if (town == data.Town->ID) {
    std::string text = StringUtil::GetUIString("Alert_Cannot_LeaveTown", data.Resident->Nickname);
    return WidgetManager::Instance().AlertWithString(AlertMessageType::Info, text);
  }
  if (!Friendship::CanBeVisited(place->LevelPoint)) return;
  // Set before the state changes, so that OnNavigateBack() does not run OnClickClose() on the way
  // out and open the luck screen.
  isLeavingTown_ = true;
  UIManager::Instance().ChangeToBasicState();
  SceneHelper::LeaveTown(town, false);
}

void RankingWidget::OnClickClose() {
  if (auto* hud = WidgetManager::Instance().Get<MainHUDWidget>()) hud->UpdateNewFameRanking(false);
  // This and the farm are copied to locals, since the fields may be gone after
  // ChangeToBasicState(). The lambda below captures the copy of the farm and not `this`.
  bool leadsToLuck = panelType_ == 1;
  auto farm = selectFarmData_;
  UIManager::Instance().ChangeToBasicState();  // may destroy this object
  if (leadsToLuck) WidgetManager::Instance().Show<LuckyPointWidget>([=](auto* luck) { luck->SetInfo(farm); });
}

void RankingWidget::OnNavigateBack() {
  if (!isLeavingTown_) OnClickClose();
}

// Stops what would go on behind a closing screen: the countdown with its requests, the hall of
// fame and the look of the selected player.
void RankingWidget::OnBeginShrink() {
  countdown_.Clear();
  fameHallView->Leave();
  userInfo->ShowNobody();
}
