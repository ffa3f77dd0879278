// The cost of reading a map, of building its path graph, and of placing things; and the bytes that 50 visits to a room
// leave behind, which must not keep growing.

#include "engine/pathfinding/PathFinder.h"
#include "tests/game/rooms/PlayedRooms.h"
#include "tests/support/TextGrid.h"
#include "tests/support/game/CellsTest.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

namespace {

// A map whose sides are `times` times as long as the town's.
struct Meadow : CellsTest {
  explicit Meadow(std::int64_t times) { LoadTown(std::vector(136 * times, std::string(192 * times, 'e'))); }
  void TestBody() override {}
  using CellsTest::grids;
  using CellsTest::LoadRoom;
  PropGrids* shed = Make<PropGrids>(
      R"(<PropGrids dimension="2 2" gridOccupant="PathObstacle" serializedValues="true,true,true,true"/>)");
};

void LoadMap(benchmark::State& state) {
  Meadow meadow(1);
  for (auto _ : state) meadow.grids.LoadOutdoor(1);
  state.SetItemsProcessed(state.iterations() * 192 * 136);
}
BENCHMARK(LoadMap)->Unit(benchmark::kMillisecond);

// Measures the scan of the graphs. The town's graph is compared with the plainest graph of as many nodes.
void MeasureScans(benchmark::State& state) {
  for (auto _ : state) engine::PathFinder::Active().Scan();
  double nodes = 0;
  for (auto& graph : engine::PathFinder::Active().Graphs()) nodes += graph->CountNodes();
  state.counters["nodes"] = nodes;
  state.counters["per node"] = {nodes, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert};
}

void ScanMap(benchmark::State& state) {
  Meadow meadow(1);
  MeasureScans(state);
}
BENCHMARK(ScanMap)->Unit(benchmark::kMillisecond);

void ScanPlainGrid(benchmark::State& state) {
  engine::PathFinder::Active().Reset();
  engine::PathFinder::Active().AddGraph(std::make_unique<TextGrid>(std::vector(136, std::string(192, '.'))));
  MeasureScans(state);
  engine::PathFinder::Active().Reset();
}
BENCHMARK(ScanPlainGrid)->Unit(benchmark::kMillisecond);

// The cost must not grow with the map.
void Place2000Props(benchmark::State& state) {
  Meadow meadow(state.range(0));
  for (auto _ : state) {
    for (int i = 0; i < 2000; i++) {
      meadow.shed->object->SetPosition({static_cast<float>(i % 50 * 3 - 75), 0, static_cast<float>(i / 50 * 3 - 60)});
      meadow.grids.SetOccupied(true, *meadow.shed);
    }
  }
}
BENCHMARK(Place2000Props)->Arg(1)->Arg(2)->Unit(benchmark::kMillisecond);

void EnterRoom(benchmark::State& state) {
  Meadow meadow(1);
  for (auto _ : state) meadow.LoadRoom(10, 10);
}
BENCHMARK(EnterRoom)->Unit(benchmark::kMicrosecond);

struct TownWithHouse : PlayedRooms {
  TownWithHouse() { Arrive(); }
  void TestBody() override {}
  void VisitHouse() {
    GoInto(IdentifierType::House);
    GoOut();
  }
};

void LeftBehindByRooms(benchmark::State& state) {
  TownWithHouse town;
  town.VisitHouse();  // fills the pools
  auto before = static_cast<double>(mallinfo2().uordblks);
  for (auto _ : state) {
    for (int visit = 1; visit <= 50; ++visit) {
      town.VisitHouse();
      if (visit % 10 == 0)
        state.counters["after " + std::to_string(visit)] = static_cast<double>(mallinfo2().uordblks) - before;
    }
  }
}
BENCHMARK(LeftBehindByRooms)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
