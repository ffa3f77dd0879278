/*
 * Runs a screen with three tabs: inviting others, recommended players and a search. ActivateTab is
 * the centre: it records the tab, switches the views and starts the matching update. Answers from
 * the servers are first stored in a list and then drawn by an update method, which returns at once
 * if its tab is not the current one. Both lists are drawn by ShowRows, whose rows report a click
 * on their button to OnAddFriend. The invitation tab instead follows a countdown that is renewed
 * at each update.
 */
#include "game/ui/screens/people/FriendRecommendWidget.h"

#include "engine/platform/formats/Unicode.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/GameManager.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/FriendListData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/ParseNumber.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/Trim.h"
#include "game/net/requests/FriendshipRequests.h"
#include "game/net/requests/Guard.h"
#include "game/services/native/TNativeCalls.h"
#include "game/text/FillIn.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/framework/views/TWaitSprite.h"
#include "game/ui/screens/people/FriendRecommendSlot.h"
#include "game/ui/screens/people/FriendWidget.h"
#include "game/ui/screens/people/Friendship.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/design/Constant.h"
#include "schema/wire/Friend.h"
#include "schema/wire/Invitation.h"

#include <fmt/format.h>

#include <algorithm>
#include <functional>
#include <utility>

static const engine::Declares<FriendRecommendWidget, PopupBaseType1> declaredFriendRecommendWidget(
    "FriendRecommendWidget", [](auto& type) {
      type.Field("inviteView", &FriendRecommendWidget::inviteView);
      type.Field("recommendView", &FriendRecommendWidget::recommendView);
      type.Field("searchView", &FriendRecommendWidget::searchView);
      type.Field("recommendSlot", &FriendRecommendWidget::recommendSlot);
      type.Field("queryFriend", &FriendRecommendWidget::queryFriend);
      type.Field("rewardBoxView", &FriendRecommendWidget::rewardBoxView);
      type.Field("IdLabel", &FriendRecommendWidget::IdLabel);
      type.Field("recommendGrid", &FriendRecommendWidget::recommendGrid);
      type.Field("searchGrid", &FriendRecommendWidget::searchGrid);
      type.Field("refreshButton", &FriendRecommendWidget::refreshButton);
      type.Field("searchButton", &FriendRecommendWidget::searchButton);
      type.Field("searchInput", &FriendRecommendWidget::searchInput);
      type.Operation("OnClickInviteTab", &FriendRecommendWidget::OnClickInviteTab);
      type.Operation("OnClickRecommendTab", &FriendRecommendWidget::OnClickRecommendTab);
      type.Operation("OnClickSerachTab", &FriendRecommendWidget::OnClickSerachTab);
      type.Operation("OnChangeInput", &FriendRecommendWidget::OnChangeInput);
      type.Operation("OnClickSearchButton", &FriendRecommendWidget::OnClickSearchButton);
      type.Operation("OnClickSearchType", &FriendRecommendWidget::OnClickSearchType);
      type.Operation("SelectSearchType", &FriendRecommendWidget::SelectSearchType);
      type.Operation("OnCkickEmpty", &FriendRecommendWidget::OnCkickEmpty);
      type.Operation("OnRefreshRecommend", &FriendRecommendWidget::OnRefreshRecommend);
      type.Operation("OnclickReward", &FriendRecommendWidget::OnclickReward);
      type.Operation("OnClickCopyID", &FriendRecommendWidget::OnClickCopyID);
      type.Operation("OnCloseRecommend", &FriendRecommendWidget::OnCloseRecommend);
      // Navigating back runs the same method as the close button, so both lead to the same place.
      type.Operation("OnNavigateBack", &FriendRecommendWidget::OnCloseRecommend);
    });

static constexpr int kByNumber = 2;

static std::string MyNumber() { return DataHelper::ChangeLongToBase32(GameManager::Account->UserID()); }

void FriendRecommendWidget::Open(bool fromHud, int tab) {
  // The function only stores the values. The tab itself appears when OnUpdateView passes
  // `currentTab` to ActivateTab.
  UIManager::Instance().ChangeToGUIView<FriendRecommendWidget>([=](FriendRecommendWidget& widget) {
    widget.IsMainHudeOpen = fromHud;
    widget.currentTab = tab;
  });
}

void FriendRecommendWidget::Start() { SetupViewTransform(object->At("Child")); }

