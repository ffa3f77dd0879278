// The edit mode with design tables as long as after many years of the game. A frame in which a plot is dragged is
// compared with one in which the finger rests. A tab of 3,000 decorations is compared with Fill and Frame_Scrolling in
// Lists.cpp.
#include "engine/platform/device/Input.h"
#include "game/data/town/PropManageData.h"
#include "game/design/BlueprintStorage.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "schema/design/Artifact.h"
#include "schema/design/Crop.h"
#include "schema/design/Level.h"
#include "tests/bench/Measuring.h"
#include "tests/game/placing/EditedTown.h"

#include <benchmark/benchmark.h>

namespace {

constexpr std::int32_t kFirstCopy = 9'000'000;

class TownInEditMode final : public EditedTown {
 public:
  TownInEditMode() { EnterOnLawn(); }

  void ListDecorations(std::int64_t count) {
    Lengthen(*Designs().Artifact, count);
    for (const auto& [id, deco] : Designs().Artifact->Records()) {
      if (id >= kFirstCopy) Data().PropInfo->AddFieldDeco(*deco, 1);
    }
    OpenCatalogue(PropSelectWidget::TabArtifactShop);
    catalogue = WidgetManager::Instance().Get<PropSelectWidget>(PropSelectWidget::kID);
  }

  // Scrolls to and fro, by a card in nine frames.
  void ScrollForAFrame() {
    catalogue->uiGrid->m_ReuseScrollView->MoveRelative({frame_++ / 200 % 2 == 0 ? -20.0f : 20.0f, 0});
    QuietFrame();
  }

  void HoldAPlot(std::int64_t crops) {
    Lengthen(*Designs().Crop, crops);
    OpenCatalogue(PropSelectWidget::TabFarmTree);
    DragCard(Designs().Farm->Records().begin()->first, {9, 7});
    from_ = PointOf(GridPos(9, 7));
    way_ = PointOf(GridPos(14, 7)) - from_;
    finger.Press(from_);
  }

  // Holds the plot over a new cell in every frame, or always over the same one.
  void HoldForAFrame(bool drags) {
    engine::Input::TouchMove(0, from_ + way_ * (drags ? static_cast<float>(frame_++ % 6) / 5 : 0));
    QuietFrame();
  }

  static void ForgetLessons() {
    Designs().Tutorial->Records().clear();
    CutsceneManager::Instance().CreateTutorialScenes();
  }
  static bool IsHolding() { return Held() != nullptr; }
  static engine::Vector3 PlaceOfPlot() {
    return std::dynamic_pointer_cast<UIStatePlaceOutdoorBase>(UIManager::Instance().GetUIStateBase())
        ->targetObj->Position();
  }

  engine::Ref<PropSelectWidget> catalogue;

 private:
  void TestBody() override {}

  // Adds `count` copies of its first row to the table.
  template <class Table>
  static void Lengthen(Table& table, std::int64_t count) {
    auto first = table.Records().begin()->second;
    for (std::int32_t id = kFirstCopy; id < kFirstCopy + count; id++) {
      auto copy = std::make_shared<typename decltype(first)::element_type>(*first);
      copy->SetID(id);
      table.Records()[id] = copy;
    }
  }

  engine::Vector2 from_, way_;
  int frame_ = 0;
};

void Frame_HoldingAPlot(benchmark::State& state) {
  TownInEditMode town;
  town.HoldAPlot(state.range(1));
  if (!town.IsHolding()) return state.SkipWithError("The finger holds no plot");
  int cells = 0;
  for (auto _ : state) {
    engine::Vector3 before = town.PlaceOfPlot();
    town.HoldForAFrame(state.range(0) != 0);
    cells += town.PlaceOfPlot() != before;
  }
  state.counters["cells"] = cells;
}
BENCHMARK(Frame_HoldingAPlot)
    ->ArgNames({"drags", "crops"})
    ->Args({0, 0})
    ->Args({1, 0})
    ->Args({1, 3000})
    ->Iterations(1000)
    ->Unit(benchmark::kMicrosecond);

// For each new cell the game looks whether a lesson is due.
void Frame_DraggingAPlot(benchmark::State& state) {
  TownInEditMode town;
  if (state.range(0) == 0) town.ForgetLessons();
  town.HoldAPlot(0);
  if (!town.IsHolding()) return state.SkipWithError("The finger holds no plot");
  for (auto _ : state) town.HoldForAFrame(true);
}
BENCHMARK(Frame_DraggingAPlot)->ArgName("lessons")->Arg(0)->Arg(1)->Iterations(600)->Unit(benchmark::kMicrosecond);

void FillCatalogue(benchmark::State& state) {
  TownInEditMode town;
  town.ListDecorations(state.range(0));
  for (auto _ : state) town.catalogue->ChangeTabIndex(PropSelectWidget::TabArtifactShop);
  state.counters["cards"] = static_cast<double>(town.catalogue->uiGrid->Items().size());
}
BENCHMARK(FillCatalogue)->Arg(30)->Arg(3000)->Iterations(100)->Unit(benchmark::kMicrosecond);

void Frame_ScrollingCatalogue(benchmark::State& state) {
  TownInEditMode town;
  town.ListDecorations(state.range(0));
  for (auto _ : state) town.ScrollForAFrame();
  state.counters["cells"] = town.catalogue->uiGrid->object->ChildCount();
}
BENCHMARK(Frame_ScrollingCatalogue)->Arg(30)->Arg(3000)->Iterations(1000)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
