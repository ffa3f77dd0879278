/*
 * Shows one of several lists of players, loads its pages when they are needed and reacts to clicks
 * on the rows. FetchDataToGrids() is the centre: it sets the current page, requests it if it is
 * missing or expired, and draws what is stored. A changed list comes back through the subscription
 * of ListenToTab() to UpdateSyncedData(), while OnUpdateState() notices a request that ended
 * without a change and also loads the next page near the end of the list. ShowRows() rebuilds the
 * rows from the first page up to `currentPage`, so these methods share that number, the tab and
 * the state of the wait panel.
 */
#include "game/ui/screens/people/FriendWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "game/core/SceneTransitions.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/social/FollowerListData.h"
#include "game/data/social/FriendListData.h"
#include "game/data/social/VisitListData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/design/Contents.h"
#include "game/net/requests/FriendRequests.h"
#include "game/net/requests/Guard.h"
#include "game/services/SoundManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/people/FriendRecommendWidget.h"
#include "game/ui/screens/people/FriendSlot.h"
#include "game/ui/screens/people/FriendTab.h"
#include "game/ui/screens/people/Friendship.h"
#include "game/ui/screens/shared/ShortSlide.h"
#include "schema/wire/Friend.h"

#include <algorithm>
#include <utility>

static const engine::Declares<FriendWidget, PopupBaseSlideV> declaredFriendWidget("FriendWidget", [](auto& type) {
  type.Field("friendView", &FriendWidget::friendView);
  type.Field("facebookView", &FriendWidget::facebookView);
  type.Field("specialtyGrade", &FriendWidget::specialtyGrade);
  type.Field("uiGrid", &FriendWidget::uiGrid);
  type.Operation("ChangeTab", &FriendWidget::ChangeTab);
  type.Operation("OnClickAddFriend", &FriendWidget::OnClickAddFriend);
  type.Operation("OnClickGradeSelected", &FriendWidget::OnClickGradeSelected);
  type.Operation("OnClickSpecialtyGrade", &FriendWidget::OnClickSpecialtyGrade);
  type.Operation("OnClickTooltipEmpty", &FriendWidget::OnClickTooltipEmpty);
  type.Operation("OnClickClose", &FriendWidget::OnClickClose);
  type.Operation("OnNavigateBack", &FriendWidget::OnNavigateBack);
});

static constexpr std::int16_t kFirstPage = 1;

// Each constructor fills one of the two pointers, so a null `FreindData` means that `helpData` is
// read. The items passed in must therefore not be null.
std::int64_t FriendCellData::AvatarId() const { return FreindData ? FreindData->AvatarId() : helpData->AvatarId(); }
std::int32_t FriendCellData::Level() const { return FreindData ? FreindData->LevelPoint() : helpData->LevelPoint(); }

void FriendWidget::Open() {
  UIManager::Instance().ChangeToGUIView(kID,
                                        GUIViewOption::CloseOnTouchBG | GUIViewOption::TopHUD | GUIViewOption::NoDim);
}

void FriendWidget::Start() { SetupViewTransform(object->At("Child")); }

void FriendWidget::OnSetupViewTransform() {
  constexpr float kHeight = 440;
  UseShortSlide(*this);
  heightRange = kHeight;
  // Needs `heightRange` from the line above. Where the curve starts at 0, y is (0 - 1) * 440 =
  // -440, so the view starts one full height below its place.
  viewTransform->SetLocalPosition({0, (expandCurve.At(0) - 1) * heightRange, 0});
  FitToScreen();
  // A resize can come before OnSetupView() has found the wait panel, which ShowRows() reads. Until
  // the view is initialized only the sizes are adapted.
  auto onResize = engine::InterfaceRoot::OnScreenResize().Add([this] {
    FitToScreen();
    if (viewInitialized) ShowRows(false);
  });
  // The listener holds a plain `this`, so it has to be removed before the widget is gone.
  AtDestroy([onResize] { engine::InterfaceRoot::OnScreenResize().Remove(onResize); });
}

