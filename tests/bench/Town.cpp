// What the town costs: a frame among 2,000 things while night falls, against one in which nothing happens; the rewards
// of a long sweep against those of a short one; and what many visits to a room leave behind, against one.
#include "engine/platform/Clock.h"
#include "engine/render/Display.h"
#include "game/data/player/AssetBasketData.h"
#include "game/design/BlueprintStorage.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "schema/design/Stuff.h"
#include "tests/game/rooms/PlayedRooms.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

namespace {

class MeasuredTown final : public PlayedRooms {
 public:
  explicit MeasuredTown(std::string name) {
    situation = std::move(name);
    Arrive(R"({"Town": {"TownCreatedAt": "now-00:30:00"}, "Operators": {"Visitors": 0}})");
    Pass(10);
  }

  using PlayedRooms::Pass;
  void BeginNightfall() { Skip(11 * 60); }
  void VisitHouse() {
    GoInto(IdentifierType::House);
    GoOut();
  }

 private:
  void TestBody() override {}
};

// Ten seconds of frames without drawing, and then the draw calls of one that is drawn.
void Frames(benchmark::State& state) {
  MeasuredTown town("BigTown");
  if (state.range(0)) town.BeginNightfall();
  int first = engine::Clock::FrameCount();
  for (auto _ : state) town.Pass(10);
  state.counters["frames"] = engine::Clock::FrameCount() - first;
  engine::Display::Picture();
  state.counters["calls"] = engine::Display::LatestCosts().calls;
  engine::Display::Close();
}
BENCHMARK(Frames)->ArgName("nightfall")->Arg(0)->Arg(1)->Iterations(1)->Unit(benchmark::kMillisecond);

// Until all of it has landed.
void Sweep(benchmark::State& state) {
  MeasuredTown town("");
  const auto& wheat = *BlueprintStorage::Instance().Tables.Stuff->Item(20101);
  for (auto _ : state) {
    AssetBasketData basket;
    for (int plot = 0; plot < state.range(0); ++plot) {
      AssetChangesetManager::Instance().EnqueueRewardEffectStuff(basket, 0, 0, wheat, 2, 0, 0);
    }
    town.Pass(4);
  }
}
BENCHMARK(Sweep)->ArgName("plots")->Arg(0)->Arg(20)->Arg(200)->Iterations(3)->Unit(benchmark::kMillisecond);

void LeftBehindByRooms(benchmark::State& state) {
  MeasuredTown town("");
  town.VisitHouse();  // fills the pools
  auto before = static_cast<double>(mallinfo2().uordblks);
  for (auto _ : state) {
    for (int visit = 0; visit < state.range(0); ++visit) town.VisitHouse();
  }
  state.counters["bytes"] = static_cast<double>(mallinfo2().uordblks) - before;
}
BENCHMARK(LeftBehindByRooms)->ArgName("visits")->Arg(1)->Arg(50)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
