/*
 * Drives the host's controls: it shows the panel that fits the state of the game, sends the host's
 * requests and runs the notice button. WatchHostsFingers connects the buttons to the click
 * handlers. UpdateBottomPanels and OnNoticeTimeChanged draw from the game's data and, while there
 * is time to wait, start a countdown that redraws when it ends. A handler sends its request only
 * if TryLock succeeds, and passes the same `game` to Unlock.
 */
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/events/LadderGameData.h"
#include "game/data/player/Prices.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/LadderGameRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/ObservableTriggerExtensions.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/ladder/LadderSettingWidget.h"
#include "game/ui/screens/ladder/LadderWidget.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/wire/LadderGame.h"

#include <algorithm>
#include <cmath>

// The part of the ladder screen that only the host sees: starting the game, the wait for the next one, and the notice
// in the chat.

static constexpr double kSecondsPerTick = 0.5;

// Rounds up to whole seconds: 4.2 seconds left reads as 5, so the text does not reach zero while
// time remains.
static std::string TextOfWait(engine::TimeSpan left) {
  return StringUtil::GetShortTimeSpanString(engine::TimeSpan::FromSeconds(std::ceil(left.TotalSeconds())));
}

void LadderWidget::WatchHostsFingers() {
  using namespace ObservableTriggerExtensions;
  OnClickAsObservable(viewTransform->At("start")).Subscribe([this] { OnClickStart(); }).EndWith(this);
  OnClickAsObservable(viewTransform->At("open")).Subscribe([this] { OnClickNewGame(false, false); }).EndWith(this);
  OnClickWithConfirmAsObservable(viewTransform->At("cooltime/button"))
      .Subscribe([this] { OnClickSkipCooltime(); })
      .EndWith(this);
  for (const char* button : {"notice", "notice/icon"})
    OnClickAsObservable(viewTransform->At(button)).Subscribe([this] { OnClickNotice(); }).EndWith(this);
}

void LadderWidget::UpdateBottomPanels() {
  // Must come before the early return below, or an old countdown would go on writing to a panel
  // that is now hidden.
  coolTimer_.End();
  engine::DateTime canOpenAt = game->CanOpenAt.Value();
  bool isHost = DataManager::Instance().IsInMyTown(), isClosed = isHost && !IsOpened(),
       canOpen = canOpenAt < ServerNow();
  // The host sees exactly one of these three panels, because the conditions exclude each other and
  // cover every case. A guest sees none.
  viewTransform->At("start")->SetActive(isHost && IsOpened());
  viewTransform->At("open")->SetActive(isClosed && canOpen);
  viewTransform->At("cooltime")->SetActive(isClosed && !canOpen);
  if (!isClosed || canOpen) return;
  auto tick = [this, canOpenAt](engine::TimeSpan left) {
    viewTransform->At<engine::Label>("cooltime/label")->text = TextOfWait(left);
    viewTransform->At<engine::Label>("cooltime/button/value")->text =
        ToNumberString(DataHelper::CalcCrystalOnSkipLadderGame(canOpenAt));
  };
  coolTimer_ = Countdown(canOpenAt, kSecondsPerTick, tick, [this] { UpdateBottomPanels(); });
}

void LadderWidget::OnClickSkipCooltime() {
  // Works out the price again at the click, since the one on the label dates from the last tick.
  // At zero or less nothing is sent.
  std::int32_t cost = DataHelper::CalcCrystalOnSkipLadderGame(game->CanOpenAt.Value());
  if (cost > 0 && game->TryLock()) NetworkHelper::SendLadderGameCoolTimeSkip(cost)->Unlock(game);
}

void LadderWidget::OnClickStart() {
  // PlayerID 0 marks an empty slot. With 4 slots, 0 empty starts at once, 1 to 3 ask about empty
  // slots, and 4 ask about having no participants.
  auto empty = std::ranges::count_if(game->Slots, [](const Slot& slot) { return slot->PlayerID.Value() == 0; });
  if (empty == 0) return StartGame();
  ShowConfirmPopup(StringUtil::GetUIString(empty == game->SlotCount ? "ladder_confirm_start_with_no_participants"
                                                                    : "ladder_confirm_start_with_empty_slot"),
                   [this] { StartGame(); });
}

void LadderWidget::StartGame() {
  if (game->TryLock()) NetworkHelper::SendLadderGameClose()->Unlock(game);
}

// Asks up to two questions, calling itself again with a flag set for each one confirmed. If both
// kinds of reward wait, the calls run (false, false), (true, false), (true, true), and only the
// last opens the settings.
void LadderWidget::OnClickNewGame(bool skipMyReward, bool skipOthersReward) {
  if (!skipMyReward && ((commissionQty > 0 && !game->CommissionCollected.Value()) || HasUncollectedReward())) {
    return ShowConfirmPopup(StringUtil::GetUIString("ladder_confirm_new_game_with_uncollected_my_reward"),
                            [=, this] { OnClickNewGame(true, skipOthersReward); });
  }
  bool othersWait = std::ranges::any_of(game->Slots, [this](const Slot& slot) {
    return slot->PlayerID.Value() >= 1 && !IsMine(*slot) && !slot->Rewarded.Value();
  });
  if (!skipOthersReward && othersWait) {
    return ShowConfirmPopup(StringUtil::GetUIString("ladder_confirm_new_game_with_uncollected_others_reward"),
                            [this] { OnClickNewGame(true, true); });
  }
  LadderSettingWidget::Open();
}

void LadderWidget::UpdateNoticeButton() {
  viewTransform->At("notice")->SetActive(IsOpened() && DataManager::Instance().IsInMyTown());
  viewTransform->At<TButtonEnabler>("notice")->enableButton = game->NoticeCanSendAt.Value() <= ServerNow();
  viewTransform->At<engine::Label>("notice/label")->text = "";
}

void LadderWidget::OnNoticeTimeChanged() {
  noticeTimer_.End();
  // Comes before the countdown because it empties the label that the ticks fill. When the
  // countdown ends, the same method clears the last text and enables the button.
  UpdateNoticeButton();
  if (game->NoticeCanSendAt.Value() <= ServerNow()) return;
  auto tick = [this](engine::TimeSpan left) {
    viewTransform->At<engine::Label>("notice/label")->text = TextOfWait(left);
  };
  noticeTimer_ = Countdown(game->NoticeCanSendAt.Value(), kSecondsPerTick, tick, [this] { UpdateNoticeButton(); });
}

// Checks IsOpened(), because the button is still visible during the countdown to the start.
void LadderWidget::OnClickNotice() {
  if (IsOpened() && game->TryLock()) NetworkHelper::SendLadderGameNotice()->Unlock(game);
}
