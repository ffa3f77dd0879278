// Alerts, the usual dialogs, and what characters say.

#include "engine/platform/time/Clock.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Pivot.h"
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/npc/dialog/BubbleWidget.h"
#include "game/services/PackingManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/ObservableTriggerExtensions.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/CheckMessageWidget.h"
#include "game/ui/framework/dialogs/MessageWidget.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"
#include "game/ui/framework/layouts/AvatarScreen.h"
#include "game/ui/framework/views/floating/FloatingMessage.h"

#include <algorithm>

using engine::Color;
using engine::SceneObject;
using engine::Vector3;

// Text color of ShowOneButtonMessagePopup when the caller passes none: 70 / 255 is about 0.27 for
// red, green and blue alike, with full opacity.
constexpr Color kGray{70 / 255.f, 70 / 255.f, 70 / 255.f, 1};

// Floating alerts.

static FloatingMessage* SpawnFloatingMessage() {
  SceneObject* made = WidgetManager::Instance().Spawn("Floating Message");
  return made ? made->GetComponent<FloatingMessage>() : nullptr;
}

bool WidgetManager::IsNewAlert(std::string_view stringID) {
  engine::DateTime now = engine::Clock::LocalNow();
  // The difference is negative if the device's clock has been set back.
  double passed = (now - lastWarningTime).TotalSeconds();
  // Without the lower bound, a clock set back by an hour would silence a repeated message for that
  // hour, since the negative difference is also below 1.
  if (stringID == lastWarningMessage && passed >= 0 && passed < 1) return false;
  lastWarningMessage = stringID;
  lastWarningTime = now;
  return true;
}

// The check comes before the spawn, so a refused repeat creates no object. An accepted ID stays
// recorded even if the spawn then fails.
void WidgetManager::Alert(AlertMessageType msgType, std::string_view stringID) {
  if (!IsNewAlert(stringID)) return;
  if (auto* alert = SpawnFloatingMessage()) alert->Play(msgType, stringID);
}

void WidgetManager::Alert(const Vector3& screenPosition, AlertMessageType msgType, std::string_view stringID) {
  if (!IsNewAlert(stringID)) return;
  if (auto* alert = SpawnFloatingMessage()) alert->Play(screenPosition, msgType, stringID);
}

void WidgetManager::AlertAt(const Vector3& worldPosition, AlertMessageType msgType, std::string_view stringID) {
  if (!IsNewAlert(stringID)) return;
  if (auto* alert = SpawnFloatingMessage()) alert->PlayAt(worldPosition, msgType, stringID);
}

void WidgetManager::AlertWithString(AlertMessageType msgType, std::string_view message) {
  AlertWithString(Vector3(), msgType, message);
}

// Does not ask IsNewAlert, so each call with the same text spawns another message. A caller that
// may repeat itself has to ask first, as AlerPastDue does.
void WidgetManager::AlertWithString(const Vector3& screenPosition, AlertMessageType msgType, std::string_view message) {
  if (auto* alert = SpawnFloatingMessage()) alert->PlayWithString(screenPosition, msgType, message);
}

void WidgetManager::AlerPastDue(int townRefID) {
  auto town = DataManager::Instance().Town;
  auto* metaData = town ? town->GetLandMetaData(townRefID) : nullptr;
  const std::string* found = metaData ? metaData->Find("Name") : nullptr;
  std::string name = found ? *found : "";
  // Removes all spaces from the name, so "North Hill" appears as "NorthHill" in front of the
  // reminder.
  std::erase(name, ' ');
  std::string message = name + StringUtil::GetUIString("Payment_Reminder_02");
  // The finished text takes the place of the ID here, so reminders for two towns with different
  // names do not hold each other back.
  if (IsNewAlert(message)) AlertWithString(AlertMessageType::Info, message);
}

// The result reports the overdue payment and not the alert: it is true even if IsNewAlert has held
// the alert back.
bool WidgetManager::CheckNFLPastDue() {
  DataManager& data = DataManager::Instance();
  if (!data.IsInMyTown()) return false;
  int townRefID = data.Town->TownRefID;
  if (!PackingManager::Instance().CheckNFTPastDue(PackType::Land, townRefID)) return false;
  AlerPastDue(townRefID);
  return true;
}

// Dialogs.

void WidgetManager::SysMessagePopup(SystemMessageType messageType, std::string_view message, float activateButtonInSec,
                                    float autoCloseInSec, MessageHandler okayHandler, MessageHandler cancelHandler) {
  SysMessagePopup(nullptr, messageType, message, activateButtonInSec, autoCloseInSec, std::move(okayHandler),
                  std::move(cancelHandler), false);
}

