// A frame with a ranking of 100 rows, compared with one of 10 rows, and a frame in the hall of fame.
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "game/data/DataManager.h"
#include "game/data/social/RankingListData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/chat/CommentSlot.h"
#include "game/ui/screens/ranking/RankingWidget.h"
#include "game/ui/screens/ranking/board/RankingList.h"
#include "schema/design/Ranking.h"
#include "schema/wire/Ranking.h"
#include "tests/bench/Measuring.h"
#include "tests/support/game/PlayedTown.h"

#include <benchmark/benchmark.h>

namespace {

// Enters a town when constructed, with the given JSON as changes to its situation. The benchmarks
// create it directly and run its frames themselves, so the test body stays empty.
class TownWithRankings final : public PlayedTown {
 public:
  explicit TownWithRankings(const std::string& patch = "") { Enter(patch); }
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
  // Cuts or fills up the list to exactly 10 or 100 places, so the number of rows does not depend
  // on how many the town's data holds.
  ranking.places.resize(static_cast<std::size_t>(state.range(0)));
  auto* list = WidgetManager::Instance().Get<RankingWidget>()->rankingList.Get();
  list->ShowPlaces(ranking, UIRankingTab::DailyRanking, kVisitors);
  // Lets time pass after the list has been filled, so that the work of showing new rows stays out
  // of the measured frames.
  town.Pass(1);
  for (auto _ : state) QuietFrame();
}
// With a fixed number of iterations the library does not repeat the function to find one, so a
// town is not built again for each attempt.
BENCHMARK(Frame_Ranking)->ArgName("rows")->Arg(10)->Arg(100)->Iterations(1000)->Unit(benchmark::kMicrosecond);

// The hall of fame with 50 comments and the models of three players, compared with 50 such comments alone.
void Frame_FameHall(benchmark::State& state) {
  // Used for both variants, so that they differ only in what surrounds the comments.
  constexpr int kComments = 50;
  std::string comments;
  for (int i = 0; i < kComments; i++)
    comments += std::string(i ? ", " : "") + R"({"WriterId": 1, "Text": "So bright"})";
  TownWithRankings town(R"({"Society": {"FameHalls": {"1": [)" + comments + "]}}}");
  if (state.range(0) == 1) {
    UIManager::Instance().ChangeToGUIView<RankingWidget>(
        RankingWidget::kID, GUIViewOption::Default,
        [](RankingWidget& page) { page.ShowRankingOfType(UIRankingTab::FameHall); });
  } else {
    // Without the hall: the comment's template is loaded once and copied 50 times below a plain
    // anchor, with no ranking page opened.
    auto bubble = engine::Resources::Load<engine::Template>("UI/Chat/Comment");
    auto* anchor = WidgetManager::Instance().GetAnchor(0, PanelType::Front, WidgetAnchor::Center);
    for (int i = 0; i < kComments; i++) {
      auto* comment = engine::SceneObject::Instantiate(bubble->Root(), anchor)->GetComponent<CommentSlot>();
      comment->strComment = "So bright";
      // Each comment gets a depth of its own, from 0 to 49.
      comment->depth = i;
    }
  }
  // Both variants wait equally long, so loading and layout that end within this time are not
  // measured.
  town.Pass(20);
  for (auto _ : state) QuietFrame();
}
BENCHMARK(Frame_FameHall)->ArgName("hall")->Arg(0)->Arg(1)->Iterations(1000)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