// Makes the list as wide as the screen, without its margins and the parts under a notch.
void FriendWidget::FitToScreen() const {
  constexpr float kEdges = 40;
  auto* frame = friendView->At<engine::Sprite>("Frame");
  frame->SetWidth(GUIUtil::GetUIScreenHalfWidth() * 2 + kEdges);
  float left = GUIUtil::GetPixelOffsetOfSafeArea(object, TAnchor::Side::Left).x;
  float right = GUIUtil::GetPixelOffsetOfSafeArea(object, TAnchor::Side::Right).x;
  engine::Panel* list = uiGrid->m_ReuseScrollView->GetPanel();
  // The right offset is added because it counts as negative when it points inwards. With a half
  // width of 640 and offsets of 44 and -44, the frame is 1320 wide and the list 1320 - 80 - 44 -
  // 44 = 1152. The grid then starts at x = -576, the left edge of the list.
  list->clipSize = engine::Vector2(frame->Size().x - kEdges * 2 - left + right, list->clipSize->y);
  engine::Vector3 place = uiGrid->object->LocalPosition();
  uiGrid->object->SetLocalPosition({-list->clipSize->x / 2, place.y, 0});
}

void FriendWidget::OnSetupView() {
  UIManager& ui = UIManager::Instance();
  currentTabIndex = ui.GetTabIndex(UITabs::Social);
  currentSpGrade = ui.GetTabIndex(UITabs::SpecialtyGrade);
  // The remembered tab may be Facebook, whose button ShowTabs() hides away from home, so the
  // friends are shown instead. This has to happen before ListenToTab() reads the index.
  if (currentTabIndex == TabFacebook && !DataManager::Instance().IsInMyTown()) currentTabIndex = TabFriend;
  waitPanel_ = viewTransform->At<TWaitPanel>("WaitPanel");
  specialtyGrade->SetActive(false);
  // After a page was lost, a new drag allows another attempt.
  uiGrid->m_ReuseScrollView->onDragStarted.Add([this] { isPageLost_ = false; });
  ListenToTab();
}

void FriendWidget::OnBeginExpand() { SoundManager::Instance().PlayUI(-1, "2D-HudMenu-SlideUp", 0.3f, false); }
void FriendWidget::OnBeginShrink() { SoundManager::Instance().PlayUI(-1, "2D-HudMenu-SlideDown", 0.5f, false); }

// Keeps the tab and the grade, which OnSetupView() reads when the view is set up again.
void FriendWidget::OnEndShrink() {
  UIManager::Instance().SetTabIndex(UITabs::Social, currentTabIndex);
  UIManager::Instance().SetTabIndex(UITabs::SpecialtyGrade, currentSpGrade);
}

// ---- The lists and their pages

// Follows the changes of the current tab's list only.
void FriendWidget::ListenToTab() {
  // Ends the subscription to the previous tab first. Otherwise its changes would still call
  // UpdateSyncedData(), which works on the current tab. A tab without a stamp leaves the set
  // empty.
  tab_.Clear();
  if (auto* changedAt = FriendTab::Of(currentTabIndex).changedAt) {
    changedAt->Skip(1).Subscribe([this] { UpdateSyncedData(); }).EndWith(tab_);
  }
}

void FriendWidget::ChangeTab(engine::SceneObject* button) {
  // The left side yields the old tab and stores the new one, and the right side then reads the new
  // one. Going from 1 to 0 clears the followers, while clicking 1 again on tab 1 does not.
  if (std::exchange(currentTabIndex, GUIUtil::NumberOf(*button)) == TabFollower && currentTabIndex != TabFollower) {
    // Removes the list of followers when the player leaves its tab, because it is long and changes all the time. It is
    // requested again the next time.
    JobHelper::Push([] {
      DataManager::Instance().Follower->FollowerList.clear();
      // With 0 here, OnDragSlot() requests no further page until the number is set again.
      DataManager::Instance().Follower->LastPageNo = 0;
    });
  }
  ListenToTab();
  isPageLost_ = false;
  // Friends are requested whenever their tab is chosen, even if the stored page has not expired.
  // The other lists rely on the check in FetchDataToGrids().
  if (currentTabIndex == TabFriend) NetworkHelper::SendFriendList(kFirstPage);
  FetchDataToGrids(kFirstPage);
}

