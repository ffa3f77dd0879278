/*
 * Runs the chat panel around its lists: switching tabs, sending lines, the waiting time in the
 * world's channel, and the buttons and locks of the town and the guild. ActiveTab is the hub: it
 * settles the tab being left while currentTab still names it, and then sets up the new one.
 * OnSubmit sends a line to the chat of currentTab and adds nothing to the lists itself. To have
 * the current list filled again, code sets posInitDirty, and UpdateWidgetState does the work in a
 * later frame.
 */
#include "game/ui/screens/chat/ChatWidget.h"

#include "engine/platform/device/Input.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "game/characters/AvatarManager.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/chat/ChatFilter.h"
#include "game/data/chat/ChatRing.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/interaction/states/UIStateScreenShot.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/net/requests/ChatRequests.h"
#include "game/text/ColourTags.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/content/TLocalizedString.h"
#include "game/ui/framework/components/paging/TPanelSizeSelector.h"
#include "game/ui/screens/chat/ChatChannelSlot.h"
#include "game/ui/screens/chat/MegaphoneWidget.h"
#include "game/ui/screens/chat/VisitorView.h"
#include "game/ui/screens/guild/joining/ApplyAssociationWidget.h"
#include "game/ui/screens/hud/EmotionWidget.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDRSideMenu.h"
#include "schema/design/Constant.h"
#include "schema/design/Guide.h"
#include "schema/design/Level.h"
#include "schema/text/Interface.h"
#include "schema/wire/Association.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Chat.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>

using engine::Label;
using engine::SceneObject;
using Kivra::Blueprint::PermitActionType;

static const engine::Declares<ChatWidget, PopupBaseSlideH> declaredChatWidget("ChatWidget", [](auto& type) {
  type.Field("globalChatListView", &ChatWidget::globalChatListView);
  type.Field("townChatListView", &ChatWidget::townChatListView);
  type.Field("guildChatListView", &ChatWidget::guildChatListView);
  type.Field("SystemChatListView", &ChatWidget::SystemChatListView);
  type.Field("globalView", &ChatWidget::globalView);
  type.Field("townView", &ChatWidget::townView);
  type.Field("guildView", &ChatWidget::guildView);
  type.Field("noGuildView", &ChatWidget::noGuildView);
  type.Field("channelPrefab", &ChatWidget::channelPrefab);
  type.Field("visitorPrefab", &ChatWidget::visitorPrefab);
  type.Field("notiMsg", &ChatWidget::notiMsg);
  type.Field("tooltipChannel", &ChatWidget::tooltipChannel);
  type.Field("ChatInputGo", &ChatWidget::ChatInputGo);
  type.Field("chatInput", &ChatWidget::chatInput);
  type.Field("townScrollBar", &ChatWidget::townScrollBar);
  type.Field("globalScrollBar", &ChatWidget::globalScrollBar);
  type.Field("guildScrollBar", &ChatWidget::guildScrollBar);
  type.Operation("OnClickTab", &ChatWidget::OnClickTab);
  type.Operation("OnScroll", &ChatWidget::OnScroll);
  type.Operation("OnClickNotiMsg", &ChatWidget::OnClickNotiMsg);
  type.Operation("OnSubmit", &ChatWidget::OnSubmit);
  type.Operation("OnClickChatLock", &ChatWidget::OnClickChatLock);
  type.Operation("OnClickChannel", &ChatWidget::OnClickChannel);
  type.Operation("OnHideChannelTooltip", &ChatWidget::OnHideChannelTooltip);
  type.Operation("OnClickDoChat", &ChatWidget::OnClickDoChat);
  type.Operation("OnClickDoNotChat", &ChatWidget::OnClickDoNotChat);
  type.Operation("OnClickVisitor", &ChatWidget::OnClickVisitor);
  type.Operation("OnClickGuildLevelLock", &ChatWidget::OnClickGuildLevelLock);
  type.Operation("OnClickNoGuildLock", &ChatWidget::OnClickNoGuildLock);
  type.Operation("OnClickAssoicationApply_Shortcut", &ChatWidget::OnClickAssoicationApply_Shortcut);
  type.Operation("OnClickMegaphone", &ChatWidget::OnClickMegaphone);
  type.Operation("OnClickEmotionBtn", &ChatWidget::OnClickEmotionBtn);
  type.Operation("OnClickScreenShot", &ChatWidget::OnClickScreenShot);
  type.Operation("OnClickClose", &ChatWidget::OnClickClose);
});

