// How long a player waits if everything is cached and the sandbox answers: from the start of the process to the title,
// and from the touch of the guest button until the town's data are there. The decoding alone is measured for
// comparison. Also measures a frame of the game in which there is nothing to do. Frames come 60 times a second, as on a
// screen.
#include "engine/platform/files/Files.h"
#include "engine/platform/files/Preferences.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/design/BlueprintStorage.h"
#include "sandbox/Sandbox.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/game/StartedGame.h"

#include <benchmark/benchmark.h>

#include <functional>

using engine::Clock::RealTime;

namespace {

constexpr double kFrame = 1.0 / 60;

// Runs frames until the condition holds. Returns the seconds that the frames took, without the pauses between them.
double Play(const std::function<bool()>& condition, int& frames) {
  double worked = 0;
  while (!condition()) {
    double begin = RealTime();
    engine::MainThread::RunPosted();
    engine::Scenes::RunFrame();
    worked += RealTime() - begin;
    frames++;
    for (double left = kFrame; left > 0 && !condition(); left = begin + kFrame - RealTime()) {
      engine::MainThread::WaitAndRunPosted(left);
    }
  }
  return worked;
}

bool IsTitleThere() {
  engine::SceneObject* title = engine::Scenes::Find("Title");
  return title && title->IsActive();
}
bool IsTownThere() { return DataManager::Instance().Town != nullptr; }

void Report(benchmark::State& state, double worked, int frames) {
  state.counters["frames"] = frames;
  state.counters["work_ms"] = worked * 1000;
}

void Start_IconToTitle(benchmark::State& state) {
  auto sandbox = Sandbox::Start();
  for (auto _ : state) {
    engine::Preferences::Instance().Clear();
    double begin = RealTime();
    StartedGame game(sandbox->EntryMetaUrl());
    int frames = 0;
    double worked = Play(IsTitleThere, frames);
    state.SetIterationTime(RealTime() - begin);
    Report(state, worked, frames);
  }
}

// A guest who has agreed to the terms, and whose device has the archives.
class Guest {
 public:
  Guest() {
    EnterTown();
    game_ = nullptr;
  }
  // Starts the game and plays up to the title.
  void Start() {
    game_ = nullptr;
    engine::Preferences::Instance().Clear();
    engine::Preferences::Instance().SetInt("SamePrivacyPoicy_key", 1);
    game_ = std::make_unique<StartedGame>(sandbox_->EntryMetaUrl());
    Play(IsTitleThere, frames);
    // The town server needs a moment between a good-bye and the next sign-in, which is not to be measured.
    double until = RealTime() + 1;
    Play([until] { return RealTime() > until; }, frames);
  }
  // Touches the guest button, and plays until the town's data are there. Returns the seconds that the frames took,
  // without the pauses between them.
  double TouchButton() {
    frames = 0;
    engine::Scenes::Find("Guest")->SendMessage("OnClick");
    return Play(IsTownThere, frames);
  }
  void EnterTown() {
    Start();
    TouchButton();
  }

  int frames = 0;

 private:
  std::unique_ptr<Sandbox> sandbox_ = Sandbox::Start();
  std::unique_ptr<StartedGame> game_;
};

void Start_GuestToTown(benchmark::State& state) {
  Guest guest;
  for (auto _ : state) {
    guest.Start();
    double begin = RealTime();
    double worked = guest.TouchButton();
    state.SetIterationTime(RealTime() - begin);
    Report(state, worked, guest.frames);
  }
}

void Start_DecodeTables(benchmark::State& state) {
  Guest guest;
  guest.EnterTown();
  for (auto _ : state) BlueprintStorage::Instance().Load();
}

void Start_IdleFrame(benchmark::State& state) {
  Guest guest;
  guest.Start();
  for (auto _ : state) GameManager::Update();
}

BENCHMARK(Start_IconToTitle)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(5);
BENCHMARK(Start_GuestToTown)->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(5);
BENCHMARK(Start_DecodeTables)->Unit(benchmark::kMillisecond);
BENCHMARK(Start_IdleFrame)->Unit(benchmark::kMicrosecond);

}  // namespace

int main(int argc, char** argv) {
  engine::MainThread::Claim();
  TemporaryFolder folder;
  engine::Files::SetFolders(folder.Path() + "/data", folder.Path() + "/cache", "");
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
  engine::Scenes::Reset();
}
