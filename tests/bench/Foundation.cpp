// The cost of a loop over a KVList and of a search in it, compared with a vector of pairs and a hash map.

#include "game/foundation/containers/KVList.h"

#include <benchmark/benchmark.h>

#include <unordered_map>

namespace {

// An element as the game's lists have them: a number and an object that is allocated by itself.
struct Thing {
  std::int64_t value;
};
using Value = std::shared_ptr<Thing>;

constexpr int kCount = 1'000'000;

const std::vector<Value>& Things() {
  static const std::vector<Value> things = [] {
    std::vector<Value> all;
    for (int i = 0; i < kCount; ++i) all.push_back(std::make_shared<Thing>(Thing{i}));
    return all;
  }();
  return things;
}

template <class Map>
void Walk(benchmark::State& state, const Map& map) {
  for (auto _ : state) {
    std::int64_t sum = 0;
    for (auto& [key, value] : map) sum += key + value->value;
    benchmark::DoNotOptimize(sum);
  }
  state.SetItemsProcessed(state.iterations() * kCount);
}

void WalkVector(benchmark::State& state) {
  std::vector<std::pair<std::int64_t, Value>> vector;
  vector.reserve(kCount);
  for (auto& thing : Things()) vector.emplace_back(thing->value, thing);
  Walk(state, vector);
}
void WalkKVList(benchmark::State& state) {
  KVList<std::int64_t, Value> list(kCount);
  for (auto& thing : Things()) list.Add(thing->value, thing);
  Walk(state, list);
}
void WalkHashMap(benchmark::State& state) {
  std::unordered_map<std::int64_t, Value> map(kCount);
  for (auto& thing : Things()) map.emplace(thing->value, thing);
  Walk(state, map);
}
void IndexKVList(benchmark::State& state) {
  KVList<std::int64_t, Value> list(kCount);
  for (auto& thing : Things()) list.Add(thing->value, thing);
  for (auto _ : state) {
    std::int64_t sum = 0;
    for (int i = 0; i < list.Count(); ++i) sum += list[i].first + list[i].second->value;
    benchmark::DoNotOptimize(sum);
  }
  state.SetItemsProcessed(state.iterations() * kCount);
}

// The lists of the game are short, such as a town's farms or a player's pets.
void FindInKVList(benchmark::State& state) {
  KVList<std::int64_t, Value> list;
  for (int i = 0; i < state.range(0); ++i) list.Add(i * 7919, Things()[i]);
  std::int64_t key = 0;
  for (auto _ : state) {
    benchmark::DoNotOptimize(list.FindIndex(key * 7919));
    key = (key + 1) % state.range(0);
  }
}
void FindInHashMap(benchmark::State& state) {
  std::unordered_map<std::int64_t, Value> map;
  for (int i = 0; i < state.range(0); ++i) map.emplace(i * 7919, Things()[i]);
  std::int64_t key = 0;
  for (auto _ : state) {
    benchmark::DoNotOptimize(map.find(key * 7919));
    key = (key + 1) % state.range(0);
  }
}

BENCHMARK(WalkVector)->Unit(benchmark::kMillisecond);
BENCHMARK(WalkKVList)->Unit(benchmark::kMillisecond);
BENCHMARK(IndexKVList)->Unit(benchmark::kMillisecond);
BENCHMARK(WalkHashMap)->Unit(benchmark::kMillisecond);
BENCHMARK(FindInKVList)->Arg(10)->Arg(100);
BENCHMARK(FindInHashMap)->Arg(10)->Arg(100);

}  // namespace

BENCHMARK_MAIN();