void FriendRecommendWidget::OnSetupView() {
  waitPanel_ = viewTransform->At<TWaitPanel>("WaitPanel");
  DataManager& data = DataManager::Instance();
  // Both updates can be called on any tab, because each returns unless its own tab is current. At
  // most one list is drawn again.
  auto showFriends = [this] {
    UpdateRecommendFriends();
    UpdateSearchFriends();
  };
  // Skip(1) drops the first value of each subscription. The first drawing is left to OnUpdateView,
  // and these handlers serve later changes.
  data.Friend->ChangedAt.Skip(1).Subscribe(showFriends).EndWith(this);
  Me().SnsInvitationChangedAt.Skip(1).Subscribe([this] { UpdateSNSLoginStatus(); }).EndWith(this);
}

void FriendRecommendWidget::ActivateTab(int tab) {
  // This must come before the updates below, which compare `currentTab` with their own tab and
  // would otherwise draw nothing.
  currentTab = tab;
  inviteView->SetActive(tab == SNS_TAB);
  recommendView->SetActive(tab == RECOMMEND_TAB);
  searchView->SetActive(tab == SEARCH_TAB);
  queryFriend->SetActive(tab != SNS_TAB);
  GUIUtil::MarkChosen(*viewTransform->At("Tabs"), tab);
  // A request of the previous tab may still be running, and its animation should not cover the new
  // tab. The call has to precede AskForRecommended, which starts the animation again.
  waitPanel_->Stop();
  if (tab == SNS_TAB) {
    IdLabel->text = "ID : " + MyNumber();
    return UpdateSNSLoginStatus();
  }
  if (tab == SEARCH_TAB) {
    OnChangeInput();
    UpdateSearchFriends();
  } else if (!recommandList.empty()) {
    // A list that was received earlier is drawn again without a new request. Only an empty list is
    // requested.
    UpdateRecommendFriends();
  } else {
    AskForRecommended();
    refreshButton->enableButton = true;
  }
  UpdateFriendCount();
  UpdateSearchType();
}

void FriendRecommendWidget::UpdateFriendCount() const {
  if (currentTab != SNS_TAB) queryFriend->At<engine::Label>("FriendText")->text = Friendship::FriendCount(" / ");
}

bool FriendRecommendWidget::FindExistFriend(std::int64_t id) const {
  return DataManager::Instance().Friend->FindFriend(id) != nullptr;
}

void FriendRecommendWidget::ShowRows(engine::Grid& grid, const List& list) {
  // The old rows are destroyed at once, so that the grid below arranges only the new ones.
  for (engine::SceneObject* row : grid.object->Children()) row->DestroyNow();
  auto add = engine::Guarded(this, [this](engine::SceneObject* row) { OnAddFriend(row); });
  for (std::size_t i = 0; i < list.size(); i++) {
    engine::SceneObject* row = engine::SceneObject::Instantiate(*recommendSlot, grid.object);
    row->SetName(std::to_string(i));
    row->SetActive(true);
    // The friend list is consulted anew for each row. That is why a change of the friends leads to
    // a full redraw: a player who was just added then shows the mark of a friend instead of the
    // button.
    row->GetComponent<FriendRecommendSlot>()->UpdateView(*list[i], add, FindExistFriend(list[i]->AvatarId()));
  }
  grid.Reposition();
  grid.GetComponentInParent<engine::ScrollView>(true)->ResetPosition();
}

// ---- Players whom the servers recommend

void FriendRecommendWidget::AskForRecommended() {
  waitPanel_->Play();
  // The success handler does not stop the animation; this is left to the guard that is handed to
  // the request. The guard tests its reference because the panel may be gone by then.
  NetworkHelper::Guard stop([wait = waitPanel_] {
    if (wait) wait->Stop();
  });
  auto take = [this](const Kivra::FriendRecommendationListAck& ack) {
    // The list is stored before the tab is checked. An answer that arrives while another tab is
    // shown is thus kept, and appears when the player returns.
    SetRecommendFriends(ack.RecommendationList());
    UpdateRecommendFriends();
  };
  NetworkHelper::SendFriendRecommendationList()->Releasing(stop)->OnSuccess<Kivra::FriendRecommendationListAck>(object,
                                                                                                                take);
}

void FriendRecommendWidget::SetRecommendFriends(List list) { recommandList = std::move(list); }

void FriendRecommendWidget::UpdateRecommendFriends() {
  if (currentTab != RECOMMEND_TAB) return;
  UpdateFriendCount();
  ShowRows(*recommendGrid, recommandList);
}

