#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseSlideH.h"
#include "game/ui/framework/lists/CUIListView.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class InputField;
class Template;
}  // namespace engine
class ChatMessage;
class ChatRing;
class LockableBase;
class VisitorView;

// The chat, a panel that slides in over the town. Its tabs are the world's channel, the town, the guild and the game's
// announcements. It takes the lines from the data model. While the player reads older lines, the chat is locked: new
// lines are held back, so that the rows stand still.
class ChatWidget final : public PopupBaseSlideH {
 public:
  static constexpr std::string_view kID = "Chat Widget";
  static constexpr int globalChatTab = 0, townChatTab = 1, guildChatTab = 2, _systemChatTab = 3;

  void Awake() override;
  void Start() override;
  void OnUpdateView() override;
  void OnSetupView() override;
  void UpdateWidgetState() override;
  void OnBeginExpand() override;
  void OnBeginShrink() override;
  void OnDestroy() override { ReleaseHeldLines(); }
  void OnNavigateBack();

  // -- Tabs and lists.
  void ActiveTab(int tabIndex);
  void OnClickTab(engine::SceneObject* tab);
  void OnScroll();
  void OnClickNotiMsg();
  // Shows a line in the player's language, or in the original again. `objName` is the row's name, which is its index in
  // the list.
  void TranslateChatMessage(const std::string& objName, std::int64_t userID, const std::string& orgMsg,
                            engine::DateTime time, bool isTranslate, const std::string& locale);

  // -- Writing.
  void OnSubmit();
  // Blocks the input until `canSubmitAt`, or frees it. Players have to wait between two lines in the world's chat.
  void ChannelLockView(bool active, engine::DateTime canSubmitAt);
  void OnClickChatLock();

  // -- The world's channels.
  void RefreshChatChannel();
  void OnClickChannel();
  void OnHideChannelTooltip();

  // -- The town.
  void UpdateDoChatButton();
  void OnClickDoChat();
  void OnClickDoNotChat();
  void UpdateTownVisitor(bool isNew);
  VisitorView* GetVisitorView();
  void OpenVisitorView();
  void OnClickVisitor();
  void OnClickReturnChat();

  // -- The guild.
  void UpdateLevelLock();
  void OnClickGuildLevelLock();
  void OnClickNoGuildLock();
  void OnClickAssoicationApply_Shortcut();

  void OnClickMegaphone();
  void OnClickEmotionBtn();
  void OnClickScreenShot();
  void OnClickClose();

  CUIListView globalChatListView, townChatListView, guildChatListView, SystemChatListView;
  engine::Ref<engine::SceneObject> globalView, townView, guildView, noGuildView;
  engine::Ref<VisitorView> visitorView;
  std::shared_ptr<engine::Template> channelPrefab, visitorPrefab;
  engine::Ref<engine::SceneObject> notiMsg;  // shows the newest line while new lines are held back
  engine::Ref<engine::SceneObject> tooltipChannel;
  engine::Ref<engine::SceneObject> ChatInputGo;
  engine::Ref<engine::InputField> chatInput;
  engine::Ref<engine::ScrollBar> townScrollBar, globalScrollBar, guildScrollBar;
  bool channelLock = false;  // true while the channel is being switched
  int currentTab = globalChatTab;

 private:
  // The parts of a tab. The tab for announcements only has a list.
  struct Tab {
    CUIListView* list;
    ChatRing* chat = nullptr;
    LockableBase* lock = nullptr;
    engine::DateTime* seenAt = nullptr;
    engine::ScrollBar* scrollBar = nullptr;
  };
  Tab TabAt(int tabIndex);
  int CountLines(int tabIndex);
  std::shared_ptr<ChatMessage> LineAt(int tabIndex, int index);
  bool HasNewLines(int tabIndex);

  void BindList(int tabIndex);
  void ShowTabStrip(int tabIndex);
  void ResetChat();
  void SaveGuildLinesSeen();
  void UpdateGuildTab();
  void UpdateNewIcons();
  // IsRowMeant() returns whether the mouse is on a row, or a row's menu is open.
  static bool IsRowMeant();
  void HoldRows();
  static bool IsReadingBack(const Tab& tab);
  void TakeLines(const ChatRing& chat, engine::DateTime& seenAt);
  void TableReposition();
  void ReleaseHeldLines();
  void CopyFromTempData();
  void RefreshLine(int tabIndex, const std::shared_ptr<ChatMessage>& line);

  // Returns whether the player is banned from this chat, and tells them for how long.
  static bool IsBanned(Kivra::BlackType from);
  void ClearInput();
  engine::Routine CountDownLock();

  engine::DateTime lastTownChatUpdatedAt, lastGlobalChatUpdatedAt, lastGuildChatUpdatedAt, lastTempChatUpdatedAt;
  engine::DateTime canSendAt;
  engine::RoutineHandle lockCountdown_;
  bool townClearDirty = false;  // whether the player has changed towns since the view was refreshed
  bool initialized = false;     // whether the widget watches for new lines
  bool posInitDirty = false;    // whether the list is filled again in the next frame
  bool isDragMoving = false;
  bool needNotiMsg = false;   // whether new lines are held back: the player reads older ones or is about to touch a row
  bool areRowsHeld_ = false;  // whether new lines are held back because a row is about to be touched
};
