/*
 * Measures what a frame costs with a scrolling list at rest, while it scrolls and while it is
 * refreshed, and what filling the list costs, each with 100 and with 10,000 rows. List builds a
 * small scene with a camera, a clipped panel and a grid, and clears it again when it is destroyed.
 * Frames applies a change before each frame and reports the allocations per frame, which come from
 * a replaced operator new.
 */
#include "engine/platform/device/Screen.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/ui/framework/lists/TestCell.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <memory>
#include <new>

// Counts every allocation of the process.
static std::size_t allocations = 0;
// The default array form of new calls this one, so arrays are counted too.
void* operator new(std::size_t size) {
  allocations++;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
// The memory comes from malloc above, so it must go back through free.
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {

using engine::SceneObject;
namespace Scenes = engine::Scenes;
using engine::Clock::TurnByHand;

// A list whose rows have a frame and a text each. Seven rows are in view.
struct List {
  explicit List(std::int64_t rows) {
    TurnByHand();
    Scenes::Reset();
    engine::Screen::SetSize(1280, 720);
    SceneObject* top = SceneObject::New("UI Root");
    top->AddComponent<engine::InterfaceRoot>();
    SceneObject::New("Camera", top)->AddComponent<engine::Camera>();
    // The panel is 500 points high and a row takes 76; 500 / 76 is about 6.6, hence the seven rows
    // in view.
    SceneObject* panel = SceneObject::Instantiate(
        engine::Template::Read("<object name=\"List\"><Panel clips=\"true\" clipSize=\"400 500\"/>"
                               "<UIReuseScrollView movement=\"Vertical\"/><object name=\"Grid\" position=\"0 250 0\">"
                               "<UIReuseGrid m_ReuseScrollView=\"..\" m_cellWidth=\"400\" m_cellHeight=\"76\"/>"
                               "</object></object>")
            ->Root(),
        top);
    view = panel->GetComponent<UIReuseScrollView>();
    grid = panel->GetComponentInChildren<UIReuseGrid>();
    grid->m_ScrollViewPrefab = engine::Template::Read(
        "<object name=\"Row\"><Sprite size=\"400 70\"/><TestCell label=\"Label\"/>"
        "<object name=\"Label\"><Label size=\"380 60\" depth=\"1\"/></object></object>");
    grid->InitData();
    Fill(rows);
    // These frames run before Frames takes its first counts, so their allocations are left out of
    // the result.
    for (int i = 0; i < 5; i++) Scenes::RunFrame();
  }
  ~List() { Scenes::Reset(); }

  void Fill(std::int64_t rows) const {
    grid->ClearItem(false);
    for (std::int64_t i = 0; i < rows; i++) grid->AddItem(std::make_shared<ItemCellData>(), false);
    grid->UpdateAll();
  }

  // Both point into the scene, so they must not be used after Scenes::Reset.
  UIReuseScrollView* view;
  UIReuseGrid* grid;
};

template <class Change>
void Frames(benchmark::State& state, Change change) {
  List list(state.range(0));
  int cells = list.grid->object->ChildCount();
  std::size_t before = allocations, frames = 0;
  for (auto _ : state) {
    change(list, frames++);
    Scenes::RunFrame();
  }
  // The average includes what the change itself allocates, not just the frame.
  state.counters["allocations"] = static_cast<double>(allocations - before) / static_cast<double>(frames);
  state.counters["cells"] = list.grid->object->ChildCount();
  // The grid must serve new rows with the cells it had at the start, so a different number of
  // children fails the run.
  if (list.grid->object->ChildCount() != cells) state.SkipWithError("Scrolling made new cells");
}

void Frame_AtRest(benchmark::State& state) {
  Frames(state, [](auto&, auto) {});
}
// Scrolls by twenty points a frame, down and up again. About every fourth frame brings a new row.
void Frame_Scrolling(benchmark::State& state) {
  // Frames 0 to 199 move by 20 and frames 200 to 399 by -20. That is 4,000 points each way, less
  // than the 7,600 that 100 rows take up.
  Frames(state,
         [](List& list, std::size_t frame) { list.view->MoveRelative({0, frame / 200 % 2 == 0 ? 20.0f : -20.0f}); });
}
void Frame_RefreshAll(benchmark::State& state) {
  Frames(state, [](List& list, auto) { list.grid->UpdateAll(); });
}
void Fill(benchmark::State& state) {
  List list(0);
  // No frame runs here. From the second pass on, the time includes clearing the rows of the pass
  // before.
  for (auto _ : state) list.Fill(state.range(0));
}
BENCHMARK(Frame_AtRest)->Arg(100)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(Frame_Scrolling)->Arg(100)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(Frame_RefreshAll)->Arg(100)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(Fill)->Arg(100)->Arg(10000)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
