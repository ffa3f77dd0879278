#include "game/ui/screens/ranking/RankingWidget.h"

#include "engine/platform/Log.h"

void RankingWidget::ShowRankingOfType(UIRankingTab) { engine::Pending("RankingWidget.ShowRankingOfType"); }

void RankingWidget::SetFameRankingMode() { engine::Pending("RankingWidget.SetFameRankingMode"); }

void RankingWidget::SetRankingResultState(std::int64_t, Kivra::Blueprint::RankingCategory,
                                          Kivra::RankingRewardCollectState) {
  engine::Pending("RankingWidget.SetRankingResultState");
}

void RankingWidget::SetFameRankerInfo(std::int64_t, const std::shared_ptr<Kivra::FameRankingRanker>&, std::int32_t) {
  engine::Pending("RankingWidget.SetFameRankerInfo");
}

void RankingWidget::SetRankerInfo(std::int64_t, const std::shared_ptr<Kivra::RankingRanker>&, std::int32_t) {
  engine::Pending("RankingWidget.SetRankerInfo");
}

void RankingWidget::SetRankingResultRecord(const std::vector<std::shared_ptr<Kivra::RankingResultRecord>>&) {
  engine::Pending("RankingWidget.SetRankingResultRecord");
}
