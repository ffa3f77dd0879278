/*
 * Runs the season pass page with its two tabs, the level rewards and the lottery. Start draws the
 * page and subscribes to the pass and ticket data, so later changes redraw the panel that is
 * showing. The season countdown refreshes the times and asks for the next season's data at its
 * end; new data with another end date starts a new countdown. While the reward list moves,
 * LateUpdate keeps GradeItem on the next step reward beyond the visible cells. The draw buttons
 * hand over to BattleTicketGachaResultWidget.
 */
#include "game/ui/screens/pass/BattleTicketWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/data/DataManager.h"
#include "game/data/events/BattleTicketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/BattleTicketRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/content/URLTexture.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/screens/pass/BattleTicketGachaResultWidget.h"
#include "game/ui/screens/pass/BattleTicketLotteryPoolWidget.h"
#include "game/ui/screens/pass/BattleTicketRewardSlot.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/wire/BattleTicket.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

static const engine::Declares<BattleTicketWidget> declaredBattleTicketWidget("BattleTicketWidget", [](auto& type) {
  using Page = BattleTicketWidget;
  type.Field("RewardTab", &Page::RewardTab);
  type.Field("LotteryTab", &Page::LotteryTab);
  type.Field("RewardPanel", &Page::RewardPanel);
  type.Field("LotteryPanel", &Page::LotteryPanel);
  type.Field("Level", &Page::Level);
  type.Field("Title", &Page::Title);
  type.Field("Exp", &Page::Exp);
  type.Field("RewardTime", &Page::RewardTime);
  type.Field("Time", &Page::Time);
  type.Field("Count", &Page::Count);
  type.Field("ExpBar", &Page::ExpBar);
  type.Field("ExpBar_Future", &Page::ExpBar_Future);
  type.Field("ExpBar_Future_Lock", &Page::ExpBar_Future_Lock);
  type.Field("S_RewardTag", &Page::S_RewardTag);
  type.Field("BtnGradeUp", &Page::BtnGradeUp);
  type.Field("RewardList", &Page::RewardList);
  type.Field("RewardGrid", &Page::RewardGrid);
  type.Field("GradeItem", &Page::GradeItem);
  type.Field("ButtonGrid", &Page::ButtonGrid);
  type.Field("battleImg", &Page::battleImg);
  type.Operation("OnClickRewardTab", &Page::OnClickRewardTab);
  type.Operation("OnClickLotteryTab", &Page::OnClickLotteryTab);
  type.Operation("OnClickGradeUp", &Page::OnClickGradeUp);
  type.Operation("OnClickOnekeyGet", &Page::OnClickOnekeyGet);
  type.Operation("OnClickOneLottery", &Page::OnClickOneLottery);
  type.Operation("OnClickAllLottery", &Page::OnClickAllLottery);
  type.Operation("OnClickPool", &Page::OnClickPool);
  type.Operation("OnClickClose", &Page::OnClickClose);
});

static BattleTicketData& SeasonPass() { return *DataManager::Instance().BattleTicketData; }

void BattleTicketWidget::Start() {
  // The resting position, from which UpdateNextGradeItem measures scrolling. It has to be read
  // before the list moves.
  listStart_ = RewardList->object->LocalPosition().x;
  RewardList->onDragStarted.Add([this] { isRewardListDragMoving = true; });
  // Tracking ends when the list stops rather than when the finger lifts, so GradeItem also follows
  // the list as it glides to a halt.
  RewardList->onStoppedMoving.Add([this] { isRewardListDragMoving = false; });
  OnUpdateView();
  CountDownSeason();
  SeasonPass()
      .ChangedAt
      .Subscribe([this] {
        UpdateShownPanel();
        // The pass data changes for many reasons, such as new experience. Comparing the end dates
        // restarts the countdown for a new season alone.
        if (SeasonPass().EndAt != countedEnd_) CountDownSeason();
      })
      .EndWith(this);
  // ShowTimes also writes the number of lottery tickets, which is why a ticket change calls it.
  Me().Ticket->FxChangedAt.Subscribe([this] { ShowTimes(); }).EndWith(this);
}

// Counts down to the end of the season. A few seconds after it, the next season is requested once.
void BattleTicketWidget::CountDownSeason() {
  constexpr double kGrace = 10;
  // Remembered so that the subscription in Start can tell when the season has changed.
  countedEnd_ = SeasonPass().EndAt;
  countdown_ = Countdown(countedEnd_.AddSeconds(kGrace), 1, [this](engine::TimeSpan) { ShowTimes(); }, AskForSeason);
}

