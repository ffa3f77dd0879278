/*
 * Fills the summary, reward and ranking pages of the delivery contest from one server answer. The
 * presenter joins the running contest and the past ones into a single list of rounds. The summary
 * and the rewards describe the first round, while the ranking follows the round chosen in the
 * dropdown. Data may arrive before Start, so SetResponseData then only stores it, and Start draws
 * it after connecting the dropdown's callback.
 */
#include "game/ui/screens/ranking/IndividualRankingMatchWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/ranking/HeaderView.h"
#include "game/ui/screens/ranking/MatchGoods.h"
#include "game/ui/screens/ranking/RankView.h"
#include "game/ui/screens/ranking/RewardView.h"
#include "game/ui/screens/shared/UITabView.h"
#include "schema/design/Ranking.h"
#include "schema/wire/IndividualRanking.h"

#include <fmt/format.h>

using engine::DateTime;
using IndividualRankingMatch::HeaderView;
using IndividualRankingMatch::IndividualRankingItemIconListData;

static const engine::Declares<HeaderView> declaredHeaderView("HeaderView", [](auto& type) {
  type.Field("headerLabel", &HeaderView::headerLabel);
  type.Field("closeButton", &HeaderView::closeButton);
});
static const engine::Declares<SummaryView> declaredSummaryView("SummaryView", [](auto& type) {
  type.Field("limitValueLabel", &SummaryView::limitValueLabel);
  type.Field("rankValueLabel", &SummaryView::rankValueLabel);
  type.Field("pointValueLabel", &SummaryView::pointValueLabel);
  type.Field("slots", &SummaryView::slots);
});
static const engine::Declares<IndividualRankingPresenter> declaredIndividualRankingPresenter(
    "IndividualRankingPresenter", [](auto& type) {
      type.Field("headerView", &IndividualRankingPresenter::headerView);
      type.Field("uiTabView", &IndividualRankingPresenter::uiTabView);
      type.Field("summaryView", &IndividualRankingPresenter::summaryView);
      type.Field("rewardView", &IndividualRankingPresenter::rewardView);
      type.Field("rankView", &IndividualRankingPresenter::rankView);
    });
static const engine::Declares<IndividualRankingMatchWidget, PopupBaseType1> declaredIndividualRankingMatchWidget(
    "IndividualRankingMatchWidget", [](auto& type) {
      type.Field("childTransform", &IndividualRankingMatchWidget::childTransform);
      type.Field("presenter", &IndividualRankingMatchWidget::presenter);
      type.Operation("OnClickClose", &IndividualRankingMatchWidget::OnClickClose);
      type.Operation("OnNavigateBack", &IndividualRankingMatchWidget::OnClickClose);
    });

// Pads each part to two digits and leaves out the year, so five past nine on 7 March becomes
// "03/07 09:05".
static std::string DayAndTime(DateTime time) {
  return fmt::format("{:02}/{:02} {:02}:{:02}", time.Month(), time.Day(), time.Hour(), time.Minute());
}

// -- The first page.

void SummaryView::UpdateContents(const Kivra::IndividualRanking& match) const {
  limitValueLabel->text = fmt::format("{} ~ {}", DayAndTime(match.StartTime()), DayAndTime(match.EndTime()));
  // The player's status can be missing. The page then shows 0 points and "-" as the place.
  const auto& own = match.IndividualRankingAvatarStatus();
  pointValueLabel->text = fmt::format("{} pt", own ? ToNumberString(own->TotalScore()) : "0");
  rankValueLabel->text =
      StringUtil::GetUIString("Individual_Ranking_Rank_Value", own ? std::to_string(own->Rank()) : "-");
  std::vector<std::shared_ptr<IndividualRankingItemIconListData>> icons;
  for (const auto& goods : match.IndividualRankingDetails()) {
    auto& icon = icons.emplace_back(std::make_shared<IndividualRankingItemIconListData>(*goods));
    // Makes UpdateDisplay check the show date, so goods that are not yet revealed keep their
    // question mark on this page. The delivery screen leaves this off.
    icon->IsShowDate = true;
    // The lambda owns a copy of the item, because the press comes after the loop has ended. The
    // tooltip appears on the press and goes away on the release.
    icon->OnPressIcon = [item = TItem{TItemType::Stuff, goods->StuffRef()}](engine::SceneObject* target) {
      item.ShowTooltip(target, {.offersShortCut = true, .tellsStock = true});
    };
    icon->OnReleaseIcon = [] { TItem::HideTooltip(true); };
  }
  if (!icons.empty()) slots->Fill(icons);
}