bool FriendWidget::Has(int page) const {
  FriendTab tab = FriendTab::Of(currentTabIndex);
  if (tab.papers) return !IsPaperExpired(*tab.papers, page);
  // A tab with neither kind of pages counts as complete, so nothing is requested for it.
  return !tab.needers || !IsPaperExpired(*tab.needers, page);
}

bool FriendWidget::MayAsk() const {
  FriendTab tab = FriendTab::Of(currentTabIndex);
  // Lists without the flag may be requested anywhere. Those with it, such as the helpers, are
  // requested once away from home and again only in the player's own town.
  return tab.ask && (!tab.isFirstAsked || !*tab.isFirstAsked || DataManager::Instance().IsInMyTown());
}

void FriendWidget::FetchDataToGrids(int pageNumber) {
  // Set before anything is drawn, because FindRows() collects the pages up to this number.
  currentPage = static_cast<std::int16_t>(pageNumber);
  specialtyGrade->SetActive(currentTabIndex == TabHandHelp);
  ShowGrade(false);
  facebookView->SetActive(currentTabIndex == TabFacebook);

  FriendTab tab = FriendTab::Of(currentTabIndex);
  bool isSyncing = tab.isSyncing && *tab.isSyncing;
  bool asks = !isSyncing && !Has(pageNumber) && MayAsk();
  if (asks) {
    // Marked when the request is sent, not when it is answered, so a failed request counts as
    // well.
    if (tab.isFirstAsked) *tab.isFirstAsked = true;
    tab.ask(currentPage);
  }
  // Has to come before ShowRows(), which reads the wait panel to decide between an empty list, the
  // stored rows and the notice.
  Wait(isSyncing || asks);
  ShowRows(pageNumber == kFirstPage);
  ShowTabs();
}

// Runs only for tabs with a `changedAt`. They all set `isSyncing` too, so it is dereferenced
// without a check.
void FriendWidget::UpdateSyncedData() {
  FriendTab tab = FriendTab::Of(currentTabIndex);
  // The list was empty while the first page was awaited, so it is scrolled to its start.
  bool isFirst = currentPage == kFirstPage && waitPanel_->IsPlaying() && !*tab.isSyncing;
  // Stopping the panel must wait until `isFirst` has been worked out, because that reads whether
  // the panel is playing.
  if (!*tab.isSyncing) Wait(false);
  ShowRows(isFirst);
  ShowTabs();
}

void FriendWidget::UpdateNoSyncedData() {
  FriendTab tab = FriendTab::Of(currentTabIndex);
  // Steps back if the awaited page is still not there. If page 3 was requested and is missing,
  // `currentPage` becomes 2 again and `isPageLost_` keeps OnDragSlot() from requesting page 3 at
  // every update. An expired page that is still stored counts as present here.
  if (currentPage > kFirstPage && tab.papers && !tab.papers->Find(currentPage)) {
    currentPage--;
    isPageLost_ = true;
  }
  Wait(false);
  ShowRows(false);
}

void FriendWidget::Wait(bool isWaiting) { isWaiting ? waitPanel_->Play() : waitPanel_->Stop(); }

void FriendWidget::OnUpdateState() {
  FriendTab tab = FriendTab::Of(currentTabIndex);
  // Also ends the waiting if the request has failed.
  if (waitPanel_->IsPlaying() && !(tab.isSyncing && *tab.isSyncing)) UpdateNoSyncedData();
  // Checked at every update and not only during a drag, so a list too short to fill its width
  // loads its next page by itself.
  OnDragSlot();
}