namespace {

bool HasLevelForChat() { return HUDSupport::IsPermitted(PermitActionType::Chat); }

std::string LevelTextFor(PermitActionType action) {
  return StringUtil::GetLevel(BlueprintStorage::Instance().GetActionPermitLevel(action));
}

}  // namespace

// Loads the guild's seen time that SaveGuildLinesSeen stored, so that HasNewLines can mark guild
// lines that came after the player's last visit, before the tab is opened.
void ChatWidget::Awake() {
  PopupBaseSlideH::Awake();
  lastGuildChatUpdatedAt = DataManager::Instance().Local->GetTime(PlayerLocalData::Key::ChatLastLog_Guild);
}

void ChatWidget::Start() { SetupViewTransform(object->At("Child")); }

void ChatWidget::OnSetupView() {
  for (int tab : {globalChatTab, townChatTab, guildChatTab, _systemChatTab}) BindList(tab);
  RefreshChatChannel();
  auto& events = WorldEventManager::Instance();
  // A change of town only sets a flag. OnUpdateView empties the town's list the next time the view
  // is refreshed.
  events.OnTownConfiguredAsObservable().Subscribe([this] { townClearDirty = true; }).EndWith(this);
  events.OnLevelUpAsObservable().Subscribe([this](std::int32_t) { UpdateLevelLock(); }).EndWith(this);
  Guild().MembershipChangedAt.Subscribe([this] { UpdateLevelLock(); }).EndWith(this);
  DataManager::Instance().VisitorsChanged.Subscribe([this](bool isNew) { UpdateTownVisitor(isNew); }).EndWith(this);
}

void ChatWidget::OnUpdateView() {
  chatInput->placeholder = StringUtil::GetUIString("Tutorial_Chat");
  // The exchange clears the flag while reading it, so one change of town resets the list once and
  // not at every refresh.
  if (std::exchange(townClearDirty, false)) {
    townChatListView.Reset();
    townScrollBar->SetBarSize(1);
  }
  // ActiveTab stores its index under the same key, so a refresh comes back to the tab that was
  // opened last.
  ActiveTab(UIManager::Instance().GetTabIndex(UITabs::Chat));
}

void ChatWidget::OnBeginExpand() {
  if (auto* hud = MainHUDWidget::Find()) hud->HideSocialMenu();
  WidgetManager::Instance().Hide(EmotionWidget::kID);
  viewTransform->At("Emotion")->SetActive(UIManager::Instance().GetCurrentState() != UIState::PondFishing);
  // Fills the list even if the chat is empty, because the list may still show the lines of another chat.
  posInitDirty = true;
  notiMsg->SetActive(false);
}

// Held lines are released first, because they are copied into the chat of currentTab and the
// guild's saved time should cover them. Clearing `initialized` stops UpdateWidgetState from taking
// lines and OnScroll from locking the chat, until ResetChat sets it again.
void ChatWidget::OnBeginShrink() {
  ReleaseHeldLines();
  SaveGuildLinesSeen();
  initialized = false;
  auto* hud = MainHUDWidget::Find();
  if (hud && hud->GetRSideMenu()) hud->GetRSideMenu()->UpdateLastChatTime();
}

// Going back closes the list of channels first if it is open. Only the next step back closes the
// chat.
void ChatWidget::OnNavigateBack() { tooltipChannel->IsActiveSelf() ? OnHideChannelTooltip() : OnClickClose(); }

// ---- Tabs

void ChatWidget::OnClickTab(SceneObject* tab) {
  if (HasLevelForChat()) ActiveTab(GUIUtil::NumberOf(*tab));
}

void ChatWidget::ShowTabStrip(int tabIndex) {
  GUIUtil::MarkChosen(*viewTransform->At("Tabs"), tabIndex);
  // The children of TabViews are named after the tab indices, so index 1 shows the child "1" and
  // hides its siblings.
  for (SceneObject* view : viewTransform->At("TabViews")->Children())
    view->SetActive(view->Name() == std::to_string(tabIndex));
  viewTransform->At("Tabs/1/Off/LockIcon")->SetActive(!HasLevelForChat());
}

// The three calls after ShowTabStrip still work on the old tab, so they must stay before
// currentTab changes. On a switch from the world (0) to the guild (2), ReleaseHeldLines puts the
// held lines into the world's chat; with the new index already set, they would end up in the
// guild's. The new tab's unseen lines are picked up later by UpdateWidgetState.
void ChatWidget::ActiveTab(int tabIndex) {
  ShowTabStrip(tabIndex);
  ReleaseHeldLines();
  ResetChat();
  SaveGuildLinesSeen();

  currentTab = tabIndex;
  UIManager::Instance().SetTabIndex(UITabs::Chat, tabIndex);
  bool isGlobal = tabIndex == globalChatTab, isTown = tabIndex == townChatTab;
  auto* title = viewTransform->At<TLocalizedString>("Frame/Title");
  if (isTown) {
    title->stringID = "Title_Chatting";
    title->UpdateString();
    townView->SetActive(true);
    // Opening the town tab always starts with its chat, even if the visitors were showing when the
    // player left.
    if (visitorView) visitorView->object->SetActive(false);
    UpdateDoChatButton();
  }
  if (tabIndex == guildChatTab) UpdateGuildTab();
  title->object->SetActive(isTown);
  viewTransform->At("Frame/Channel")->SetActive(isGlobal);
  globalView->At("Buttons")->SetActive(HasLevelForChat());
  viewTransform->At("Buttons/Megaphone")->SetActive((isGlobal || isTown) && HasLevelForChat());
  viewTransform->At("ChatInput")->SetActive(true);
  // Passing canSendAt back keeps the wait alive across tab switches. The world's tab starts out
  // locked in any case; if less than a second is left, CountDownLock frees it. On the other tabs
  // this call frees the input and clears what was typed.
  ChannelLockView(isGlobal, canSendAt);
  ChatInputGo->SetActive(tabIndex != _systemChatTab);
}

// Does nothing unless the guild tab is current, so callers need not check. The later of the two
// times is stored: with a last line at 10:00 and a visit ending at 10:05, it is 10:05. A line
// stamped ahead of ServerNow() still counts as seen.
void ChatWidget::SaveGuildLinesSeen() {
  const ChatRing* chat = TabAt(guildChatTab).chat;
  if (currentTab != guildChatTab || !chat) return;
  DataManager::Instance().Local->Set(PlayerLocalData::Key::ChatLastLog_Guild,
                                     std::max(chat->UpdatedAt.Value(), ServerNow()));
}

// The open town or world tab is left out, because its lines are being read. The guild's mark is
// set in any case, since it also tells of applications to join.
void ChatWidget::UpdateNewIcons() {
  if (currentTab != townChatTab) viewTransform->At("Tabs/1/Off/New")->SetActive(HasNewLines(townChatTab));
  if (currentTab != globalChatTab) viewTransform->At("Tabs/0/Off/New")->SetActive(HasNewLines(globalChatTab));
  viewTransform->At("Tabs/2/New")->SetActive(HasNewLines(guildChatTab) || Guild().HasApply());
}

// ---- Writing

bool ChatWidget::IsBanned(Kivra::BlackType from) {
  // BlackType::Banned blocks every chat, while `from` is the ban for a single one. As a ban raises
  // an alert, call this only when the player tries to do something, not while drawing the view.
  const auto& bans = Me().BlackListItems;
  auto ban = std::ranges::find_if(
      bans, [=](auto& item) { return item->BlackType() == Kivra::BlackType::Banned || item->BlackType() == from; });
  if (ban == bans.end() || (*ban)->EndTime() <= ServerNow()) return false;
  std::string left = StringUtil::GetShortTimeSpanString((*ban)->EndTime() - ServerNow());
  WidgetManager::Instance().AlertWithString(AlertMessageType::Prohibition,
                                            StringUtil::GetUIString("Chat_BannedTips", left));
  return true;
}

void ChatWidget::OnSubmit() {
  // Tags are removed before the filter and the test for an empty line, so a line made of nothing
  // but tags is not sent.
  chatInput->text = WithoutColourTags(chatInput->text);
  std::string line = DataHelper::ApplyFilter(chatInput->text, DataManager::Instance().GetChatFilter());
  if (line.empty() || currentTab == _systemChatTab) return;
  ClearInput();
  // A player with a keyboard can go on typing.
  if (engine::Input::IsPressed(engine::Input::Key::Return)) chatInput->isSelected = true;
  if (currentTab == townChatTab) {
    if (!IsBanned(Kivra::BlackType::BannedTown)) NetworkHelper::SendChatGroupSend(line);
  } else if (currentTab == guildChatTab) {
    // The ban is checked first, so a banned player gets the alert. Without a guild the line is
    // dropped without a message.
    if (!IsBanned(Kivra::BlackType::BannedFamily) && Guild().IsJoinAssoiac()) NetworkHelper::AssociationChatReq(line);
  } else {
    if (!IsBanned(Kivra::BlackType::BannedWorld)) {
      NetworkHelper::SendChatChannelSend(line)->OnSuccess<Kivra::ChatChannelSendAck>(
          object, [this](auto& ack) { ChannelLockView(true, ack.CanSendAt()); });
    }
    // The pause starts at once, without waiting for the server. Its answer then replaces the end
    // time: with a pause of 10 seconds, a line sent at 12:00:00 locks until 12:00:10, and an
    // answer of 12:00:15 extends that.
    int pause = ConstantOf(Kivra::Blueprint::ConstantType::ChatChannelSendCoolTimeSec);
    ChannelLockView(true, ServerNow().AddSeconds(pause));
  }
}

void ChatWidget::ClearInput() {
  chatInput->text.clear();
  chatInput->placeholder = StringUtil::GetUIString("Tutorial_Chat");
}

void ChatWidget::ChannelLockView(bool active, engine::DateTime canSubmitAt) {
  // Stored before the check of the tab, so that a late answer still counts when the player comes
  // back to the world's tab.
  canSendAt = canSubmitAt;
  // The server's answer may arrive after the player has switched to another tab.
  if (active && currentTab != globalChatTab) return;
  // Sending a line locks twice, once locally and once on the answer. Without this stop, two
  // countdowns would write to the same label.
  StopRoutine(lockCountdown_);
  viewTransform->At("ChatInput/Normal")->SetActive(!active);
  viewTransform->At("ChatInput/Lock")->SetActive(active);
  if (!active) {
    ClearInput();
  } else if (!HasLevelForChat()) {
    // No countdown runs here: the input stays locked and shows the level that is needed.
    viewTransform->At<Label>("ChatInput/Lock/Text")->text = LevelTextFor(PermitActionType::Chat);
  } else {
    lockCountdown_ = StartRoutine(CountDownLock());
  }
}

engine::Routine ChatWidget::CountDownLock() {
  // The end time is read anew on each pass, every half second. With 2.3 seconds left, the checks
  // see about 2.3, 1.8, 1.3 and 0.8, and the last one ends the wait.
  while ((canSendAt - ServerNow()).TotalSeconds() >= 1) {
    viewTransform->At<Label>("ChatInput/Lock/Text")->text = StringUtil::GetShortTimeSpanString(canSendAt - ServerNow());
    co_yield engine::WaitForSeconds(0.5f);
  }
  // ChannelLockView stops the routine in this handle, which is the one running now, so the handle
  // is emptied first. MinValue then stands for "no wait".
  lockCountdown_ = {};
  ChannelLockView(false, engine::DateTime::MinValue());
}

