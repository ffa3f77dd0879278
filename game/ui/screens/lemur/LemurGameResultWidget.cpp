/*
 * Shows how a lemur game ended: a row for each player, the player's own reward, and the score bar
 * filled with the final result. Awake() copies the result and the reward's deadline from the game
 * data, and OnSetupView() builds the screen from these copies. The reward button, back navigation
 * and a timer all lead to OnClickReward(), which collects the reward and closes the screen.
 * OnBeginShrink() collects too, for the other ways of closing, and Collect() lets only the first
 * of these calls send a request.
 */
#include "game/ui/screens/lemur/LemurGameResultWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/town/TownData.h"
#include "game/net/requests/LemurGameRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/lemur/LemurGameHUDWidget.h"
#include "schema/wire/Common.h"
#include "schema/wire/LemurGame.h"

#include <fmt/format.h>

#include <algorithm>

static const engine::Declares<LemurGameResultWidget, PopupBaseType1> declaredLemurGameResultWidget(
    "LemurGameResultWidget", [](auto& type) {
      type.Field("rankSlotPrefab", &LemurGameResultWidget::rankSlotPrefab);
      type.Operation("OnClickReward", &LemurGameResultWidget::OnClickReward);
      // Back navigation runs the handler of the reward button, so leaving this way collects the
      // reward as well.
      type.Operation("OnNavigateBack", &LemurGameResultWidget::OnClickReward);
      type.Operation("OnPressTicket", &LemurGameResultWidget::OnPressTicket);
      type.Operation("OnReleaseTicket", &LemurGameResultWidget::OnReleaseTicket);
    });
static const engine::Declares<LemurGameResultSlot> declaredLemurGameResultSlot("LemurGameResultSlot");

void LemurGameResultWidget::Awake() {
  const LemurGameData& game = *DataManager::Instance().Town->LemurGame;
  // Shares ownership of the result, so the screen keeps it even if the game data later points to
  // another one. The methods below use it without a null check, so it must be set before the view
  // is set up.
  GameResult = game.Result;
  RewardExpireAt = game.RewardEndAt.Value();
}

void LemurGameResultWidget::Start() { SetupViewTransform(object->At("DRT")); }

void LemurGameResultWidget::OnSetupView() {
  auto* rows = viewTransform->At<engine::Grid>("rank/panel/grid");
  for (int number = 0; const auto& player : GameResult->PlayerList()) {
    engine::SceneObject* row = engine::SceneObject::Instantiate(rankSlotPrefab->Root(), rows->object);
    // Two digits keep the order by name equal to the order of the list: "09" sorts before "10",
    // while "9" would sort after it.
    row->SetName(fmt::format("{:02}", number++));
    row->GetComponent<LemurGameResultSlot>()->UpdateSlot(*player);
  }
  rows->Reposition();
  ShowReward();

  constexpr double kSecondsToSpare = 3;
  // Collects shortly before the deadline, so that the request has time to arrive. A reward that
  // ends at 12:00:10 is collected at 12:00:07.
  TimerManager::Instance()
      .RunAt(RewardExpireAt.AddSeconds(-kSecondsToSpare), [this] { OnClickReward(); })
      .EndWith(this);

  WidgetManager& widgets = WidgetManager::Instance();
  // A bar that is already on screen is told to play the result. A new one gets it through the
  // callback instead, because GameResult has to be set before the bar's Start().
  if (widgets.IsActive(LemurGameHUDWidget::kID)) {
    widgets.Get<LemurGameHUDWidget>()->Play(GameResult);
  } else {
    widgets.Show<LemurGameHUDWidget>([this](LemurGameHUDWidget* bar) { bar->GameResult = GameResult; });
  }
}

std::shared_ptr<Kivra::LemurGamePlayer> LemurGameResultWidget::FindRanked() const {
  const auto& players = GameResult->PlayerList();
  auto mine = std::ranges::find_if(players, [](const auto& player) {
    // An entry with rank 0 is skipped even if it is the player's own. ShowReward() and
    // OnPressTicket() then treat the player as having no reward.
    return player->Rank() > 0 && player->PlayerId() == DataManager::Instance().MyAvatarID;
  });
  return mine == players.end() ? nullptr : *mine;
}

void LemurGameResultWidget::ShowReward() {
  auto mine = FindRanked();
  auto ticket = mine ? mine->ScoreRewardTicket() : nullptr;
  engine::SceneObject* reward = viewTransform->At("reward");
  // `mine` is tested first, so a player without a rank gets neither part. Each part also needs an
  // amount above zero, and one can be shown without the other.
  bool hasTicket = ticket && ticket->Count() > 0, hasFame = mine && mine->RankRewardFame() > 0;
  reward->At("grid/ticket")->SetActive(hasTicket);
  if (hasTicket) {
    reward->At<engine::Label>("grid/ticket/qty")->text = ToNumberString(ticket->Count());
    reward->At<engine::TextureWidget>("grid/ticket/icon")->texture =
        ResourceHelper::GetTicketIconTextureById(ticket->ItemRef());
  }
  reward->At("grid/fame")->SetActive(hasFame);
  if (hasFame) reward->At<engine::Label>("grid/fame/qty")->text = ToNumberString(mine->RankRewardFame());
  // Comes last, when it is settled which cells of the grid are active.
  reward->At<engine::Grid>("grid")->Reposition();
}

void LemurGameResultWidget::OnClickReward() {
  if (!IsExpanded()) return;
  Collect();
  UIManager& ui = UIManager::Instance();
  // In the tutorial only this screen is hidden, and the state of the UI is left alone.
  ui.IsTutorialMode() ? Hide() : ui.ChangeToBasicState();
}

void LemurGameResultWidget::Collect() {
  // Sets the flag and tests its former value in one step: the first call sees false and goes on,
  // later ones see true and return. Without it, a click would send two requests, one here and one
  // from OnBeginShrink().
  if (std::exchange(isCollected_, true)) return;
  // The result may be shown again after another screen has replaced this one. The reward was collected then, so the
  // servers refuse the second request, and the player is not told.
  NetworkHelper::SendLemurGameRewardCollect({}, nullptr);
}

void LemurGameResultWidget::OnPressTicket() {
  auto mine = viewTransform ? FindRanked() : nullptr;  // the player may press the ticket before the screen is set up
  if (!mine || !mine->ScoreRewardTicket()) return;
  TItem ticket{TItemType::Ticket, mine->ScoreRewardTicket()->ItemRef(), mine->ScoreRewardTicket()->Count()};
  ticket.ShowTooltip(viewTransform->At("reward/grid/ticket"), {.tellsStock = true});
}

void LemurGameResultWidget::OnReleaseTicket() { TItem::HideTooltip(); }

void LemurGameResultWidget::OnBeginShrink() {
  Collect();  // in case another screen has replaced this one
  // OnSetupView() has shown the bar or taken over a running one, so it is hidden together with
  // this screen.
  WidgetManager::Instance().Hide(LemurGameHUDWidget::kID);
}

void LemurGameResultSlot::UpdateSlot(const Kivra::LemurGamePlayer& player) {
  bool isMe = player.PlayerId() == DataManager::Instance().MyAvatarID;
  object->At<engine::Label>("Name")->text = player.Nickname();
  object->At<engine::Label>("Point")->text = ToNumberString(player.PlayerScore());
  object->At("Frame")->SetActive(!isMe);
  object->At("FrameMe")->SetActive(isMe);
}
