// The cost of a town's things, compared with their bare models. 2,000 tiles, 1,000 decorations and 200 plots are put
// up, and then twice as many, which may take about twice as long. A frame in which they only stand is measured, too.
// Sixty hens that wander are compared with sixty models that only play a clip, and a player who walks with an elf with
// one who walks alone.
#include "engine/animation/Animation.h"
#include "engine/render/camera/Display.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/render/shapes/MeshFilter.h"
#include "game/data/town/ArtifactData.h"
#include "game/data/town/production/FarmData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/net/NetworkManager.h"
#include "game/world/decorations/FieldDecoController.h"
#include "game/world/decorations/FieldDecoManager.h"
#include "game/world/decorations/FloorTileController.h"
#include "game/world/decorations/FloorTileManager.h"
#include "game/world/fields/CropObject.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/fields/FarmObject.h"
#include "game/world/ranches/LivestockController.h"
#include "game/world/ranches/LivestockManager.h"
#include "game/world/ranches/LivestockObject.h"
#include "schema/design/Artifact.h"
#include "schema/design/Building.h"
#include "tests/bench/Measuring.h"
#include "tests/game/world/things/StandingTown.h"

#include <benchmark/benchmark.h>

namespace {

using engine::SceneObject;

class FilledTown final : public StandingTown {
 public:
  explicit FilledTown(const std::string& patch = "") {
    EnterAt({0, 0}, patch);
    LoadEverything();
  }

  using StandingTown::LoadEverything;
  void Frame() { QuietFrame(); }

  void PutUp(int times) {
    constexpr auto kSouth = Kivra::Blueprint::Direction::South;
    auto decoration = [&](std::int32_t design) {
      auto data = std::make_shared<ArtifactData>();
      data->Set(++number_, design, 1);
      data->GridPos = NextCell();
      data->Direction = kSouth;
      return data;
    };
    for (int i = 0; i < kTiles * times; i++) FloorTileManager::Instance().Spawn(decoration(kPath));
    FloorTileManager::Instance().ChangeAllFloorGrid();
    for (int i = 0; i < kDecorations * times; i++) FieldDecoManager::Instance().Spawn(decoration(kFlowerbed));
    for (int i = 0; i < kPlots * times; i++) {
      auto plot = std::make_shared<FarmData>();
      plot->Set(++number_, 1009, 1, 0);
      plot->SetCrop(50003, NetworkManager::Instance().Now().AddMinutes(6), 0, 0);
      plot->GridPos = NextCell();
      TownObjects::PutDown(FarmManager::Instance().Spawn(plot), plot->GridPos, kSouth);
    }
    LoadEverything();
  }

  // Puts up as many bare models as PutUp(), copied from things of the town.
  void PutUpBare(int times) {
    auto plot = FarmManager::Instance().Ctrls.Find(7);
    CopyBare(*FloorTileManager::Instance().Ctrls.Find(8)->GetSceneObject(), kTiles * times);
    CopyBare(*FieldDecoManager::Instance().Ctrls.Find(5)->Object->Model(), kDecorations * times);
    CopyBare(*plot->Object->Model(), kPlots * times);
    CopyBare(*plot->Crop->Model(), kPlots * times);
    Pass(0.1);
  }

  void LetOutBareHens(int count) {
    for (SceneObject* hen : CopyBare(*LivestockManager::Instance().Find(1, 1)->Object->Model(), count))
      hen->GetComponentInChildren<engine::Animation>()->Play("walk01");
  }

  // Lets the player walk up and down the road for a frame.
  void WalkForAFrame() {
    if (steps_++ % 240 == 0)
      AvatarManager::Instance().GetPlayerCharacter()->MoveTo(engine::Vector3(steps_ / 240 % 2 ? -8 : 8, 0, 0));
    Frame();
  }

 private:
  static constexpr int kTiles = 2000, kDecorations = 1000, kPlots = 200;
  static constexpr std::int32_t kPath = 41002, kFlowerbed = 41004;

  void TestBody() override {}