// Returns the object of the dialog that carries the message, or null if none could be spawned.
// When the latest dialog accepts the message, that dialog is returned, and the handlers, times and
// button choice of this call are not used.
SceneObject* WidgetManager::SysMessagePopup(std::shared_ptr<SystemResult> systemResult, SystemMessageType messageType,
                                            std::string_view message, float activateButtonInSec, float autoCloseInSec,
                                            MessageHandler okayHandler, MessageHandler cancelHandler, bool hideClose) {
  if (lastSysMessage && lastSysMessage->CanAcceptMessage(message)) {
    lastSysMessage->SetRedundantMessage();
    return lastSysMessage->object;
  }
  SceneObject* made = Spawn(SystemMessageWidget::kID);
  auto* popup = made ? made->GetComponent<SystemMessageWidget>() : nullptr;
  if (!popup) return nullptr;
  popup->systemResult = std::move(systemResult);
  popup->autoCloseInSec = autoCloseInSec;
  popup->hideClose = hideClose;
  popup->autoDestruct = true;
  using ButtonType = SystemMessageWidget::ButtonType;
  // The cancel handler alone decides the buttons: with one the player chooses between Yes and No,
  // without one there is a single Okay.
  ButtonType buttons = cancelHandler ? ButtonType::YesNo : ButtonType::Okay;
  // `message` is a view whose characters may be gone when the dialog calls back, so the callback
  // owns a copy in `text`.
  popup->SetCallback(
      [=, text = std::string(message)](SystemMessageWidget* shown) {
        shown->SetMessageViewOnUpdateView(messageType, text);
        shown->SetButtonTypeOnUpdateView(buttons, activateButtonInSec);
      },
      [=](SystemMessageWidget::Result result) {
        // Without a cancel handler, whatever result the dialog reports counts as okay. With one,
        // each result other than Yes runs cancelHandler. Either handler receives the dialog's
        // object.
        bool isOkay = !cancelHandler || result == SystemMessageWidget::Result::Yes;
        if (const MessageHandler& handler = isOkay ? okayHandler : cancelHandler) handler->Do(made);
      });
  popup->Expand(nullptr);
  // Set only when a dialog exists, so a failed spawn leaves the previous dialog as the one that is
  // asked about the next message.
  lastSysMessage = popup;
  return made;
}

CheckMessageWidget* WidgetManager::CheckMessagePopUp(std::string_view message, bool useUIString) {
  auto* widget = Show<CheckMessageWidget>([](CheckMessageWidget* dialog) {
    // The button functions are cleared during the set-up, so a caller adds its own to the returned
    // widget after this method has ended.
    dialog->ClearClickButtonFunctions();
    dialog->UseBackscreen(dialog->GetComponent<engine::Panel>(), {}, true);
  });
  if (!widget) return nullptr;
  useUIString ? widget->SetUIStringMessage(message) : widget->SetMessage(message);
  return widget;
}

void WidgetManager::ShowOneButtonMessagePopup(std::string_view message, const std::optional<Color>& color,
                                              std::string_view labelId, int labelSize, bool isShowCloseButton,
                                              Core::Action<> okCallback) {
  // Copies the texts out of their views. fillIn and answer own what they use, so the dialog can
  // call them after this method has returned.
  auto fillIn = [=, text = std::string(message), label = std::string(labelId)](MessageWidget* shown) {
    shown->ShowBackscreen();
    shown->SetColorMessageView(color.value_or(kGray));
    shown->SetShowCloseButton(isShowCloseButton);
    shown->SetMessageViewOnUpdateView(text, MessageWidget::Alignment::Center);
    shown->SetButtonTypeOnUpdateView(MessageWidget::ButtonType::Okay);
    shown->SetB1Label(label);
    shown->SetB1LabelSize(labelSize);
  };
  auto answer = [okCallback = std::move(okCallback)](MessageWidget::Result result) {
    // Results other than Yes are dropped, and an empty okCallback is allowed.
    if (result == MessageWidget::Result::Yes && okCallback) okCallback();
  };
  Show<MessageWidget>([&](MessageWidget* dialog) { dialog->SetCallback(fillIn, answer); });
}

// Characters and players.

SceneObject* WidgetManager::SayBubble(SceneObject* speaker, std::string_view message, engine::Pivot pivot,
                                      const Vector3& offset, float timeOut, const Color& tintColor,
                                      GOAction<>::Pointer showHandler, GOAction<>::Pointer hideHandler) {
  // `speaker` is dereferenced here and must not be null. The holder is optional, but without it
  // nothing records the last bubble, so a speaker may then have several at once.
  auto* holder = speaker->GetComponent<CharacterWidgetHolder>();
  if (holder && holder->currentSpeak) {
    if (auto* last = holder->currentSpeak->GetComponent<WidgetBase>()) last->Hide();
    // Cleared before the spawn, so that a failed spawn does not leave the holder pointing to the
    // bubble just hidden.
    holder->currentSpeak = nullptr;
  }
  SceneObject* made = Spawn(BubbleWidget::kID);
  auto* bubble = made ? made->GetComponent<BubbleWidget>() : nullptr;
  if (!bubble) return nullptr;
  bubble->pivot = pivot;
  bubble->offset = offset;
  bubble->autoDestruct = true;
  bubble->attachTo = speaker;
  bubble->text = message;
  bubble->timeOut = timeOut;
  bubble->tintColor = tintColor;
  bubble->updateView = true;
  using namespace ObservableTriggerExtensions;
  // Both handlers are subscribed before Show is called below; a later subscription could miss the
  // first showing.
  if (showHandler) OnShowAsObservable(bubble).Subscribe([=] { showHandler->Do(); }).EndWith(bubble);
  if (hideHandler) OnHideAsObservable(bubble).Subscribe([=] { hideHandler->Do(); }).EndWith(bubble);
  if (holder) holder->currentSpeak = made;
  bubble->Show();
  return made;
}

void WidgetManager::ShowAvatarInfo(std::int64_t avatarID, bool isConnectFromFriend, bool isExistBackWidget) {
  bool isMine = avatarID == DataManager::Instance().MyAvatarID;
  // The player's own profile and those of others are two different widgets, but both carry an
  // AvatarScreen, so one set-up serves them.
  Show<AvatarScreen>(isMine ? "MySocialInfoWidget" : "SocialInfo Widget", [=](AvatarScreen* profile) {
    profile->avatarID = avatarID;
    profile->isConnectFromFriend = isConnectFromFriend;
    profile->isExistBackWidget = isExistBackWidget;
  });
}