void BattleTicketWidget::AskForSeason() {
  NetworkHelper::SendGetGetBattleTicketCfgReq();
  NetworkHelper::SendGetBattleTicketInfoReq();
}

void BattleTicketWidget::ShowTimes() {
  // Cut off at zero, so the countdown's extra seconds after the end show no negative time and
  // count as over.
  engine::TimeSpan left = std::max(SeasonPass().EndAt - ServerNow(), engine::TimeSpan());
  bool isOver = left == engine::TimeSpan();  // the next season's data has not arrived yet
  std::string time =
      isOver ? "" : StringUtil::GetUIString("BattleTicket_Lottery_Time") + StringUtil::GetShortTimeSpanString(left);
  RewardTime->text = time;
  Time->text = time;
  Count->text =
      StringUtil::GetUIString("BattleTicket_Lottery_Count") + std::to_string(SeasonPass().LotteryTicketCount());
  // The button only requests the new season, so it is enabled when the current season is over. The advanced pass is
  // sold elsewhere.
  BtnGradeUp->GetComponent<TButtonEnabler>()->enableButton = isOver;
}

// ---- The tabs

void BattleTicketWidget::OnUpdateView() { CurPage == Page::Lottery ? OnClickLotteryTab() : OnClickRewardTab(); }

void BattleTicketWidget::ShowTab(bool isLottery) {
  for (auto [tab, isOn] : {std::pair(RewardTab.Get(), !isLottery), {LotteryTab.Get(), isLottery}}) {
    tab->At("On")->SetActive(isOn);
    tab->At("Off")->SetActive(!isOn);
  }
  RewardPanel->SetActive(!isLottery);
  LotteryPanel->SetActive(isLottery);
}

void BattleTicketWidget::UpdateShownPanel() {
  // A data change keeps the player's place in the list. It goes to the start only if the grid has
  // not been filled yet.
  LotteryPanel->IsActiveSelf() ? UpdateLotteryPanel() : UpdateRewardPanel(RewardGrid->Items().empty());
}

void BattleTicketWidget::OnClickRewardTab() {
  ShowTab(false);
  // Opening the tab takes the list back to its start, unlike a refresh through UpdateShownPanel.
  UpdateRewardPanel(true);
}

void BattleTicketWidget::OnClickLotteryTab() {
  ShowTab(true);
  UpdateLotteryPanel();
}

// ---- The levels

void BattleTicketWidget::UpdateRewardPanel(bool isResetPosition) {
  const auto& rows = Me().BattleTicketCfg;
  // Until the level rows have arrived the panel stays as it is. ShowProgress and
  // UpdateNextGradeItem would have nothing to work with.
  if (rows.empty()) return;
  const BattleTicketData& pass = SeasonPass();
  ShowTimes();
  ShowProgress();
  Title->text = StringUtil::GetUIString(pass.SeasonName);
  S_RewardTag->GetComponent<engine::Widget>()->color =
      pass.IsAdvance ? engine::Color(1, 1, 1, 1) : engine::Color::Black();
  S_RewardTag->At("Lock")->SetActive(!pass.IsAdvance);
  BtnGradeUp->SetActive(pass.IsCanGradeUp());
  // Has to follow the change to BtnGradeUp, so that the remaining buttons are laid out for what is
  // now visible.
  ButtonGrid->Reposition();

  std::vector<std::shared_ptr<BattleTicketRewardCellData>> cells;
  for (const auto& row : rows) cells.push_back(std::make_shared<BattleTicketRewardCellData>(row));
  RewardGrid->Fill(cells, isResetPosition ? UIReuseGrid::Place::Start : UIReuseGrid::Place::Kept);
  isRewardListDragMoving = false;
  // Called directly, because LateUpdate does this just while the list is moving.
  UpdateNextGradeItem();
}

void BattleTicketWidget::ShowProgress() {
  const auto& rows = Me().BattleTicketCfg;
  const BattleTicketData& pass = SeasonPass();
  // A level beyond the table is shown as the last row: level 52 with 50 rows becomes 50. The
  // lookup below relies on the rows being in level order from 1.
  auto shown = std::min(pass.Level, static_cast<std::int32_t>(rows.size()));
  Level->text = std::to_string(shown);
  // Below level 1 there is no row to read, so the bars keep their values.
  if (shown < 1) return;
  const Kivra::BattleTicketCfg& row = *rows[static_cast<std::size_t>(shown) - 1];
  auto part = [&row](std::int64_t exp) {
    // A row that needs no experience gives an empty bar instead of a division by zero.
    return row.Exp() == 0 ? 0 : static_cast<float>(exp) / static_cast<float>(row.Exp());
  };
  ExpBar->SetValue(part(pass.Exp));
  Exp->text = fmt::format("{}/{}", pass.Exp, row.Exp());
  // The experience that the player can still reach today. Not shown if that is beyond the end of the level.
  std::int64_t reach = std::int64_t{row.DayMaxExp()} + pass.Exp - pass.DayAccumulateExp;
  float future = reach > row.Exp() ? 0 : part(reach);
  ExpBar_Future->SetValue(future);
  ExpBar_Future_Lock->SetActive(future != 0);
  engine::Vector3 place = ExpBar_Future_Lock->LocalPosition();
  // Here x is counted from the middle of the bar. On a bar 400 wide, 0.62 puts the lock at 0.12 *
  // 400 = 48, and a full bar at 200.
  place.x = (future - 0.5f) * ExpBar_Future->foreground->Width();
  ExpBar_Future_Lock->SetLocalPosition(place);
}

