/*
 * Ties the buttons of the lemur's menu to the state of the game. The buttons for adding and for
 * the notice are disabled until a given time and count down to it. The button to start or join
 * follows the number of joined players and, for the host, whether the game can start. Each Awake()
 * also calls CloseAfter() with the phase its button belongs to, so the menu goes away when that
 * phase is over.
 */
#include "game/ui/screens/lemur/TargetActionButtonAddins.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/interaction/TargetActionBase.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/actionmenu/TargetActionButton.h"
#include "game/ui/screens/shared/Countdown.h"

#include <fmt/format.h>

#include <cmath>

using engine::Label;
using engine::TimeSpan;

LemurGameData& LemurGameAddin::Game() { return *DataManager::Instance().Town->LemurGame; }

void LemurGameAddin::CloseAfter(LemurGameState phase) {
  phase_ = Game().State.Subscribe([this, phase](LemurGameState state) {
    if (state == phase) return;
    // Ends the subscription first. The menu takes a while to fade out, and a further change must not deselect what the
    // player has selected by then.
    phase_.End();
    UIManager::Instance().DeselectObject();
  });
}

void LemurGameAddin::SetWaiting(bool isWaiting) {
  auto action = std::dynamic_pointer_cast<TargetActionBase>(GetComponent<TargetActionButton>()->action);
  // If something else has already disabled the action, isWaiting_ stays false. A later
  // SetWaiting(false) then finds no change and returns, so it does not enable a button that this
  // class has not disabled.
  if (!action || isWaiting == isWaiting_ || (isWaiting && action->State() != ActionState::Active)) return;
  isWaiting_ = isWaiting;
  isWaiting ? action->SetActionInactive(ActionInactiveReason::None) : action->SetActionActive();
}

void WaitingLemurGameAddin::WaitUntil(engine::DateTime time, std::string (*write)(TimeSpan left)) {
  auto* label = object->At<Label>("Label");
  label->text = "";
  // A time that has been reached needs no countdown: the label stays empty and the button is left
  // as it is.
  if (time <= ServerNow()) return;
  SetWaiting(true);
  label->object->SetActive(true);
  auto show = [label, write](TimeSpan left) {
    // Rounds up, so 4.2 seconds left are written as 5 and the text does not reach zero while the
    // button is still disabled.
    label->text = write(TimeSpan::FromSeconds(std::ceil(left.TotalSeconds())));
  };
  auto end = [this, label] {
    label->text = "";
    SetWaiting(false);
  };
  Countdown(time, 0.5, show, end).EndWith(this);
}

void TargetActionButtonAddinForLemurGameAdd::Awake() {
  WaitUntil(Game().JoinStartAt.Value(), [](TimeSpan left) { return StringUtil::GetShortTimeSpanString(left); });
  CloseAfter(LemurGameState::Idle);
}

void TargetActionButtonAddinForLemurGameNotice::Awake() {
  WaitUntil(Game().NoticeCanSendAt.Value(), StringUtil::GetFullTimeSpanString);
  CloseAfter(LemurGameState::Joinable);
}

void TargetActionButtonAddinForLemurGameStartOrJoin::Awake() {
  // Both references are looked up before the subscriptions below, because UpdateInfo() writes to
  // the label.
  headInfo = object->At("HeadInfo");
  label = headInfo->At<Label>("Label");
  headInfo->SetActive(false);
  Game().JoinedCount.Subscribe([this] { UpdateInfo(); }).EndWith(this);
  // Only the host has to wait for CanStart. A visitor's button is not disabled here.
  if (DataManager::Instance().IsInMyTown())
    Game().CanStart.Subscribe([this](bool canStart) { SetWaiting(!canStart); }).EndWith(this);
  CloseAfter(LemurGameState::Joinable);
}

void TargetActionButtonAddinForLemurGameStartOrJoin::Start() { headInfo->SetActive(true); }

void TargetActionButtonAddinForLemurGameStartOrJoin::UpdateInfo() {
  const LemurGameData& game = Game();
  bool isHost = DataManager::Instance().IsInMyTown();
  // With 2 players joined, a minimum of 3 and a maximum of 8, the host reads "2/3" and a visitor
  // "2/8".
  label->text = fmt::format("{}/{}", game.JoinedCount.Value(), isHost ? game.MinJoinCount() : game.MaxJoinCount());
  WidgetExtensions::SetFulfilled(label.Get(), isHost ? game.CanStart.Value() : game.CanJoin.Value());
}
