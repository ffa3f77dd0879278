/*
 * Keeps one atomic counter for each kind. Take() copies them all, and GrowthSince() compares such
 * an earlier copy with the present numbers.
 */
#include "engine/platform/log/Census.h"

#include <fmt/format.h>

#include <atomic>

namespace engine::Census {
namespace {

// Indexed by Kind, so the names must stay in the order of that enum.
constexpr const char* kKindNames[kKinds] = {"Objects", "Components", "Routines", "Subscriptions",
                                            "Tweens",  "Materials",  "Textures"};
// Set up at compile time, so static objects can already be counted while the process starts.
constinit std::atomic<int> living[kKinds];

}  // namespace

void Add(Kind kind, int number) noexcept {
  std::atomic<int>& count = living[static_cast<std::size_t>(kind)];
  if (kind == Kind::Objects || kind == Kind::Components) {
    // Only the main thread counts objects and components, and by the thousand, so the cheaper load and store is used.
    count.store(count.load(std::memory_order_relaxed) + number, std::memory_order_relaxed);
  } else {
    count.fetch_add(number, std::memory_order_relaxed);
  }
}

Counts Take() {
  Counts counts;
  for (std::size_t kind = 0; kind < kKinds; kind++) counts.numbers[kind] = living[kind];
  return counts;
}

std::string GrowthSince(const Counts& before) {
  std::string growth;
  Counts now = Take();
  for (std::size_t kind = 0; kind < kKinds; kind++) {
    int more = now.numbers[kind] - before.numbers[kind];
    // Kinds that shrank or stayed equal are left out: Objects from 10 to 12 and Tweens from 5 to 3
    // give "Objects +2".
    if (more > 0) growth += fmt::format("{}{} +{}", growth.empty() ? "" : ", ", kKindNames[kind], more);
  }
  return growth;
}

}  // namespace engine::Census
