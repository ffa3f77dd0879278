// The chat's lists: new lines, reading older lines, translations.
#include "engine/platform/device/Native.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/ScrollBar.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/data/DataManager.h"
#include "game/data/chat/AssociationChatData.h"
#include "game/data/chat/GlobalChatData.h"
#include "game/data/chat/TempChatData.h"
#include "game/data/chat/TownChatData.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/chat/ChatSlot.h"
#include "game/ui/screens/chat/ChatWidget.h"
#include "game/ui/screens/chat/TooltipChat.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/shared/TranslatedText.h"

#include <algorithm>
#include <charconv>
#include <utility>

ChatWidget::Tab ChatWidget::TabAt(int tabIndex) {
  DataManager& data = DataManager::Instance();
  auto of = [](CUIListView& list, const auto& chat, engine::DateTime& seenAt, const auto& scrollBar) {
    return Tab{&list, chat.get(), chat.get(), &seenAt, scrollBar.Get()};
  };
  switch (tabIndex) {
    case globalChatTab:
      return of(globalChatListView, data.GlobalChat, lastGlobalChatUpdatedAt, globalScrollBar);
    case townChatTab:
      return of(townChatListView, data.TownChat, lastTownChatUpdatedAt, townScrollBar);
    case guildChatTab:
      return of(guildChatListView, data.AssociationChat, lastGuildChatUpdatedAt, guildScrollBar);
    default:
      return {&SystemChatListView};
  }
}

int ChatWidget::CountLines(int tabIndex) {
  if (tabIndex == _systemChatTab) return static_cast<int>(DataManager::Instance().SystemChat.size());
  const ChatRing* chat = TabAt(tabIndex).chat;
  return chat ? chat->Buffer.GetCount() : 0;
}

// Returns nullptr if there is no such line. Chats begin with the newest line, the announcements with the oldest.
std::shared_ptr<ChatMessage> ChatWidget::LineAt(int tabIndex, int index) {
  if (index < 0 || index >= CountLines(tabIndex)) return nullptr;
  if (tabIndex == _systemChatTab) return DataManager::Instance().SystemChat[static_cast<std::size_t>(index)];
  return TabAt(tabIndex).chat->Buffer.Peek(index);
}

bool ChatWidget::HasNewLines(int tabIndex) {
  Tab tab = TabAt(tabIndex);
  return tab.chat && tab.chat->UpdatedAt.Value() > *tab.seenAt;
}

// The callbacks can capture `this`, because the lists are parts of this widget.
void ChatWidget::BindList(int tabIndex) {
  CUIListView& list = *TabAt(tabIndex).list;
  auto* scrollView = list.m_scItemList->GetComponent<engine::ScrollView>();
  list.OnGetItemCount = [=, this] { return CountLines(tabIndex); };
  list.OnUpdateItem = [=, this](int index, engine::SceneObject* row) {
    auto line = currentTab == tabIndex ? LineAt(tabIndex, index) : nullptr;
    if (line) row->GetComponent<ChatSlot>()->UpdateView(*line, scrollView);
  };
  list.Init();
  scrollView->onDragStarted.Add([this] { isDragMoving = true; });
  scrollView->onMomentumMove.Add([this] { isDragMoving = true; });
  scrollView->onStoppedMoving.Add([this] { isDragMoving = false; });
}

// Marks the lines of the current tab as seen, and fills its list again in the next frame.
void ChatWidget::ResetChat() {
  if (Tab tab = TabAt(currentTab); tab.chat) *tab.seenAt = tab.chat->UpdatedAt.Value();
  if (currentTab == townChatTab) UpdateDoChatButton();
  posInitDirty = true;
  initialized = true;
  isDragMoving = false;  // a list that was hidden while it moved has not told that it stopped
}

void ChatWidget::UpdateWidgetState() {
  PopupBaseSlideH::UpdateWidgetState();
  if (!initialized || !HUDSupport::HasData()) return;
  HoldRows();
  Tab tab = TabAt(currentTab);
  // The guild's seenAt can be later than its last line: it may be the time of the player's last visit. So only later
  // lines are new.
  bool hasChanged =
      currentTab == guildChatTab ? HasNewLines(currentTab) : tab.chat && tab.chat->UpdatedAt.Value() != *tab.seenAt;
  if (hasChanged) return TakeLines(*tab.chat, *tab.seenAt);
  auto held = DataManager::Instance().TempChat;
  if (held && held->UpdatedAt.Value() != lastTempChatUpdatedAt) return TakeLines(*held, lastTempChatUpdatedAt);
  UpdateNewIcons();
  if (!posInitDirty) return;
  TableReposition();
  posInitDirty = false;
}

bool ChatWidget::IsRowMeant() {
  // Only a mouse can point at a row without pressing it.
  bool hasMouse = engine::Native::GetSystem() == engine::Native::System::Computer;
  engine::SceneObject* pointedAt = hasMouse ? engine::InterfaceInput::Hovered() : nullptr;
  return (pointedAt && pointedAt->GetComponentInParent<ChatSlot>()) ||
         WidgetManager::Instance().IsActive(TooltipChat::kID);
}

