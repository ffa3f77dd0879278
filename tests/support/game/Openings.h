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

// Opens and closes screens over and over: five times, or as often as KIVRA_OPENINGS says. Tells what has piled up since
// the first time, as in "Objects +12"; empty when nothing has. The town around them grows now and then, as people come
// out and pools fill, so only what has grown in most of the rounds counts.
inline std::string GrowthOverOpenings(const std::function<void()>& openAndClose) {
  using enum engine::Census::Kind;
  constexpr int kFewest = 5;
  const char* asked = std::getenv("KIVRA_OPENINGS");
  std::vector<engine::Census::Counts> counts;
  for (int left = std::max(asked ? std::atoi(asked) : 0, kFewest); left > 0; left--) {
    openAndClose();
    WildFishManager::Instance().UnloadTown(false);  // the flocks of the river and the sea come when they like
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
