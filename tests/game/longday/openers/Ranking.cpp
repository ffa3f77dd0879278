/*
 * Opens the ranking screens in the Village. The match screen shows the current individual ranking
 * from the game's data, while the result and reward screens are given records built here, so no
 * ranking has to end first.
 */
#include "schema/design/Ranking.h"
#include "game/ui/screens/ranking/DeliverRewardWidget.h"
#include "game/ui/screens/ranking/DeliverWidget.h"
#include "game/ui/screens/ranking/IndividualRankingMatchWidget.h"
#include "game/ui/screens/ranking/RankingWidget.h"
#include "game/ui/screens/ranking/results/RankingResultWidget.h"
#include "game/ui/screens/ranking/results/RankingRewardWidget.h"
#include "schema/wire/IndividualRanking.h"
#include "schema/wire/Ranking.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

// The widget opens on a server's answer, so the current ranking is wrapped in one.
void OpenMatch(std::string_view) {
  auto answer = std::make_shared<Kivra::IndividualRankingBagAck>();
  answer->SetIndividualRanking(DataManager::Instance().CurrentIndividualRanking.Value());
  IndividualRankingMatchWidget::Open(answer);
}

// Returns a new reward for ranks 4 to 100 at each call, so the two in the reward screen's list are
// separate objects.
std::shared_ptr<Kivra::RankingReward> SomeReward() {
  auto reward = std::make_shared<Kivra::RankingReward>();
  reward->SetRankMin(4);
  reward->SetRankMax(100);
  reward->SetCoin(1'000'000);
  reward->SetRankingAddGolden(1250);
  return reward;
}

void OpenResults(std::string_view) {
  auto result = std::make_shared<Kivra::RankingResultRecord>();
  result->SetCategory(Kivra::Blueprint::RankingCategory::Boom);
  // Rank 100 is the last that the reward's range still covers.
  result->SetRank(100);
  result->SetRankingReward(SomeReward());
  // The same record is listed twice, which gives the screen more than one result to go through.
  RankingResultWidget::Open({result, result});
}

const ScreenOpener kRanking[] = {
    {RankingWidget::kID, ViewWith<RankingWidget>([](auto& view) { view.SetFameRankingMode(); })},
    {RankingResultWidget::kID, OpenResults},
    {RankingRewardWidget::kID,
     [](auto) { RankingRewardWidget::Open(Kivra::Blueprint::RankingCategory::Boom, {SomeReward(), SomeReward()}, 5); }},
    {IndividualRankingMatchWidget::kID, OpenMatch},
    {DeliverWidget::kID, [](auto) { DeliverWidget::Open(); }},
    {DeliverRewardWidget::kID, [](auto) { DeliverRewardWidget::Open({2, 20120, 4}); }},
};
const ScreenOpeners kRankingScreens(OpenedIn::Village, kRanking);

}  // namespace
