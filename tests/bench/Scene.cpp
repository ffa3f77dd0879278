/*
 * Measures how long the scene takes to run a frame with many components or waiting routines, and
 * to create and destroy objects. Beside these stand loops over plain C++ objects of similar number
 * and size, which show how much of the time is the engine's own. The engine's measurements share
 * one global scene, so each resets it before and after its work, and sets up what it needs outside
 * the timed loop unless creation itself is measured.
 */
#include "engine/scene/Scene.h"

#include "engine/platform/time/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/scene/SceneObject.h"

#include <benchmark/benchmark.h>

#include <memory>
#include <string>
#include <vector>

// The cost of the scene. Each figure is compared with that of plain C++ objects.
namespace engine {
namespace {

constexpr int kObjects = 10'000;

struct Plain {
  virtual ~Plain() = default;
  virtual void Update() = 0;
  int count = 0;
};
// There are two kinds of Plain, so that the compiler cannot know which function is called.
struct PlainUp final : Plain {
  void Update() override { count++; }
};
struct PlainDown final : Plain {
  void Update() override { count--; }
};
class Updating : public Component {
 public:
  void Update() override { count++; }
  int count = 0;
};
// Does not override Update, so a frame with these shows what merely having components costs.
class Idle : public Component {
 public:
  int count = 0;
};

void Frame_PlainVirtualCalls(benchmark::State& state) {
  std::vector<std::unique_ptr<Plain>> all;
  for (int i = 0; i < kObjects; i++) all.push_back(std::make_unique<PlainUp>());
  // One object of the other kind among 10,000 is enough to keep the call virtual, while the rest
  // still call the same function.
  if (state.range(0)) all[0] = std::make_unique<PlainDown>();
  for (auto _ : state) {
    for (auto& one : all) one->Update();
    // Makes the compiler treat the counts as read, so that it cannot drop the updates or merge
    // them across iterations.
    benchmark::ClobberMemory();
  }
}
BENCHMARK(Frame_PlainVirtualCalls)->Arg(1)->Unit(benchmark::kMicrosecond);

// Puts one component of type T on each of 10,000 objects. With void it makes no objects, and the
// inner condition keeps AddComponent<void> from being compiled, so the bare cost of a frame
// remains.
template <class T>
void Frame(benchmark::State& state) {
  Clock::TurnByHand();
  Scenes::Reset();
  for (int i = 0; i < (std::is_void_v<T> ? 0 : kObjects); i++) {
    if constexpr (!std::is_void_v<T>) SceneObject::New("tree")->AddComponent<T>();
  }
  Scenes::Run();
  for (auto _ : state) Scenes::RunFrame();
  Scenes::Reset();
}
void Frame_10000Updating(benchmark::State& state) { Frame<Updating>(state); }
void Frame_10000Idle(benchmark::State& state) { Frame<Idle>(state); }
void Frame_Empty(benchmark::State& state) { Frame<void>(state); }
BENCHMARK(Frame_10000Updating)->Unit(benchmark::kMicrosecond);
BENCHMARK(Frame_10000Idle)->Unit(benchmark::kMicrosecond);
BENCHMARK(Frame_Empty)->Unit(benchmark::kMicrosecond);

// An object and three components as large as those of the scene, each allocated by itself.
struct PlainObject {
  std::string name, tag;
  // Fills the struct up to the size of a SceneObject, of which the two strings are already a part.
  char place[sizeof(SceneObject) - 2 * sizeof(std::string)] = {};
};
struct PlainComponent {
  virtual ~PlainComponent() = default;
  // The virtual destructor brings a hidden pointer, which is taken off here so that the whole is
  // as large as Idle.
  char fields[sizeof(Idle) - sizeof(void*)] = {};
};
struct PlainEntry {
  std::unique_ptr<PlainObject> object;
  std::unique_ptr<PlainComponent> components[3];
};
void Create_PlainStructs(benchmark::State& state) {
  for (auto _ : state) {
    // The vector lives inside the iteration, so freeing the 40,000 allocations is timed as well,
    // like the destruction in the engine's counterpart.
    std::vector<PlainEntry> all;
    for (int i = 0; i < kObjects; i++) {
      PlainEntry& entry = all.emplace_back();
      entry.object = std::make_unique<PlainObject>();
      entry.object->name = "tree";
      for (auto& component : entry.components) component = std::make_unique<PlainComponent>();
    }
    benchmark::ClobberMemory();
  }
}
BENCHMARK(Create_PlainStructs)->Unit(benchmark::kMicrosecond);

void Create_10000With3Components(benchmark::State& state) {
  Clock::TurnByHand();
  Scenes::Reset();
  std::vector<SceneObject*> all;
  for (auto _ : state) {
    all.clear();
    for (int i = 0; i < kObjects; i++) {
      SceneObject* object = all.emplace_back(SceneObject::New("tree"));
      for (int c = 0; c < 3; c++) object->AddComponent<Idle>();
    }
    // Objects are destroyed within the iteration, and a frame follows, so that the scene does not
    // grow from one iteration to the next. The pointers are stale from here until the list is
    // cleared.
    for (SceneObject* object : all) object->DestroyNow();
    Scenes::RunFrame();
  }
  Scenes::Reset();
}
BENCHMARK(Create_10000With3Components)->Unit(benchmark::kMicrosecond);

// Waits for about 31 years, so the routine stays suspended during the whole measurement.
Routine Sleep() { co_yield WaitForSeconds(1e9); }

void Frame_100000WaitingRoutines(benchmark::State& state) {
  Clock::TurnByHand();
  Scenes::Reset();
  auto* host = SceneObject::New("host")->AddComponent<Idle>();
  // One component hosts the 100,000 routines, so the frame time reflects waiting routines and not
  // objects.
  for (int i = 0; i < 100'000; i++) host->StartRoutine(Sleep());
  for (auto _ : state) Scenes::RunFrame();
  Scenes::Reset();
}
BENCHMARK(Frame_100000WaitingRoutines)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine

BENCHMARK_MAIN();
