// A frame in which a wheel of fortune turns, compared with one of the same screen at rest. It may cost half as much
// again.
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/effects/TargetSegmentController.h"
#include "game/ui/screens/wheels/RainbowLights.h"
#include "game/ui/screens/wheels/RouletteWidget.h"
#include "tests/bench/Measuring.h"
#include "tests/support/game/PlayedTown.h"

#include <benchmark/benchmark.h>

namespace {

class TownWithWheels final : public PlayedTown {
 public:
  TownWithWheels() { Enter(); }
  using PlayedTown::Pass;

 private:
  void TestBody() override {}
};

void Frame_Wheel(benchmark::State& state) {
  TownWithWheels town;
  RouletteWidget::Open();
  town.Pass(2);
  RainbowLights& wheel = *WidgetManager::Instance().Get<RouletteWidget>()->_rouletteViewController;
  wheel.TargetSegmentController->targetSegmentsB = {1, 2, 3, 4, 5, 6, 7, 8, 1, 2};
  if (state.range(0)) wheel.OnRotateTenTimesClicked();
  for (auto _ : state) QuietFrame();
}
BENCHMARK(Frame_Wheel)->ArgName("turns")->Arg(0)->Arg(1)->Iterations(3000)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
