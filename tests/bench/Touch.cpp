// The cost of a finger: a frame in which it drags a new plot, which must stay within 1.5 times an idle frame of the
// same town; a step of a sweep that has taken 300 plots, compared with the bare ray cast with which the step begins;
// and what 500 rounds through the touch states leave behind, which must be nothing.
#include "engine/physics/Physics.h"
#include "engine/platform/device/Input.h"
#include "engine/platform/log/Census.h"
#include "engine/render/camera/Camera.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/foundation/LayerDef.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "tests/bench/Measuring.h"
#include "tests/game/interaction/PlayedModes.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

namespace {

class TouchedTown final : public PlayedModes {
 public:
  explicit TouchedTown(std::string name, const std::string& patch = "") {
    situation = std::move(name);
    Arrive(patch);
    Pass(10);
  }

  using PlayedModes::finger;
  using PlayedModes::GoInto;
  using PlayedModes::LiveStates;
  using PlayedModes::Pass;
  using PlayedModes::RoundIndoors;
  using PlayedModes::RoundOutdoors;

  // Lets the finger hold a new plot in the middle of the screen.
  void TakeNewPlot() {
    auto placing =
        std::make_shared<UIStatePlaceOutdoor>(1009, IdentifierType::Farm, engine::Vector3(640, 360, 0), 0, 0, 0, 0, 0);
    UIManager::Instance().ChangeState(placing);
    Pass(1);
    finger.Press(GameManager::Scene->MainCamera()->WorldToScreen(placing->targetObj->Position()).XY());
    finger.Move({840, 360});
    Pass(1);
  }

 private:
  void TestBody() override {}
};

// Returns a patch that adds plots to the usual town, which has some 50 things.
std::string WithEmptyPlots(int count) {
  return fmt::format(R"({{"Player": {{"Silo": {{"SiloItemList": {{"0": {{"SiloItemCount": 1000}}}}}}}}, "Operators":
      {{"Crowds": [{{"Sort": "Farm", "Count": {}, "Thing": {{"FarmRef": 1009, "TownRef": 1}}}}]}}}})",
                     count);
}

// Measures frames without drawing. The finger moves in a circle, and is over another cell every few frames.
void Frame(benchmark::State& state) {
  bool isBig = state.range(0) == 2000, isDragging = state.range(1) != 0;
  TouchedTown town(isBig ? "BigTown" : "", isBig ? "" : WithEmptyPlots(150));
  if (isDragging) town.TakeNewPlot();
  auto placing = std::dynamic_pointer_cast<UIStatePlaceOutdoor>(UIManager::Instance().GetUIStateBase());
  GridPos cell;
  int cells = 0;
  float angle = 0;
  for (auto _ : state) {
    angle += 0.05f;
    if (placing) {
      engine::Input::TouchMove(0, {640 + 200 * std::cos(angle), 360 + 100 * std::sin(angle)});
      cells += std::exchange(cell, placing->targetPos()) != placing->targetPos();
    }
    QuietFrame();
  }
  state.counters["cells"] = cells;
  if (placing) town.finger.Release();
}
BENCHMARK(Frame)
    ->ArgNames({"things", "dragging"})
    ->ArgsProduct({{200, 2000}, {0, 1}})
    ->Iterations(600)
    ->Unit(benchmark::kMicrosecond);

// The seed stays over the plot that was added to the sweep last, which takes the longest search.
void SweepStep(benchmark::State& state) {
  TouchedTown town("", WithEmptyPlots(300));
  UIManager& ui = UIManager::Instance();
  auto sowing = std::make_shared<UIStateCropSeed>(nullptr, 50001);
  ui.ChangeState(sowing);
  ui.ItemDragStart();
  engine::SceneObject* last = nullptr;
  int taken = 0;
  for (const auto& [number, plot] : FarmManager::Instance().Ctrls) {
    if (!sowing->CanMultiTargetCandidate(plot->GetSceneObject())) continue;
    last = plot->GetSceneObject();
    sowing->AddToMultiTargetSelection(last, false);
    taken++;
  }
  if (!last) return state.SkipWithError("No plot takes the seed.");
  GameManager::Scene->CameraController->SetLookAtTarget(last);
  GameManager::Scene->CameraController->FlushCamera();
  town.Pass(2);

  engine::Camera* camera = GameManager::Scene->MainCamera();
  engine::Vector2 point = camera->WorldToScreen(last->Position()).XY();
  engine::SceneObject* seed = engine::SceneObject::New("Seed");
  seed->SetLocalPosition(engine::Vector3(GUIUtil::ScreenPointToUIScreen(WidgetManager::Instance().GetWidth(), point)));
  engine::Ray ray = camera->ScreenRay(point);
  if (ui.ItemDragMove(seed, false) != last) state.SkipWithError("The seed misses its plot.");
  for (auto _ : state) {
    if (state.range(0)) {
      benchmark::DoNotOptimize(engine::Physics::SphereCast(ray, 0.1f, 100, static_cast<int>(LayerDef::maskForTouch)));
    } else {
      benchmark::DoNotOptimize(ui.ItemDragMove(seed, false));
    }
  }
  state.counters["plots"] = taken;
  ui.ChangeToBasicState();
  ui.ItemDragRelease();
}
BENCHMARK(SweepStep)->ArgName("bareCast")->Arg(0)->Arg(1)->Iterations(20000)->Unit(benchmark::kMicrosecond);

void LeftBehindByModes(benchmark::State& state) {
  TouchedTown town("");
  bool isIndoors = state.range(0) != 0;
  if (isIndoors) town.GoInto(IdentifierType::House);
  auto play = [&](int rounds) {
    for (int round = 0; round < rounds; round++) isIndoors ? town.RoundIndoors() : town.RoundOutdoors();
    town.Pass(5);
  };
  play(20);  // fills the pools
  auto before = engine::Census::Take();
  for (auto _ : state) play(500);
  state.SetLabel(engine::Census::GrowthSince(before));
  state.counters["states"] = static_cast<double>(town.LiveStates());
}
BENCHMARK(LeftBehindByModes)->ArgName("indoors")->Arg(0)->Arg(1)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
