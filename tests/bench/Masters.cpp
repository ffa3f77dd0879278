// Every card in the list of masters is a dressed model with a camera of its own. A frame in which a list of 200 cards
// scrolls is compared with a list of six cards, and with the town alone. The frames are drawn, and the driver's threads
// count too.
#include "engine/render/camera/Camera.h"
#include "engine/render/camera/Display.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/screens/masters/MasterListWidget.h"
#include "tests/bench/Measuring.h"
#include "tests/support/game/PlayedTown.h"

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>
#include <fmt/format.h>

namespace {

class TownOfWorkers final : public PlayedTown {
 public:
  // If there are no masters, the list stays closed.
  explicit TownOfWorkers(int masters) {
    std::string list;
    for (int id = 1; id <= masters; id++) {
      list += fmt::format(
          R"({}{{"MasterId": {}, "Name": "Hollis", "Rarity": 1, "Level": 1, "MountingsList": [100026, 2, 110001]}})",
          id > 1 ? "," : "", id);
    }
    Enter(R"({"Player": {"AvatarMasterList": [)" + list + "]}}");
    WaitForAnswer("TownLoadFinishedReq");
    Pass(5);
    if (masters == 0) return;
    UIManager::Instance().ChangeToGUIView(MasterListWidget::kID, GUIViewOption::Default);
    Pass(1);
    grid_ = Find("MasterListWidget")->GetComponentInChildren<UIReuseGrid>();
  }

  // Scrolls to and fro over the whole list, by a card in ten frames.
  void ScrollForAFrame() {
    if (grid_) {
      float scrolled = -grid_->m_ReuseScrollView->object->LocalPosition().x;
      auto end = static_cast<float>((std::ssize(grid_->Items()) - 5) * grid_->m_cellWidth);
      if (scrolled <= 0 || scrolled >= end) step_ = scrolled <= 0 ? -18 : 18;
      grid_->m_ReuseScrollView->MoveRelative({step_, 0});
    }
    QuietFrame();
  }

 private:
  void TestBody() override {}

  engine::Ref<UIReuseGrid> grid_;
  float step_ = -18;
};

void Frame_ScrollingMasters(benchmark::State& state) {
  TownOfWorkers town(static_cast<int>(state.range(0)));
  if (!engine::Display::OpenOffScreen()) return state.SkipWithError("Nothing can be drawn here");
  auto draw = [&] { town.ScrollForAFrame(), glFinish(); };
  for (int i = 0; i < 20; i++) draw();  // until the shapes are on the GPU
  std::size_t cameras = 0;
  for (auto _ : state) {
    draw();
    cameras = std::max(cameras, engine::Camera::All().size());
  }
  state.counters["cameras"] = static_cast<double>(cameras);
  engine::Display::Close();
}
BENCHMARK(Frame_ScrollingMasters)
    ->Arg(0)
    ->Arg(6)
    ->Arg(200)
    ->Iterations(60)
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
