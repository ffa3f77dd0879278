// The cost of townsfolk who talk: a frame of the three managers that look after them, which must grow no faster than
// their number; a text with a parameter, compared with plain formatting; and what is left behind after many changes of
// town, which must be the same as after one.
#include "engine/platform/time/Clock.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/npc/NPCManager.h"
#include "game/npc/PerceptionManager.h"
#include "game/npc/TriggerManager.h"
#include "game/npc/agents/AgentManager.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/world/helpers/MathFunctions.h"
#include "tests/support/game/PlayedTown.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <malloc.h>

namespace {

class TalkativeTown final : public PlayedTown {
 public:
  explicit TalkativeTown(int visitors) {
    Enter();
    WaitForAnswer("TownLoadFinishedReq");
    auto& avatars = AvatarManager::Instance();
    engine::Vector2 here = avatars.GetPlayerCharacter()->currentPosition;
    for (int i = 0; i < visitors; ++i) {
      auto visitor = std::make_shared<AvatarData>(1000 + i);
      visitor->Appearence->CopyFrom(*Me().Appearence);
      visitor->Position = {Town().TownRefID, {}, here.x, here.y + 2, MathFunctions::InvalidHeight};
      avatars.PlaceAvatar(avatars.SetFriendOnline(visitor), false, false);
    }
    Pass(3);
  }

  // Unloads and loads the townsfolk, as a change of town does.
  void Repopulate() {
    AgentManager::Instance().UnloadTown(true);
    NPCManager::Instance().UnloadTown(true);
    NPCManager::Instance().Load();
    NPCManager::Instance().RegisterAgents();
    Pass(1);
  }

 private:
  void TestBody() override {}
};

// The player keeps moving, so that the managers keep checking who is near.
void Managers(benchmark::State& state) {
  TalkativeTown town(static_cast<int>(state.range(0)));
  float step = 0.01f;
  for (auto _ : state) {
    AvatarManager::Instance().GetPlayerCharacter()->currentPosition.x += step;
    step = engine::Clock::FrameCount() % 62 < 31 ? 0.01f : -0.01f;
    engine::Clock::Turn(1.0 / 60);
    engine::Clock::BeginFrame();
    PerceptionManager::Instance().Update();
    DialogManager::Instance().Update();
    AgentManager::Instance().Update();
  }
}
BENCHMARK(Managers)->Arg(10)->Arg(100)->Iterations(3000)->Unit(benchmark::kMicrosecond);

void ParameterByBlackboard(benchmark::State& state) {
  BehaviorTree::Blackboard blackboard;
  for (auto _ : state) benchmark::DoNotOptimize(blackboard.GetStringFromExpr("Shall we call you {$0}?", "Wren"));
}
BENCHMARK(ParameterByBlackboard);

void ParameterByFormat(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(fmt::format(fmt::runtime("Shall we call you {0}?"), "Wren"));
}
BENCHMARK(ParameterByFormat);

void LeftBehind(benchmark::State& state) {
  TalkativeTown town(0);
  auto before = static_cast<double>(mallinfo2().uordblks);
  for (auto _ : state) {
    for (int i = 0; i < state.range(0); ++i) town.Repopulate();
  }
  state.counters["agents"] = static_cast<double>(AgentManager::Instance().Agents().size());
  state.counters["pollers"] = TriggerManager::Instance().PollerCount();
  state.counters["bytes"] = static_cast<double>(mallinfo2().uordblks) - before;
}
BENCHMARK(LeftBehind)->Arg(1)->Arg(20)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
