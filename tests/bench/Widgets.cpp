/*
 * Measures a frame of a screen full of widgets while it rests, moves as a whole or changes one
 * text, and also the making of such a screen. The frame benchmarks share one loop that applies a
 * change, runs the scene once and reports the allocations per frame, counted by the replaced
 * global operator new. Each benchmark builds its own screen. Building and destroying one resets
 * the global scenes, so two screens must not exist at once.
 */
#include "engine/platform/device/Screen.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Atlas.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/touch/EventCamera.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <memory>
#include <new>
#include <string>
#include <vector>

// Counts every allocation of the process. A screen on which nothing moves must not need any.
static std::size_t allocations = 0;
// The library's array and nothrow forms call this one by default, so they are counted too. Direct
// calls of malloc are not.
void* operator new(std::size_t size) {
  allocations++;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace engine {
namespace {

// A screen full of sprites, each with a text. A fifth of the texts are anchored to their sprite's object.
struct Interface {
  explicit Interface(int widgets) {
    Clock::TurnByHand();
    Scenes::Reset();
    Screen::SetSize(1280, 720);
    SceneObject* top = SceneObject::New("UI Root");
    top->AddComponent<InterfaceRoot>();
    SceneObject* eye = SceneObject::New("Camera", top);
    eye->AddComponent<Camera>();
    eye->AddComponent<EventCamera>();
    panel = SceneObject::New("Panel", top)->AddComponent<Panel>();
    auto atlas = std::make_shared<Atlas>(std::make_shared<Texture>(64, 64));
    atlas->Add("Frame", {0, 0, 30, 30}, {10, 10, 10, 10});
    // Each pass makes two widgets, a sprite and a label, so 500 widgets are 250 rows.
    for (int i = 0; i < widgets; i += 2) {
      SceneObject* row = SceneObject::New("row", panel->object);
      row->SetLocalPosition({static_cast<float>(i % 20) * 60 - 600, static_cast<float>(i / 20) * 25 - 300});
      auto* sprite = row->AddComponent<Sprite>();
      sprite->atlas = atlas;
      sprite->spriteName = "Frame";
      sprite->style = Sprite::Style::Sliced;
      auto* label = labels.emplace_back(SceneObject::New("label", row)->AddComponent<Label>());
      label->text = "Item " + std::to_string(i);
      if (i % 10 == 0) label->AnchorTo(row);
    }
    // The first frames run here, before Frames reads its counter, so what they set up does not
    // spoil the figures per frame. Create_500Widgets does include them.
    for (int i = 0; i < 5; i++) Scenes::RunFrame();
  }
  ~Interface() { Scenes::Reset(); }

  Panel* panel;
  std::vector<Label*> labels;
};

template <class Change>
void Frames(benchmark::State& state, int widgets, Change change) {
  Interface interface(widgets);
  // Read after the screen is built, so that only allocations inside the loop count.
  std::size_t before = allocations, frames = 0;
  for (auto _ : state) {
    change(interface, frames++);
    Scenes::RunFrame();
  }
  state.counters["allocations"] = static_cast<double>(allocations - before) / static_cast<double>(frames);
}

void Frame_NoWidgets(benchmark::State& state) {
  Frames(state, 0, [](auto&, auto) {});
}
void Frame_500WidgetsAtRest(benchmark::State& state) {
  Frames(state, 500, [](auto&, auto) {});
}
void Frame_500WidgetsOnAMovingPanel(benchmark::State& state) {
  Frames(state, 500, [](Interface& interface, std::size_t frame) {
    interface.panel->object->SetLocalPosition({static_cast<float>(frame % 100), 0});
  });
}
void Frame_500WidgetsAndAClock(benchmark::State& state) {
  Frames(state, 500,
         [](Interface& interface, std::size_t frame) { interface.labels[0]->text = std::to_string(frame % 60); });
}
void Create_500Widgets(benchmark::State& state) {
  // The screen dies at the end of each pass, so its destruction is measured as well.
  for (auto _ : state) Interface interface(500);
}
BENCHMARK(Frame_NoWidgets)->Unit(benchmark::kMicrosecond);
BENCHMARK(Frame_500WidgetsAtRest)->Unit(benchmark::kMicrosecond);
BENCHMARK(Frame_500WidgetsOnAMovingPanel)->Unit(benchmark::kMicrosecond);
BENCHMARK(Frame_500WidgetsAndAClock)->Unit(benchmark::kMicrosecond);
BENCHMARK(Create_500Widgets)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine

BENCHMARK_MAIN();