void FriendRecommendWidget::OnRefreshRecommend() {
  constexpr float kRestSeconds = 5;
  if (!refreshButton->enableButton) return;
  // Read before ActivateTab so that one request is sent in either case. An empty list is requested
  // by ActivateTab, while a filled one is only redrawn there and is requested here.
  bool wasEmpty = recommandList.empty();
  ActivateTab(RECOMMEND_TAB);  // requests the list if it is empty
  if (!wasEmpty) AskForRecommended();
  // This has to follow ActivateTab, which enables the button when the list is empty. The timer
  // enables it again after five seconds.
  refreshButton->enableButton = false;
  TimerManager::Instance().RunAfter(kRestSeconds,
                                    engine::Guarded(this, [this] { refreshButton->enableButton = true; }));
}

// ---- Searching for players

void FriendRecommendWidget::ShowChoice(bool isOpen) {
  dropDownState = isOpen;
  UpdateSearchType();
}

void FriendRecommendWidget::SelectSearchType(engine::SceneObject* option) {
  selectSearchType = GUIUtil::NumberOf(*option);
  // A choice closes the list if it was open, and opens it if it was closed. ShowChoice also
  // redraws the field, so the new type must be stored first.
  ShowChoice(!dropDownState);
}

void FriendRecommendWidget::UpdateSearchType() {
  // Any value except 2 counts as a search by nickname. With 1, for example, an open list offers
  // `Grid/2`, and the placeholder asks for a name.
  bool isByNumber = selectSearchType == kByNumber;
  auto* dropDown = queryFriend->At("DropDown");
  dropDown->At("EmptyBG")->SetActive(dropDownState);
  // Offers the type of search that is not selected.
  dropDown->At("Grid/1")->SetActive(dropDownState && isByNumber);
  dropDown->At("Grid/2")->SetActive(dropDownState && !isByNumber);
  dropDown->At<engine::Label>("Grid/0/Text")->text =
      StringUtil::GetUIString(isByNumber ? "Friend_SearchType_ID" : "Friend_SearchType_Name");
  // Entries have just been shown or hidden, so the grid must be arranged again to close the gaps.
  dropDown->At<engine::Grid>("Grid")->Reposition();
  searchInput->placeholder = StringUtil::GetUIString(isByNumber ? "Friend_InputID" : "Friend_InputName");
  searchView->At("SearchDesc")->SetActive(searchedList.empty() && !isByNumber);
}

void FriendRecommendWidget::OnChangeInput() {
  // Counts decoded characters rather than bytes. One Chinese character takes three bytes in UTF-8
  // but counts as one, which is below the minimum of two. Spaces count too, as the text is not
  // trimmed here.
  searchButton->enableButton = std::ssize(engine::Unicode::Decode(searchInput->text)) >= MinNickName;
}

void FriendRecommendWidget::OnClickSearchButton() {
  if (!searchButton->enableButton) return;  // the return key also calls this while the button is disabled
  // Two spaces are enough to enable the button, but trimming leaves nothing of them. The tab is
  // then shown without a search.
  std::string text(Trim(searchInput->text));
  ActivateTab(SEARCH_TAB);
  if (!text.empty()) Search(text);
}

void FriendRecommendWidget::Search(const std::string& text) {
  std::int64_t number = 0;
  // The text is parsed only for a search by number. Text that is not a number ends here, before
  // the animation starts and before anything is sent.
  if (selectSearchType == kByNumber && !TryParseNumber(text, number)) {
    return WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Friend_Alert_InvalidID");
  }
  waitPanel_->Play();
  NetworkHelper::Guard stop([wait = waitPanel_] {
    if (wait) wait->Stop();
  });
  // A search by number yields one player at most and a search by nickname yields a list. The two
  // setters turn both answers into a list for TakeFound.
  if (selectSearchType == kByNumber) {
    NetworkHelper::SendFriendSearch(number)->Releasing(stop)->OnSuccess<Kivra::FriendSearchAck>(
        object, [this](const Kivra::FriendSearchAck& ack) { SetSearchedFriends(ack.FindFriend()); });
  } else {
    NetworkHelper::SendFriendSearchNickname(text)->Releasing(stop)->OnSuccess<Kivra::FriendSearchNicknameAck>(
        object,
        [this](const Kivra::FriendSearchNicknameAck& ack) { SetSearchedFriendsByNickName(ack.FindFriendList()); });
  }
}

void FriendRecommendWidget::SetSearchedFriends(std::shared_ptr<Kivra::FriendRecommendation> found) {
  // A null result means that nobody was found and becomes an empty list, so that TakeFound never
  // meets a null entry from this search.
  TakeFound(found ? List{std::move(found)} : List());
}

void FriendRecommendWidget::SetSearchedFriendsByNickName(List found) {
  // Players who logged in most recently come first. Those with equal times keep the order in which
  // the servers sent them.
  std::ranges::stable_sort(found, std::greater(), [](const auto& each) { return each->LastLoginAt(); });
  TakeFound(std::move(found));
}

