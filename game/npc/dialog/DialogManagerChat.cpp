/*
 * Stores each incoming chat line in the chat it belongs to and shows it in the town.
 * ChattingNormal and ChattingMeagaphone both pack their parameters into a ChatMessage, drop it if
 * IsUnwanted says so, and file it before they look at the town, so a line is kept even while no
 * town is active. BubbleTalk then finds the speaker among the Talk objects that listen for chat
 * messages and opens a bubble there.
 */
#include "engine/widgets/Pivot.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/chat/AssociationChatData.h"
#include "game/data/chat/GlobalChatData.h"
#include "game/data/chat/TempChatData.h"
#include "game/data/chat/TownChatData.h"
#include "game/foundation/ServerTime.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/npc/dialog/Talk.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetBaseEx.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/world/helpers/Identity.h"
#include "game/world/objects/PhysicalObject.h"

#include <algorithm>
#include <bit>

namespace {

ChatMessage ChatLine(std::int64_t speakerID, std::string_view nickname, std::int16_t level, std::string_view message,
                     ChatType chatType, engine::DateTime sendAt, std::int32_t frameStatus, std::int32_t frameType) {
  return {.senderID = speakerID,
          .nickname = std::string(nickname),
          .level = level,
          .chatType = chatType,
          .chatAddAt = sendAt,
          .message = std::string(message),
          .frameStatus = Kivra::ActivityRewardStatus{frameStatus},
          .frameType = Kivra::ActivityRewardType{frameType}};
}

bool IsUnwanted(const ChatMessage& line) {
  return line.message.empty() || std::ranges::count(DataManager::Instance().BlockedAvatars, line.senderID) > 0;
}

// Passes on the time of sending. For GlobalChatData the overload below is chosen instead, since an
// exact match that is no template wins over a template.
template <class Chat>
void AddLine(Chat& chat, const ChatMessage& line) {
  chat.Add(line.senderID, line.nickname, line.message, line.level, line.chatType, line.chatAddAt, line.frameStatus,
           line.frameType);
}

// The world's chat uses the time at which a line arrives, not the time at which it was sent.
void AddLine(GlobalChatData& chat, const ChatMessage& line) {
  chat.Add(line.senderID, line.nickname, line.message, line.level, line.chatType, line.frameStatus, line.frameType);
}

// While a chat is locked, its lines go to the shared TempChat. They keep their chatType there,
// which still tells where they belong.
template <class Chat>
void FileLine(Chat& chat, const ChatMessage& line) {
  chat.IsLocked() ? AddLine(*DataManager::Instance().TempChat, line) : AddLine(chat, line);
}

void FileByType(const ChatMessage& line) {
  DataManager& data = DataManager::Instance();
  switch (line.chatType) {
    case ChatType::GLOBAL:
    case ChatType::LEMURGAME:
    case ChatType::LADDERGAME:
      return FileLine(*data.GlobalChat, line);
    case ChatType::GROUP:
      return FileLine(*data.TownChat, line);
    case ChatType::Association:
      return FileLine(*data.AssociationChat, line);
    case ChatType::TOWN_SYSTEM:
    case ChatType::GLOBAL_SYSTEM:
    case ChatType::GUILD_SYSTEM:
      return data.SystemChat.push_back(std::make_shared<ChatMessage>(line));
    // These are not stored here. ChattingMeagaphone puts its lines into GlobalChat itself.
    case ChatType::MEGAPHONE:
    case ChatType::SPECIALMEGAPHONE:
      return;
  }
}

// Returns nullptr unless the chat is there and collapsed.
MainHUDWidget* HudBesideClosedChat() {
  auto* chat = WidgetManager::Instance().Get<WidgetBaseEx>("Chat Widget");
  return chat && !chat->IsExpanded() ? MainHUDWidget::Find() : nullptr;
}

}  // namespace

void DialogManager::ChattingNormal(std::int64_t speakerID, std::string_view nickname, std::int16_t level,
                                   std::string_view message, ChatType chatType, engine::DateTime sendAt,
                                   std::int32_t frameStatus, std::int32_t frameType) {
  ChatMessage line = ChatLine(speakerID, nickname, level, message, chatType, sendAt, frameStatus, frameType);
  if (IsUnwanted(line)) return;
  FileByType(line);
  if (!GameManager::IsTownActive()) return;
  // The player's own line raises no news.
  if (speakerID != DataManager::Instance().MyAvatarID) HudNews::Chat = true;
  if (chatType == ChatType::GLOBAL || chatType == ChatType::GROUP) BubbleTalk(speakerID, message);
}

void DialogManager::ChattingMeagaphone(std::int64_t speakerID, std::string_view nickname, std::int16_t level,
                                       std::string_view message, ChatType chatType, std::int32_t frameStatus,
                                       std::int32_t frameType) {
  ChatMessage line = ChatLine(speakerID, nickname, level, message, chatType, ServerNow(), frameStatus, frameType);
  if (IsUnwanted(line)) return;
  FileLine(*DataManager::Instance().GlobalChat, line);
  if (!GameManager::IsTownActive()) return;
  MainHUDWidget* hud = HudBesideClosedChat();
  // The player's own line is announced in any case. Somebody else's is announced if the chat is
  // there but collapsed, the HUD is found and no submenu is active.
  if (speakerID == DataManager::Instance().MyAvatarID || (hud && !hud->IsSubMenuActive())) {
    UIManager::Instance().LineNotiMegaPhone(speakerID, nickname, message, chatType);
  }
  BubbleTalk(speakerID, message);
}

void DialogManager::BubbleTalk(std::int64_t speakerID, std::string_view message, float timeout) {
  if (UIManager::Instance().State.Value() == UIState::BirdsEyeView) return;
  // The listeners are kept in one list per event bit, and countr_zero turns the bit into the
  // list's index. A bit of value 8, for example, would give 3.
  auto& writers = eventListeners[std::countr_zero(static_cast<unsigned>(EventBits::ChatMessage))];
  auto speaker = std::ranges::find_if(writers, [&](const engine::Ref<Talk>& talk) {
    // An ID of 0 names nobody in particular and takes the first entry that is not null.
    if (!talk || speakerID == 0) return static_cast<bool>(talk);
    // The type is compared as well, so that another kind of object with the same number is not
    // taken for the avatar.
    return talk->actor && talk->identity && talk->identity->ID().Type() == IdentifierType::Avatar &&
           talk->identity->ID().No() == speakerID;
  });
  if (speaker == writers.end()) return;
  // A bubble may be hidden before it was ever shown. Then it must not be counted.
  auto isCounted = std::make_shared<bool>(false);
  // Both callbacks share isCounted and act when its value changes. Show and then hide calls
  // OnChatBubbleShow and OnChatBubbleHide once each, while a hide that comes first finds false,
  // leaves false and calls neither. The shared_ptr is captured by value, so the flag outlives this
  // call.
  auto count = [=, this](bool isShown) {
    return GOAction<>::New()->OnAlways([=, this] {
      if (std::exchange(*isCounted, isShown) != isShown) isShown ? OnChatBubbleShow() : OnChatBubbleHide();
    });
  };
  WidgetManager::Instance().SayBubble((*speaker)->object, message, engine::Pivot::Bottom, {},
                                      timeout > 0 ? timeout : GameConfig::Dialog::ChatTalkTime,
                                      GameConfig::Dialog::ChatTalkTintColor, count(true), count(false));
}
