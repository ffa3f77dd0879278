/*
 * Sends the requests of the lemur game and turns the answers into data changes, log entries,
 * alerts and screens. Most senders pair a request with a handler that passes the answer's change
 * lists to `Apply`. The longest path starts in `SendLemurGameResultInfo`: it finds the player's
 * own entry in the result and picks the result screen, a message that there is no reward, or
 * neither. The two screens are opened by queued interface jobs, so their helpers look at the
 * game's state again when they run.
 */
#include "game/net/requests/LemurGameRequests.h"

#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/containers/FindBy.h"
#include "game/jobs/games/LemurGameJobs.h"
#include "game/net/requests/RequestFrame.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/MessageWidget.h"
#include "schema/wire/Common.h"
#include "schema/wire/LemurGame.h"

namespace NetworkHelper {

namespace {

void HideLemurScoreBar() { WidgetManager::Instance().Hide("LemurGame HUD Widget"); }

// Runs from the queue, so the town may be gone or a tutorial may have started since the answer
// came. The score bar must then be hidden here, because `SendLemurGameResultInfo` left that to the
// result screen, which does not open in this case.
void ShowLemurResult(const std::shared_ptr<Kivra::LemurGameResultInfo>& result) {
  const auto& town = DataManager::Instance().Town;
  if (!town || UIManager::Instance().IsTutorialMode()) return HideLemurScoreBar();
  // The view is opened by its name alone and is passed no result, so the result has to be in the
  // town's data first.
  town->LemurGame->Result = result;
  UIManager::Instance().ChangeToGUIView("LemurGame Result Widget", GUIViewOption::Default);
}

void TellOfNoLemurReward() {
  // Returning without a word leaves no score bar behind: on this path `SendLemurGameResultInfo`
  // has hidden it already.
  if (UIManager::Instance().IsTutorialMode()) return;
  auto fill = [](MessageWidget* shown) {
    shown->SetMessageViewOnUpdateView(StringUtil::GetUIString("lemurgame_msg_no_reward"),
                                      MessageWidget::Alignment::Center);
    shown->SetButtonTypeOnUpdateView(MessageWidget::ButtonType::Okay);
  };
  // `fill` is handed over as a callback and works on the widget it is given as `shown`; only the
  // UI state is set on `message` directly.
  UIManager::Instance().ChangeToGUIView<MessageWidget>(MessageWidget::kID, GUIViewOption::NoDim,
                                                       [fill](MessageWidget& message) {
                                                         message.SetUIStateMode();
                                                         message.SetCallback(fill, {});
                                                       });
}

// Either kind of reward is enough. The ticket may be null, so it is tested before its count is
// read. A ticket with count 0 and fame 5 gives true; no ticket and fame 0 gives false.
bool HasLemurReward(const Kivra::LemurGamePlayer& player) {
  return (player.ScoreRewardTicket() && player.ScoreRewardTicket()->Count() > 0) || player.RankRewardFame() > 0;
}

// Called if the player has nothing to collect. Otherwise they would be told so again behind every door.
void EndPartInLemurGame() {
  const auto& town = DataManager::Instance().Town;
  if (!town) return;
  for (const auto& player : town->LemurGame->Players) {
    // Marks only the client's own copy of the player; no request is sent for it.
    if (player->PlayerID.Value() == DataManager::Instance().MyAvatarID) player->Rewarded = true;
  }
}

}  // namespace

Context SendLemurGameAdd() {
  return Ask<Kivra::LemurGameAddAck>(New<Kivra::LemurGameAddReq>(), [](auto& ack) {
    Apply(ack.LemurGameChangeList());
    // The schedule is optional in the answer, and the job is made only when there is one.
    if (ack.LemurSchedule()) JobHelper::Push(Jobs::ApplyLemurGameSchedule(ack.LemurSchedule()));
    Log(&EventLogManager::OnLemurGameAdd);
  });
}

Context SendLemurGameStart() {
  return Ask<Kivra::LemurGameStartAck>(New<Kivra::LemurGameStartReq>(), [](auto& ack) {
    Apply(ack.LemurGameChangeList());
    Log(&EventLogManager::OnLemurGameStart);
  });
}

Context SendLemurGamePlayerJoin() {
  using enum Kivra::LemurGameResult;
  auto onSuccess = [](auto& ack) {
    Apply(ack.LemurGameChangeList(), ack.AvatarTokenChangeList());
    Log(&EventLogManager::OnLemurGamePlayerJoin);
    Alert("lemurgame_alert_joined");
  };
  // These two refusals have alerts of their own, too few tokens and no room for another player.
  // The alert about joining comes from the success handler, so it is not shown along with them.
  return Ask<Kivra::LemurGamePlayerJoinAck>(New<Kivra::LemurGamePlayerJoinReq>(), onSuccess)
      ->OnCatch(UnderflowToken, [] { Alert("lemurgame_alert_not_enough_token"); })
      ->OnCatch(OverflowPlayer, [] { Alert("lemurgame_alert_full_of_players"); });
}

Context SendLemurGameNoticeSend() {
  return Ask<Kivra::LemurGameNoticeSendAck>(New<Kivra::LemurGameNoticeSendReq>(),
                                            [](auto& ack) { Apply(ack.LemurGameChangeList()); });
}

Context SendLemurGamePlayerHit(std::int32_t gemNo, std::int32_t gemRefID) {
  auto request = New<Kivra::LemurGamePlayerHitReq>();
  // The number is sent as 16 bits, so it must not exceed 32767. `gemRefID` is not sent at all; it
  // is only passed on to the log, next to the full `gemNo`.
  request->SetGemNo(static_cast<std::int16_t>(gemNo));
  return Ask<Kivra::LemurGamePlayerHitAck>(request, [=](auto& ack) {
    Apply(ack.LemurGameChangeList());
    Log(&EventLogManager::OnLemurGamePlayerHit, gemNo, gemRefID);
  });
}

// What happens depends on the player's own entry. With 2 reward tickets and not yet rewarded, the
// result screen opens. With the same tickets but already rewarded, nothing opens. With no tickets
// and no fame, the message appears. Someone who is not in the list sees neither, and the score bar
// is just hidden.
Context SendLemurGameResultInfo() {
  auto onSuccess = [](auto& ack) {
    auto result = ack.LemurGameResultInfo();
    if (!result) return HideLemurScoreBar();
    auto mine = FindBy(result->PlayerList(), &Kivra::LemurGamePlayer::PlayerId, DataManager::Instance().MyAvatarID);
    bool isToCollect = mine && HasLemurReward(*mine) && !mine->Rewarded();
    // The job holds its own copy of `result`, since it runs after this handler has returned.
    if (isToCollect) JobHelper::PushUI(true, [result] { ShowLemurResult(result); });
    if (mine && !HasLemurReward(*mine)) {
      EndPartInLemurGame();
      JobHelper::PushUI(true, [] { TellOfNoLemurReward(); });
    }
    Log(&EventLogManager::OnLemurGameResultInfo, result->PlayerList());
    // The screen with the game's result hides the score bar itself, after filling it once more.
    if (!isToCollect) HideLemurScoreBar();
  };
  // Without this, the score bar would stay on the screen after a failed request.
  return Ask<Kivra::LemurGameResultInfoAck>(New<Kivra::LemurGameResultInfoReq>(), onSuccess)
      ->OnFailure(HideLemurScoreBar);
}

Context SendLemurGameRewardCollect(engine::Vector2 screenPos, GOAction<>::Pointer nextFun) {
  auto onSuccess = [screenPos](auto& ack) {
    // `Acquire` is called inside the log call because its return value is what gets logged. Taking
    // out the log line would also take out the handing over of the reward.
    Log(&EventLogManager::OnLemurGameRewardCollect, Acquire(AssetsOf(ack), screenPos));
  };
  auto tooLate = [] {
    WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "lemurgame_alert_reward_time_out");
  };
  // `BadState` is answered with the alert that the time for collecting is over. `AlreadyRewarded`
  // is caught without a handler, so no message is given for it here, and `nextFun` still follows.
  return Ask<Kivra::LemurGameRewardCollectAck>(New<Kivra::LemurGameRewardCollectReq>(), onSuccess)
      ->OnCatch(Kivra::LemurGameResult::BadState, tooLate)
      ->OnCatch(Kivra::LemurGameResult::AlreadyRewarded)
      ->Then(nextFun);
}

}  // namespace NetworkHelper