void FriendWidget::OnDragSlot() {
  FriendTab tab = FriendTab::Of(currentTabIndex);
  // The order matters: `lastPage` is tested first, and the tabs that have it also have
  // `isSyncing`, which may then be dereferenced.
  if (isPageLost_ || !tab.lastPage || *tab.isSyncing || currentPage >= *tab.lastPage) return;
  const engine::Panel& list = *uiGrid->m_ReuseScrollView->GetPanel();
  auto length = static_cast<float>(std::ssize(uiGrid->Items()) * uiGrid->m_cellWidth);
  // Loads the next page once the visible part reaches past the last cell. With 10 cells of 200 the
  // length is 2000, so a width of 1152 triggers this from an offset just above 848.
  if (list.ClipOffset().x + list.Size().x > length) FetchDataToGrids(currentPage + 1);
}

// ---- The rows

FriendWidget::Rows FriendWidget::FindVisited() const {
  const DataManager& data = DataManager::Instance();
  Rows rows;
  for (const auto& visited : data.Visit->listData) {
    if (visited->AvatarId() == data.MyAvatarID) continue;
    auto known = data.Friend->FindFriend(visited->AvatarId());
    if (!known) known = data.Follower->FindFriend(visited->AvatarId());
    // Takes the online state from the friends or else the followers. This changes the stored visit
    // itself, since the item is shared. Players in neither list keep the state they had.
    if (known) visited->SetIsOnline(known->IsOnline());
    rows.push_back(std::make_shared<FriendCellData>(visited));
  }
  return rows;
}

FriendWidget::Rows FriendWidget::FindRows() const {
  if (currentTabIndex == TabVisit) return FindVisited();
  FriendTab tab = FriendTab::Of(currentTabIndex);
  Rows rows;
  // Pages that are not stored are skipped, so a gap does not end the list.
  for (std::int16_t number = kFirstPage; number <= currentPage; number++) {
    if (auto* page = tab.papers ? tab.papers->Find(number) : nullptr) {
      for (const auto& item : (*page)->ItemList()) rows.push_back(std::make_shared<FriendCellData>(item));
    }
    auto* needy = tab.needers ? tab.needers->Find(number) : nullptr;
    if (!needy) continue;
    for (const auto& item : (*needy)->ItemList()) {
      // Only the tab for helping hands filters by grade. With grade 2 chosen it keeps items of
      // grade 2, with 0 it keeps all of them.
      bool isWanted = currentTabIndex != TabHandHelp || currentSpGrade == 0 || currentSpGrade == item->SpecialtyGrade();
      if (isWanted) rows.push_back(std::make_shared<FriendCellData>(item));
    }
  }
  // Adds the followers who are not on a page yet, because they came after it was loaded.
  const auto& followers = *DataManager::Instance().Follower;
  // Waits until the last page is included, so that these followers come at the end and are not
  // mistaken for missing while their page is still to be loaded.
  if (currentTabIndex == TabFollower && followers.LastPageNo <= currentPage) {
    for (const auto& fresh : followers.TempFollowerList) {
      // Compares with the rows added in this loop too, so an avatar that occurs twice among the
      // new followers gets one row.
      bool isListed = std::ranges::any_of(rows, [&](auto& row) { return row->AvatarId() == fresh->AvatarId(); });
      if (!isListed) rows.push_back(std::make_shared<FriendCellData>(fresh));
    }
  }
  return rows;
}

void FriendWidget::ShowRows(bool fromStart) {
  bool isWaiting = waitPanel_->IsPlaying();
  // While the first page is awaited the list is empty. While a later page is awaited the earlier
  // rows stay visible.
  Rows rows = isWaiting && currentPage == kFirstPage ? Rows() : FindRows();
  const auto& resident = DataManager::Instance().Resident;
  // Reset first, because the town may not be among the new rows.
  currentTownIndex = -1;
  for (std::size_t i = 0; i < rows.size(); i++) {
    rows[i]->DormantSign = currentTabIndex == TabFriend;
    rows[i]->OnClickVisit = engine::Guarded(this, [this](engine::SceneObject* row) { OnClickVisit(row); });
    rows[i]->OnClickInfo = engine::Guarded(this, [this](engine::SceneObject* row) { OnClickInfo(row); });
    if (resident && rows[i]->AvatarId() == resident->ID) currentTownIndex = static_cast<int>(i);
  }
  uiGrid->Fill(rows, fromStart ? UIReuseGrid::Place::Start : UIReuseGrid::Place::Kept);
  // Must follow Fill(), since the index refers to the new rows. When the position is kept, the
  // list does not jump to the town.
  if (fromStart && currentTownIndex != -1) uiGrid->SetPosition(currentTownIndex);

  auto* notice = friendView->At("Empty");
  notice->SetActive(rows.empty() && !isWaiting && currentTabIndex != TabFacebook);
  notice->GetComponentInChildren<engine::Label>(true)->text =
      StringUtil::GetUIString(FriendTab::Of(currentTabIndex).emptyText);
}

