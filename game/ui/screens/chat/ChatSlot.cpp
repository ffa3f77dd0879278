/*
 * Fills a chat row from a message and handles the clicks on it. UpdateView() copies the fields
 * that the click handlers need later, then sets the texts and style, and measures the row last,
 * since its size depends on them. Rows are filled again for other messages, so each property that
 * depends on the message is set in both directions. The clicks open the sender's tooltip, ask
 * ChatWidget for a translation or travel to the sender's town.
 */
#include "game/ui/screens/chat/ChatSlot.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetBounds.h"
#include "engine/widgets/scroll/DragScrollView.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/ServerTime.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/chat/ChatWidget.h"
#include "game/ui/screens/chat/TooltipChat.h"
#include "game/ui/screens/shared/Countdown.h"

using engine::Label;

static const engine::Declares<ChatSlot> declaredChatSlot("ChatSlot", [](auto& type) {
  type.Field("LevelFrame", &ChatSlot::LevelFrame);
  type.Operation("OnClickInfo", &ChatSlot::OnClickInfo);
});

void ChatSlot::SetStyle(Label& label, const ChatMessage& line) {
  bool isSpecial = line.chatType == ChatType::SPECIALMEGAPHONE;
  label.effect = isSpecial || IsNotice(line.chatType) ? Label::Effect::Outline8 : Label::Effect::Nothing;
  label.effectDistance = {1.5f, 1.5f};
  label.effectColor = isSpecial ? SpecMegaphoneOutlineColor : engine::Color::White();
  // Markup is limited to notices, so tags typed by a player cannot change the look of a line.
  label.hasMarkup = IsNotice(line.chatType);  // what players write is shown as it is
  if (IsNotice(line.chatType)) {
    label.color = engine::Color::White();  // the text contains its own colours
  } else if (isSpecial) {
    label.color = SpecMegaphoneColor;
  } else if (line.chatType == ChatType::MEGAPHONE) {
    label.color = MegaphoneColor;
  } else {
    // The sender matters only for ordinary lines. The player's own megaphone messages keep the
    // megaphone colours.
    label.color = line.senderID == DataManager::Instance().MyAvatarID ? MineColor : DefaultColor;
  }
}

void ChatSlot::UpdateView(const ChatMessage& line, engine::ScrollView* scrollView) {
  avatarID = line.senderID;
  chatType = line.chatType;
  chatTime = line.chatAddAt;
  chatMessage = line.message;
  isTranslate = line.isTranslate;
  translateLocale = line.translateLocale;

  engine::SceneObject& view = *object->At("Child");
  view.At<Label>("User/Name")->text = view.At<Label>("User/Name_S")->text = line.nickname;
  // A level below 1 marks a line without a player's level, which gets the notification text. Level
  // 12 gives "LV:12".
  view.At<Label>("User/Level/Label")->text =
      line.level < 1 ? StringUtil::GetUIString("Setting_Notification") : "LV:" + std::to_string(line.level);
  // The lambda has its own copy of the time, so it does not read a field that a later fill
  // changes. The new subscription takes the place of the row's former one.
  age_ = ShowAge(view.At<Label>("Time"),
                 [sentAt = chatTime] { return StringUtil::GetPastTimeSpanString(ServerNow(), sentAt); });
  Label& text = *view.At<Label>("Text");
  // Falls back to the original while the translation is empty. chatMessage keeps the original
  // either way, because OnClickTranslate() sends it.
  text.text = isTranslate && !line.translateMsg.empty() ? line.translateMsg : chatMessage;
  SetStyle(text, line);

  auto* notice = view.At<engine::Widget>("BG");
  notice->object->SetActive(IsNotice(chatType));
  // The text and its style must be set by now, since they decide Height(). The background reaches
  // from its own top to 4 units below the text: with y at 0 and -30 and a text height of 40, it
  // becomes 74.
  notice->SetHeight(notice->object->LocalPosition().y - text.object->LocalPosition().y + text.Height() + 4);
  bool hasFrame = line.frameStatus != Kivra::ActivityRewardStatus{};
  LevelFrame->SetActive(hasFrame);
  view.At("User/Name_S")->SetActive(hasFrame);

  // Drags that begin on the row or on the level badge are passed to the list, so both need the
  // scroll view.
  GetComponent<engine::DragScrollView>()->scrollView = scrollView;
  view.At<engine::DragScrollView>("User/Level")->scrollView = scrollView;
  object->SetActive(true);  // a hidden row has no bounds
  engine::Bounds bounds = engine::WidgetBounds(*object);
  auto* collider = GetComponent<engine::BoxCollider2D>();
  // The collider is fitted to the measured bounds. Corners at (-100, -40) and (100, 0) give the
  // offset (0, -20) and the size (200, 40).
  collider->SetOffset(((bounds.Min() + bounds.Max()) * 0.5f).XY());
  collider->SetSize(bounds.Size().XY());
}

void ChatSlot::OnClickInfo() {
  WidgetManager& widgets = WidgetManager::Instance();
  if (UIManager::Instance().GetCurrentState() == UIState::PondFishing) {
    return widgets.Alert(AlertMessageType::Info, "PondFishing_Alert_ChangeState");
  }
  // There is no tooltip for a line without a sender or for the player's own lines.
  if (avatarID == 0 || avatarID == DataManager::Instance().MyAvatarID) return;
  // Removes a tooltip that is open for another row before a new one is shown.
  widgets.Destroy(TooltipChat::kID);
  if (auto* tooltip = widgets.Show<TooltipChat>()) tooltip->UpdateView(object, avatarID);
}

void ChatSlot::OnClickTranslate() {
  if (chatMessage.empty()) return;
  WidgetManager::Instance().TryWith<ChatWidget>([&](ChatWidget* chat) {
    // Passes copies, because the row is filled again during the call.
    chat->TranslateChatMessage(std::string(object->Name()), avatarID, std::string(chatMessage), chatTime, isTranslate,
                               std::string(translateLocale));
  });
}

void ChatSlot::VisitTown() {
  UIManager::Instance().ChangeToBasicState();
  // Lines about these two games lead to the town reference set for the game, while other lines
  // pass false instead of a reference.
  if (chatType == ChatType::LADDERGAME) {
    SceneHelper::LeaveTown(avatarID, BlueprintStorage::Const.TownRefID_LadderGame);
  } else if (chatType == ChatType::LEMURGAME) {
    SceneHelper::LeaveTown(avatarID, GameConfig::Contents::TownRefID_LemurGame);
  } else {
    SceneHelper::LeaveTown(avatarID, false);
  }
}