void FriendRecommendWidget::TakeFound(List found) {
  // The alert is decided before the player's own entry is removed. A player who finds only
  // themselves therefore gets an empty list without an alert.
  if (found.empty()) WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_FriendSearchFail");
  std::erase_if(found, [](const auto& each) { return each->AvatarId() == DataManager::Instance().MyAvatarID; });
  searchedList = std::move(found);
  // The choice of the search type is closed before the update, because UpdateSearchType reads this
  // flag. On another tab the result is only stored.
  dropDownState = false;
  UpdateSearchFriends();
}

void FriendRecommendWidget::UpdateSearchFriends() {
  if (currentTab != SEARCH_TAB) return;
  UpdateSearchType();
  UpdateFriendCount();
  ShowRows(*searchGrid, searchedList);
}

void FriendRecommendWidget::OnAddFriend(engine::SceneObject* row) {
  auto* slot = row->GetComponent<FriendRecommendSlot>();
  if (!Friendship::CanBeAdded(slot->avatarId)) return;
  auto* spinner = row->At<TWaitSprite>("FriendView/Add");
  spinner->Play();
  // The message is also shown if this screen has been closed by then.
  auto tell = [name = slot->friendName] { Friendship::Tell(AlertMessageType::Info, "Alert_Friend_Added", name); };
  // The name was copied into the handler, so the message does not need the row, which ShowRows may
  // have destroyed before the answer arrives.
  NetworkHelper::SendFriendAdd(slot->avatarId, spinner, GOAction<>::New()->OnAlways(tell));
}

// ---- Inviting other players

void FriendRecommendWidget::UpdateSNSLoginStatus() {
  if (currentTab != SNS_TAB) return;
  // The previous countdown ends first, so repeated updates never leave two of them writing to the
  // same label.
  coolTime_.Clear();
  isRewardCoolTime = false;
  auto invitation = Me().SnsInvitation;
  engine::DateTime nextAt = invitation ? invitation->CanInvitationAt() : engine::DateTime();
  int count = invitation ? invitation->InvitationCount() : 0;
  int most = ConstantOf(Kivra::Blueprint::ConstantType::SnsInvitationCountMax);
  // Some servers do not count the players who were invited. The gift is hidden until an invitation is counted.
  rewardBoxView->SetActive(count > 0 || nextAt > ServerNow());
  auto* label = rewardBoxView->At<engine::Label>("Label");
  // The highlight needs both conditions: the waiting time is over and enough players were invited.
  rewardBoxView->At("RewardBg")->SetActive(nextAt <= ServerNow() && count >= most);
  if (nextAt > ServerNow()) {
    isRewardCoolTime = true;
    auto tick = [label](engine::TimeSpan left) {
      // The hours are not limited to a day, and the parts are not padded with zeros. For example,
      // 3725 seconds give 1, 62 % 60 = 2 and 5, shown as "1:2:5".
      auto seconds = static_cast<std::int64_t>(left.TotalSeconds());
      label->text = fmt::format("{}:{}:{}", seconds / 3600, seconds / 60 % 60, seconds % 60);
    };
    // At the end of the countdown the whole state is computed again, which clears the waiting flag
    // and shows the count or the text for collecting.
    Countdown(nextAt, 1, tick, [this] { UpdateSNSLoginStatus(); }).EndWith(coolTime_);
  } else {
    // If the maximum were 5, three invitations would show "3/5", and five or more would show the
    // text for collecting.
    label->text = count >= most ? StringUtil::GetUIString("Receive") : fmt::format("{}/{}", count, most);
  }
}

void FriendRecommendWidget::OnclickReward() {
  // The flag is set while the countdown runs, so clicks during that time send nothing.
  if (!isRewardCoolTime) NetworkHelper::SendSnsInvitationRewardCollectReq();
}

void FriendRecommendWidget::OnClickCopyID() { TNativeCalls::CopyToClipboard(MyNumber()); }

void FriendRecommendWidget::ShareMessage(const std::string& link) {
  TNativeCalls::ShareMessage(StringUtil::GetUIString("FriendInvite_Message", link, MyNumber()));
}

void FriendRecommendWidget::OnCloseRecommend() {
  if (!IsExpanded()) return;
  IsMainHudeOpen ? UIManager::Instance().ChangeToBasicState() : FriendWidget::Open();
}

// The countdown does not run on while the screen closes. Opening the invitation tab again starts a
// new one through UpdateSNSLoginStatus.
void FriendRecommendWidget::OnBeginShrink() { coolTime_.Clear(); }
