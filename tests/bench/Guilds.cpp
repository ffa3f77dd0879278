// The cost of long lists of guilds, of their members and of their lands. Opening and dragging a list of a thousand rows
// is compared with a list of ten. Showing one more page of a search that has found 2,000 guilds is compared with the
// same for 100 guilds, and with the copying and sorting alone. Filling a list of 600 lands is compared with updating
// its rows.
#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/screens/guild/GuildInfoWidget.h"
#include "game/ui/screens/guild/leading/LRBuffWidget.h"
#include "schema/wire/Association.h"
#include "schema/wire/AssociationLand.h"
#include "schema/wire/Avatar.h"
#include "tests/bench/Measuring.h"
#include "tests/support/game/PlayedTown.h"

#include <benchmark/benchmark.h>

#include <algorithm>

namespace {

constexpr int kPage = 50;
constexpr const char* kFound = "Child/SearchWin/Inner/View/Rows";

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

std::shared_ptr<Kivra::AssociationQueryNoti> FindGuilds(int count) {
  auto found = std::make_shared<Kivra::AssociationQueryNoti>();
  for (int i = 0; i < count; i++) {
    auto& guild = *found->AssociationInfos().emplace_back(std::make_shared<Kivra::AssociationInfo>());
    guild.SetAssociationId(i + 1);
    guild.SetAssociationName("Guild " + std::to_string(i));
    guild.SetMemberCount(i * 7 % 31);
  }
  return found;
}

void Guilds_CopiedAndSorted(benchmark::State& state) {
  auto found = FindGuilds(static_cast<int>(state.range(0)) * kPage);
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
  Guild().AssociaInfos = FindGuilds(static_cast<int>(state.range(0)) * kPage);
  auto* screen = WidgetManager::Instance().Get<GuildInfoWidget>();
  screen->ShowSearch();
  auto& rows = screen->object->At<UIReuseGrid>(kFound)->items;
  for (auto _ : state) {
    rows.resize(rows.size() - kPage);  // as it was before the last page came
    screen->ShowSearch();
    QuietFrame();
  }
}
BENCHMARK(Frame_GuildsFound)
    ->ArgName("pages")
    ->Arg(2)
    ->Arg(20)
    ->Arg(41)
    ->Iterations(200)
    ->Unit(benchmark::kMicrosecond);

// Drags the list to and fro over its first ten rows, so that as many rows come into view however long it is.
void Drag(benchmark::State& state, const char* path, float way) {
  auto* list = WidgetManager::Instance().Get<GuildInfoWidget>()->object->At<UIReuseGrid>(path);
  constexpr float kStep = 36;
  float place = 0, step = kStep;
  for (auto _ : state) {
    if (place + step > way || place + step < 0) step = -step;
    place += step;
    list->m_ReuseScrollView->MoveRelative({0, step});
    QuietFrame();
  }
}

void Drag_Guilds(benchmark::State& state) {
  TownWithGuilds town(0);
  GuildInfoWidget::OpenSearch();
  town.Pass(2);
  Guild().AssociaInfos = FindGuilds(static_cast<int>(state.range(0)));
  WidgetManager::Instance().Get<GuildInfoWidget>()->ShowSearch();
  town.Pass(1);
  Drag(state, kFound, 216);
}
BENCHMARK(Drag_Guilds)->ArgName("guilds")->Arg(10)->Arg(1000)->Iterations(1000)->Unit(benchmark::kMicrosecond);

void FillGuild(std::int64_t members) {
  auto& list = Guild().AssociaDetail->AssociationMemberInfo()->AssociationMembers();
  auto first = list.front();
  list.clear();
  for (std::int64_t i = 0; i < members; i++) {
    list.push_back(std::make_shared<Kivra::CommonAvatar>(*first));
    list.back()->SetAvatarId(800'000 + i);
    list.back()->SetIsOnline(i % 3 == 0);
  }
}

void OpenGuild(TownWithGuilds& town, std::int64_t members) {
  GuildInfoWidget::Open();
  town.Pass(2);
  FillGuild(members);
}

void Drag_Members(benchmark::State& state) {
  TownWithGuilds town(9);
  OpenGuild(town, state.range(0));
  WidgetManager::Instance().Get<GuildInfoWidget>()->ShowDetail();
  town.Pass(1);
  Drag(state, "Child/DetailWin/Con/View/Rows", 576);
}
BENCHMARK(Drag_Members)->ArgName("members")->Arg(10)->Arg(1000)->Iterations(1000)->Unit(benchmark::kMicrosecond);

// Measures how long it takes until the screen is shown.
void Open_Members(benchmark::State& state) {
  TownWithGuilds town(9);
  OpenGuild(town, state.range(0));
  for (auto _ : state) {
    state.PauseTiming();
    UIManager::Instance().ChangeToBasicState();
    town.Pass(1);
    state.ResumeTiming();
    GuildInfoWidget::Open();
    QuietFrame();
    QuietFrame();
  }
}
BENCHMARK(Open_Members)->ArgName("members")->Arg(10)->Arg(1000)->Iterations(100)->Unit(benchmark::kMicrosecond);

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
