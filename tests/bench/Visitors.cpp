// The cost of visitors in the big town: a frame with 30 of them standing, walking, and walking out of sight, which must
// be clearly cheaper; and placing one of them again and again, which must not get dearer. Town.cpp compares 30 visitors
// with 10.
#include "engine/render/camera/Display.h"
#include "tests/bench/BigTown.h"
#include "tests/bench/Measuring.h"

#include <benchmark/benchmark.h>

namespace {

enum class Crowd { Absent, Standing, Walking };

// Only a drawn frame tells which visitors are out of sight. Drawing costs the main thread time, too, so each view is
// also measured without visitors for comparison.
void Frame(benchmark::State& state, Crowd crowd) {
  BigTown town;
  town.LetVisitorsIn(crowd == Crowd::Absent ? 0 : 30);
  if (state.range(1)) town.LookAwayFromVisitors();
  if (state.range(0) && !engine::Display::OpenOffScreen()) return state.SkipWithError("Nothing can be drawn here");
  auto frame = [&] {
    if (crowd == Crowd::Walking) town.KeepWalking();
    QuietFrame();
  };
  for (int i = 0; i < 30; i++) frame();  // until the shapes are on the GPU
  for (auto _ : state) frame();
  engine::Display::Close();
}
void Undrawn(benchmark::internal::Benchmark* run) {
  run->ArgNames({"drawn", "unseen"})->Args({0, 0})->Iterations(1200)->Unit(benchmark::kMicrosecond);
}
void Drawn(benchmark::internal::Benchmark* run) {
  run->ArgNames({"drawn", "unseen"})->Args({1, 0})->Args({1, 1})->Iterations(60)->Unit(benchmark::kMicrosecond);
}
BENCHMARK_CAPTURE(Frame, Absent, Crowd::Absent)->Apply(Undrawn);
BENCHMARK_CAPTURE(Frame, Standing, Crowd::Standing)->Apply(Undrawn);
BENCHMARK_CAPTURE(Frame, Walking, Crowd::Walking)->Apply(Undrawn);
BENCHMARK_CAPTURE(Frame, Absent, Crowd::Absent)->Apply(Drawn);
BENCHMARK_CAPTURE(Frame, Walking, Crowd::Walking)->Apply(Drawn);

// The argument is the number of placings before the one that is measured.
void Placing(benchmark::State& state) {
  BigTown town;
  town.LetVisitorsIn(1);
  auto place = [&] {
    AvatarManager::Instance().PlaceAvatar(town.visitors[0], false, false);
    QuietFrame();
  };
  for (int i = 0; i < state.range(0); ++i) place();
  for (auto _ : state) place();
  state.counters["components"] =
      static_cast<double>(town.visitors[0]->Character->object->GetComponentsInChildren<engine::Component>(true).size());
}
BENCHMARK(Placing)->Arg(0)->Arg(49)->Iterations(1)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