// -- All pages.

void IndividualRankingPresenter::SetResponseData(const Kivra::IndividualRankingBagAck& answer) {
  // Works on a copy, so the running contest can be put in front without changing the answer. If
  // round 8 is running and the past rounds are 7 and 6, the list is 8, 7, 6, and index 0 means
  // round 8. With no running contest, index 0 is the first past round.
  std::vector<std::shared_ptr<Kivra::IndividualRanking>> rounds = answer.PastIndividualRankingsAll();
  if (answer.IndividualRanking()) rounds.insert(rounds.begin(), answer.IndividualRanking());
  // An answer with no rounds keeps the earlier data.
  if (rounds.empty()) return;
  rounds_ = std::move(rounds);
  // Set together with rounds_, so match_ is null only while rounds_ is empty.
  // OnPastSelectionChanged relies on this.
  match_ = rounds_.front();
  // Only the first round needs its goods filled in, because the summary is the page that lists
  // them and it shows no other round.
  IndividualRankingMatch::ListAllGoods(*match_);
  if (isStarted_) UpdateViews();
}

void IndividualRankingPresenter::Start() {
  // Connected before the first drawing, so that a choice in the dropdown reaches the presenter
  // from then on.
  rankView->OnPastSelectionChanged = [this](int round) { OnPastSelectionChanged(round); };
  isStarted_ = true;
  UpdateViews();
}

void IndividualRankingPresenter::UpdateViews() const {
  rankView->SetPastDropdown(rounds_);
  // No contest has arrived yet. The empty ranking brings up the label for an empty list, and -1
  // stands for an unknown player.
  if (!match_) {
    rankView->UpdateContents({}, -1);
    return rankView->SetReportText("");
  }
  summaryView->UpdateContents(*match_);
  std::vector<std::shared_ptr<Kivra::Blueprint::IndividualRankingReward>> rewards;
  // Several records can share a reward ID, one contest's rewards being a group of them, so the
  // whole table is searched.
  for (const auto& [id, reward] : Designs().IndividualRankingReward->Records()) {
    if (reward->RewardId() == match_->RewardId()) rewards.push_back(reward);
  }
  if (!rewards.empty()) rewardView->UpdateContents(rewards);
  // The dropdown was just set to its first entry, so the ranking must show round 0 as well. A new
  // answer therefore also ends the viewing of an earlier round.
  OnPastSelectionChanged(0);
}

void IndividualRankingPresenter::OnPastSelectionChanged(int round) const {
  // Besides rejecting a bad index, this guards the use of match_ below: with no rounds every index
  // is out of range.
  if (round < 0 || round >= static_cast<int>(rounds_.size())) return;
  const auto& chosen = *rounds_[static_cast<std::size_t>(round)];
  // The player's ID comes from the first round even when another is chosen, so that their row can
  // be found in that ranking too.
  const auto& own = match_->IndividualRankingAvatarStatus();
  rankView->UpdateContents(chosen.IndividualRankingRanks(), own ? own->AvatarId() : -1);
  UpdateReportLabel(chosen);
}

void IndividualRankingPresenter::UpdateReportLabel(const Kivra::IndividualRanking& round) const {
  // A time that still equals the default DateTime means there is no report to date, and the empty
  // text hides the label.
  if (round.MidReportAggregatedTime() == DateTime()) return rankView->SetReportText("");
  // An ended round is labelled with its end time, any other with the time of its interim report.
  bool isFinal = round.Status() == Kivra::IndividualRankingStatus::Ended;
  rankView->SetReportText(
      isFinal ? fmt::format("{} {}", StringUtil::GetUIString("Individual_Ranking_Final_Results"),
                            DayAndTime(round.EndTime()))
              : StringUtil::GetUIString("Individual_Ranking_Interim_Results", DayAndTime(round.MidReportTime())));
}

// -- The screen.

void IndividualRankingMatchWidget::Open(std::shared_ptr<Kivra::IndividualRankingBagAck> answer) {
  // The lambda shares ownership of the answer, which keeps it alive until the view takes it.
  UIManager::Instance().ChangeToGUIView<IndividualRankingMatchWidget>(
      [answer](IndividualRankingMatchWidget& view) { view.SetResponseData(answer); });
}

void IndividualRankingMatchWidget::SetResponseData(const std::shared_ptr<Kivra::IndividualRankingBagAck>& answer) {
  // Without an answer the presenter keeps no contest, which UpdateViews handles by showing an
  // empty ranking.
  if (answer) presenter->SetResponseData(*answer);
}