// Holds new lines back while a row is about to be touched, because they would move another row under the pointer.
void ChatWidget::HoldRows() {
  Tab tab = TabAt(currentTab);
  bool isMeant = tab.lock && !posInitDirty && IsRowMeant();
  if (isMeant && !needNotiMsg) {
    needNotiMsg = areRowsHeld_ = true;
    tab.lock->TryLock();
  } else if (!isMeant && std::exchange(areRowsHeld_, false) && needNotiMsg && !IsReadingBack(tab)) {
    needNotiMsg = false;
    notiMsg->SetActive(false);
    posInitDirty = true;
  }
}

void ChatWidget::TakeLines(const ChatRing& chat, engine::DateTime& seenAt) {
  std::shared_ptr<ChatMessage> newest = chat.Buffer.Peek(0);
  bool isMine = newest && newest->senderID == DataManager::Instance().MyAvatarID;
  bool isShownAtOnce = isMine || !needNotiMsg;
  if (isShownAtOnce && isDragMoving) return;  // called again in each frame until the list stands still
  seenAt = chat.UpdatedAt.Value();
  if (isShownAtOnce) TableReposition();
  if (!needNotiMsg || !newest) return;
  notiMsg->SetActive(true);
  notiMsg->At<engine::Label>("Label")->text = newest->message;
}

void ChatWidget::TableReposition() {
  ReleaseHeldLines();
  TabAt(currentTab).list->Reset();
  // Reset() has scrolled the list to the top. That has called OnScroll, which may have locked the chat again.
  ReleaseHeldLines();
}

// ---- Reading older lines

bool ChatWidget::IsReadingBack(const Tab& tab) {
  constexpr float kAtTop = 0.01f;
  return tab.scrollBar && tab.scrollBar->object->IsActive() && tab.scrollBar->Value() > kAtTop &&
         tab.scrollBar->Alpha() > 0;
}

void ChatWidget::OnScroll() {
  Tab tab = TabAt(currentTab);
  if (initialized && tab.lock && IsReadingBack(tab)) {
    needNotiMsg = true;
    tab.lock->TryLock();
  } else if (!areRowsHeld_ && std::exchange(needNotiMsg, false)) {
    notiMsg->SetActive(false);
    posInitDirty = true;
  }
}

void ChatWidget::OnClickNotiMsg() {
  posInitDirty = true;
  if (auto* bar = TabAt(currentTab).scrollBar) bar->SetValue(0);
  notiMsg->SetActive(false);
}

void ChatWidget::ReleaseHeldLines() {
  for (int tabIndex : {globalChatTab, townChatTab, guildChatTab}) {
    if (auto* lock = TabAt(tabIndex).lock) lock->Unlock();
  }
  CopyFromTempData();
  needNotiMsg = areRowsHeld_ = false;
  if (notiMsg) notiMsg->SetActive(false);
}

void ChatWidget::CopyFromTempData() {
  DataManager& data = DataManager::Instance();
  if (!data.TempChat) return;
  for (int index = data.TempChat->Buffer.GetCount() - 1; index >= 0 && TabAt(currentTab).chat; index--) {
    const ChatMessage line = *data.TempChat->Buffer.Peek(index);
    if (std::ranges::count(data.BlockedAvatars, line.senderID) > 0) continue;
    auto addTo = [&](auto& chat, auto... time) {
      chat.Add(line.senderID, line.nickname, line.message, line.level, line.chatType, time..., line.frameStatus,
               line.frameType);
    };
    if (currentTab == globalChatTab) addTo(*data.GlobalChat);
    if (currentTab == townChatTab) addTo(*data.TownChat, line.chatAddAt);
    if (currentTab == guildChatTab) addTo(*data.AssociationChat, line.chatAddAt);
  }
  data.TempChat->Clear();
  lastTempChatUpdatedAt = engine::DateTime::MinValue();
}

// ---- Translations

void ChatWidget::TranslateChatMessage(const std::string& objName, std::int64_t userID, const std::string& orgMsg,
                                      engine::DateTime time, bool isTranslate, const std::string& locale) {
  int index = -1, tabIndex = currentTab;
  std::from_chars(objName.data(), objName.data() + objName.size(), index);
  auto line = tabIndex == _systemChatTab ? nullptr : LineAt(tabIndex, index);
  if (!line || line->senderID != userID || line->message != orgMsg || line->chatAddAt != time) return;

  std::string language = DataManager::Instance().Local->Get(PlayerLocalData::Key::Setting_Locale);
  // If a line still has no translation, another touch asks for it again.
  bool hasTranslation = IsTranslation(line->message, line->translateMsg), isShown = isTranslate && hasTranslation;
  line->isTranslate = !isShown;
  if (isShown || (hasTranslation && locale == language)) return RefreshLine(tabIndex, line);
  StartRoutine(
      StringUtil::GetTranslateString(line->message, [=, self = engine::Ref<ChatWidget>(this)](std::string text) {
        if (tabIndex == guildChatTab) line->isTranslate = !text.empty();
        if (self) TellIfUntranslated(line->message, text);
        line->translateMsg = std::move(text);
        line->translateLocale = language;
        if (self) self->RefreshLine(tabIndex, line);
      }));
}

// Redraws the line in its present row. Newer lines may have moved it.
void ChatWidget::RefreshLine(int tabIndex, const std::shared_ptr<ChatMessage>& line) {
  if (tabIndex != currentTab) return;
  for (int index = 0; index < CountLines(tabIndex); index++) {
    if (LineAt(tabIndex, index) == line) return TabAt(tabIndex).list->Refresh(index);
  }
}
