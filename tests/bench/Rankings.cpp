// A frame with a ranking of 100 rows beside one with 10.
#include "game/data/DataManager.h"
#include "game/data/social/RankingListData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/ranking/RankingWidget.h"
#include "game/ui/screens/ranking/board/RankingList.h"
#include "schema/design/Ranking.h"
#include "schema/wire/Ranking.h"
#include "tests/bench/Measuring.h"
#include "tests/support/game/PlayedTown.h"

#include <benchmark/benchmark.h>

namespace {

class TownWithRankings final : public PlayedTown {
 public:
  TownWithRankings() { Enter(); }
  using PlayedTown::Pass;

 private:
  void TestBody() override {}
};

void Frame_Ranking(benchmark::State& state) {
  constexpr auto kVisitors = Kivra::Blueprint::RankingCategory::TownVisitor;
  TownWithRankings town;
  UIManager::Instance().ChangeToGUIView<RankingWidget>(
      RankingWidget::kID, GUIViewOption::Default,
      [](RankingWidget& page) { page.ShowRankingOfType(UIRankingTab::DailyRanking); });
  town.Pass(2);
  ShownRanking ranking(DataManager::Instance().Ranking->GetRankingData(kVisitors));
  ranking.places.resize(static_cast<std::size_t>(state.range(0)));
  auto* list = WidgetManager::Instance().Get<RankingWidget>()->rankingList.Get();
  list->ShowPlaces(ranking, UIRankingTab::DailyRanking, kVisitors);
  town.Pass(1);
  for (auto _ : state) QuietFrame();
}
BENCHMARK(Frame_Ranking)->ArgName("rows")->Arg(10)->Arg(100)->Iterations(1000)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
