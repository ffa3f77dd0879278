// The cost of long lists of changes: moving and removing 2,000 tiles by one list, compared with putting them up with
// the town (at most twice that); and changing 500 crops among 2,000 plots, compared with the same among 500 plots (at
// most 1.5 times).
#include "game/core/jobs/JobHelper.h"
#include "game/jobs/field/FieldDecoJobs.h"
#include "game/jobs/production/FarmJobs.h"
#include "game/world/decorations/FloorTileManager.h"
#include "sandbox/Json.h"
#include "schema/wire/Farm.h"
#include "schema/wire/FieldDeco.h"
#include "tests/support/game/PlayedTown.h"

#include <benchmark/benchmark.h>

namespace {

using sandbox::Json;

constexpr int kTiles = 2000, kCrops = 500, kPath = 41002, kPlot = 1009, kCarrot = 50003;

class EmptyTown final : public PlayedTown {
 public:
  EmptyTown() {
    Enter(R"({"Town": {"FarmList": [], "FieldDecoList": []}})");
    WaitForAnswer("TownLoadFinishedReq");
  }

  using PlayedTown::Pass;

 private:
  void TestBody() override {}
};

// Returns `count` records, numbered from `first` on.
template <class Record, class Fields>
Jobs::Changes<Record> Records(int first, int count, Fields fields) {
  Jobs::Changes<Record> records;
  for (int number = first; number < first + count; ++number)
    records.push_back(std::static_pointer_cast<Record>(sandbox::MakeRecord(Record::kRecordType, fields(number))));
  return records;
}

Json CellOfTile(int number, int shift) { return {{"X", number % 50 - 25 + shift}, {"Y", number / 50 - 20}}; }

enum class Work { PutUp, Move, RemoveEach, RemoveByDesign };

Jobs::Changes<Kivra::FieldDecoChangeBase> ChangesFor(Work work) {
  return Records<Kivra::FieldDecoChangeBase>(1, work == Work::RemoveByDesign ? 1 : kTiles, [work](int number) -> Json {
    if (work == Work::RemoveEach) return {{"FieldDecoChangeRemove", {{"FieldDecoNo", number}}}};
    if (work == Work::RemoveByDesign) return {{"FieldDecoChangeRemoveByRef", {{"ArtifactRef", kPath}, {"TownRef", 1}}}};
    return {{"FieldDecoChangeMove", {{"FieldDecoNo", number}, {"TownRef", 1}, {"Pos", CellOfTile(number, 1)}}}};
  });
}

void Tiles(benchmark::State& state, Work work) {
  EmptyTown town;
  auto tiles = Records<Kivra::FieldDeco>(1, kTiles, [](int number) -> Json {
    return {{"FieldDecoNo", number}, {"ArtifactRef", kPath}, {"TownRef", 1}, {"Pos", CellOfTile(number, 0)}};
  });
  auto putUp = [&] {
    Jobs::SetFieldDecoData(tiles);
    Jobs::ApplyFieldDeco();
  };
  auto changes = ChangesFor(work);
  for (auto _ : state) {
    state.PauseTiming();
    JobHelper::Run(Jobs::ApplyFieldDecoChange(ChangesFor(Work::RemoveByDesign)));
    if (work != Work::PutUp) putUp();
    town.Pass(0.1);
    state.ResumeTiming();
    work == Work::PutUp ? putUp() : JobHelper::Run(Jobs::ApplyFieldDecoChange(changes));
  }
  state.counters["tiles"] = FloorTileManager::Instance().Ctrls.Count();
}
BENCHMARK_CAPTURE(Tiles, PutUp, Work::PutUp)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Tiles, Move, Work::Move)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Tiles, RemoveEach, Work::RemoveEach)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Tiles, RemoveByDesign, Work::RemoveByDesign)->Iterations(5)->Unit(benchmark::kMillisecond);

// Sows the last plots of the list, for which a search takes longest. They lie in the same places in both runs; in the
// larger town, other plots lie beneath them.
void Crops(benchmark::State& state) {
  EmptyTown town;
  int plots = static_cast<int>(state.range(0));
  Jobs::SetFarmData(Records<Kivra::Farm>(1, plots, [](int number) -> Json {
    int place = number % kCrops;
    Json cell = {{"X", place % 25 * 2 - 25}, {"Y", place / 25 * 2 - 20}};
    return {{"FarmNo", number}, {"FarmRef", kPlot}, {"TownRef", 1}, {"Pos", cell}};
  }));
  Jobs::ApplyFarm();
  auto growing = [plots](int crop) {
    return Records<Kivra::FarmChangeBase>(plots - kCrops + 1, kCrops, [crop](int number) -> Json {
      return {{"FarmChangeCropState", {{"FarmNo", number}, {"CropRef", crop}, {"GrowAt", "2036-01-01T12:00:00"}}}};
    });
  };
  auto sown = growing(kCarrot), bare = growing(0);
  for (auto _ : state) {
    state.PauseTiming();
    JobHelper::Run(Jobs::ApplyFarmChange(bare, false));
    town.Pass(3);
    state.ResumeTiming();
    JobHelper::Run(Jobs::ApplyFarmChange(sown, false));
  }
}
BENCHMARK(Crops)->ArgName("plots")->Arg(kCrops)->Arg(4 * kCrops)->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
