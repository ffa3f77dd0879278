#pragma once

#include "engine/platform/Census.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <string>
#include <utility>
#include <vector>

// Opens and closes screens over and over: five times, or as often as KIVRA_OPENINGS says. Tells what has piled up, as
// in "Objects +12"; empty when nothing has. The town around them has a few things more at one moment and fewer at the
// next, so it counts only what there was more of after each of the last two rounds than after any of the first three.
inline std::string GrowthOverOpenings(const std::function<void()>& openAndClose) {
  using enum engine::Census::Kind;
  constexpr int kFirst = 3, kLast = 2;
  const char* asked = std::getenv("KIVRA_OPENINGS");
  std::vector<engine::Census::Counts> counts;
  for (int left = std::max(asked ? std::atoi(asked) : 0, kFirst + kLast); left > 0; left--) {
    openAndClose();
    counts.push_back(engine::Census::Take());
  }
  const std::pair<engine::Census::Kind, const char*> kinds[] = {
      {Objects, "Objects"}, {Components, "Components"}, {Routines, "Routines"}, {Subscriptions, "Subscriptions"},
      {Tweens, "Tweens"},   {Materials, "Materials"},   {Textures, "Textures"}};
  std::string growth;
  for (auto [kind, name] : kinds) {
    auto number = [kind](const engine::Census::Counts& count) { return count[kind]; };
    int more = number(*std::ranges::min_element(counts.end() - kLast, counts.end(), {}, number)) -
               number(*std::ranges::max_element(counts.begin(), counts.begin() + kFirst, {}, number));
    if (more > 0) growth += fmt::format("{}{} +{}", growth.empty() ? "" : ", ", name, more);
  }
  return growth;
}