void BattleTicketWidget::LateUpdate() {
  // The grid may not be set up yet when the first drag arrives, hence IsInit.
  if (isRewardListDragMoving && RewardGrid->IsInit()) UpdateNextGradeItem();
}

void BattleTicketWidget::UpdateNextGradeItem() {
  int count = static_cast<int>(RewardGrid->Items().size());
  if (count == 0) return;
  // The content moves left as the player scrolls on, so x falls and this grows.
  float scrolled = listStart_ - RewardList->object->LocalPosition().x;
  float end = (RewardList->GetPanel()->Size().x + scrolled) / static_cast<float>(RewardGrid->m_cellWidth);
  // Finds the last cell in view, even if partly hidden. With cells of 100 in a panel of 500,
  // scrolling by 130 gives 6.3 and index 6. Scrolling by 100 gives exactly 6, and the 0.01 keeps
  // rounding errors from counting the cell that merely touches the edge. The clamp covers pulling
  // the list past either end.
  int last = std::clamp(static_cast<int>(std::ceil(end - 0.01f)) - 1, 0, count - 1);
  auto cell = std::static_pointer_cast<BattleTicketRewardCellData>(RewardGrid->GetItem(last));
  GradeItem->UpdateData(GetNextGradeCellData(*cell));
}

// Picks the first step reward above the given level, or the last row if there is none. With steps
// at 5, 10 and 20, level 7 leads to 10; from level 20 on it is the final row. The items must not
// be empty, which UpdateNextGradeItem checks.
std::shared_ptr<BattleTicketRewardCellData> BattleTicketWidget::GetNextGradeCellData(
    const BattleTicketRewardCellData& last) const {
  const auto& items = RewardGrid->Items();
  auto next = std::ranges::find_if(items, [&last](const auto& item) {
    // The cast is unchecked and relies on UpdateRewardPanel filling the grid with this cell type.
    const auto& row = *static_cast<const BattleTicketRewardCellData&>(*item).Ref;
    return row.Level() > last.Ref->Level() && row.StepReward();
  });
  return std::static_pointer_cast<BattleTicketRewardCellData>(next == items.end() ? items.back() : *next);
}

void BattleTicketWidget::OnClickOnekeyGet() {
  if (SeasonPass().IsGotedCurrentAllReward()) {
    return AskPlayer::Okay(StringUtil::GetUIString("BattleTicket_Reward_GotedAllTip"));
  }
  // With the last flag set the request covers all levels, so the level is given as 0. Advanced
  // prizes are included if the player has the advanced pass when the request is built.
  NetworkHelper::Pay([] { return NetworkHelper::SendGetBattleTicketRewardReq(0, SeasonPass().IsAdvance, true); });
}

void BattleTicketWidget::OnClickGradeUp() {
  // Matches the condition under which ShowTimes enables the button, so a tap before the end does
  // nothing.
  if (ServerNow() >= SeasonPass().EndAt) AskForSeason();
}

// ---- The lottery

void BattleTicketWidget::UpdateLotteryPanel() {
  ShowTimes();
  const auto& events = Me().BattleTicketEventList;
  // Shows the picture of the first event. Without events the present picture stays.
  if (!events.empty()) battleImg->GetComponent<URLTexture>()->Load(events.front()->ImageUrl(), "", true, false);
}

// Draw checks the tickets itself and reports a shortage, so neither draw button tests them here.
void BattleTicketWidget::OnClickOneLottery() { BattleTicketGachaResultWidget::Draw(1); }
void BattleTicketWidget::OnClickAllLottery() { BattleTicketGachaResultWidget::Draw(10); }
void BattleTicketWidget::OnClickPool() { WidgetManager::Instance().Show<BattleTicketLotteryPoolWidget>(); }
void BattleTicketWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }
