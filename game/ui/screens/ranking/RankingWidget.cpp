#include "game/ui/screens/ranking/RankingWidget.h"

#include "engine/platform/Log.h"

void RankingWidget::ShowRankingOfType(UIRankingTab) { engine::Pending("RankingWidget.ShowRankingOfType"); }

void RankingWidget::SetFameRankingMode() { engine::Pending("RankingWidget.SetFameRankingMode"); }
