// What visitors cost in the big town: a frame with so many of them standing, walking, and walking out of sight, which
// has to grow no faster than their number; and placing one of them again and again, which must not get dearer.
#include "engine/platform/Clock.h"
#include "engine/render/Display.h"
#include "engine/scene/Scene.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/MathFunctions.h"
#include "tests/support/game/PlayedTown.h"

#include <benchmark/benchmark.h>

namespace {

class CrowdedTown final : public PlayedTown {
 public:
  explicit CrowdedTown(int count) {
    situation = "BigTown";
    Enter();
    WaitForAnswer("TownLoadFinishedReq");
    auto& avatars = AvatarManager::Instance();
    for (int i = 0; i < count; ++i) {
      auto visitor = std::make_shared<AvatarData>(1000 + i);
      visitor->Appearence->CopyFrom(*Me().Appearence);
      engine::Vector3 place = Spot(i, false);
      visitor->Position = {Town().TownRefID, {}, place.x, place.z, MathFunctions::InvalidHeight};
      avatars.PlaceAvatar(avatars.SetFriendOnline(visitor), false, false);
      visitors.push_back(visitor);
    }
    Pass(3);
  }

  void LookAway() {
    GameManager::Scene->CameraController->SetLookAtTarget(Spot(0, false) + engine::Vector3(0, 0, 50));
    Pass(3);
  }

  // To and fro.
  void KeepWalking() {
    for (int i = 0; i < std::ssize(visitors); ++i) {
      CharacterBase& character = *visitors[i]->Character;
      if (!character.IsArrived(false)) continue;
      character.MoveTo(Spot(i, engine::Distance(character.object->Position(), Spot(i, false)) < 2));
    }
  }

  std::vector<std::shared_ptr<AvatarData>> visitors;

 private:
  void TestBody() override {}

  static engine::Vector3 Spot(int index, bool isFarEnd) {
    return AvatarManager::Instance().GetPlayerCharacter()->object->Position() +
           engine::Vector3(static_cast<float>(index % 10 - 5), 0, static_cast<float>(index / 10 + (isFarEnd ? 9 : 3)));
  }
};

enum class Crowd { Standing, Walking, WalkingUnseen };

void Frame(benchmark::State& state, Crowd crowd) {
  CrowdedTown town(static_cast<int>(state.range(0)));
  if (crowd == Crowd::WalkingUnseen) town.LookAway();
  // Only a drawn frame tells who is out of sight.
  if (state.range(1) && !engine::Display::OpenOffScreen()) return state.SkipWithError("Nothing can be drawn here");
  for (auto _ : state) {
    if (crowd != Crowd::Standing) town.KeepWalking();
    engine::Clock::Turn(1.0 / 60);
    engine::Scenes::RunFrame();
  }
  engine::Display::Close();
}
void Crowds(benchmark::internal::Benchmark* run) {
  run->ArgNames({"visitors", "drawn"})
      ->ArgsProduct({{0, 10, 30}, {0, 1}})
      ->Iterations(300)
      ->Unit(benchmark::kMicrosecond);
}
BENCHMARK_CAPTURE(Frame, Standing, Crowd::Standing)->Apply(Crowds);
BENCHMARK_CAPTURE(Frame, Walking, Crowd::Walking)->Apply(Crowds);
BENCHMARK_CAPTURE(Frame, WalkingUnseen, Crowd::WalkingUnseen)->Apply(Crowds);

// After so many placings before.
void Placing(benchmark::State& state) {
  CrowdedTown town(1);
  auto place = [&] {
    AvatarManager::Instance().PlaceAvatar(town.visitors[0], false, false);
    engine::Clock::Turn(1.0 / 60);
    engine::Scenes::RunFrame();
  };
  for (int i = 0; i < state.range(0); ++i) place();
  for (auto _ : state) place();
  state.counters["components"] =
      static_cast<double>(town.visitors[0]->Character->object->GetComponentsInChildren<engine::Component>(true).size());
}
BENCHMARK(Placing)->Arg(0)->Arg(49)->Iterations(1)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