void ChatWidget::OnClickChatLock() {
  // Below the level there is no alert, because the lock's own text already names the level.
  if (HasLevelForChat()) WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_ChatLimitTime");
}

// ---- The world's channels

void ChatWidget::RefreshChatChannel() {
  constexpr float kRowHeight = 65, kMargins = 85;
  channelLock = false;
  SceneObject* slots = tooltipChannel->At("Panel/Slots");
  // The slots are rebuilt from the design data on each call, so the old ones have to go or every
  // channel would be listed twice.
  TransformExtensions::RemoveChildren(slots);
  int count = 0;
  const auto& channels = *Designs().ChatChannel;
  for (const auto& [id, channel] : channels.Records()) {
    SceneObject* slot = SceneObject::Instantiate(channelPrefab->Root(), slots);
    // The leading zero makes the names sort as text in the order of creation for up to 100
    // channels: "02" comes before "10".
    slot->SetName(fmt::format("{:02}", count++));
    slot->GetComponent<ChatChannelSlot>()->UpdateView(channel);
  }
  auto current = channels.Item(DataManager::Instance().chatChannel);
  auto texts = current ? BlueprintExtensions::L10N(current) : nullptr;
  // "CH" stands in when the current channel has no record or no texts.
  viewTransform->At<Label>("Frame/Channel")->text = texts ? texts->ChannelName() : "CH";
  posInitDirty = true;
  notiMsg->SetActive(false);
  // The background grows with the rows: three channels give 3 * 65 + 85 = 280.
  tooltipChannel->At<engine::Sprite>("BG")->SetHeight(static_cast<float>(count) * kRowHeight + kMargins);
}

void ChatWidget::OnClickChannel() {
  if (channelLock) return;
  tooltipChannel->SetActive(true);
  tooltipChannel->At<engine::Grid>("Panel/Slots")->Reposition();
}

void ChatWidget::OnHideChannelTooltip() { tooltipChannel->SetActive(false); }

// ---- The town

void ChatWidget::UpdateDoChatButton() {
  DataManager& data = DataManager::Instance();
  // Both buttons are hidden outside the player's own town or while there is no town data. At home
  // exactly one shows: DoNotChat while the chat is open, DoChat otherwise.
  bool isAtHome = data.Town && data.IsInMyTown();
  bool isOpen = data.Town && data.Town->ChatGroupState == Kivra::ChatGroupState::On;
  townView->At("DoNotChat")->SetActive(isAtHome && isOpen);
  townView->At("DoChat")->SetActive(isAtHome && !isOpen);
  townChatListView.m_scItemList->GetComponent<TPanelSizeSelector>()->UpdatePanel(isAtHome ? 1 : 0);
}

// These clicks only send the wish. The buttons follow when UpdateDoChatButton next runs and finds
// a changed ChatGroupState.
void ChatWidget::OnClickDoChat() { NetworkHelper::SendChatGroupUpdate(Kivra::ChatGroupState::On); }
void ChatWidget::OnClickDoNotChat() { NetworkHelper::SendChatGroupUpdate(Kivra::ChatGroupState::Off); }

void ChatWidget::UpdateTownVisitor(bool isNew) {
  if (visitorView) visitorView->updateVisitorNow = true;
  // A friend who is online and still marked as new lights the icon too, even if the caller reports
  // nothing new.
  isNew = isNew || std::ranges::any_of(AvatarManager::Instance().OnlineFriends, [](auto& one) { return one->IsNew; });
  bool isListOpen = visitorView && visitorView->object->IsActive();
  townView->At("Buttons/Visitor/New")->SetActive(isNew && !isListOpen);
}

