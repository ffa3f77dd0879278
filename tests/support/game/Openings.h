#pragma once

#include "engine/platform/log/Census.h"
#include "game/world/fish/WildFishManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <string>
#include <utility>
#include <vector>

// Finds leaks: opens and closes a screen five times, or more often if KIVRA_OPENINGS says so, and returns what has
// piled up since the first time, as in "Objects +12". Returns an empty string if nothing has. The town around the
// screen also grows now and then, as people come out and pools fill, so only a count that has grown in most of the
// rounds is reported.
inline std::string GrowthOverOpenings(const std::function<void()>& openAndClose) {
  using enum engine::Census::Kind;
  constexpr int kFewest = 5;
  const char* asked = std::getenv("KIVRA_OPENINGS");
  std::vector<engine::Census::Counts> counts;
  WildFishManager::Instance().UnloadTown(false);  // ends the wild fish, whose number and kinds change at random
  for (int left = std::max(asked ? std::atoi(asked) : 0, kFewest); left > 0; left--) {
    openAndClose();
    counts.push_back(engine::Census::Take());
  }
  const std::pair<engine::Census::Kind, const char*> kinds[] = {
      {Objects, "Objects"}, {Components, "Components"}, {Routines, "Routines"}, {Subscriptions, "Subscriptions"},
      {Tweens, "Tweens"},   {Materials, "Materials"},   {Textures, "Textures"}};
  std::string growth;
  for (auto [kind, name] : kinds) {
    std::size_t rises = 0;
    for (std::size_t round = 1; round < counts.size(); round++) rises += counts[round][kind] > counts[round - 1][kind];
    auto all = counts.back()[kind] - counts.front()[kind];
    if (2 * rises < counts.size() || all <= 0) continue;
    growth += fmt::format("{}{} {:+}", growth.empty() ? "" : ", ", name, all);
  }
  return growth;
}