  // Returns the next cell, row by row over the land. Begins again when the land is full.
  GridPos NextCell() {
    int cell = cells_++ % (73 * 60);
    return {cell % 73 - 36, cell / 73 - 24};
  }

  // Returns copies of the model that have only the components which draw and animate.
  std::vector<SceneObject*> CopyBare(const SceneObject& model, int count) {
    SceneObject* bare = SceneObject::Instantiate(model);
    for (auto* part : bare->GetComponentsInChildren<engine::Component>(true)) {
      bool shows = dynamic_cast<engine::Renderer*>(part) || dynamic_cast<engine::MeshFilter*>(part) ||
                   dynamic_cast<engine::Animation*>(part);
      if (!shows) SceneObject::DestroyNow(part);
    }
    std::vector<SceneObject*> copies;
    for (int i = 0; i < count; i++) {
      GridPos cell = NextCell();
      copies.push_back(SceneObject::Instantiate(*bare, GameManager::Scene->OutdoorPropGroup.Get()));
      copies.back()->SetPosition({static_cast<float>(cell.gridX), 0, static_cast<float>(cell.gridY)});
    }
    bare->Destroy();
    return copies;
  }

  std::int64_t number_ = 1000;
  int cells_ = 0, steps_ = 0;
};

void CountDrawCalls(benchmark::State& state) {
  engine::Display::Picture();
  state.counters["calls"] = engine::Display::LatestCosts().calls;
  engine::Display::Close();
}

void SetUp(benchmark::State& state) {
  FilledTown town;
  int times = static_cast<int>(state.range(1));
  for (auto _ : state) state.range(0) ? town.PutUpBare(times) : town.PutUp(times);
}
BENCHMARK(SetUp)
    ->ArgNames({"bare", "times"})
    ->ArgsProduct({{0, 1}, {1, 2}})
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);

void IdleFrame(benchmark::State& state) {
  FilledTown town;
  state.range(0) ? town.PutUpBare(1) : town.PutUp(1);
  for (auto _ : state) town.Frame();
  CountDrawCalls(state);
}
BENCHMARK(IdleFrame)->ArgName("bare")->Arg(0)->Arg(1)->Iterations(600)->Unit(benchmark::kMicrosecond);

// The work that the game does for each tile that is laid.
void Rejoin(benchmark::State& state) {
  FilledTown town;
  town.PutUp(static_cast<int>(state.range(0)));
  for (auto _ : state) FloorTileManager::Instance().ChangeFloorGrid(Kivra::Blueprint::ArtifactType::FloorTile);
}
BENCHMARK(Rejoin)->ArgName("times")->Arg(1)->Arg(2)->Iterations(20)->Unit(benchmark::kMicrosecond);

void Animals(benchmark::State& state) {
  std::string hens;
  for (int number = 1; number <= 6; number++) {
    hens += std::string(number > 1 ? "," : "") +
            R"({"LivestockRef": 32001, "ProduceAt": "now+00:20:00", "LivestockNo": )" + std::to_string(number) + "}";
  }
  bool isBare = state.range(0);
  FilledTown town(R"({"Operators": {"Crowds": [{"Sort": "Ranch", "Count": 10, "Thing": {"RanchRef": 31001, "TownRef": 1,
      "Direction": "South", "State": "Normal", "LivestockList": [)" +
                  (isBare ? "" : hens) + "]}}]}}");
  if (isBare) town.LetOutBareHens(60);
  for (auto _ : state) town.Frame();
  CountDrawCalls(state);
}
BENCHMARK(Animals)->ArgName("bare")->Arg(0)->Arg(1)->Iterations(1200)->Unit(benchmark::kMicrosecond);

void Walk(benchmark::State& state) {
  FilledTown town(state.range(0) ? R"({"Player": {"ElfList": [
      {"Id": 5, "Name": "Ember", "Level": 1, "ActionModel": "Elf_Ember", "FollowLead": true}]}})"
                                 : "");
  for (auto _ : state) town.WalkForAFrame();
}
BENCHMARK(Walk)->ArgName("elf")->Arg(0)->Arg(1)->Iterations(1200)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