// The view is created on first use, so other methods must test visitorView for null. It starts
// visible only if the town tab is open with its chat hidden, which is how OnClickVisitor leaves
// things before calling this.
VisitorView* ChatWidget::GetVisitorView() {
  if (visitorView) return visitorView.Get();
  SceneObject* list = SceneObject::Instantiate(visitorPrefab->Root(), object->At("Child"));
  list->SetName("VisitorView");
  list->SetParent(object->At("Child/Tabs/1/On"));
  list->SetActive(currentTab == townChatTab && !townView->IsActiveSelf());
  visitorView = list->GetComponent<VisitorView>();
  return visitorView.Get();
}

void ChatWidget::OpenVisitorView() {
  if (!IsExpanded()) Show();
  // ActiveTab shows the town's chat and hides the visitors, so OnClickVisitor has to come last.
  ActiveTab(townChatTab);
  OnClickVisitor();
}

void ChatWidget::OnClickVisitor() {
  viewTransform->At("ChatInput")->SetActive(false);
  townView->SetActive(false);
  notiMsg->SetActive(false);
  GetVisitorView()->object->SetActive(true);
  townView->At("Buttons/Visitor/New")->SetActive(false);
}

void ChatWidget::OnClickReturnChat() {
  viewTransform->At("ChatInput")->SetActive(true);
  townView->SetActive(true);
  if (visitorView) visitorView->object->SetActive(false);
  // Lines that arrived behind the visitor list are marked as seen, and the list is filled again.
  ResetChat();
}

// ---- The guild

void ChatWidget::UpdateLevelLock() {
  // The missing level takes precedence over the missing guild: Lock shows below the level,
  // Lock_None only with the level but no guild, so the two never show together.
  bool hasLevel = HUDSupport::IsPermitted(PermitActionType::Guild);
  SceneObject* tab = object->At("Child/Tabs/2/Off");
  tab->At("BG")->SetActive(hasLevel);
  tab->At("Lock")->SetActive(!hasLevel);
  tab->At<Label>("Lock/Level")->text = LevelTextFor(PermitActionType::Guild);
  tab->At("Lock_None")->SetActive(hasLevel && !Guild().IsJoinAssoiac());
}

void ChatWidget::OnClickGuildLevelLock() {
  WidgetManager::Instance().Alert(AlertMessageType::Info, "Alert_ItIsGuildChat");
}

void ChatWidget::OnClickNoGuildLock() { WidgetManager::Instance().Alert(AlertMessageType::Info, "Alert_NoneGuild"); }

void ChatWidget::UpdateGuildTab() {
  noGuildView->SetActive(false);
  guildView->SetActive(true);
  guildView->At("Buttons/Chat")->SetActive(Guild().IsPermission(Kivra::AssociationPermission::Apply));
  // The mark is a child of the button, so members without the Apply permission do not see it.
  guildView->At("Buttons/Chat/New")->SetActive(Guild().HasApply());
}

void ChatWidget::OnClickAssoicationApply_Shortcut() {
  if (Guild().IsJoinAssoiac()) ApplyAssociationWidget::Open(false);
}

// ---- The other buttons

void ChatWidget::OnClickMegaphone() {
  // The megaphone falls under the same ban as the world's channel.
  if (IsBanned(Kivra::BlackType::BannedWorld)) return;
  UIManager::Instance().DeselectObject();
  HUDSupport::ShowWidget(MegaphoneWidget::kID);
}

void ChatWidget::OnClickEmotionBtn() {
  if (auto* hud = MainHUDWidget::Find()) hud->OnClickEmotion();
}

void ChatWidget::OnClickScreenShot() {
  UIManager& ui = UIManager::Instance();
  // A screenshot can only start from the normal state, so it does not replace another state that
  // is in progress.
  if (ui.GetCurrentState() != UIState::Normal) return;
  ui.DeselectObject();
  ui.ChangeState(std::make_shared<UIStateScreenShot>());
}

void ChatWidget::OnClickClose() {
  if (!IsExpanded()) return;
  // OnBeginExpand does not hide the list of channels, so it would still be open the next time the
  // chat slides in.
  OnHideChannelTooltip();
  Shrink();
}
