// Searches for long ways through a town of 200 by 200 nodes, up to 30 percent of which are walls.

#include "engine/platform/time/Clock.h"
#include "tests/support/TextGrid.h"

#include <benchmark/benchmark.h>

#include <random>

using namespace engine;

namespace {

// Puts a new grid into the shared path finder and returns it; the path finder owns it, as the grid
// is moved in. The seed is fixed, so the same argument always gives the same walls. With 2, a
// remainder of 0 or 1 makes a wall, about 20 percent of the nodes; with 0 there are none.
TextGrid& Town(int wallsInTen) {
  Clock::TurnByHand();
  PathFinder::Active().Reset();
  // Far above the 40,000 nodes of the grid, so that this limit does not spread a search over
  // several steps.
  PathFinder::Active().nodesPerFrame = 1 << 30;
  std::mt19937 random(1);
  std::vector<std::string> rows(200, std::string(200, '.'));
  for (auto& row : rows) {
    for (char& letter : row) letter = static_cast<int>(random() % 10) < wallsInTen ? '#' : '.';
  }
  // The searches end in these corners, so they must stay open whatever the random numbers have put
  // there.
  rows[0][0] = rows[199][199] = '.';
  auto& grid = PathFinder::Active().AddGraph(std::make_unique<TextGrid>(rows));
  PathFinder::Active().Scan();
  return grid;
}

void CornerToCorner(benchmark::State& state) {
  TextGrid& grid = Town(static_cast<int>(state.range(0)));
  std::size_t nodes = 0, known = 0;
  for (auto _ : state) {
    auto path = std::make_shared<Path>();
    path->start = {0, 0, 0};
    path->end = {199, 0, 199};
    PathFinder::Active().Request(path, [&](Path& found) { nodes = found.nodes.size(); });
    PathFinder::Active().Step();
  }
  // Counted after the timed loop, so it shows what the last search has left in the search tree.
  for (auto& node : grid.nodes) known += PathFinder::Active().FindInSearchTree(node) != nullptr;
  state.counters["length"] = static_cast<double>(nodes);
  state.counters["nodes seen"] = static_cast<double>(known);
}
BENCHMARK(CornerToCorner)->Arg(0)->Arg(2)->Arg(3)->Unit(benchmark::kMicrosecond);

void NoWay(benchmark::State& state) {
  TextGrid& grid = Town(2);
  // Closes the 3 by 3 nodes at the far corner except the corner itself. The goal stays an open
  // node, but no open node is left beside it.
  for (int x = 197; x < 200; x++) {
    for (int z = 197; z < 200; z++)
      grid.rows[static_cast<std::size_t>(z)][static_cast<std::size_t>(x)] = x == 199 && z == 199 ? '.' : '#';
  }
  GraphUpdate update({{100, 0, 100}, {100, 1, 100}});
  grid.UpdateArea(update);
  std::string error;
  for (auto _ : state) {
    auto path = std::make_shared<Path>();
    path->end = {199, 0, 199};
    PathFinder::Active().Request(path, [&](Path& found) { error = found.error; });
    PathFinder::Active().Step();
  }
  state.SetLabel(error);
}
BENCHMARK(NoWay)->Unit(benchmark::kMicrosecond);

void Scan(benchmark::State& state) {
  Town(2);
  for (auto _ : state) PathFinder::Active().Scan();
  state.SetItemsProcessed(state.iterations() * 200 * 200);
}
BENCHMARK(Scan)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