void FriendWidget::OnClickVisit(engine::SceneObject* row) {
  auto data = row->GetComponent<FriendSlot>()->cellData;
  // CanBeVisited() comes last because it shows an alert. A click while the player is already
  // leaving stays silent.
  if (!data || IsLeaveTown || !Friendship::CanBeVisited(data->Level())) return;
  // Blocks further visits, and OnNavigateBack() as well, while the town is being left.
  IsLeaveTown = true;
  SceneHelper::LeaveTown(data->AvatarId(), false);
}

void FriendWidget::OnClickInfo(engine::SceneObject* row) {
  auto data = row->GetComponent<FriendSlot>()->cellData;
  if (data && data->AvatarId() != GameConfig::Contents::NpcTownID) {
    UIManager::Instance().ShowAvatarInfo(data->AvatarId(), true);
  }
}

// ---- The parts around the list

void FriendWidget::ShowTabs() const {
  bool isAtHome = DataManager::Instance().IsInMyTown();
  auto* count = viewTransform->At("FriendText");
  count->SetActive(currentTabIndex == TabFriend);
  count->At<engine::Label>("Text")->text = Friendship::FriendCount("/");
  // Away from home the button below the count is hidden.
  count->At("Add")->SetActive(isAtHome);
  count->At("Text")->SetLocalPosition({0, isAtHome ? 30.0f : 0.0f, 0});
  count->At<engine::Sprite>("BG")->SetHeight(isAtHome ? 110 : 70);
  auto* tabs = viewTransform->At("Tabs");
  tabs->At(std::to_string(TabFacebook))->SetActive(isAtHome);
  GUIUtil::MarkChosen(*tabs, currentTabIndex);
  friendView->At<engine::Label>("Desc")->text =
      StringUtil::GetUIString("FriendView_Desc" + std::to_string(currentTabIndex));
}

void FriendWidget::ShowGrade(bool isChoosing) const {
  auto* tooltip = specialtyGrade->At("Tooltip");
  tooltip->SetActive(isChoosing);
  for (engine::SceneObject* choice : tooltip->At("Grid")->Children()) {
    choice->At<engine::Sprite>("BG")->spriteName = GUIUtil::NumberOf(*choice) == currentSpGrade ? selectedBG : normalBG;
  }
  // While the player is choosing, the display of the selected grade stays as it was.
  if (isChoosing) return;
  auto* selected = specialtyGrade->At("Selected");
  selected->At("Text")->SetActive(currentSpGrade == 0);
  // Grade 3 shows the stars numbered up to 3. The grid is arranged afterwards, when it is settled
  // which stars are visible.
  for (engine::SceneObject* star : selected->At("Icon")->Children())
    star->SetActive(GUIUtil::NumberOf(*star) <= currentSpGrade);
  selected->At<engine::Grid>("Icon")->Reposition();
}

void FriendWidget::OnClickSpecialtyGrade(engine::SceneObject* choice) {
  int grade = GUIUtil::NumberOf(*choice);
  if (grade == currentSpGrade) return;
  // Stored before the calls below, which read it to mark the choice and to filter the rows.
  currentSpGrade = grade;
  ShowGrade(false);
  FetchDataToGrids(kFirstPage);
}

void FriendWidget::OnClickAddFriend() { FriendRecommendWidget::Open(false, FriendRecommendWidget::RECOMMEND_TAB); }

void FriendWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }

void FriendWidget::OnNavigateBack() {
  if (!IsLeaveTown) OnClickClose();
}
