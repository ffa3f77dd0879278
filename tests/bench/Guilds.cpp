// What long lists of guilds and of their lands cost, each beside its yardstick: one more page of a search that has
// found 2,000 guilds, one of a search that has found a hundred, and the copying and sorting alone; 600 lands that help
// a guild, and the same list drawn once more.
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/guild/GuildInfoWidget.h"
#include "game/ui/screens/guild/leading/LRBuffWidget.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationLand.h"
#include "tests/bench/Measuring.h"
#include "tests/support/game/PlayedTown.h"

#include <benchmark/benchmark.h>

#include <algorithm>

namespace {

constexpr int kPage = 50;

class TownWithGuilds final : public PlayedTown {
 public:
  explicit TownWithGuilds(int guildId) {
    situation = guildId == 0 ? "Village" : "Guild";
    Enter(guildId == 0 ? R"({"Operators": {"Visitors": 0}, "Association": {"AssociationId": 0}})" : "");
    WaitForAnswer("TownLoadFinishedReq");
    Pass(1);
  }

  using PlayedTown::Pass;

 private:
  void TestBody() override {}
};

std::shared_ptr<Kivra::AssociationQueryNoti> FindGuilds(int pages) {
  auto found = std::make_shared<Kivra::AssociationQueryNoti>();
  for (int i = 0; i < pages * kPage; i++) {
    auto& guild = *found->AssociationInfos().emplace_back(std::make_shared<Kivra::AssociationInfo>());
    guild.SetAssociationId(i + 1);
    guild.SetAssociationName("Guild " + std::to_string(i));
    guild.SetMemberCount(i * 7 % 31);
  }
  return found;
}

void Guilds_CopiedAndSorted(benchmark::State& state) {
  auto found = FindGuilds(static_cast<int>(state.range(0)));
  for (auto _ : state) {
    auto guilds = found->AssociationInfos();
    std::ranges::stable_sort(guilds, std::greater(), [](const auto& guild) { return guild->MemberCount(); });
    benchmark::DoNotOptimize(guilds.data());
  }
}
BENCHMARK(Guilds_CopiedAndSorted)->ArgName("pages")->Arg(2)->Arg(41)->Unit(benchmark::kMicrosecond);

void Frame_GuildsFound(benchmark::State& state) {
  TownWithGuilds town(0);
  GuildInfoWidget::OpenSearch();
  town.Pass(2);
  auto found = FindGuilds(static_cast<int>(state.range(0)));
  auto& guild = *DataManager::Instance().AssoicationData;
  for (auto _ : state) {
    guild.AssociaInfos = std::make_shared<Kivra::AssociationQueryNoti>(*found);
    WidgetManager::Instance().Get<GuildInfoWidget>()->ShowSearch();
    QuietFrame();
  }
}
BENCHMARK(Frame_GuildsFound)->ArgName("pages")->Arg(2)->Arg(41)->Iterations(200)->Unit(benchmark::kMicrosecond);

void Frame_HelpingLands(benchmark::State& state) {
  TownWithGuilds town(9);
  LRBuffWidget::Open();
  town.Pass(2);
  auto& screen = *WidgetManager::Instance().Get<LRBuffWidget>();
  auto& lands = screen.lrData.lrLandInfos;
  while (lands.size() < 600) lands.push_back(lands[lands.size() % 12]);
  screen.SetList(true);
  auto* list = screen.Slots->GetComponent<UIReuseGrid>();
  bool isFilledAnew = state.range(0) != 0;
  for (auto _ : state) {
    isFilledAnew ? screen.SetList(true) : list->UpdateAll();
    QuietFrame();
  }
}
BENCHMARK(Frame_HelpingLands)->ArgName("anew")->Arg(0)->Arg(1)->Iterations(200)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
